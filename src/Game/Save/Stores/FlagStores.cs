namespace Game.Save;

public sealed class FlagState
{
    public int m_id;
    public bool IsSet;
}

/// <summary>Things on the map that are done once.</summary>
public abstract class FlagStore(string state, string flag) : RecordStore<FlagState>(record => ref record.m_id, new()
{
    Loss.OfRecords,
    { $"{state}.ID", record => ref record.m_id },
    { $"{state}.{flag}", record => ref record.IsSet },
})
{
    protected override MySQL Area => MySqlLiteManager.so;

    protected bool IsSet(int id) => Make(id).IsSet;

    /// <summary>Marks a thing as done. False when it was done before.</summary>
    protected bool Set(int id)
    {
        var record = Make(id);
        if (record.IsSet) return false;
        return record.IsSet = m_isUpdated = true;
    }
}

/// <summary>Treasure boxes.</summary>
public sealed class UserMapBoxData() : FlagStore("UserMapBoxState", "OpenFlg")
{
    public bool IsOpen(int id) => IsSet(id);
    public bool OpenBox(int id) => Set(id);
}

/// <summary>Areas that the player has paid for.</summary>
public sealed class UserAreaUnlockData() : FlagStore("UserAreaUnlockState", "UnlockFlg")
{
    public bool IsUnlock(int id) => IsSet(id);
    public bool SetUnlock(int id) => Set(id);
}
