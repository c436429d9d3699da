using System.Collections.Concurrent;

namespace Art;

/// <summary>
/// Islanders, "npc2_" and a letter, some in borrowed clothes, "umi01_" and a letter, and the player's outfits, "5001" and
/// a letter. "5003:5123g" says who wears them, and so does "196:kuro01_g" of borrowed ones; "5003@boat:5123g" stands in a boat.
/// Without a wearer, as in lists, the person in the outfit's row shows it, or the first player. "5001g~spent" has a mood, and
/// "5014_icon" fills a cell of a list.
/// </summary>
sealed class People : IFamily
{
    /// <summary>Letter, facing, frame, mirrored. Those who walk to the right mirror the left.</summary>
    static readonly (char Letter, string Facing, string Frame, bool Mirrored)[] Walking =
    [
        ('a', "L", "0", false), ('b', "L", "1", false), ('c', "L", "2", false),
        ('d', "U", "0", false), ('e', "U", "1", false), ('f', "U", "2", false),
        ('g', "D", "0", false), ('h', "D", "1", false), ('i', "D", "2", false),
        ('j', "L", "0", true), ('k', "L", "1", true), ('l', "L", "2", true),
    ];

    /// <summary>The poses of somebody braced against a fish.</summary>
    static readonly (char Letter, string Facing, string Frame, bool Mirrored)[] Fighting =
        [('v', "L", "F", false), ('w', "U", "F", false), ('x', "D", "F", false), ('y', "L", "F", true)];

    static readonly (char Letter, string Facing, string Frame, bool Mirrored)[]
        SeatedIslander = [('r', "L", "S", false), ('t', "U", "S", false), ('q', "D", "S", false), ('s', "L", "S", true)],
        SeatedPlayer = [('o', "L", "S", false), ('n', "U", "S", false), ('m', "D", "S", false), ('p', "L", "S", true)];

    const char FaceLetter = 'u';
    const string FirstPlayer = "5001", Icon = "_icon", InBoat = "@boat";

    readonly Dictionary<string, Table.Row> islanders, outfits;
    readonly ConcurrentDictionary<Table.Row, Person> known = [];
    readonly PersonPainter painter;

    public People(PersonPainter painter, Table people, Table outfits)
    {
        this.painter = painter;
        islanders = people.By(row => Stem(row["id"]!));
        this.outfits = outfits.By(row => row["id"]!);
    }

    public string Name => "people";

    public IEnumerable<string> Names =>
    [
        .. from stem in islanders.Keys from letter in Walking.Concat(SeatedIslander).Select(w => w.Letter).Append(FaceLetter) select stem + letter,
        .. from id in outfits.Keys from pose in Walking.Concat(SeatedPlayer) select id + pose.Letter,
    ];

    public Picture? Find(string name)
    {
        string? wearer = null, mood = null;
        if (name.Split('~') is [var plain, var felt]) (name, mood) = (plain, felt);
        if (name.Split(':') is [var who, var worn]) (wearer, name) = (who, worn);
        bool isInBoat = wearer?.EndsWith(InBoat, StringComparison.Ordinal) == true;
        if (isInBoat) wearer = wearer![..^InBoat.Length];
        if (name.Length < 2) return null;
        bool isIcon = name.EndsWith(Icon);
        var (stem, letter) = isIcon ? (name[..^Icon.Length], 'g') : (name[..^1], name[^1]);

        if (wearer is null && islanders.TryGetValue(stem, out var islander)) return InMood(Read(islander)) is { } person ? Islander(person, letter) : null;
        if (!outfits.TryGetValue(stem, out var clothes) && !islanders.TryGetValue(stem, out clothes)) return null;
        var shower = wearer is null && HasPerson(clothes) ? Read(clothes) with { IsOnShow = true } : null;
        if (InMood(shower ?? Wearer(wearer).In(clothes) with { IsInBoat = isInBoat }) is not { } dressed) return null;
        if (isIcon) return painter.Icon(dressed.Acting(clothes), clothes["pose"] ?? "0");
        if (letter == FaceLetter) return painter.Face(dressed);
        return Pose(dressed, letter, SeatedPlayer) ?? (wearer is null ? null : Pose(dressed, letter, SeatedIslander));

        Person? InMood(Person calm) => mood is null ? calm : calm.Feeling(mood);
    }

    Picture? Islander(Person person, char letter) => letter == FaceLetter ? painter.Face(person) : Pose(person, letter, SeatedIslander);

    Person Wearer(string? id)
    {
        if (id is null) return Read(outfits[FirstPlayer]);
        if (outfits.TryGetValue(id, out var player) && HasPerson(player)) return Read(player);
        return Read(islanders.GetValueOrDefault(Stem(id)) ?? outfits[FirstPlayer]);
    }

    Person Read(Table.Row row) => known.GetOrAdd(row, Person.Read);

    /// <summary>Whether an outfit's row has somebody who wears it.</summary>
    static bool HasPerson(Table.Row outfit) => outfit["skin"] != null;

    /// <summary>How the names of an islander's pictures begin.</summary>
    public static string Stem(string id) => char.IsAsciiDigit(id[0]) ? $"npc{id}_" : id;

    Picture? Pose(Person person, char letter, (char Letter, string Facing, string Frame, bool Mirrored)[] seated)
    {
        foreach (var pose in Walking.Concat(seated).Concat(Fighting))
            if (pose.Letter == letter) return painter.Body(person, pose.Facing, pose.Frame, pose.Mirrored);
        return null;
    }
}
