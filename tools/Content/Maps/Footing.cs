using System.Numerics;
using Engine;
using Game.Event;
using Game.MasterData;
using Game.World;
using static Game.MasterData.EventData;

namespace ContentTool;

/// <summary>
/// Where the player can stand and go in an area, by the game's own rules: he keeps his distance from banks and walls, and
/// his body or his boat must pass between the solids.
/// </summary>
sealed class Footing
{
    const float Square = 256, IslanderRadius = 20;

    /// <summary>Room to spare on either side. A slit through which he fits only by feeling for it looks shut, and counts as shut.</summary>
    const float Elbow = 8;

    readonly AreaBase area;
    readonly Dictionary<(int, int), List<(Rect Box, float Round, string Name)>> solids = [];

    /// <summary>Distance between two places that are looked at: a quarter of a cell.</summary>
    readonly float step;

    /// <summary>The surface of each cell that has been looked at, and whether the cells around it have the same.</summary>
    readonly Dictionary<Vector2, (TileTag Surface, bool IsOpen)> cells = [];

    readonly HashSet<(int X, int Y)> reached = [];

    /// <summary>Places from which the last walk was turned back.</summary>
    readonly HashSet<(int X, int Y)> borders = [];

    /// <param name="hasPaid">Whether he has bought away all that can be bought away; else it stops him, too.</param>
    public Footing(AreaBase area, bool hasPaid = true)
    {
        (this.area, step) = (area, area.GetTileSize() / 4f);
        foreach (var solid in area.Object.All<Collider>())
        {
            if (solid.Trigger || !solid.Object.ActiveInHierarchy || !solid.Enabled || hasPaid && solid.Object.Parent?.Get<AreaUnlock>() is not null) continue;
            if (solid is Circle circle) Add(new(solid.Object.World, solid.Object.World), circle.Radius, solid.Object.Name);
            else Add(solid.Bounds, 0, solid.Object.Name);
        }
    }

    /// <summary>Makes the area's islanders block the way, too.</summary>
    public Footing WithIslanders()
    {
        var data = GameMasterData.Instance;
        foreach (var chat in data.eventData.Records.Values.Where(e => e is { category: EventCategory.ALWAYS, triggerType: TriggerType.CHECK_NPC }))
        {
            if (data.npcData.GetNpcData(chat.targetID) is not { } islander) continue;
            var (home, at) = Npc.PlaceOf(islander, chat);
            if (home != area.m_id) continue;
            var place = at + (area is OutsideArea ? Vector2.Zero : AreaManager.INSIDE_POS);
            Add(new(place, place), IslanderRadius, islander.name);
        }
        return this;
    }

    void Add(Rect box, float round, string name)
    {
        var around = box.Grow(round + Player.BoatRadius + Elbow);
        for (int y = (int)MathF.Floor(around.Min.Y / Square); y <= around.Max.Y / Square; y++)
            for (int x = (int)MathF.Floor(around.Min.X / Square); x <= around.Max.X / Square; x++)
            {
                if (!solids.TryGetValue((x, y), out var here)) solids[(x, y)] = here = [];
                here.Add((box, round, name));
            }
    }

    public TileTag Surface(Vector2 at) => area.GetAreaTag(at.X, at.Y);

    /// <summary>The name of a solid within a distance of a place; null for none.</summary>
    public string? Solid(Vector2 at, float near)
    {
        foreach (var (box, round, name) in solids.GetValueOrDefault(((int)MathF.Floor(at.X / Square), (int)MathF.Floor(at.Y / Square)), []))
            if (Vector2.Distance(at, Vector2.Clamp(at, box.Min, box.Max)) < round + near) return name == "" ? "a solid" : name;
        return null;
    }

    /// <summary>Finds every place to which one can go, on foot and by boat.</summary>
    /// <param name="isClosed">Where the story still turns everybody back.</param>
    public void Walk(Vector2 from, Func<Vector2, bool>? isClosed = null)
    {
        reached.Clear();
        borders.Clear();
        borders.UnionWith(Near(from, 3).Where(place => Ground(At(place)) is not TileTag.BLOCK).Take(1));
        reached.UnionWith(borders);
        WalkOn(isClosed);
    }

    /// <summary>Goes on from where the last walk was turned back.</summary>
    public void WalkOn(Func<Vector2, bool>? isClosed = null)
    {
        var next = new Queue<(int X, int Y)>(borders);
        borders.Clear();
        while (next.TryDequeue(out var place))
        {
            var here = Cell(At(place)).Surface;
            foreach (var to in (ReadOnlySpan<(int, int)>)[(place.X + 1, place.Y), (place.X - 1, place.Y), (place.X, place.Y + 1), (place.X, place.Y - 1)])
            {
                if (reached.Contains(to)) continue;
                var there = Ground(At(to));
                if (there is TileTag.BLOCK || here != there && here is not TileTag.SAND && there is not TileTag.SAND) continue;
                if (isClosed?.Invoke(At(to)) == true) borders.Add(place);
                else if (reached.Add(to)) next.Enqueue(to);
            }
        }
    }

    /// <summary>The surface of a place; one at which the player has no room blocks.</summary>
    TileTag Ground(Vector2 at)
    {
        var (surface, isOpen) = Cell(at);
        bool hasRoom = IsOnMap(at) && (isOpen || Player.FootingOn(area, surface).Fits(at))
            && Solid(at, Elbow + (surface is TileTag.SEA ? Player.BoatRadius : Player.WalkerRadius)) is null;
        return hasRoom ? surface : TileTag.BLOCK;
    }

    (TileTag Surface, bool IsOpen) Cell(Vector2 at)
    {
        var centre = area.GetAreaPos(at.X, at.Y);
        return cells.TryGetValue(centre, out var cell) ? cell : cells[centre] = Look(centre);
    }

    (TileTag Surface, bool IsOpen) Look(Vector2 centre)
    {
        var surface = Surface(centre);
        return (surface, Around(1).All(offset => Surface(centre + new Vector2(offset.X, offset.Y) * area.GetTileSize()) == surface));
    }

    public bool IsReachedWithin(Vector2 at, float distance) =>
        ReachedIn(new Rect(at, at).Grow(distance)).Any(place => Vector2.Distance(place, at) < distance);

    /// <summary>Whether the player can touch a trigger.</summary>
    public bool IsReached(Rect trigger) =>
        ReachedIn(trigger.Grow(Player.WalkerRadius)).Any(at => Vector2.Distance(at, Vector2.Clamp(at, trigger.Min, trigger.Max)) < Player.WalkerRadius);

    public IEnumerable<Vector2> ReachedIn(Rect part)
    {
        var (low, high) = (Place(part.Min), Place(part.Max));
        for (int y = low.Y; y <= high.Y; y++)
            for (int x = low.X; x <= high.X; x++)
                if (reached.Contains((x, y))) yield return At((x, y));
    }

    /// <summary>All places to which one can go.</summary>
    public IEnumerable<Vector2> Reached => reached.Select(At);

    public int Count => reached.Count;

    /// <summary>The sea round the island has an end, a plain room's surroundings read as sea.</summary>
    bool IsOnMap(Vector2 at) => area is OutsideArea ? Maps.Island.View.Contains(at) : area is InsideArea1704 || Surface(at) is not TileTag.SEA;

    IEnumerable<(int X, int Y)> Near(Vector2 at, int around) =>
        from offset in Around(around)
        orderby offset.X * offset.X + offset.Y * offset.Y
        select (Place(at).X + offset.X, Place(at).Y + offset.Y);

    static IEnumerable<(int X, int Y)> Around(int far) =>
        from y in Enumerable.Range(-far, 2 * far + 1)
        from x in Enumerable.Range(-far, 2 * far + 1)
        select (x, y);

    (int X, int Y) Place(Vector2 at) => ((int)MathF.Round(at.X / step), (int)MathF.Round(at.Y / step));

    Vector2 At((int X, int Y) place) => new Vector2(place.X, place.Y) * step;
}
