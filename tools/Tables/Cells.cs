/*
 * Checks the source tables before any asset is made and reports each bad cell with file and line.
 * CheckAll runs Check on every table for the form of its cells and for repeated ids, then looks up
 * ids that point into other tables. FormOf picks the form: a word list named in Layout.All comes
 * first, then the forms listed here, then whole number. So a new column with text or fractions has
 * to be named here, while one with a word list in its layout needs nothing more.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tables;

/// <summary>
/// What may stand in the cells of the source tables. The game reads a number that it cannot make out as 0, so a slip has to
/// be found here. A column holds whole numbers unless it is named below; any cell may be empty.
/// </summary>
static partial class Cells
{
    /// <summary>
    /// What completes the message "is no ..."; Holds is not asked about empty cells.
    /// </summary>
    sealed record Form(string What, Func<string, bool> Holds);

    /// <summary>
    /// Must stay above forms: static fields are set in the order of the text, and forms would
    /// otherwise take up a null.
    /// </summary>
    static readonly Form whole = new("whole number", Whole().IsMatch), any = new("text", _ => true);

    /// <summary>The form of a cell by column, or by "table.column" where that differs.</summary>
    static readonly Dictionary<string, Form> forms = new (string Columns, Form Form)[]
    {
        ("name scientific region when description title text note check_text tag bgm outline asks marks markers.chapter who points.event step_text", any),
        ("music fishing word reading wrong alias character colour friends.place houses.house door source skin", any),
        ("x y point_x point_y fish.weight size_min size_max fish.power agility items.value", new("number", Fraction().IsMatch)),
        ("premises deletes fish.spots", new("list of ids with commas, like 3,5", Commas().IsMatch)),
        ("items capsules lords loves likes hates point_events quests gifts rods spots.fish", new("list like 201 3053..3072 1105x6 3070*", IsList)),
        ("made_of", new("sum like 1019x1+1018x2", cell => !cell.Contains(' ') && IsList(cell.Replace('+', ' ')))),
        ("start end finish", new("date like 2027/03/20 00:00", IsDate)),
        ("book", OneOf("default island event tank season")),
        ("asset", OneOf(string.Join(' ', Layout.All.Where(layout => layout.Source == "story/events").Select(layout => layout.Asset)))),
        ("surface", OneOf("land sea any")),
        ("spots.habitat", Word("Habitat")),
        ("trades.category", Word("Trade")),
    }.SelectMany(kind => kind.Columns.Split(' '), (kind, column) => (column, kind.Form)).ToDictionary();

    /// <summary>Tables in which a record takes several rows.</summary>
    static readonly string[] grouped = ["story/points", "story/quests", "tables/mine", "tables/season_rewards"];

    /// <summary>Columns whose ids are looked up in another table while the assets are made.</summary>
    static readonly (string Table, string Column, string Of)[] references =
        [("tables/fish", "spots", "tables/spots"), ("tables/spots", "fish", "tables/fish"), ("tables/trades", "items", "tables/items")];

    public static void CheckAll(Sources sources, Mistakes mistakes)
    {
        foreach (string table in sources.Names) Check(table, sources[table], mistakes);
        // The lookups parse the cells as lists, so they wait until all forms hold.
        if (mistakes.Count > 0) return;
        foreach (var (table, column, of) in references)
        {
            // Commas become spaces below, so one parser reads both "3,5" and "3 5".
            HashSet<string> ids = [.. sources[of].Rows.Select(row => row["id"])];
            foreach (Row row in sources[table].Rows)
                foreach (Entry entry in Entry.Parse(row[column].Replace(',', ' ')).Where(entry => !ids.Contains(entry.Id)))
                    mistakes.Add(row.Sheet.File, row.Line, $"{column}: {of}.tsv has no {entry.Id}");
        }
    }

    /// <param name="table">Such as "tables/fish".</param>
    public static void Check(string table, Sheet sheet, Mistakes mistakes)
    {
        foreach (string column in sheet.Columns)
        {
            Form form = FormOf(table, column);
            foreach (Row row in sheet.Rows.Where(row => row[column] != "" && !form.Holds(row[column])))
                mistakes.Add(sheet.File, row.Line, $"{column} '{row[column]}' is no {form.What}");
        }
        // Here the first cell may repeat, as one record runs over several rows.
        if (grouped.Contains(table)) return;
        var first = new Dictionary<string, int>();
        // TryAdd keeps the first line of an id, so each repeat is reported at its own row and
        // points back to that one.
        foreach (Row row in sheet.Rows.Where(row => !first.TryAdd(row.Cells[0], row.Line)))
            mistakes.Add(sheet.File, row.Line, $"{row.Cells[0]} stands here and in line {first[row.Cells[0]]}");
    }

    /// <summary>
    /// For "tables/fish" and "power" no layout names a word list, so "fish.power" is found and
    /// fractions are allowed; "power" in another table falls through to whole number.
    /// </summary>
    static Form FormOf(string table, string column)
    {
        var worded = Layout.All.Where(layout => layout.Source == table).SelectMany(layout => layout.Columns.Split(' ')).Select(cell => cell.Split(':'));
        return worded.FirstOrDefault(halves => halves.Length == 2 && halves[0] == column) is [_, var list] ? Word(list)
            : forms.GetValueOrDefault($"{Path.GetFileName(table)}.{column}") ?? forms.GetValueOrDefault(column, whole);
    }

    /// <summary>
    /// A word holds if the list has a number for it, the same lookup that Derived uses when it
    /// writes.
    /// </summary>
    static Form Word(string list) => new(list, cell => Words.Number(list, cell) is not null);

    static Form OneOf(string words) => new($"word of these: {words}", words.Split(' ').Contains);

    static bool IsList(string cell) => cell.Split(' ', StringSplitOptions.RemoveEmptyEntries).All(ListEntry().IsMatch);

    /// <summary>
    /// The pattern is exact: 2027/03/20 00:00 holds, 2027/3/20 does not, nor does a day that the
    /// calendar lacks.
    /// </summary>
    static bool IsDate(string cell) => DateTime.TryParseExact(cell, "yyyy/MM/dd HH:mm", CultureInfo.InvariantCulture, DateTimeStyles.None, out _);

    [GeneratedRegex("^-?[0-9]+$")] private static partial Regex Whole();
    /// <summary>
    /// Digits are needed on both sides of the point: 0.5 holds, .5 and 5. do not.
    /// </summary>
    [GeneratedRegex(@"^-?[0-9]+(\.[0-9]+)?$")] private static partial Regex Fraction();
    [GeneratedRegex("^-?[0-9]+(,[0-9]+)*$")] private static partial Regex Commas();
    /// <summary>
    /// The parts are optional but their order is fixed: an id, "..5" for a range, "x6" or "x0.5"
    /// for a count, then a star. So 1105x6* holds and 1105*x6 does not.
    /// </summary>
    [GeneratedRegex(@"^[0-9]+(\.\.[0-9]+)?(x[0-9]+(\.[0-9]+)?)?\*?$")] private static partial Regex ListEntry();
}
