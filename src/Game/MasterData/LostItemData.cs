/*
 * Makes one record of each row whose id cell is filled and hands it out by id; when an id comes
 * twice, the later row replaces the earlier one and a warning is logged.
 */
using System.Numerics;

namespace Game.MasterData;

/// <param name="boxID">What may lie there.</param>
public sealed record LostItemParam(int id, Vector2 pos, int boxID);

/// <summary>Places where lost things lie.</summary>
public sealed class LostItemData() : RowTable<LostItemParam>("lostItemData", "落とし物IDが重複しています！！: id = {0}", Begins.AtFilledId)
{
    protected override LostItemParam Read(int id, Row row) => new(id, new(row.Int(2), row.Int(3)), row.Int(4));

    public LostItemParam? GetLostItemData(int id) => Find(id);

    public List<int> GetLostItemIDList() => [.. records.Keys];
}
