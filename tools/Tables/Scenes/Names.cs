/*
 * Gathers the ids and names that a scene may refer to, for SceneCheck to test against. Read takes
 * people, items and fish from the id columns of their tables and the stage marks from the markers
 * table, keyed by event number. Sounds and music come from the names of the score files.
 */
namespace Tables.Scenes;

/// <summary>All that a scene may name.</summary>
sealed record Names(IReadOnlySet<string> People, IReadOnlySet<string> Items, IReadOnlySet<string> Fish, IReadOnlyDictionary<int, string> Marks)
{
    IReadOnlySet<string>? Sounds { get; init; }
    IReadOnlySet<string>? Music { get; init; }

    public static Names Read(Sources sources) =>
        new(Ids(sources["tables/people"]), Ids(sources["tables/items"]), Ids(sources["tables/fish"]),
            sources["story/markers"].Rows.ToDictionary(r => r.Number("event"), r => r["marks"]))
        {
            Sounds = Scores(sources, "se"),
            Music = Scores(sources, "bgm"),
        };

    /// <summary>
    /// A missing folder leaves the set null, and null != false is true, so without scores every
    /// name passes.
    /// </summary>
    public bool IsSound(string name) => Sounds?.Contains(name) != false;

    public bool IsMusic(string name) => Music?.Contains(name) != false;

    static HashSet<string> Ids(Sheet sheet) => sheet.Rows.Select(r => r["id"]).ToHashSet();

    static HashSet<string>? Scores(Sources sources, string kind)
    {
        string folder = Path.Combine(sources.Folder, "sound", kind);
        return Directory.Exists(folder) ? Directory.GetFiles(folder, "*.txt").Select(f => Path.GetFileNameWithoutExtension(f)).ToHashSet() : null;
    }
}
