using Engine;

namespace Play;

/// <summary>A copy of the content as a small build has it: without what players download later.</summary>
static class SlimBuild
{
    public static void Use()
    {
        Content.FindRoots();
        string full = Content.Roots[^1], slim = Directory.CreateTempSubdirectory("slim-").FullName;
        string[] later = [.. File.ReadLines(Path.Combine(full, "download.txt")).Where(line => line != "" && line[0] != '#')];
        foreach (string file in Directory.EnumerateFiles(full, "*", SearchOption.AllDirectories))
        {
            string name = Path.GetRelativePath(full, file).Replace('\\', '/');
            if (later.Any(start => name.StartsWith(start, StringComparison.Ordinal))) continue;
            Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(slim, name))!);
            File.CreateSymbolicLink(Path.Combine(slim, name), file);
        }
        Content.RemoveRoot(full);
        Content.AddRoot(slim);
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(slim, recursive: true);
    }
}
