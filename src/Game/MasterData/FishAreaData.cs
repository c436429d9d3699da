using Game.Save;

namespace Game.MasterData;

/// <summary>A fish that can appear at a spot.</summary>
/// <param name="Percent">Its weight among the fish of the spot.</param>
/// <param name="Type">Group under which windows list it.</param>
public sealed record AreaFish(int ID, float Percent, bool RareFlag, int Type);

/// <param name="SpawnMax">The most fish at once.</param>
public sealed record FishAreaParam(int ID, FISH_AREA AreaPlace, int SpawnMax, IReadOnlyList<AreaFish> AreaFishList);

/// <summary>What can be caught at each fishing spot.</summary>
public sealed class FishAreaData()
    : Table<FishAreaParam>("fishAreaData", "魚エリアIDが重複しています！！: id = {0}", Begins.AtAnyRow, Continues.WhileIdIsEmptyOrSame)
{
    const int CalmedSpot = 37, SpotAfterwards = 89, CalmingEvent = 13290;

    protected override FishAreaParam Read(int id, IReadOnlyList<Row> rows) => new(id, (FISH_AREA)rows[0].Strict(2), rows[0].Int(4),
    [
        .. from row in rows
        where !row.IsEmpty(5)
        select new AreaFish(row.Int(5), row.Float(7), row.Int(8) == 1, row.Int(9)),
    ]);

    /// <summary>The fish of a spot. One spot changes its fish for good when its story is over.</summary>
    public FishAreaParam? GetAreaFishesData(int id) =>
        id == CalmedSpot && UserData.Instance.eventData.IsOver(CalmingEvent) ? GetLastingFishesData(id) : Find(id);

    /// <summary>The fish that a spot has when the whole story is over.</summary>
    public FishAreaParam? GetLastingFishesData(int id) => id == CalmedSpot && Find(SpotAfterwards) is { } calmed ? calmed : Find(id);

    public static string GetAreaName(FISH_AREA area) => area switch
    {
        FISH_AREA.SEA => "海",
        FISH_AREA.FORD => "浅瀬",
        FISH_AREA.RIVER => "川",
        FISH_AREA.LAKE => "湖",
        FISH_AREA.SWAMP => "沼",
        FISH_AREA.POND => "池",
        FISH_AREA.DEEP_SEA => "深海",
        _ => "",
    };
}
