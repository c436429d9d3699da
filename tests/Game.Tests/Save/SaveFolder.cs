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

    /// <summary>Changes a save as another program would.</summary>
    protected static void Change(string path, string statement)
    {
        using var file = new SqliteConnection($"Data Source={path};Pooling=False");
        file.Open();
        using var command = new SqliteCommand(statement, file);
        command.ExecuteNonQuery();
    }

    public virtual void Dispose()
    {
        MySqlLiteManager.CloseAllDB();
        Directory.Delete(Folder, recursive: true);
    }
}
