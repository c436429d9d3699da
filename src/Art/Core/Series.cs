namespace Art;

/// <summary>
/// Series of furniture, looks/series.tsv. A look is written as words: numbers of series and single settings such as
/// "f=#F4695B"; the later ones win.
/// </summary>
sealed class Series(Table table)
{
    const string Ordinary = "2";

    static readonly (string Name, string Column)[] Settings =
        [("w", "wood"), ("f", "cloth"), ("g", "lining"), ("x", "ornament"), ("motif", "motif"), ("shape", "shape"), ("wall", "wall"), ("floor", "floor")];

    readonly Dictionary<string, Table.Row> rows = table.By(row => row["id"]!);

    /// <summary>Colours by their letters, the motif, the shape, and kind and colours of wall and floor.</summary>
    public Dictionary<string, string> Look(IEnumerable<string> words)
    {
        var look = new Dictionary<string, string>();
        foreach (string word in words.Prepend(Ordinary))
        {
            if (word.Split('=') is [var key, var value]) look[key] = value;
            else if (rows.TryGetValue(word, out var row))
                foreach (var (name, column) in Settings) look[name] = row[column] ?? "";
        }
        return look;
    }

    public Dictionary<string, string> Look(string words) => Look(words.Split(' '));
}
