using Engine;

namespace Art;

/// <summary>A small table of looks: tab-separated, with names of columns in the first line.</summary>
sealed class Table
{
    readonly Dictionary<string, int> columns;
    public IReadOnlyList<Row> Rows { get; }

    readonly string file;

    Table(string file)
    {
        this.file = file;
        string[] lines = File.ReadAllLines(file);
        columns = lines[0].Split('\t').Select((name, index) => (name, index)).ToDictionary(c => c.name, c => c.index);
        Rows = lines.Skip(1).Where(line => line != "").Select(line => new Row(this, line.Split('\t'))).ToList();
    }

    public static Table Read(string file) => new(file);

    /// <summary>The rows by their names. Of two with one name the first counts.</summary>
    public Dictionary<TName, Row> By<TName>(Func<Row, TName> name) where TName : notnull => By(name, row => row);

    public Dictionary<TName, T> By<TName, T>(Func<Row, TName> name, Func<Row, T> value) where TName : notnull
    {
        var named = new Dictionary<TName, T>(Rows.Count);
        foreach (var row in Rows)
            if (!named.TryAdd(name(row), value(row))) Log.Warn($"{file}: there are two rows {name(row)}");
        return named;
    }

    public sealed class Row(Table table, string[] cells)
    {
        public string[] Cells => cells;

        /// <summary>The text of a cell; null when it is empty or there is no such column.</summary>
        public string? this[string column] => table.columns.TryGetValue(column, out int i) && i < cells.Length && cells[i] != "" ? cells[i] : null;

        /// <summary>A cell that names a template and its colours.</summary>
        public Style? Style(string column) => this[column] is { } text ? Art.Style.Parse(text) : null;

        public float Number(string column, float otherwise) =>
            this[column] is { } text ? float.Parse(text, System.Globalization.CultureInfo.InvariantCulture) : otherwise;
    }
}

/// <summary>A template and its colours, written "sailor #FFFFFF #2F4478"; "-" keeps the template's own colour.</summary>
readonly record struct Style(string Template, string[] Colours)
{
    /// <summary>The colour at this place; null where the template's own is kept.</summary>
    public string? Colour(int index) => index < Colours.Length && Colours[index] != "-" ? Colours[index] : null;

    public static Style Parse(string text)
    {
        var words = text.Split(' ');
        return new(words[0], words[1..]);
    }
}
