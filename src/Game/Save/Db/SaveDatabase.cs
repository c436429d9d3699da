using Microsoft.Data.Sqlite;

namespace Game.Save;

/// <summary>A row of a save table as it stands in the file.</summary>
public readonly record struct SaveRow(string Key, string Type, string? Value);

/// <summary>
/// The one connection to a save file. It opens with the first statement, also after it was closed.
/// Between commits the file is a backup as it stands: no second connection, and nothing of it in another file.
/// </summary>
/// <param name="isForeign">The file comes from outside: it is opened for reading only, and its schema is not trusted.</param>
public sealed class SaveDatabase(string path, bool isForeign = false) : IDisposable
{
    const int ReadOnlyError = 8;

    /// <summary>SQLite's codes for what comes of a damaged file: a table that is gone or changed, a damaged page, no database at all.</summary>
    const int Unfit = 1, Corrupt = 11, NoDatabase = 26;

    /// <summary>The one among its codes for disk errors that only says that the file is too short.</summary>
    const int ShortRead = 522;

    readonly Dictionary<string, Statements> statements = [];
    readonly CheckSum checkSum = new(path);
    SqliteConnection? connection;

    /// <summary>The file has been opened before: if it is gone since, an empty one must not take its place.</summary>
    bool isKnown;

    public string Path => path;

    /// <summary>Loads the database library and runs its first statements, which take far longer than any later ones. No file is touched.</summary>
    public static void Prepare()
    {
        const string table = "trial";
        using var trial = new SaveDatabase(":memory:");
        trial.CreateTable(table);
        trial.Transact(() => trial.Put(table, new("", "", "")));
        trial.Read(table);
    }

    public void Dispose()
    {
        foreach (var table in statements.Values) table.Dispose();
        statements.Clear();
        connection?.Dispose();
        connection = null;
    }

    static bool IsDamage(Exception e) =>
        e is SqliteException sql && (sql.SqliteErrorCode is Unfit or Corrupt or NoDatabase || sql.SqliteExtendedErrorCode == ShortRead);

    internal bool IsSound()
    {
        try
        {
            using var query = Open().CreateCommand();
            query.CommandText = "PRAGMA integrity_check";
            return query.ExecuteScalar() is "ok";
        }
        catch (SqliteException e) when (IsDamage(e)) { return false; }
    }

    /// <summary>What can still be read of a damaged file, in memory. A table of which nothing is left is missing. The file is not written to.</summary>
    internal static SaveDatabase Rescue(string path, IEnumerable<string> tables)
    {
        var rescued = new SaveDatabase(":memory:");
        foreach (string table in tables)
        {
            var rows = ReadWhatIsLeft(path, table);
            if (rows.Count == 0) continue;
            rescued.CreateTable(table);
            rescued.Transact(() => rows.ForEach(row => rescued.Put(table, row)));
        }
        return rescued;
    }

    /// <summary>Reads row by row, from both ends: where one is damaged, the others are still there.</summary>
    internal static List<SaveRow> ReadWhatIsLeft(string path, string table)
    {
        using var damaged = new SaveDatabase(path, isForeign: true);
        damaged.Run("PRAGMA writable_schema = ON");     // else one damaged table closes all
        HashSet<long> numbers = [];
        List<SaveRow> rows = [];
        // A damaged row ends what is read in a row, and behind it the search for a single one may go astray. So both are tried.
        foreach (string order in (string[])["ASC", "DESC"])
        {
            Try($"SELECT rowid FROM {table} NOT INDEXED ORDER BY rowid {order}", row => numbers.Add(row.GetInt64(0)));
            Try($"SELECT key, type, value FROM {table} NOT INDEXED WHERE key IS NOT NULL ORDER BY rowid {order}", row => rows.Add(ToRow(row)));
        }
        foreach (long number in numbers)
            Try($"SELECT key, type, value FROM {table} NOT INDEXED WHERE rowid = {number}", row => rows.Add(ToRow(row)));
        return rows;

        void Try(string select, Action<SqliteDataReader> take)
        {
            try
            {
                using var query = damaged.Open().CreateCommand();
                query.CommandText = select;
                using var reader = query.ExecuteReader();
                while (reader.Read()) take(reader);
            }
            catch (Exception e) when (IsDamage(e) || e is InvalidOperationException) { }     // the rest is tried
        }
    }

    /// <summary>Writes all of it to a new file.</summary>
    internal void CopyTo(string newPath) => Run($"VACUUM INTO '{newPath.Replace("'", "''")}'");

    /// <summary>False: the file holds something else than was written to it. Null: nobody knows, for it has no check sum.</summary>
    internal bool? IsAsWritten() => checkSum.Fits(ReadAll);

    /// <summary>No trigger, view or virtual table: nothing that would run when the file is read or written.</summary>
    internal bool HasOnlyPlainTables()
    {
        using var query = Open().CreateCommand();
        query.CommandText = "SELECT COUNT(*) FROM sqlite_master WHERE sql IS NOT NULL AND (type <> 'table' OR rootpage = 0)";
        return query.ExecuteScalar() is 0L;
    }

    internal bool HasTable(string table)
    {
        using var query = Open().CreateCommand();
        query.CommandText = "SELECT COUNT(*) FROM sqlite_master WHERE type = 'table' AND name = $name";
        query.Parameters.AddWithValue("$name", table);
        return (long)query.ExecuteScalar()! > 0;
    }

    internal void CreateTable(string table) =>
        Run($"CREATE TABLE IF NOT EXISTS {table}(key  TEXT NOT NULL, value  TEXT, type  TEXT, PRIMARY KEY (key ASC))");

    internal List<SaveRow> Read(string table) => Read(Open(), table);

    internal static List<SaveRow> Read(SqliteConnection connection, string table)
    {
        using var query = connection.CreateCommand();
        query.CommandText = $"SELECT key, type, value FROM {table}";
        using var reader = query.ExecuteReader();
        var rows = new List<SaveRow>();
        while (reader.Read()) rows.Add(ToRow(reader));
        return rows;
    }

    static SaveRow ToRow(SqliteDataReader reader)
    {
        return new(reader.GetString(0), Text(1) ?? "", Text(2));

        string? Text(int column) => reader.IsDBNull(column) ? null : reader.GetString(column);
    }

    /// <summary>All rows of all areas.</summary>
    IEnumerable<(string Table, SaveRow Row)> ReadAll()
    {
        List<string> tables = [];
        using (var query = Open().CreateCommand())
        {
            query.CommandText = $"SELECT name FROM sqlite_master WHERE type = 'table' AND name GLOB '{MySqlLiteManager.TablePrefix}*'";
            using var reader = query.ExecuteReader();
            while (reader.Read()) tables.Add(reader.GetString(0));
        }
        return tables.SelectMany(table => Read(table).Select(row => (table, row)));
    }

    /// <summary>Either all that <paramref name="write"/> does reaches the file or nothing.</summary>
    internal void Transact(Action write)
    {
        checkSum.Prepare(ReadAll);
        try
        {
            Run("BEGIN IMMEDIATE");
            write();
            if (checkSum.Statement() is { } sum) Run(sum);
            Run("COMMIT");
        }
        catch (Exception e)
        {
            // A full disk has rolled back by itself; then there is nothing left to take back.
            if (connection is { } open && SQLitePCL.raw.sqlite3_get_autocommit(open.Handle) == 0) Run("ROLLBACK");
            // SQLite opens a file that it may not write to for reading, and never looks again.
            if (e is SqliteException { SqliteErrorCode: ReadOnlyError }) Dispose();
            throw;
        }
        checkSum.Commit();
    }

    /// <summary>Writes the check sum of what the file holds now.</summary>
    internal void Accept() => Transact(() => { });

    internal void Compact()
    {
        Run("VACUUM");
        Accept();
    }

    internal void Put(string table, SaveRow row)
    {
        For(table).Put(row);
        checkSum.Put(table, row);
    }

    internal void Delete(string table, string key)
    {
        For(table).Delete(key);
        checkSum.Delete(table, key);
    }

    Statements For(string table)
    {
        if (!statements.TryGetValue(table, out var found)) statements[table] = found = new(Open(), table);
        return found;
    }

    internal void Run(string statement)
    {
        using var command = Open().CreateCommand();
        command.CommandText = statement;
        command.ExecuteNonQuery();
    }

    SqliteConnection Open()
    {
        if (connection is not null) return connection;
        var mode = isForeign ? SqliteOpenMode.ReadOnly : isKnown ? SqliteOpenMode.ReadWrite : SqliteOpenMode.ReadWriteCreate;
        var opened = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Mode = mode, Pooling = false }.ToString());
        try
        {
            opened.Open();
            using var command = opened.CreateCommand();
            // PERSIST is the quickest of the journals that leave nothing behind that matters.
            command.CommandText = isForeign ? "PRAGMA trusted_schema = OFF" : "PRAGMA trusted_schema = OFF; PRAGMA journal_mode = PERSIST";
            command.ExecuteNonQuery();
        }
        catch
        {
            opened.Dispose();
            throw;
        }
        isKnown = true;
        return connection = opened;
    }

    /// <summary>The two writing statements of a table, prepared once.</summary>
    sealed class Statements : IDisposable
    {
        readonly SqliteCommand put, delete;

        public Statements(SqliteConnection connection, string table)
        {
            put = Prepare($"""
                INSERT INTO {table} (key, value, type) VALUES ($key, $value, $type)
                ON CONFLICT (key) DO UPDATE SET value = excluded.value, type = excluded.type
                """, "$key", "$value", "$type");
            delete = Prepare($"DELETE FROM {table} WHERE key = $key", "$key");

            SqliteCommand Prepare(string text, params string[] names)
            {
                var command = connection.CreateCommand();
                command.CommandText = text;
                foreach (var name in names) command.Parameters.Add(name, SqliteType.Text);
                return command;
            }
        }

        public void Put(SaveRow row)
        {
            put.Parameters[0].Value = row.Key;
            put.Parameters[1].Value = (object?)row.Value ?? DBNull.Value;
            put.Parameters[2].Value = row.Type;
            put.ExecuteNonQuery();
        }

        public void Delete(string key)
        {
            delete.Parameters[0].Value = key;
            delete.ExecuteNonQuery();
        }

        public void Dispose()
        {
            put.Dispose();
            delete.Dispose();
        }
    }
}
