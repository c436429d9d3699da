namespace Tables;

/// <summary>Turns source tables into assets, column by column as their layouts say.</summary>
sealed class AssetWriter(Mistakes mistakes)
{
    public IEnumerable<string> Write(Layout layout, Sheet sheet)
    {
        string[] names = layout.Columns.Split(' ');
        Cell[] columns = names.Select(Cell.Parse).ToArray();
        Cell? id = columns.FirstOrDefault(c => c.Part == Part.RecordId);
        string? record = null;
        var seen = new HashSet<string>();

        yield return string.Join('\t', names);
        foreach (Row row in sheet.Rows.Where(layout.Takes ?? (_ => true)))
        {
            bool first = id is null || row[id.Source] != record;
            if (id is not null) record = row[id.Source];
            string key = row[id?.Source ?? columns.First(c => c.Source.Length > 0).Source];
            if (first && !seen.Add(key)) mistakes.Add(sheet.File, row.Line, $"{key} stands here and further up");

            for (int entry = 0, count = Entries(row, columns); entry < count; entry++)
                yield return string.Join('\t', columns.Select(c => Text(c, row, entry, first && entry == 0)));
        }
    }

    static int Entries(Row row, Cell[] columns) =>
        columns.Where(c => c.IsList).Select(c => row.Entries(c.Source).Count).Append(1).Max();

    string Text(Cell cell, Row row, int entry, bool first)
    {
        if (cell.Source.Length == 0) return "";
        if (cell.IsList)
        {
            Entry? e = row.Entries(cell.Source) is var list && entry < list.Count ? list[entry] : null;
            return cell.Part switch { Part.EntryCount => e?.Count, Part.EntryStar => e?.Starred == true ? "1" : "", _ => e?.Id } ?? "";
        }
        if (entry > 0 || cell.Part == Part.RecordId && !first) return "";
        string text = row[cell.Source];
        if (cell.Words is null) return text;
        if (Words.Number(cell.Words, text) is { } number) return number;
        mistakes.Add(row.Sheet.File, row.Line, $"{cell.Source} '{text}' is no {cell.Words}");
        return "";
    }

    enum Part { Whole, RecordId, Entry, EntryCount, EntryStar }

    sealed record Cell(string Source, Part Part, string? Words)
    {
        public bool IsList => Part >= Part.Entry;

        public static Cell Parse(string column)
        {
            string[] halves = column.Split(':');
            string source = halves[0].TrimEnd('*').Replace("[]x", "").Replace("[]", "");
            Part part = halves[0] switch
            {
                "-" => Part.Whole,
                _ when halves[0].EndsWith("[]") => Part.Entry,
                _ when halves[0].EndsWith("[]x") => Part.EntryCount,
                _ when halves[0].EndsWith("[]*") => Part.EntryStar,
                _ when halves[0].EndsWith('*') => Part.RecordId,
                _ => Part.Whole,
            };
            return new Cell(source == "-" ? "" : source, part, halves.ElementAtOrDefault(1));
        }
    }
}
