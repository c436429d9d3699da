/*
 * Goes through the tables of looks in the last content root and reports rows that share a name,
 * lack a needed cell or hold a malformed colour. Check sends the files in a fixed order through
 * InTable, which is lazy: a table is read when its problems are asked for. Names are compared
 * within one table, not between tables.
 */
using Art;
using Engine;

namespace ContentTool;

/// <summary>Of two looks with one name the game draws the first, and what has no colour not at all.</summary>
sealed class LookTables : IContentRule
{
    /// <summary>The columns without which a row cannot be drawn.</summary>
    static readonly Dictionary<string, string[]> needed = new()
    {
        ["animals"] = ["kind"], ["boats"] = ["hull"], ["fish"] = ["size", "body", "colours"], ["hammers"] = ["head", "grip"], ["houses"] = ["door"],
        ["items"] = ["picture"], ["outfits"] = ["skin", "hair"], ["pavings"] = ["pattern", "ground", "kerb", "colours"], ["people"] = ["skin", "hair"],
        ["ponds"] = ["top", "middle", "deep", "far", "floor", "theme"], ["posters"] = ["size", "colour"], ["props"] = ["picture"], ["rods"] = ["rod"],
        ["stickers"] = ["picture"], ["things"] = ["picture"], ["waters"] = ["colours"],
    };

    /// <summary>
    /// Must stand before files, which is made from it: static fields are set in the order of the
    /// text.
    /// </summary>
    static readonly string root = Content.Roots[^1];
    static readonly string[] files = [.. Directory.GetFiles(Path.Combine(root, "art", "looks"), "*.tsv").Order(StringComparer.Ordinal)];

    public string About => $"every row in {files.Length} tables of looks has a name of its own, and its colours";

    public IEnumerable<Problem> Check() => files.SelectMany(InTable);

    static IEnumerable<Problem> InTable(string file)
    {
        string table = Path.GetFileNameWithoutExtension(file);
        string[] lines = File.ReadAllLines(file), columns = lines[0].Split('\t');
        // The line in which a name came first. TryAdd keeps that one, so a third row with the name
        // is also told of the first.
        var known = new Dictionary<string, int>();
        for (int line = 2; line <= lines.Length; line++)
        {
            string[] cells = lines[line - 1].Split('\t');
            if (cells is [""]) continue;
            Problem Wrong(string what) => new(Path.GetRelativePath(root, file), $"line {line}", what);

            // A region is found by its areas.
            foreach (string name in table == "regions" ? cells[1].Split(' ') : [cells[0]])
                if (!known.TryAdd(name, line)) yield return Wrong($"{name} has a row in line {known[name]} already");
            // A column that the header lacks has index -1, which gives null, as does a row that
            // ends too early; both count as missing, like an empty cell. A table that is not in
            // needed has nothing to miss.
            foreach (string column in needed.GetValueOrDefault(table, []))
                if (cells.ElementAtOrDefault(Array.IndexOf(columns, column)) is null or "") yield return Wrong($"{cells[0]} has no {column}");
            // A cell like a=#b,#c falls apart into a, #b and #c. Only words with a leading # are
            // judged, in whatever column they stand.
            foreach (string word in cells.SelectMany(cell => cell.Split(' ', ',', '=')))
                if (word.StartsWith('#') && !Colours.IsNumber(word)) yield return Wrong($"{word} is no colour");
        }
    }
}
