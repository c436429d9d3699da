using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>
/// The server's data: one connection behind one lock, because SQLite writes one thing at a time anyway.
/// Values go into a statement as ?1, ?2 and so on, never into its text.
/// </summary>
sealed class Database : IDisposable
{
    /// <summary>SQLite's codes for errors.</summary>
    const int Busy = 5, ReadOnly = 8, InputOutput = 10, Corrupt = 11, Full = 13, CannotOpen = 14, NoDatabase = 26;

    /// <summary>The one among its codes for disk errors that only says that the file is too short.</summary>
    const int ShortRead = 522;

    readonly SqliteConnection connection;
    readonly Dictionary<string, SqliteCommand> commands = [];
    readonly Lock gate = new();
    bool inside;

    public Database(string path, string schema)
    {
        connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        try
        {
            connection.Open();
            if (Value<string>("PRAGMA quick_check") is not "ok") throw new SqliteException($"{path} is damaged", Corrupt);
            Run("PRAGMA journal_mode = WAL");
            Run("PRAGMA synchronous = NORMAL");
            foreach (string statement in schema.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)) Run(statement);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public static bool IsDamage(Exception e) =>
        e is SqliteException sql && (sql.SqliteErrorCode is Corrupt or NoDatabase || sql.SqliteExtendedErrorCode == ShortRead);

    /// <summary>Another program holds the file.</summary>
    public static bool IsBusy(SqliteException e) => e.SqliteErrorCode is Busy;

    public static bool IsDiskTrouble(Exception e) => !IsDamage(e)
        && e is IOException or UnauthorizedAccessException or SqliteException { SqliteErrorCode: ReadOnly or InputOutput or Full or CannotOpen };

    /// <summary>Runs all of the work or, when it throws, none of it.</summary>
    public T Atomically<T>(Func<T> work)
    {
        lock (gate)
        {
            if (inside) return work();
            Run("BEGIN IMMEDIATE");
            inside = true;
            try
            {
                var result = work();
                Run("COMMIT");
                return result;
            }
            catch
            {
                // A full disk has rolled back by itself; a second try would hide the cause.
                if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0) Run("ROLLBACK");
                throw;
            }
            finally { inside = false; }
        }
    }

    /// <summary>Runs a statement and tells how many rows it changed.</summary>
    public int Run(string statement, params object?[] values)
    {
        lock (gate) return Prepare(statement, values).ExecuteNonQuery();
    }

    public List<T> Rows<T>(string statement, Func<SqliteDataReader, T> read, params object?[] values)
    {
        lock (gate)
        {
            var rows = new List<T>();
            using var reader = Prepare(statement, values).ExecuteReader();
            while (reader.Read()) rows.Add(read(reader));
            return rows;
        }
    }

    /// <summary>The first value of the first row; null when there is none.</summary>
    public T? Value<T>(string statement, params object?[] values)
    {
        lock (gate) return Prepare(statement, values).ExecuteScalar() is T value ? value : default;
    }

    public void Dispose()
    {
        lock (gate)
        {
            foreach (var command in commands.Values) command.Dispose();
            connection.Dispose();
        }
    }

    SqliteCommand Prepare(string statement, object?[] values)
    {
        if (!commands.TryGetValue(statement, out var command))
        {
            command = connection.CreateCommand();
            command.CommandText = statement;
            for (int i = 1; i <= values.Length; i++) command.Parameters.Add(new SqliteParameter { ParameterName = $"?{i}" });
            commands.Add(statement, command);
        }
        for (int i = 0; i < values.Length; i++) command.Parameters[i].Value = values[i] ?? DBNull.Value;
        return command;
    }
}
