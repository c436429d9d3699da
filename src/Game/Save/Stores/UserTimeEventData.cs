namespace Game.Save;

public enum TimeEventState { NONE, START, END }

public sealed class UserTimeEventState
{
    public int ID;
    public TimeEventState State;
}

/// <summary>Which time-limited events the game has seen begin and end, so that each begins and ends once.</summary>
public sealed class UserTimeEventData() : RecordStore<UserTimeEventState>(state => ref state.ID, new()
{
    Loss.OfRecords,
    { "TimeEventState.ID", state => ref state.ID },
    { "TimeEventState.State", state => ref state.State },
})
{
    protected override MySQL Area => MySqlLiteManager.so_timeEvent;

    public UserTimeEventState GetTimeEventState(int id) => Make(id);

    public void UpdateState(int id, TimeEventState setState)
    {
        Make(id).State = setState;
        m_isUpdated = true;
    }
}
