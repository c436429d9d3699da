using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Capture = System.Text.RegularExpressions.Capture;
using Game.Event;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.World;

/// <summary>The outdoor spots at which events of the story begin: where the table has them, with the pictures of the drawing.</summary>
sealed partial class StoryPoints(GameObject points)
{
    const float CELL = OutsideArea.TILE_SIZE;

    /// <summary>Behind the names of ships that are being built.</summary>
    const string IN_DOCK = "_dock";

    readonly MapDrawing island = Maps.Island;
    readonly Lazy<Surfaces> surfaces = new(() => new(Maps.Island));

    public void PutAll()
    {
        var made = new Dictionary<int, EventArea>();
        foreach (var param in GameMasterData.Instance.areaPointData.Records.Values)
            if (param.areaID == OutsideArea.OUTSIDE_AREA_ID) made[param.id] = Make(param);
        foreach (var thing in island.Things("things").Where(thing => thing.Kind == "event area"))
        {
            int id = thing.Int("id");
            if (!made.TryGetValue(id, out var point)) made[id] = point = PointMaker.Make<EventArea>(points, EventType.AREA, id, thing.At, thing.Area());
            if (thing["picture"] is not { } picture) continue;
            if (picture.EndsWith(IN_DOCK, StringComparison.Ordinal)) PutShip(point, picture, thing.At - point.Object.Local);
            else PointMaker.AddPicture(point, picture, thing.At - point.Object.Local);
        }
    }

    /// <summary>It will be finished before the player's eyes.</summary>
    static void PutShip(EventArea point, string picture, Vector2 at)
    {
        var ship = Content.Make(nameof(ShipMakeAnim), point.Object)!;
        (ship.Anchor, ship.Anchored) = (point.Object.Pivot, at - new Vector2(0, MapLayer.SOLES));
        ship.GetOrAdd<Sort>().Layer = MapLayer.PLAYER;
        ship.Get<ShipMakeAnim>()!.SetShip(Content.Sprite(picture));
    }

    EventArea Make(AreaPointParam param)
    {
        if (Box().Match(param.outline) is { Success: true } box)
        {
            var half = new Vector2(Number(box.Groups[1]), Number(box.Groups[2])) * CELL / 2;
            return PointMaker.Make<EventArea>(points, EventType.AREA, param.id, param.pos, new(param.pos - half, param.pos + half));
        }
        var o = new GameObject($"{EventType.AREA} {param.id}", points) { Tag = TouchEventManager.TagOf(EventType.AREA), Local = param.pos };
        var area = o.Add<EventArea>();
        (area.m_id, area.Cells) = (param.id, Outline(param.outline));
        return area;
    }

    /// <summary>All cells of the parts that an outline names.</summary>
    HashSet<(int, int)> Outline(string outline)
    {
        var cells = new HashSet<(int, int)>();
        foreach (Match part in SubArea().Matches(outline))
        {
            bool isShore = part.Groups[1].Value == "shore";
            string area = part.Groups[2].Value;
            foreach (var (x, y) in isShore ? surfaces.Value.Shore : surfaces.Value.Areas.All())
            {
                if (area != "0" && surfaces.Value.Areas.Name(x, y) != area) continue;
                float at = ((part.Groups[3].Value == "x" ? x : y) + 0.5f) * CELL;
                if (part.Groups[3].Success && at > Number(part.Groups[5]) != (part.Groups[4].Value == ">")) continue;
                cells.Add((x, y));
            }
        }
        foreach (Match part in Rectangle().Matches(outline))
        {
            var (low, high) = (new Vector2(Number(part.Groups[1]), Number(part.Groups[2])) / CELL, new Vector2(Number(part.Groups[3]), Number(part.Groups[4])) / CELL);
            for (int y = (int)MathF.Ceiling(low.Y - 0.5f); y < high.Y - 0.5f; y++)
                for (int x = (int)MathF.Ceiling(low.X - 0.5f); x < high.X - 0.5f; x++) cells.Add((x, y));
        }
        return cells;
    }

    static float Number(Capture group) => float.Parse(group.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^(\d+)x(\d+)$")]
    private static partial Regex Box();

    [GeneratedRegex(@"(area|shore)-(\d+)(?:\[([xy])([<>])(-?\d+)\])?")]
    private static partial Regex SubArea();

    [GeneratedRegex(@"rect\((-?[\d.]+),(-?[\d.]+),(-?[\d.]+),(-?[\d.]+)\)")]
    private static partial Regex Rectangle();

    /// <summary>What outlines count from.</summary>
    sealed class Surfaces
    {
        /// <summary>Water so near a beach, in cells, belongs to the shore.</summary>
        const int REACH = 2;

        public Surfaces(MapDrawing island)
        {
            CellGrid Cells(string layer) => new(island.Shapes(layer), CELL);
            var (land, planks, bridge) = (Cells("land"), Cells("other"), Cells("bridge"));
            Areas = Cells("areas");
            var beaches = Cells("sand").All().Concat(Cells("ladder").All()).ToHashSet();
            Shore =
            [
                .. (from beach in beaches
                    from y in Enumerable.Range(beach.Y - REACH, 2 * REACH + 1)
                    from x in Enumerable.Range(beach.X - REACH, 2 * REACH + 1)
                    where !land.Has(x, y) && !planks.Has(x, y) && !bridge.Has(x, y) && !beaches.Contains((x, y))
                    select (x, y)).Distinct(),
            ];
        }

        public CellGrid Areas { get; }
        public IReadOnlyList<(int X, int Y)> Shore { get; }
    }
}
