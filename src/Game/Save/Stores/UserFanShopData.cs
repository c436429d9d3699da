namespace Game.Save;

public sealed class UserFanShopState
{
    public int ID;
    public int BuyCnt;
}

/// <summary>How often each offer of the fan shop was bought.</summary>
public sealed class UserFanShopData() : RecordStore<UserFanShopState>(state => ref state.ID, new()
{
    Loss.OfRecords,
    { "FanState.ID", state => ref state.ID },
    { "FanState.Count", state => ref state.BuyCnt },
})
{
    protected override MySQL Area => MySqlLiteManager.so_fanShop;

    /// <summary>Drops offer 0, which does not exist: an empty list is read as that.</summary>
    public override void Load()
    {
        base.Load();
        records.Remove(0);
    }

    public int GetBuyCount(int id) => Make(id).BuyCnt;

    public void SetFanShopState(int id, int count)
    {
        if (id < 1 || count < 1) return;
        Make(id).BuyCnt += count;
        m_isUpdated = true;
    }
}
