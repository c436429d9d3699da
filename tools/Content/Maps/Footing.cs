using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace ContentTool;

/// <summary>Where one can stand and go in an area, by the game's own surfaces and solids.</summary>
sealed class Footing
{
    /// <summary>The walker's radius.</summary>
    public const float Radius = 15;

    const float Square = 256;

    readonly AreaBase area;
    readonly float step;
    readonly Dictionary<(int, int), List<(Rect Box, float Round, string Name)>> solids = [];
    HashSet<(int X, int Y)> reached = [];

    /// <param name="step">Distance between two places that are looked at.</param>
    public Footing(AreaBase area, float step)
    {
        (this.area, this.step) = (area, step);
        foreach (var solid in area.Object.All<Collider>())
        {
            // what one can buy away stops nobody for good
            if (solid.Trigger || !solid.Object.ActiveInHierarchy || !solid.Enabled || solid.Object.Parent?.Get<AreaUnlock>() is not null) continue;
            float round = solid is Circle circle ? circle.Radius : 0;
            var box = round > 0 ? new Rect(solid.Object.World, solid.Object.World) : solid.Bounds;
            var around = box.Grow(round + Radius);
            for (int y = (int)MathF.Floor(around.Min.Y / Square); y <= around.Max.Y / Square; y++)
                for (int x = (int)MathF.Floor(around.Min.X / Square); x <= around.Max.X / Square; x++)
                {
                    if (!solids.TryGetValue((x, y), out var here)) solids[(x, y)] = here = [];
                    here.Add((box, round, solid.Object.Name));
                }
        }
    }

    public TileTag Surface(Vector2 at) => area.GetAreaTag(at.X, at.Y);

    /// <summary>The name of a solid within a distance of a place; null for none.</summary>
    public string? Solid(Vector2 at, float near = Radius)
    {
        foreach (var (box, round, name) in solids.GetValueOrDefault(((int)MathF.Floor(at.X / Square), (int)MathF.Floor(at.Y / Square)), []))
            if (Vector2.Distance(at, Vector2.Clamp(at, box.Min, box.Max)) < round + near) return name == "" ? "a solid" : name;
        return null;
    }

    /// <summary>Finds every place to which one can go, on foot and by boat.</summary>
    /// <param name="isClosed">Where the story still turns everybody back.</param>
    public void Walk(Vector2 from, Func<Vector2, bool>? isClosed = null)
    {
        reached = [];
        var next = new Queue<(int X, int Y)>(Near(from, 2).Where(place => Solid(At(place)) is null && Surface(At(place)) is not TileTag.BLOCK).Take(1));
        reached.UnionWith(next);
        while (next.TryDequeue(out var place))
        {
            var here = Surface(At(place));
            foreach (var to in (ReadOnlySpan<(int X, int Y)>)[(place.X + 1, place.Y), (place.X - 1, place.Y), (place.X, place.Y + 1), (place.X, place.Y - 1)])
            {
                if (reached.Contains(to)) continue;
                var (at, there) = (At(to), Surface(At(to)));
                bool passes = there is not TileTag.BLOCK && (here == there || here is TileTag.SAND || there is TileTag.SAND);
                if (!passes || Solid(at) is not null || !IsOnMap(at) || isClosed?.Invoke(at) == true) continue;
                reached.Add(to);
                next.Enqueue(to);
            }
        }
    }

    public bool IsReached(Vector2 at, int around = 1) => Near(at, around).Any(reached.Contains);

    public bool IsReachedWithin(Vector2 at, float distance) =>
        Near(at, (int)(distance / step) + 1).Any(place => reached.Contains(place) && Vector2.Distance(At(place), at) < distance);

    public bool IsReached(Rect part)
    {
        for (float y = part.Min.Y; y <= part.Max.Y + step; y += step)
            for (float x = part.Min.X; x <= part.Max.X + step; x += step)
                if (reached.Contains(Place(Vector2.Min(new(x, y), part.Max)))) return true;
        return false;
    }

    /// <summary>All places to which one can go.</summary>
    public IEnumerable<Vector2> Reached => reached.Select(At);

    public int Count => reached.Count;

    /// <summary>The sea round the island has an end, a plain room's surroundings read as sea.</summary>
    bool IsOnMap(Vector2 at) => area is OutsideArea ? Maps.Island.View.Contains(at) : area is InsideArea1704 || Surface(at) is not TileTag.SEA;

    IEnumerable<(int X, int Y)> Near(Vector2 at, int around) =>
        from y in Enumerable.Range(-around, 2 * around + 1)
        from x in Enumerable.Range(-around, 2 * around + 1)
        orderby x * x + y * y
        select (Place(at).X + x, Place(at).Y + y);

    (int X, int Y) Place(Vector2 at) => ((int)MathF.Round(at.X / step), (int)MathF.Round(at.Y / step));

    Vector2 At((int X, int Y) place) => new Vector2(place.X, place.Y) * step;
}
