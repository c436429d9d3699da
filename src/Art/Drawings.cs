using System.IO.Enumeration;
using Engine;

namespace Art;

/// <summary>
/// Finished drawings: every .svg below an art folder, by its file name, or by "folder/name" where two folders
/// have the same one. The first folder wins. Those in lord/ have their full names only: the fish fit them to their size.
/// </summary>
sealed class Drawings : IFamily
{
    const string Ending = ".svg";

    readonly Dictionary<string, string> files = [];

    public Drawings(IEnumerable<string> folders)
    {
        foreach (var folder in folders)
            foreach (string file in FilesIn(folder))
            {
                string path = Kana.Join(file[(folder.Length + 1)..^Ending.Length].Replace('\\', '/'));
                files.TryAdd(path, file);
                if (!path.StartsWith(SeaLife.Lords, StringComparison.Ordinal)) files.TryAdd(Path.GetFileName(path), file);
            }
    }

    /// <summary>The drawings of a folder. Its many parts are passed over: this happens while somebody waits for the first picture.</summary>
    static FileSystemEnumerable<string> FilesIn(string folder) =>
        new(folder, (ref FileSystemEntry entry) => entry.ToSpecifiedFullPath(), new() { RecurseSubdirectories = true })
        {
            ShouldIncludePredicate = (ref FileSystemEntry entry) => entry.FileName.EndsWith(Ending),
            ShouldRecursePredicate = (ref FileSystemEntry entry) => entry.FileName is not "parts",
        };

    public string? Name => null;
    public IEnumerable<string> Names => files.Keys.Where(name => name.Contains('/')).Order(StringComparer.Ordinal);

    public Picture? Find(string name) => files.TryGetValue(name, out var file) ? Svg.Open(file) : null;
}
