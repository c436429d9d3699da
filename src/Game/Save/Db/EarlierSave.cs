using Engine;
using Microsoft.Data.Sqlite;

namespace Game.Save;

/// <summary>How much a new save takes over from one of the earlier edition.</summary>
public enum EarlierRows
{
    /// <summary>All; damage throws.</summary>
    Whole,

    /// <summary>All that can be read, also of a damaged area.</summary>
    Left,

    /// <summary>The areas that are whole.</summary>
    Readable,
    None,
}

/// <summary>
/// Reads a save in an older form beside the data folder: a database with the same tables, or a file for each area.
/// An area takes it over when it is first made. Nothing there is ever changed.
/// </summary>
static class EarlierSave
{
    static string Folder => Path.Combine(Path.GetDirectoryName(Path.GetFullPath(App.DataFolder)) ?? "", "jp.harborleaf.reelo", "Local Store");

    public static bool IsThere => Directory.Exists(Folder);

    /// <summary>SQLite's code for a statement that does not fit the tables.</summary>
    const int NoSuchTable = 1;

    /// <summary>The rows of an area, as far as they are wanted.</summary>
    /// <param name="area">The area's name without the prefix of its table.</param>
    public static List<SaveRow> Read(string area, string table, EarlierRows wanted)
    {
        if (wanted is EarlierRows.None) return [];
        string database = Path.Combine(Folder, "reeloDB.db"), file = Path.Combine(Folder, area + "_prim");
        try
        {
            if (File.Exists(database)) return ReadTable(database, table);
            if (File.Exists(file)) return ReadFile(file);
        }
        // A row whose key is NULL is an InvalidOperationException.
        catch (Exception e) when (e is SqliteException or IOException or InvalidDataException or InvalidOperationException or UnauthorizedAccessException)
        {
            Log.Warn($"{area}はコンバートできないファイルです {e.Message}");
            if (wanted is EarlierRows.Whole && e is not SqliteException { SqliteErrorCode: NoSuchTable })
                throw new InvalidDataException($"{area} of the earlier edition cannot be read", e);
            if (wanted is EarlierRows.Left && File.Exists(database)) return SaveDatabase.ReadWhatIsLeft(database, table);
        }
        return [];
    }

    static List<SaveRow> ReadTable(string path, string table)
    {
        using var connection = new SqliteConnection(new SqliteConnectionStringBuilder
        {
            DataSource = path,
            Mode = SqliteOpenMode.ReadOnly,
            Pooling = false,
        }.ToString());
        connection.Open();
        return SaveDatabase.Read(connection, table);
    }

    static List<SaveRow> ReadFile(string path)
    {
        if (new AmfReader(File.ReadAllBytes(path)).Read() is not Dictionary<string, object?> entries) return [];
        return [.. entries.Select(entry => SaveValue.Encode(entry.Value) is var (type, text) ? new SaveRow(entry.Key, type, text) : default)];
    }
}
