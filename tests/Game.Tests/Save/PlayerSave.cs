using Engine;
using Game.Save;

namespace Game.Tests.Save;

/// <summary>A new player with the game's own tables, on a Monday at noon.</summary>
public abstract class PlayerSave : SaveFolder
{
    protected static readonly DateTime Monday = new(2026, 6, 1, 12, 0, 0);

    /// <summary>What went wrong inside the engine's hooks, which swallow nothing but go on.</summary>
    protected readonly List<string> errors = [];

    static PlayerSave() => Content.FindRoots();

    protected PlayerSave()
    {
        Log.Written += Collect;
        ServerClock.Set(Monday);
        MySqlLiteManager.LoadSo();
        _ = User;
    }

    protected static UserData User => UserData.Instance;

    /// <summary>Small tables in the place of the game's own, their rows filled up with empty cells.</summary>
    protected static IDisposable Tables(params (string Asset, string Rows)[] assets) =>
        TestTables.Use([.. assets.Select(asset => (asset.Asset, string.Join('\n', asset.Rows.Split('\n').Select(row => row + new string('|', 20)))))]);

    /// <summary>Ends the game and starts it again with what is in the file.</summary>
    protected static void Restart()
    {
        User.Save();
        User.Object.Destroy();
        Reopen();
    }

    public override void Dispose()
    {
        User.Object.Destroy();
        Log.Written -= Collect;
        base.Dispose();
        Assert.Empty(errors);
    }

    void Collect(LogLevel level, string line)
    {
        if (level == LogLevel.Error) errors.Add(line);
    }
}
