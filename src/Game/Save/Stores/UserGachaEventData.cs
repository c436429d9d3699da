namespace Game.Save;

public sealed class UserGachaEventState
{
    public int ID;

    /// <summary>How many rod coins were taken back, and what has become of them: see <see cref="RodCoins"/>.</summary>
    public int RemoveCoin, RemoveFlag;
}

/// <summary>Periods in which premium draws also pay rod coins. When one is over, the coins that are left are taken back.</summary>
public sealed class UserGachaEventData() : RecordStore<UserGachaEventState>(state => ref state.ID, new()
{
    Loss.OfRecords,
    { "GachaEventState.ID", state => ref state.ID },
    { "GachaEventState.RemoveCoin", state => ref state.RemoveCoin },
    { "GachaEventState.RemoveFlag", state => ref state.RemoveFlag },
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
        var events = Master.GachaEventData.GetGachaEventParams().Values;
        _currentGachaEventID = events.LastOrDefault(fair => StateOf(fair) is DATE_STATE.MIDDLE)?.ID ?? NoEvent;
        bool othersPay = _currentGachaEventID != NoEvent || Master.seasonalEventData.GetCurrentState() is SeasonEventState.START;
        foreach (var fair in events)
        {
            if (StateOf(fair) is DATE_STATE.AFTER)
            {
                var over = Make(fair.ID);
                m_isUpdated |= RodCoins.Take(ref over.RemoveCoin, ref over.RemoveFlag, othersPay);
            }
            else if (ServerClock.Now >= ServerClock.Release && Find(fair.ID) is { } early)
                m_isUpdated |= RodCoins.GiveBack(early.RemoveCoin, ref early.RemoveFlag);
        }
    }

    static DATE_STATE StateOf(GachaEventParam fair) => MyUtil.GetDateState(fair.StartDate, fair.EndDate);
}
