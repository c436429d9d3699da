using Engine;
using Game.Save;

namespace Game.World;

// Dates of the server's calendar. Each that has come is counted once by an event of the story, on which others wait.
public sealed partial class GameManager
{
    static SeasonalEventData Seasons => GameMasterData.Instance.seasonalEventData;

    public void UpdateSeasonalEvent()
    {
        UserData.Instance.seasonalData.NoteFirstDay();
        TakeBackDates();
        var now = ServerClock.Now;
        foreach (var season in Seasons.Records.Values)
        {
            Mark("期間限定イベント開始", season.startID, season.startDate);
            if (Mark("期間限定イベント終了", season.endID, season.endDate)) UserData.Instance.seasonalData.RemoveRodCoin(season.id);
            Mark("期間限定イベント猶予終了", season.finishID, season.finishDate);

            bool Mark(string what, int eventID, DateTime date)
            {
                if (now < date || Events.IsOver(eventID)) return false;
                Count(what, season.id, eventID);
                return true;
            }
        }
    }

    /// <summary>One start with a clock that is ahead ends all seasons up to that day. What is still to come of them is taken back.</summary>
    void TakeBackDates()
    {
        var now = ServerClock.Now;
        if (now < ServerClock.Release) return;          // it is this clock that is wrong
        bool isAny = false;
        foreach (var season in Seasons.Records.Values)
        {
            bool hadCome = TakeBack(season.finishID, season.finishDate) | TakeBack(season.endID, season.endDate) | TakeBack(season.startID, season.startDate);
            if (hadCome) UserData.Instance.seasonalData.TakeBack(season);
            isAny |= hadCome;
        }
        UserData.Instance.GachaEventData.CheckGachaEvents();
        if (isAny) m_eventManager.CheckAllEventState();

        bool TakeBack(int eventID, DateTime date) => now < date && m_eventManager.TakeBack(eventID);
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

    /// <summary>The season's challenges count the player's points, and one that is met is celebrated.</summary>
    public void CheckSeasonEvent()
    {
        if (CountSeasonPoints()) StartQuestClearAnime();
    }

    /// <summary>Brings the season's challenges up to the player's points. False: no season runs.</summary>
    bool CountSeasonPoints()
    {
        if (Seasons.GetCurrentState() is not (SeasonEventState.START or SeasonEventState.END)) return false;
        if (Seasons.GetCurrentSeasonalData() is not { } season) return false;
        int points = UserData.Instance.seasonalData.GetSeasonalState(season.id).m_point;
        foreach (var (eventID, questID) in season.eventIDs.Zip(season.questIDs))
        {
            if (Events.GetCount(eventID) < points) Events.SetCount(eventID, points);
            CheckChallengeEvent(eventID, questID);
        }
        return true;
    }

    void Count(string what, int id, int eventID)
    {
        Events.AddCount(eventID, 1);
        CheckEventCountState(eventID);
        Log.Debug($"{what}：{id} {eventID} {Events.GetEventState(eventID)}");
    }
}
