/*
 * Turns the source tables and scene files into text assets, and touches the output folder only if
 * no mistake was found. Run checks the cells first, then makes all assets in memory from the
 * layouts, the derived tables and the scenes, and at last saves them under a lock. Every step
 * reports into the one Mistakes object, whose count decides whether the next may begin.
 */
using System.Text;
using Tables.Scenes;

namespace Tables;

/// <summary>Makes all assets from the sources and writes those that changed.</summary>
sealed class Build(string content, Mistakes mistakes)
{
    readonly Sources sources = new(content, mistakes);

    public void Run(string output)
    {
        Cells.CheckAll(sources, mistakes);
        if (mistakes.Count > 0) return;

        // ToList and Join force the lazy rows, so mistakes made while writing are known before the
        // next test.
        List<(string Asset, string Text)> assets = Assets().Select(a => (a.Asset, Join(a.Rows))).ToList();
        if (mistakes.Count > 0) return;

        // The lock is held until Run returns, so it covers the deletion of old assets as well as
        // the saving.
        Directory.CreateDirectory(output);
        using FileStream turn = WaitForTurn(Path.Combine(output, ".lock"));
        foreach ((string asset, string text) in assets) Save(Path.Combine(output, asset + ".txt"), text);
        foreach (string old in Directory.GetFiles(output, "*.txt").Where(f => !assets.Exists(a => a.Asset == Path.GetFileNameWithoutExtension(f))))
            File.Delete(old);
    }

    IEnumerable<(string Asset, IEnumerable<string> Rows)> Assets()
    {
        var writer = new AssetWriter(mistakes);
        return Layout.All.Select(l => (l.Asset, writer.Write(l, sources[l.Source]))).Concat(Derived.All(sources)).Concat(Scenarios());
    }

    IEnumerable<(string Asset, IEnumerable<string> Rows)> Scenarios()
    {
        var check = new SceneCheck(mistakes, Names.Read(sources));
        // Shared by all assets: a scene id may stand only once in the whole story.
        var seen = new Dictionary<int, Scene>();
        string folder = Path.Combine(content, "story", "scenes");
        foreach ((string asset, string[] files) in SceneAssets.All())
        {
            List<Scene> scenes = files.SelectMany(f => SceneReader.Read(Path.Combine(folder, f + ".txt"), mistakes)).ToList();
            foreach (Scene scene in scenes)
            {
                if (!seen.TryAdd(scene.Id, scene))
                    mistakes.Add(scene.File, scene.Line, $"{scene.Id} stands in {seen[scene.Id].File}({seen[scene.Id].Line}) too");
                check.Check(scene);
            }
            // Tests the shared count, so a mistake in an earlier asset also keeps this one back.
            if (mistakes.Count == 0) yield return (asset, SceneAssets.Write(scenes));
        }
        // Runs only when the caller has taken the last asset, as Run does with ToList.
        foreach (string file in Directory.GetFiles(folder, "*.txt"))
            if (!SceneAssets.All().Any(scenario => scenario.Files.Contains(Path.GetFileNameWithoutExtension(file))))
                mistakes.Add(file, 1, "no scenario asset holds this file: SceneAssets lists them");
    }

    static string Join(IEnumerable<string> rows) => string.Join('\n', rows) + "\n";

    /// <summary>Another build may be writing the same files; it needs less than a second.</summary>
    static FileStream WaitForTurn(string file)
    {
        for (int tries = 0; ; tries++)
        {
            // Waits 20 ms up to 500 times, about ten seconds; after that the exception goes
            // through.
            try { return new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
            catch (IOException) when (tries < 500) { Thread.Sleep(20); }
        }
    }

    /// <summary>A running game never sees half a file, and an unchanged one keeps its time.</summary>
    static void Save(string file, string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        if (File.Exists(file) && File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes)) return;
        // The text goes to a second file first, and the move then puts it in place whole.
        File.WriteAllBytes(file + ".new", bytes);
        File.Move(file + ".new", file, overwrite: true);
    }
}
