namespace Game.MasterData;

/// <param name="index">Place of the reward's row within its record.</param>
/// <param name="id">The item.</param>
/// <param name="point">Event points at which it is won.</param>
/// <param name="backNo">Picture behind it in the list.</param>
/// <param name="loopNum">0: won once; else again every so many points.</param>
public sealed record RewardItemParam(int index, int id, int count, int point, int backNo, int loopNum);

public sealed record SeasonalRewardParam(int id, IReadOnlyList<RewardItemParam> rewards);

/// <summary>What the points of each seasonal event win.</summary>
public sealed class SeasonalRewardData()
    : Table<SeasonalRewardParam>("seasonalRewardData", "期間イベントIDが重複しています！！: id = {0}", Begins.AtAnyRow, Continues.WhileIdIsEmptyOrSame)
{
    protected override SeasonalRewardParam Read(int id, IReadOnlyList<Row> rows) => new(id,
    [
        .. from entry in rows.Index()
        let row = entry.Item
        where row.Int(2) != 0
        select new RewardItemParam(entry.Index, row.Int(2), row.Int(3), row.Int(4), row.Int(5), row.Int(6)),
    ]);

    public SeasonalRewardParam? GetRewardData(int id) => Find(id);
}
