using Engine;
using Game.Save;
using static Game.Save.UserEventData;

namespace Game.World;

// Dates of the server's calendar. Each that has come is counted once by an event of the story, on which others wait.
public sealed partial class GameManager
{
    static SeasonalEventData Seasons => GameMasterData.Instance.seasonalEventData;

    public void UpdateSeasonalEvent()
    {
        var now = ServerClock.Now;
        foreach (var season in Seasons.Records.Values)
        {
            Mark("期間限定イベント開始", season.startID, season.startDate);
            if (Mark("期間限定イベント終了", season.endID, season.endDate)) UserData.Instance.seasonalData.RemoveRodCoin(season.id);
            Mark("期間限定イベント猶予終了", season.finishID, season.finishDate);

            bool Mark(string what, int eventID, DateTime date)
            {
                if (now < date || StateOf(eventID) >= EventState.COMPLETE) return false;
                Count(what, season.id, eventID);
                return true;
            }
        }
    }

    public void UpdateTimeEvent()
    {
        var (states, now) = (UserData.Instance.TimeEventData, ServerClock.Now);
        foreach (var row in GameMasterData.Instance.EventTimeData.GetAllEventTimeParams())
        {
            if (states.GetTimeEventState(row.ID).State == TimeEventState.NONE && now >= row.StartTime)
            {
                states.UpdateState(row.ID, TimeEventState.START);
                Count("時限式イベント開始", row.ID, row.StartEventID);
            }
            if (states.GetTimeEventState(row.ID).State != TimeEventState.END && now >= row.EndTime)
            {
                states.UpdateState(row.ID, TimeEventState.END);
                Count("時限式イベント終了", row.ID, row.EndEventID);
            }
        }
    }

    /// <summary>Ends an event that only counts, once it has counted enough, and lets those begin that waited for it.</summary>
    public void CheckEventCountState(int eventID)
    {
        var events = UserData.Instance.eventData;
        if (GameMasterData.Instance.eventData.GetEventData(eventID) is not { count: > 0, triggerType: EventData.TriggerType.SCRIPT } e) return;
        if (StateOf(eventID) != EventState.READY || events.GetCount(eventID) < e.count) return;
        events.SetEventState(eventID, EventState.COMPLETE);
        m_eventManager.CheckAllEventState();
        if (IsReadyEvent()) EventStart(0);
    }

    /// <summary>The season's challenges count the player's points.</summary>
    public void CheckSeasonEvent()
    {
        if (Seasons.GetCurrentState() is not (SeasonEventState.START or SeasonEventState.END) || Seasons.GetCurrentSeasonalData() is not { } season) return;
        var events = UserData.Instance.eventData;
        int points = UserData.Instance.seasonalData.GetSeasonalState(season.id).m_point;
        foreach (var (eventID, questID) in season.eventIDs.Zip(season.questIDs))
        {
            if (events.GetCount(eventID) < points) events.SetCount(eventID, points);
            CheckChallengeEvent(eventID, questID);
        }
        StartQuestClearAnime();
    }

    void Count(string what, int id, int eventID)
    {
        UserData.Instance.eventData.AddCount(eventID, 1);
        CheckEventCountState(eventID);
        Log.Debug($"{what}：{id} {eventID} {StateOf(eventID)}");
    }
}
