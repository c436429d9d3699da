namespace Game.MasterData;

/// <param name="presentType">What the fish gives when it is fed.</param>
/// <param name="point">Event points for a catch.</param>
/// <param name="areaID">Kinds of water in which it appears.</param>
/// <param name="spawnerIDs">Spots at which it appears; all, if the first is -1.</param>
public sealed record SeasonalFishState(
    int fishID,
    int presentType,
    int point,
    IReadOnlyList<int> areaID,
    IReadOnlyList<int> spawnerIDs,
    SeasonalFishingData.APPEAR_TYPE appType);

/// <param name="fishingAbleID">Story event that must be over before the fish appear.</param>
/// <param name="sprinkleID">The ground bait that brings out further fish.</param>
/// <param name="spawnerID">The spot whose fish are drawn from.</param>
public sealed record SeasonalFishingParam(
    int id,
    int fishingAbleID,
    int sprinkleID,
    int spawnerID,
    OrderedDictionary<int, SeasonalFishState> fishStates,
    IReadOnlyList<int> rodIDs);

/// <summary>What each seasonal event adds to fishing.</summary>
public sealed class SeasonalFishingData()
    : Table<SeasonalFishingParam>("seasonalFishingData", "期間限定イベントIDが重複しています！！: id = {0}", Begins.AtNonZeroId, Continues.WhileIdIsEmptyOrSame)
{
    /// <summary>SPR_ITEM: only while the event's ground bait works.</summary>
    public enum APPEAR_TYPE { DEF, SPR_ITEM }

    protected override SeasonalFishingParam Read(int id, IReadOnlyList<Row> rows)
    {
        OrderedDictionary<int, SeasonalFishState> fish = [];
        foreach (var row in rows)
        {
            if (row.Int(5) is var fishID and not 0)
            {
                fish[fishID] = new(
                    fishID,
                    presentType: row.Int(6),
                    point: row.Int(7),
                    areaID: row.Ints(8, Unreadable.Stops),
                    appType: (APPEAR_TYPE)row.Int(9),
                    spawnerIDs: row.Ints(10, Unreadable.IsLeftOut));
            }
        }
        return new(id, fishingAbleID: rows[0].Int(2), sprinkleID: rows[0].Int(3), spawnerID: rows[0].Int(4), fish, rodIDs: rows.Filled(11));
    }

    public SeasonalFishingParam? GetSeasonFishingData(int id) => Find(id);
    public int GetSeasonSprID(int id) => Find(id)?.sprinkleID ?? -1;
    public List<int> GetSeasonalSprIDs() => [.. records.Values.Select(season => season.sprinkleID)];

    /// <summary>The first event that has this fish, or -1.</summary>
    public int IsSeasonalFish(int fishID) => SeasonOf(fishID)?.id ?? -1;
    public int GetPresentIDFromFishID(int fishID) => SeasonOf(fishID)?.fishStates[fishID].presentType ?? -1;
    public int GetSeasonalFishPoint(int fishID) => SeasonOf(fishID)?.fishStates[fishID].point ?? 0;

    public IReadOnlyList<int> GetCurrentEventRod() => Current?.rodIDs ?? [];

    public bool CheckSeasonFish(int fishID) =>
        GameMasterData.Instance.seasonalEventData.GetCurrentSeasonalID() != SeasonalEventData.NoEventsID && Current?.fishStates.ContainsKey(fishID) == true;

    SeasonalFishingParam? Current => Find(GameMasterData.Instance.seasonalEventData.GetCurrentEventID());

    SeasonalFishingParam? SeasonOf(int fishID)
    {
        foreach (var season in records.Values)
            if (season.fishStates.ContainsKey(fishID)) return season;
        return null;
    }
}
