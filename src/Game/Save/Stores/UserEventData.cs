using Engine;
using static Game.Save.UserEventData;

namespace Game.Save;

public sealed class UserEventState
{
    public int m_id = -1;
    public EventState m_state;
    public int m_count;

    public int id => m_id;
    public EventState state => m_state;
    public int count => m_count;
}

/// <summary>How far each story and map event has come, and a counter for each. Asking for an event makes its record.</summary>
public sealed class UserEventData() : RecordStore<UserEventState>(state => ref state.m_id, new()
{
    { "EventState.ID", state => ref state.m_id },
    { "EventState.State", state => ref state.m_state },
    { "EventState.Count", state => ref state.m_count },
})
{
    public enum EventState { NOT_OCCURRING, READY, START, COMPLETE, DELET }

    protected override MySQL Area => MySqlLiteManager.so_event;

    /// <summary>The list begins with its end mark: a list without elements would read as one event 0.</summary>
    public override void createPlayData()
    {
        records.Clear();
        records[-1] = new() { m_state = EventState.COMPLETE };
        Save();
    }

    /// <summary>An event's state. -1 stands for no event and is always complete, so that as a premise it is met.</summary>
    public EventState GetEventState(int id) => id == -1 ? EventState.COMPLETE : Make(id).m_state;

    /// <summary>Whether an event is complete, for whoever looks through all of them: <see cref="GetEventState"/> makes a record of each.</summary>
    internal bool IsComplete(int id) => Find(id)?.m_state is EventState.COMPLETE;

    public bool IsUnderWay(int id) => GetEventState(id) is EventState.READY or EventState.START;

    /// <summary>Whether an event has been played to its end, or deleted.</summary>
    public bool IsOver(int id) => GetEventState(id) >= EventState.COMPLETE;

    /// <summary>Raises an event's state; it never falls, and stays once the event has ended. False when nothing changes.</summary>
    public bool SetEventState(int id, EventState state)
    {
        var record = Make(id);
        if (state <= record.m_state || record.m_state > EventState.START) return false;
        record.m_state = state;
        m_isUpdated = true;
        Log.Debug($"イベントテストid：{id}変更完了 state:{state}");
        return true;
    }

    /// <summary>Sets any state and begins to count anew, so that an event can be played again.</summary>
    public bool ResetEventState(int id, EventState state)
    {
        var record = Make(id);
        (record.m_state, record.m_count) = (state, 0);
        m_isUpdated = true;
        Log.Debug($"イベントテストid：{id}変更完了 state:{state} count:0");
        return true;
    }

    public int GetCount(int id) => Make(id).m_count;

    public void AddCount(int id, int num)
    {
        var record = Make(id);
        if (num > 0) record.m_count += num;
        m_isUpdated = true;
        Log.Debug($"{id}の加算数:{num}");
    }

    public void SetCount(int id, int num)
    {
        var record = Make(id);
        if (num > 0) record.m_count = num;
        m_isUpdated = true;
    }
}
