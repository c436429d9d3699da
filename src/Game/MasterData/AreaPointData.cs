using System.Numerics;

namespace Game.MasterData;

/// <param name="areaID">-1 outdoors.</param>
/// <param name="pos">In rooms counted from the room's origin.</param>
/// <param name="outline">
/// What belongs to it, several parts add up: "3x2" cells around the place, "area-7" a sub-area, "area-7[y>900]" a part of
/// it, "shore-7" its water beside beaches ("shore-0": all such water), "rect(x0,y0,x1,y1)". "room": all of it.
/// </param>
public sealed record AreaPointParam(int id, int areaID, Vector2 pos, string outline);

/// <summary>Spots of the map that begin events when one enters or examines them.</summary>
public sealed class AreaPointData() : RowTable<AreaPointParam>("areaPointData", "イベントエリアIDが重複しています！！: id = {0}", Begins.AtFilledId)
{
    public IEnumerable<AreaPointParam> In(int areaID) => Records.Values.Where(point => point.areaID == areaID);

    protected override AreaPointParam Read(int id, Row row) => new(id, row.Int(2), new(row.Float(3), row.Float(4)), row.Text(5));
}
