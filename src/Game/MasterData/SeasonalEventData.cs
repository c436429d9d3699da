using Engine;
using Game.Save;

namespace Game.MasterData;

/// <summary>START: it is played. END: rewards can still be fetched.</summary>
public enum SeasonEventState { NONE, START, END, FIN }

public enum SeasonEventType { POINT, ISLAND, MAX }

public enum SeasonSpriteType { POINT, QUEST_UI, BACK, GACHA_BANNER, GACHA_PREVIEW, GACHA_NEWS = 7, LOGO }

/// <summary>Start of the event, end of its play, and the first moment in which it is over altogether.</summary>
public readonly record struct SeasonDates(DateTime Start, DateTime End, DateTime Finish);

/// <param name="parentId">The event's family, which returns every year; pictures are named after it.</param>
/// <param name="table">The dates of a player who began when the game came out.</param>
/// <param name="firstEnd">Where the table ends the first event of the family.</param>
/// <param name="startID">Story event that is counted from the start on; likewise <paramref name="endID"/> and <paramref name="finishID"/>.</param>
/// <param name="showObjID">Story event that must have occurred before the weather shows, -1 for none.</param>
/// <param name="weatherEvent">Story event that must be over before the weather shows, -1 for none.</param>
/// <param name="eventIDs">Story events that follow the player's points; each has its quest in <paramref name="questIDs"/>.</param>
public sealed record SeasonalEventParam(
    SeasonEventType type,
    int id,
    int parentId,
    SeasonDates table,
    DateTime firstEnd,
    int startID,
    int endID,
    int finishID,
    int showObjID,
    IReadOnlyList<int> gachaIDs,
    int weatherID,
    int weatherEvent,
    IReadOnlyList<int> eventIDs,
    IReadOnlyList<int> questIDs)
{
    /// <summary>A season that has fewer days left when the player's seasons begin comes to him in the next year.</summary>
    static readonly TimeSpan leastLeft = TimeSpan.FromDays(7);

    // Month, day and hour are those of the table. The year is the player's own, so that each first year begins for him anew.

    public DateTime startDate => table.Start.AddYears(Years);
    public DateTime endDate => table.End.AddYears(Years);
    public DateTime finishDate => table.Finish.AddYears(Years);

    /// <summary>For "until …".</summary>
    public DateTime LastMinute => finishDate.AddMinutes(-1);

    /// <summary>How many years later than in the table the whole family comes to this player.</summary>
    int Years
    {
        get
        {
            if (UserData.Instance.seasonalData.FirstDay is not { } first) return 0;
            int years = first.Year - firstEnd.Year;
            return firstEnd.AddYears(years) - first < leastLeft ? years + 1 : years;
        }
    }
}

/// <summary>The events of the seasons, and which of them runs by the server's clock.</summary>
public sealed class SeasonalEventData()
    : Table<SeasonalEventParam>("seasonalEventData", "期間限定イベントIDが重複しています！！: id = {0}", Begins.AtNonZeroId, Continues.WhileIdIsEmptyOrSame)
{
    public const int NoEventsID = -1;

    // As last looked up by CheckCurrentEventState; the game returns to the title when they change.
    public int currentEventID { get; private set; } = NoEventsID;
    public int currentEventParentID { get; private set; } = NoEventsID;
    public SeasonEventState currentEventState { get; private set; }

    protected override SeasonalEventParam Read(int id, IReadOnlyList<Row> rows)
    {
        var first = rows[0];
        int parent = first.Int(2);
        return new(
            id: id,
            parentId: parent,
            type: (SeasonEventType)first.Int(3),
            table: new(first.Date(4), first.Date(5), first.Date(6)),
            firstEnd: records.Values.FirstOrDefault(season => season.parentId == parent)?.firstEnd ?? first.Date(5),
            startID: first.Int(7),
            endID: first.Int(8),
            finishID: first.Int(9),
            showObjID: first.Int(10),
            gachaIDs: rows.Filled(11),
            weatherID: first.Int(12),
            weatherEvent: first.Int(13),
            eventIDs: rows.Filled(14),
            questIDs: rows.Filled(15));
    }

    // The season that is on by the clock, at this moment.

    /// <summary>Where two overlap, the first in the table.</summary>
    public SeasonalEventParam? GetCurrentSeasonalEvent() =>
        records.Values.FirstOrDefault(season => MyUtil.GetTimeFlag(season.startDate, season.finishDate));

    public int GetCurrentSeasonalID() => GetCurrentSeasonalEvent()?.id ?? NoEventsID;

    // Looks at the clock, and notes which season is on and in which phase.

    public void CheckCurrentEventState()
    {
        var season = GetCurrentSeasonalEvent();
        currentEventID = season?.id ?? NoEventsID;
        currentEventParentID = season?.parentId ?? NoEventsID;
        currentEventState = season is null ? SeasonEventState.NONE : StateAt(season, ServerClock.Now);
    }

    public SeasonEventState GetCurrentState()
    {
        CheckCurrentEventState();
        return currentEventState;
    }

    /// <summary>Whether this event, known as the current one, is being played.</summary>
    public bool CheckCurrentEvent(int seasonID) =>
        seasonID != NoEventsID && seasonID == currentEventID && GetCurrentState() == SeasonEventState.START;

    /// <summary>The event that offers this gacha now, or -1.</summary>
    public int CheckSeasonalGacha(int gachaID) =>
        records.Values.FirstOrDefault(season => season.gachaIDs.Contains(gachaID) && CheckCurrentEvent(season.id))?.id ?? NoEventsID;

    // The current season's id, as last looked up.

    public int GetCurrentEventID() => currentEventID;
    public SeasonalEventParam? GetCurrentSeasonalData() => Find(currentEventID);
    public IReadOnlyList<int> GetCurrentSeasonalGachaID() => GetCurrentSeasonalData()?.gachaIDs ?? [];
    public int GetSeasonalWeather() => GetCurrentSeasonalData()?.weatherID ?? -1;

    public SeasonalEventParam? GetSeasonalData(int id) => Find(id);

    /// <summary>The last season that has this parent id.</summary>
    public SeasonalEventParam? GetSeasonalDataFromParentId(int parentId) => records.Values.LastOrDefault(season => season.parentId == parentId);

    public List<SeasonalEventParam> GetAllSeasonParams() => [.. records.Values];

    public Sprite? GetSeasonSprite(SeasonSpriteType type, int seasonID)
    {
        if (Find(seasonID) is not { } season) return null;
        return type switch
        {
            SeasonSpriteType.POINT => Content.Sprite($"期間ポイントアイコン{season.parentId}"),
            SeasonSpriteType.QUEST_UI => Content.Sprite($"期間クエストUI{season.parentId}"),
            SeasonSpriteType.BACK => Content.Sprite($"期間イベント背景{season.parentId}"),
            SeasonSpriteType.LOGO => Content.Sprite($"期間ロゴ{season.parentId}"),
            SeasonSpriteType.GACHA_BANNER => Gacha(GachaData.GachaUIType.BANNER),
            SeasonSpriteType.GACHA_PREVIEW => Gacha(GachaData.GachaUIType.PREVIEW),
            SeasonSpriteType.GACHA_NEWS => Gacha(GachaData.GachaUIType.NEWS),
            _ => null,
        };

        Sprite? Gacha(GachaData.GachaUIType kind) => season.gachaIDs is [var first, ..] ? GachaData.GetGachaUI(first, kind) : null;
    }

    /// <summary>A season's phase at a time; a moment that ends a phase belongs to the next.</summary>
    static SeasonEventState StateAt(SeasonalEventParam season, DateTime now) =>
        now < season.startDate ? SeasonEventState.NONE
        : now < season.endDate ? SeasonEventState.START
        : now < season.finishDate ? SeasonEventState.END
        : SeasonEventState.FIN;
}
