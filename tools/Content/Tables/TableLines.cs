using Game.MasterData;
using Tables;

namespace ContentTool;

/// <summary>Where the rows of the game's tables are written, for somebody who wants to mend one.</summary>
static class TableLines
{
    const string Scenes = "story/scenes";

    static readonly Dictionary<string, Dictionary<int, (string File, int Line)>> read = [];

    /// <summary>A problem with a row: it names the file and the line in which that stands.</summary>
    public static Problem At(this MasterDataBase table, int id, string what)
    {
        if (!read.TryGetValue(table.FileName, out var rows)) rows = read[table.FileName] = Read(table);
        return rows.TryGetValue(id, out var place)
            ? new($"content/{place.File}", $"line {place.Line}", $"{id} {what}")
            : new(table.FileName, $"id {id}", what);
    }

    /// <summary>The rows of a table as they are written.</summary>
    /// <param name="source">Such as "tables/fish".</param>
    public static List<Tables.Row> Rows(string source) => Sheet.Read(Path.Combine(Root, source + ".tsv"), new()).Rows;

    static Dictionary<int, (string, int)> Read(MasterDataBase table) =>
        table is TextData ? OfScenes() : Layout.PlaceOf(table.FileName) is var (source, column) ? OfTable(source, column) : [];

    static Dictionary<int, (string, int)> OfTable(string source, string column)
    {
        Dictionary<int, (string, int)> rows = [];
        foreach (var row in Rows(source))
            if (int.TryParse(row[column], out int id)) rows.TryAdd(id, ($"{source}.tsv", row.Line));
        return rows;
    }

    static Dictionary<int, (string, int)> OfScenes()
    {
        Dictionary<int, (string, int)> rows = [];
        foreach (string file in Directory.GetFiles(Path.Combine(Root, Scenes), "*.txt"))
            foreach (var (i, line) in File.ReadLines(file).Index())
                if (line.StartsWith("== ") && int.TryParse(line.Split(' ')[1], out int id)) rows.TryAdd(id, ($"{Scenes}/{Path.GetFileName(file)}", i + 1));
        return rows;
    }

    static string Root => Engine.Content.Roots.First(root => Directory.Exists(Path.Combine(root, Scenes)));
}
