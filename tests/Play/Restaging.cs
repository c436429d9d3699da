using Engine;

namespace Play;

/// <summary>
/// restage TAG FOLDER: the game's tables as they would be if the events of a tag were those of a folder in tests/Play/stagings.
/// It holds their rows (events.tsv, markers.tsv) and the file of scenes that takes the place of the game's own.
/// </summary>
static class Restaging
{
    public static void Use(Line line)
    {
        string own = Path.Combine("tests/Play/stagings", line[1]), content = Content.Roots[^1], root = Directory.CreateTempSubdirectory("restaged-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => Directory.Delete(root, recursive: true);
        string sources = Path.Combine(root, "sources"), story = Path.Combine(sources, "story");
        foreach (string part in (string[])["tables", "story", "story/scenes"]) Copy(Path.Combine(content, part), "*", Path.Combine(sources, part));
        Copy(own, "*.txt", Path.Combine(story, "scenes"));

        var replaced = File.ReadLines(Path.Combine(story, "events.tsv")).Where(row => row.Contains($"\t{line[0]}\t")).Select(IdOf).ToHashSet();
        foreach (string table in (string[])["events.tsv", "markers.tsv"])
        {
            string file = Path.Combine(story, table);
            var kept = File.ReadAllLines(file).Where(row => !replaced.Contains(IdOf(row)));
            File.WriteAllLines(file, [.. kept, .. File.ReadLines(Path.Combine(own, table)).Skip(1)]);
        }

        var mistakes = new Tables.Mistakes();
        new Tables.Build(sources, mistakes).Run(Path.Combine(root, "text", "TEXT"));
        mistakes.Print();
        if (mistakes.Count > 0) throw new PlayFailed($"the tables of {own} have mistakes");
        Content.AddRoot(root, first: true);
    }

    static string IdOf(string row) => row.Split('\t')[0];

    static void Copy(string from, string pattern, string to)
    {
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(from, pattern)) File.Copy(file, Path.Combine(to, Path.GetFileName(file)), overwrite: true);
    }
}
