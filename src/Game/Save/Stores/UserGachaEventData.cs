namespace Game.Save;

public sealed class UserGachaEventState
{
    public int ID;

    /// <summary>How many rod coins were taken back.</summary>
    public int RemoveCoin;
    internal int removed;

    /// <summary>The rod coins have been taken back, which happens once.</summary>
    public bool RemoveFlag { get => removed != 0; set => removed = value ? 1 : 0; }
}

/// <summary>Periods in which premium draws also pay rod coins. When one is over, the coins that are left are taken back.</summary>
public sealed class UserGachaEventData() : RecordStore<UserGachaEventState>(state => ref state.ID, new()
{
    { "GachaEventState.ID", state => ref state.ID },
    { "GachaEventState.RemoveCoin", state => ref state.RemoveCoin },
    { "GachaEventState.RemoveFlag", state => ref state.removed },
})
{
    const int NoEvent = -1;

    int _currentGachaEventID = NoEvent;

    protected override MySQL Area => MySqlLiteManager.so_gachaEvent;

    /// <summary>The event that runs now, the last of several; -1 for none.</summary>
    public int GetCurrentGachaEvent()
    {
        CheckGachaEvents();
        return _currentGachaEventID;
    }

    public void CheckGachaEvents()
    {
        _currentGachaEventID = NoEvent;
        foreach (var (id, gachaEvent) in Master.GachaEventData.GetGachaEventParams())
        {
            switch (MyUtil.GetDateState(gachaEvent.StartDate, gachaEvent.EndDate))
            {
                case DATE_STATE.MIDDLE:
                    _currentGachaEventID = id;
                    break;
                case DATE_STATE.AFTER:
                    RemoveCoin(id);
                    break;
            }
        }
    }

    void RemoveCoin(int id)
    {
        var record = Make(id);
        if (record.RemoveFlag) return;
        record.RemoveCoin = User.itemData.GetItemCount(ItemData.ROD_COIN);
        record.RemoveFlag = true;
        User.itemData.RemoveItem(ItemData.ROD_COIN, record.RemoveCoin);
        m_isUpdated = true;
    }
}
