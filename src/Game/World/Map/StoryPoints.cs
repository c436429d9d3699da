using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Engine;
using Capture = System.Text.RegularExpressions.Capture;
using Game.Event;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.World;

/// <summary>
/// The spots of one area at which events of the story begin. They lie where the table of events has them; the drawing adds
/// their pictures, and those spots of which the table leaves the place to it.
/// </summary>
sealed partial class StoryPoints
{
    const float Cell = OutsideArea.TILE_SIZE;

    /// <summary>The suffix of the names of ships that are being built.</summary>
    const string InDock = "_dock";

    const string WholeRoom = "room";

    readonly Dictionary<int, EventArea> made = [];
    readonly Lazy<Surfaces> surfaces = new(() => new(Maps.Island));
    readonly GameObject points;

    /// <summary>Puts up the story's spots that the table has for an area.</summary>
    public StoryPoints(GameObject points, int areaID)
    {
        this.points = points;
        foreach (var param in GameMasterData.Instance.areaPointData.In(areaID)) made[param.id] = Marked(Make(param));
    }

    /// <summary>The spot that a rectangle of the drawing belongs to.</summary>
    /// <param name="reach">Around the rectangle, where it is the spot itself.</param>
    public EventArea Of(MapThing thing, float reach = 0)
    {
        int id = thing.Int(thing.Kind == "part" ? "of" : "id");
        if (!made.TryGetValue(id, out var point))
            made[id] = point = Marked(PointMaker.Make<EventArea>(points, EventType.AREA, id, thing.At, thing.Area().Grow(reach)));
        return point;
    }

    public void PutIsland()
    {
        foreach (var thing in Maps.Island.Things("things").Where(thing => thing.Kind == "event area"))
        {
            var point = Of(thing);
            if (thing["figure"] is { } figure) PointMaker.AddFigure(point, figure, thing.At - point.Object.Local);
            if (thing["picture"] is not { } picture) continue;
            if (picture.EndsWith(InDock, StringComparison.Ordinal)) PutShip(point, picture, thing.At - point.Object.Local);
            else PointMaker.AddPicture(point, picture, thing.At - point.Object.Local);
        }
    }

    /// <summary>Gives a spot a mark: much of what one should look at is too small to be drawn.</summary>
    static EventArea Marked(EventArea point)
    {
        if (!GameMasterData.Instance.eventData.IsWorthALook(point.m_id)) return point;
        var twinkle = Content.Make("Twinkle", point.Object)!;
        twinkle.Anchor = point.Object.Pivot;
        point.m_checkIcon = twinkle.Get<Image>();
        return point;
    }

    /// <summary>Puts up a half-built ship, which a scene will finish.</summary>
    static void PutShip(EventArea point, string picture, Vector2 at)
    {
        var ship = Content.Make(nameof(ShipMakeAnim), point.Object)!;
        (ship.Anchor, ship.Anchored) = (point.Object.Pivot, at - new Vector2(0, MapLayer.SOLES));
        ship.GetOrAdd<Sort>().Layer = MapLayer.PLAYER;
        ship.Get<ShipMakeAnim>()!.SetShip(Content.Sprite(picture));
    }

    EventArea Make(AreaPointParam param)
    {
        if (param.outline == WholeRoom) return PointMaker.Make<EventArea>(points, EventType.AREA, param.id, param.pos, Maps.Room(param.areaID).View);
        if (Box().Match(param.outline) is { Success: true } box)
        {
            var half = new Vector2(Number(box.Groups[1]), Number(box.Groups[2])) * Cell / 2;
            if (Math.Max(half.X, half.Y) < PointMaker.Reach && GameMasterData.Instance.eventData.IsLookedAt(param.id))
                return PointMaker.MakeSmall<EventArea>(points, EventType.AREA, param.id, param.pos);
            return PointMaker.Make<EventArea>(points, EventType.AREA, param.id, param.pos, new(param.pos - half, param.pos + half));
        }
        var o = new GameObject($"{EventType.AREA} {param.id}", points) { Tag = TouchEventManager.TagOf(EventType.AREA), Local = param.pos };
        var area = o.Add<EventArea>();
        (area.m_id, area.HasCell) = (param.id, Outline(param.outline));
        return area;
    }

    /// <summary>Whether a cell lies in one of the parts that an outline names.</summary>
    Func<int, int, bool> Outline(string outline)
    {
        List<Func<int, int, bool>> parts = [.. SubArea().Matches(outline).Select(PartOfArea), .. Rectangle().Matches(outline).Select(Inside)];
        return (x, y) => parts.Exists(part => part(x, y));
    }

    Func<int, int, bool> PartOfArea(Match part)
    {
        bool isShore = part.Groups[1].Value == "shore", isCut = part.Groups[3].Success;
        string area = part.Groups[2].Value;
        bool isAcross = part.Groups[3].Value == "x", isAbove = part.Groups[4].Value == ">";
        float border = isCut ? Number(part.Groups[5]) : 0;
        return (x, y) => (area == "0" || surfaces.Value.Areas.Name(x, y) == area)
            && (!isCut || ((isAcross ? x : y) + 0.5f) * Cell > border == isAbove)
            && (!isShore || surfaces.Value.IsShore(x, y));
    }

    static Func<int, int, bool> Inside(Match part)
    {
        var area = new Rect(new(Number(part.Groups[1]), Number(part.Groups[2])), new(Number(part.Groups[3]), Number(part.Groups[4])));
        return (x, y) => area.Contains(new Vector2(x + 0.5f, y + 0.5f) * Cell);
    }

    static float Number(Capture group) => float.Parse(group.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"^(\d+)x(\d+)$")]
    private static partial Regex Box();

    [GeneratedRegex(@"(area|shore)-(\d+)(?:\[([xy])([<>])(-?\d+)\])?")]
    private static partial Regex SubArea();

    [GeneratedRegex(@"rect\((-?[\d.]+),(-?[\d.]+),(-?[\d.]+),(-?[\d.]+)\)")]
    private static partial Regex Rectangle();

    /// <summary>The island's sub-areas, land and beaches as cells, for the outlines that name them.</summary>
    sealed class Surfaces(MapDrawing island)
    {
        /// <summary>Water within so many cells of a beach belongs to the shore.</summary>
        const int Reach = 2;

        readonly CellGrid[] land = [.. ((string[])["land", "other", "bridge"]).Select(layer => Cells(island, layer))];
        readonly CellGrid[] beaches = [.. ((string[])["sand", "ladder"]).Select(layer => Cells(island, layer))];

        public CellGrid Areas { get; } = Cells(island, "areas");

        public bool IsShore(int x, int y)
        {
            if (Array.Exists(land, layer => layer.Has(x, y)) || Array.Exists(beaches, layer => layer.Has(x, y))) return false;
            for (int dy = -Reach; dy <= Reach; dy++)
                for (int dx = -Reach; dx <= Reach; dx++)
                    if (Array.Exists(beaches, layer => layer.Has(x + dx, y + dy))) return true;
            return false;
        }

        static CellGrid Cells(MapDrawing island, string layer) => new(island.Shapes(layer), Cell);
    }
}
