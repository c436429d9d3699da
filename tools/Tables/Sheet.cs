namespace Tables;

/// <summary>A source table: cells between tabs, names of the columns in the first line. Lines that begin with # are remarks.</summary>
sealed class Sheet
{
    readonly Dictionary<string, int> columns;

    public string File { get; }
    public IEnumerable<string> Columns => columns.Keys;
    public List<Row> Rows { get; } = [];

    Sheet(string file, string header)
    {
        File = file;
        columns = header.Split('\t').Select((name, i) => (name, i)).ToDictionary(c => c.name, c => c.i);
    }

    public static Sheet Read(string file, Mistakes mistakes)
    {
        string[] lines = System.IO.File.ReadAllLines(file);
        var sheet = new Sheet(file, lines[0]);
        for (int i = 1; i < lines.Length; i++)
        {
            if (lines[i].Length == 0 || lines[i][0] == '#') continue;
            string[] cells = lines[i].Split('\t');
            if (cells.Length != sheet.columns.Count)
                mistakes.Add(file, i + 1, $"{cells.Length} cells, but {sheet.columns.Count} columns");
            else
                sheet.Rows.Add(new Row(sheet, i + 1, cells));
        }
        return sheet;
    }

    public int Column(string name) =>
        columns.TryGetValue(name, out int column) ? column : throw new InvalidDataException($"{File}(1): error: no column '{name}'");
}

sealed record Row(Sheet Sheet, int Line, string[] Cells)
{
    public string this[string column] => Cells[Sheet.Column(column)];

    public int Number(string column) => int.TryParse(this[column], out int number) ? number : 0;

    /// <summary>The entries of a cell that holds a list, written "201 204 3053..3072 1105x6 20002*".</summary>
    public List<Entry> Entries(string column) => Entry.Parse(this[column]);
}

/// <summary>One entry of a list: an id, how many of it (or its weight), and whether it is starred.</summary>
readonly record struct Entry(string Id, string Count, bool Starred)
{
    public static List<Entry> Parse(string cell)
    {
        var entries = new List<Entry>();
        foreach (string word in cell.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            bool starred = word.EndsWith('*');
            string[] parts = word.TrimEnd('*').Split('x');
            string[] range = parts[0].Split("..");
            string count = parts.Length > 1 ? parts[1] : "1";
            if (range.Length == 1) entries.Add(new Entry(range[0], count, starred));
            else
                for (int id = int.Parse(range[0]); id <= int.Parse(range[1]); id++)
                    entries.Add(new Entry(id.ToString(), count, starred));
        }
        return entries;
    }
}
