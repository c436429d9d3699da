using Engine;
using Game.Save;

namespace Game.Tests.Save;

/// <summary>A save in a folder of its own.</summary>
public abstract class SaveFolder : IDisposable
{
    protected string Folder { get; } = Directory.CreateTempSubdirectory("reelo-save-").FullName;

    protected SaveFolder() => App.DataFolder = Folder;

    protected static void Reopen()
    {
        MySqlLiteManager.CloseAllDB();
        MySqlLiteManager.LoadSo();
    }

    public virtual void Dispose()
    {
        MySqlLiteManager.CloseAllDB();
        Directory.Delete(Folder, recursive: true);
    }
}
