using System.Globalization;

namespace Game.MasterData;

/// <summary>A table's text cannot be read.</summary>
/// <param name="place">Row and column; empty when the whole asset is meant.</param>
public sealed class MasterDataException(string asset, string place, string what)
    : Exception(place == "" ? $"{asset}: {what}" : $"{asset}: {place}: {what}")
{
    public string Asset => asset;
    public string Place => place;
    public string What => what;
}

/// <summary>One tab-separated text. Row 0 is the header; nothing is quoted, escaped or trimmed.</summary>
public sealed class TextAsset
{
    readonly string text;
    readonly List<(int Start, int End)> cells = [];
    readonly List<int> rows = [0];

    public TextAsset(string name, string content)
    {
        Name = name;
        text = content.TrimStart('\uFEFF');
        for (int start = 0; start < text.Length;)
        {
            int length = text.AsSpan(start).IndexOfAny('\t', '\r', '\n');
            int end = length < 0 ? text.Length : start + length;
            cells.Add((start, end));
            start = end + 1;
            if (end < text.Length && text[end] == '\t')
            {
                if (start == text.Length) cells.Add((start, start));
                else continue;
            }
            else if (end < text.Length && text[end] == '\r' && start < text.Length && text[start] == '\n') start++;
            rows.Add(cells.Count);
        }
    }

    public string Name { get; }

    /// <summary>The number of rows, the header included.</summary>
    public int RowCount => rows.Count - 1;

    public Row this[int row] => new(this, row);

    internal int Width(int row) => rows[row + 1] - rows[row];

    internal ReadOnlySpan<char> Cell(int row, int column)
    {
        if (column >= Width(row)) throw Broken(row, column, $"the row ends after {Width(row)} cells");
        var (start, end) = cells[rows[row] + column];
        return text.AsSpan(start, end - start);
    }

    internal MasterDataException Broken(int row, int column, string what)
    {
        string title = column < Width(0) ? $" ({Cell(0, column)})" : "";
        return new(Name, $"row {row}, column {column}{title}", what);
    }
}

/// <summary>What becomes of a piece of a list that is no number.</summary>
public enum Unreadable { IsZero, IsLeftOut, Stops }

/// <summary>
/// One row and the ways to read its cells. <c>Int</c>, <c>Float</c> and their lists are lenient: what is no number reads as 0.
/// <c>Strict</c> and <c>Date</c> stop the loading.
/// </summary>
public readonly record struct Row(TextAsset Asset, int Index)
{
    static readonly CultureInfo culture = CultureInfo.InvariantCulture;

    public int Width => Asset.Width(Index);

    public bool IsEmpty(int column) => Asset.Cell(Index, column).IsEmpty;

    public string Text(int column) => Asset.Cell(Index, column).ToString();

    /// <summary>A cell's text, with backslash and "n" turned into line breaks.</summary>
    public string Lines(int column) => Text(column).Replace("\\n", "\n");

    public bool Flag(int column) => Asset.Cell(Index, column) is "1";

    public int Int(int column, int empty = 0) => Asset.Cell(Index, column) is var cell && cell.IsEmpty ? empty : int.TryParse(cell, culture, out int n) ? n : 0;

    public float Float(int column) => float.TryParse(Asset.Cell(Index, column), NumberStyles.Float, culture, out float n) ? n : 0;

    /// <param name="empty">What an empty cell stands for; without it the cell must be filled.</param>
    public int Strict(int column, int? empty = 0)
    {
        var cell = Asset.Cell(Index, column);
        if (cell.IsEmpty && empty is { } n) return n;
        return int.TryParse(cell, culture, out n) ? n : throw Broken(column, "is no whole number");
    }

    public DateTime Date(int column) => TryDate(column, out var date) ? date : throw Broken(column, "is no date like 2024/12/06 14:59");

    public bool TryDate(int column, out DateTime date) => DateTime.TryParse(Asset.Cell(Index, column), culture, out date);

    /// <summary>Numbers with "," between them.</summary>
    public List<int> Ints(int column, Unreadable unreadable = Unreadable.IsZero)
    {
        var cell = Asset.Cell(Index, column);
        List<int> list = [];
        if (cell.IsEmpty && unreadable == Unreadable.IsZero) return list;
        foreach (var piece in cell.Split(','))
        {
            if (int.TryParse(cell[piece], culture, out int n) || unreadable == Unreadable.IsZero) list.Add(n);
            else if (unreadable == Unreadable.Stops) throw Broken(column, "is no list of whole numbers");
        }
        return list;
    }

    /// <summary>Whether the cell is this number, written without anything around it.</summary>
    public bool Is(int column, int number)
    {
        Span<char> digits = stackalloc char[11];
        number.TryFormat(digits, out int length, provider: culture);
        return Asset.Cell(Index, column).SequenceEqual(digits[..length]);
    }

    public MasterDataException Broken(int column, string what) => Asset.Broken(Index, column, $"\"{Text(column)}\" {what}");
}
