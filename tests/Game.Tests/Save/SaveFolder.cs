using Engine;
using Game.Save;
using Microsoft.Data.Sqlite;

namespace Game.Tests.Save;

/// <summary>A save in a folder of its own.</summary>
public abstract class SaveFolder : IDisposable
{
    /// <summary>Every commit waits for the disk, and a busy one makes the tests crawl: where there is a folder in memory, they use that.</summary>
    static readonly string scratch = Directory.Exists("/dev/shm") ? "/dev/shm" : Path.GetTempPath();

    protected string Folder { get; } = Directory.CreateDirectory(Path.Combine(scratch, $"reelo-save-{Guid.NewGuid():N}")).FullName;

    protected SaveFolder() => App.DataFolder = Folder;

    protected static void Reopen()
    {
        MySqlLiteManager.CloseAllDB();
        MySqlLiteManager.LoadSo();
    }

    /// <summary>Changes a save as another program would, even while the game has it open.</summary>
    protected static void Change(string path, string statement)
    {
        using var file = Connect(path);
        using var command = new SqliteCommand(statement, file);
        command.ExecuteNonQuery();
    }

    /// <summary>A second connection to a save. It keeps the journal as the game does: Windows does not delete one that the game has open.</summary>
    protected static SqliteConnection Connect(string path)
    {
        var connection = new SqliteConnection($"Data Source={path};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand("PRAGMA journal_mode = PERSIST", connection);
        command.ExecuteNonQuery();
        return connection;
    }

    public virtual void Dispose()
    {
        MySqlLiteManager.CloseAllDB();
        Directory.Delete(Folder, recursive: true);
    }
}
