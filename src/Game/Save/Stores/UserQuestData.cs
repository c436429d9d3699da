using Engine;
using static Game.MasterData.QuestData;
using static Game.Save.UserEventData;
using static Game.Save.UserQuestData;

namespace Game.Save;

public sealed class UserQuestState
{
    public int m_id;

    /// <summary>When it was last taken on; -1 before.</summary>
    public long m_startDate = -1;
    public QuestState m_state;
}

/// <summary>How far each quest has come. A quest follows the states of its story events.</summary>
public sealed class UserQuestData() : RecordStore<UserQuestState>(state => ref state.m_id, new()
{
    Loss.Bearable,      // the events tell how far each quest has come
    { "QuestState.ID", state => ref state.m_id },
    { "QuestState.StartDate", state => ref state.m_startDate },
    { "QuestState.State", state => ref state.m_state },
})
{
    public enum QuestState { NOT_OCCURRING, READY, START, CLEAR_READY, CLEAR, COMPLETE }

    const string Fix321 = "QuestState.Fix321";

    /// <summary>It once had a last step that many could not take before winter's end. That took the quest from them, though they had done all others.</summary>
    const int WinterEvenings = 2116;

    protected override MySQL Area => MySqlLiteManager.so_quest;

    public override void Load()
    {
        base.Load();
        // Even an empty list reads back as one record, unless all of it is lost.
        ClearDone(IsTorn || records.Count == 0 ? null : [WinterEvenings]);
        if (Area.data.ContainsKey(Fix321)) return;
        if (Find(3020) is { } quest) quest.m_state = QuestState.NOT_OCCURRING;     // could not be finished before
        Area.data[Fix321] = 1;
        m_isUpdated = true;
    }

    /// <summary>
    /// Clears those quests whose events are all over although the save does not know them as started: nothing would ever start them
    /// again. Where a damaged save has lost their state, their diamonds can be asked for once more, but the server gives them only once.
    /// </summary>
    /// <param name="ids">null: all.</param>
    internal void ClearDone(IEnumerable<int>? ids = null)
    {
        foreach (int id in ids ?? Master.questData.GetQuestIDList())
        {
            if (GetQuestState(id) >= QuestState.START || Master.questData.GetQuestData(id) is not { eventIDList: [_, ..] events }) continue;
            if (!events.All(User.eventData.IsComplete)) continue;
            Make(id).m_state = QuestState.CLEAR;
            m_isUpdated = true;
        }
    }

    public QuestState GetQuestState(int id) => Find(id)?.m_state ?? QuestState.NOT_OCCURRING;

    public long GetStartDate(int id) => Find(id)?.m_startDate ?? -1;

    public bool CheckQuestState(int id, QuestState state) => GetQuestState(id) == state;

    /// <param name="isDebug">Tells nobody.</param>
    public bool SetQuestState(int id, QuestState state, bool isDebug = false)
    {
        if (GetQuestState(id) == state) return false;
        var record = Make(id);
        record.m_state = state;
        if (state == QuestState.START) record.m_startDate = Now;
        m_isUpdated = true;
        if (!isDebug && Master.questData.GetQuestData(id) is { } quest && quest.popType != PopType.NONE) Report(quest, state);
        return true;
    }

    public bool SetQuestStart(int id, bool isDebug = false) =>
        GetQuestState(id) < QuestState.START && SetQuestState(id, QuestState.START, isDebug);

    /// <summary>Marks a quest as complete, after its reward was handed out.</summary>
    public bool SetQuestComplete(int id)
    {
        if (GetQuestState(id) != QuestState.CLEAR) return false;
        Log.Debug($"クエストテスト：クエストクリア{id}");
        return SetQuestState(id, QuestState.COMPLETE);
    }

    /// <summary>
    /// Looks at all quests that are not there yet or under way. Those whose events are complete are cleared; the last of them is the answer, -1 for none.
    /// </summary>
    public int CheckAllQuestState(bool isDebug = false)
    {
        int cleared = -1;
        foreach (int id in Master.questData.GetQuestIDList())
        {
            if (GetQuestState(id) is not (QuestState.NOT_OCCURRING or QuestState.START)) continue;
            if (CheckQuestState(id, isDebug) != QuestState.CLEAR_READY) continue;
            SetQuestState(id, QuestState.CLEAR, isDebug);
            cleared = id;
        }
        return cleared;
    }

    /// <summary>Brings a quest's state in line with its events; the last of them decides.</summary>
    public QuestState CheckQuestState(int id, bool isDebug)
    {
        var stored = GetQuestState(id);
        var state = stored;
        foreach (int eventID in Master.questData.GetQuestData(id)?.eventIDList ?? [])
        {
            switch (User.eventData.GetEventState(eventID))
            {
                case EventState.READY or EventState.START:
                    state = QuestState.START;
                    break;
                case EventState.COMPLETE:
                    state = QuestState.CLEAR_READY;
                    break;
                case EventState.NOT_OCCURRING when state == QuestState.CLEAR_READY:
                    state = QuestState.START;
                    break;
                case EventState.DELET:
                    SetQuestState(id, QuestState.NOT_OCCURRING, isDebug);
                    return QuestState.NOT_OCCURRING;
            }
        }

        // Whoever has not taken a quest on can only be offered it.
        if (stored < QuestState.START && state >= QuestState.START) state = QuestState.READY;
        SetQuestState(id, state, isDebug);
        return state;
    }

    // What screens list

    /// <summary>The quests of the quest window.</summary>
    public List<int> GetQuestPopIDList() => Ids(QuestState.READY, QuestState.CLEAR, quest => quest.popType == PopType.POP);

    public List<int> GetSeasonalIDList() =>
        Ids(QuestState.READY, QuestState.COMPLETE, quest => quest.popType == PopType.POP && quest.eventCategory == EventData.EventCategory.LIMITED);

    /// <summary>The quest that the screen's head shows; -1 for none.</summary>
    public int GetQuestHeaderID() =>
        Ids(QuestState.READY, QuestState.CLEAR_READY, quest => quest.popType == PopType.TUTORIAL).DefaultIfEmpty(-1).Min();

    /// <summary>The quests that the maps show.</summary>
    public List<int> GetMapIDList() => [.. records.Values.Where(r => r.m_state is QuestState.READY or QuestState.START).Select(r => r.m_id)];

    /// <summary>The first event of a quest that is still to be done; -1 when there is none.</summary>
    public int GetInProgressEventID(int id)
    {
        if (GetQuestState(id) is not (QuestState.READY or QuestState.START)) return -1;
        foreach (int eventID in Master.questData.GetQuestData(id)?.eventIDList ?? [])
            if (User.eventData.GetEventState(eventID) != EventState.COMPLETE) return eventID;
        return -1;
    }

    public int GetQuestProgress(int id) => Master.questData.GetQuestData(id) switch
    {
        null => 0,
        { type: QuestType.COUNT } quest => quest.eventIDList is [var first, ..] ? User.eventData.GetCount(first) : 0,
        var quest => quest.eventIDList.Count(e => User.eventData.GetEventState(e) == EventState.COMPLETE),
    };

    public int GetQuestProgressMax(int id) => Master.questData.GetQuestData(id) switch
    {
        null => 0,
        { type: QuestType.COUNT, eventIDList: [var first, ..] } => Master.eventData.GetEventData(first)?.count ?? 0,
        var quest => quest.eventIDList.Count,
    };

    /// <summary>How many side quests are in a state.</summary>
    public int GetSubQuestStateCount(QuestState state) =>
        Master.questData.GetCategoryQuestIDList(EventData.EventCategory.SUB).Count(id => GetQuestState(id) == state);

    List<int> Ids(QuestState first, QuestState last, Func<QuestParam, bool> condition) =>
    [
        .. records.Values.Where(r => r.m_state >= first && r.m_state <= last)
            .Where(r => Master.questData.GetQuestData(r.m_id) is { } quest && condition(quest)).Select(r => r.m_id),
    ];

    void Report(QuestParam quest, QuestState state)
    {
        switch (quest.eventCategory, state)
        {
            case (EventData.EventCategory.MAIN, QuestState.START) when quest.episodeNo != -1:
                Log.Debug($"イベント送信：メインクエストスタート - {quest.episodeNo}");
                SysUtil.SendStageStartEvent(quest.episodeNo);
                break;
            case (EventData.EventCategory.MAIN, QuestState.CLEAR) when quest.episodeNo != -1:
                Log.Debug($"イベント送信：メインクエストクリア - {quest.episodeNo}");
                SysUtil.SendStageClearEvent(quest.episodeNo);
                User.LogData.SetLogData(quest.id);
                break;
            case (EventData.EventCategory.SUB, QuestState.CLEAR):
                int count = GetSubQuestStateCount(QuestState.CLEAR);
                if (count != 62 && count % 10 != 0) break;
                Log.Debug($"イベント送信：サブクエストクリア - {count}");
                SysUtil.SendEventUnique("SubQuest", count, 3);
                break;
            case (EventData.EventCategory.LIMITED, QuestState.CLEAR):
                Log.Debug($"イベント送信：期間限定クエストクリア - {quest.id}");
                SysUtil.SendEventUnique("SeasonQuest", quest.id, 3);
                break;
        }
    }
}
