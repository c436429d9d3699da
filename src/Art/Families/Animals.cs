namespace Art;

/// <summary>
/// The pig's skins, "pig001_" and a letter, and the animals among the islanders, "npc131_" and a letter. All stand on
/// the people's canvas and soles. "animal/cat #F2B65A" is one alone, for items; "pig001_icon" fills a cell of a list;
/// "pig001_u~glad" is its face in a mood.
/// </summary>
sealed class Animals : IFamily
{
    const string Pig = "pig";

    /// <summary>Letters of the pig, then those of islanders: which of the six drawn frames, and whether mirrored.</summary>
    static readonly Dictionary<char, (char Frame, bool Mirrored)> PigFrames = Frames("a:a b:b c:c d:d e:e f:f g:d* h:f*"),
        IslanderFrames = Frames("a:a b:b c:b d:e e:f f:f* g:c h:d i:d* j:a* k:b* l:b* r:a t:e q:c s:a*");

    const char FaceLetter = 'u';
    const string Icon = "animal/", IconEnd = "icon";
    const float IconSize = 84;

    readonly Dictionary<string, Table.Row> rows;
    readonly AnimalPainter painter;

    public Animals(AnimalPainter painter, Table animals)
    {
        this.painter = painter;
        rows = animals.By(row => People.Stem(row["id"]!));
    }

    public string Name => "animals";

    public IEnumerable<string> Names => from stem in rows.Keys from letter in Letters(stem).Keys.Append(FaceLetter) select stem + letter;

    public Picture? Find(string name)
    {
        if (name.StartsWith(Icon, StringComparison.Ordinal)) return painter.Icon(Style.Parse(name[Icon.Length..]));
        if (name.EndsWith(IconEnd, StringComparison.Ordinal))
        {
            if (!rows.TryGetValue(name[..^IconEnd.Length], out var shown)) return null;
            return painter.Portrait(Animal.Read(shown), IconSize);
        }
        string? mood = null;
        if (name.Split('~') is [var plain, var felt]) (name, mood) = (plain, felt);
        if (name.Length < 2 || !rows.TryGetValue(name[..^1], out var row)) return null;
        var animal = Animal.Read(row);
        if (mood is not null)
        {
            if (!painter.Knows(animal, mood)) return null;
            animal = animal with { Mood = mood };
        }
        if (name[^1] == FaceLetter) return painter.Face(animal);
        return Letters(name).TryGetValue(name[^1], out var pose) ? painter.Body(animal, pose.Frame, pose.Mirrored) : null;
    }

    static Dictionary<char, (char Frame, bool Mirrored)> Letters(string stem) => stem.StartsWith(Pig, StringComparison.Ordinal) ? PigFrames : IslanderFrames;

    static Dictionary<char, (char Frame, bool Mirrored)> Frames(string text) => text.Split(' ').ToDictionary(w => w[0], w => (w[2], w.EndsWith('*')));
}
