using System.Numerics;

namespace Engine;

/// <summary>Finds the contacts between colliders once a step: bodies move, then ended contacts are reported, then new ones.</summary>
public static class Contacts
{
    /// <summary>Solids at which a walker slides stay in contact with it at this distance.</summary>
    const float Hair = 0.5f;

    readonly record struct Pair(Collider One, Collider Other);

    static readonly List<Body> bodies = [];

    /// <summary>The colliders that have a body: only these can begin a contact.</summary>
    static readonly List<Collider> movers = [];

    /// <summary>The objects that may have moved since the last step. All others keep their shapes and cells.</summary>
    static readonly List<GameObject> moved = [];

    /// <summary>The colliders to compare again: those added or moved since the last step, and the movers beside them.</summary>
    static readonly List<Collider> stirred = [];
    static readonly Dictionary<Pair, long> touching = [];
    static readonly List<Pair> met = [], parted = [];
    static readonly List<Collider> near = [];
    static readonly HashSet<(string, string)> apart = [];
    static readonly Grid grid = new();

    /// <summary>What lies at a point of the world, on these layers or on any.</summary>
    public static IReadOnlyList<Collider> At(Vector2 world, params string[] layers)
    {
        RefreshAll();
        grid.Collect(new Rect(world, world).Grow(1), near);
        return [.. near.Where(c => (layers.Length == 0 || layers.Contains(c.Object.Layer)) && c.Shape.Contains(world))];
    }

    /// <summary>Whether a circle has room at a point among the solids that never move.</summary>
    public static bool HasRoom(Vector2 world, float radius)
    {
        RefreshAll();
        grid.Collect(new Rect(world, world).Grow(radius), near);
        return !near.Exists(c => !c.Trigger && c.Body is null && c.Shape.WayOut(world, radius) != Vector2.Zero);
    }

    /// <summary>Makes two layers ignore each other.</summary>
    public static void Apart(string layer, string other)
    {
        apart.Add((layer, other));
        apart.Add((other, layer));
        foreach (var mover in movers) Place(mover);
    }

    internal static void Add(Collider c)
    {
        if (c.Body is not null) movers.Add(c);
        Place(c);
    }

    internal static void Remove(Collider c)
    {
        if (c.Body is not null) movers.Remove(c);
        grid.Take(c);
    }

    internal static void Moved(GameObject o) => moved.Add(o);

    internal static void Add(Body b) => bodies.Add(b);
    internal static void Remove(Body b) => bodies.Remove(b);

    internal static void Update()
    {
        RefreshAll();
        for (int i = 0; i < bodies.Count; i++) Move(bodies[i]);
        Compare();
        foreach (var (one, other) in parted) Tell(one, other, false);
        foreach (var (one, other) in met) if (one.IsOn && other.IsOn) Tell(one, other, true);
    }

    static void RefreshAll()
    {
        foreach (var o in moved)
            foreach (var part in o.Parts)
                if (part is Collider { IsOn: true } c) Place(c);
        moved.Clear();
    }

    static void Place(Collider c)
    {
        c.Refresh();
        grid.Place(c);
        if (!c.IsStirred) stirred.Add(c);
        c.IsStirred = true;
    }

    /// <summary>Moves a body, sliding out of what it runs into.</summary>
    static void Move(Body body)
    {
        var wish = body.TakeWish();
        if (body.Kinematic || Solid(body) is not { } circle)
        {
            if (wish is { } there) body.Object.World = there;
            return;
        }
        var from = body.Object.World;
        var to = Slide(circle, from, (wish ?? from) - from);
        if (to == from) return;
        body.Object.World = to;
        Place(circle);
    }

    /// <summary>Where a body would come from a place, among the solids as they stand.</summary>
    internal static Vector2 Foresee(Body body, Vector2 from, Vector2 way)
    {
        if (body.Kinematic || Solid(body) is not { } circle) return from + way;
        RefreshAll();
        return Slide(circle, from, way);
    }

    /// <summary>Goes in pieces shorter than any solid is thick.</summary>
    static Vector2 Slide(Circle circle, Vector2 from, Vector2 way)
    {
        float radius = circle.Shape.Radius;
        var offset = circle.Shape.Corners[0] - circle.Body!.Object.World;
        int pieces = Math.Clamp((int)MathF.Ceiling(way.Length() / Math.Max(radius, 2)), 1, 64);
        var at = from + offset;
        for (int i = 0; i < pieces; i++)
        {
            var next = Free(at + way / pieces, radius, circle, out bool free);
            if (!free && Free(at, radius, circle, out bool stood) == at && stood) break;
            at = next;
        }
        return at - offset;
    }

    /// <summary>The nearest free place, pushed out of one solid after another.</summary>
    static Vector2 Free(Vector2 at, float radius, Collider self, out bool free)
    {
        for (int round = 0; round < 6; round++)
        {
            free = true;
            grid.Collect(new Rect(at, at).Grow(radius), near);
            foreach (var c in near)
            {
                if (c.Trigger || c.Body is not null && c.Body == self.Body || AreApart(self, c)) continue;
                var push = c.Shape.WayOut(at, radius);
                if (push.LengthSquared() < 1e-6f) continue;
                at += push;
                free = false;
            }
            if (free) return at;
        }
        free = false;
        return at;
    }

    /// <summary>The circle with which a body meets solids.</summary>
    static Circle? Solid(Body body)
    {
        foreach (var c in body.Own) if (c is Circle { Trigger: false } circle) return circle;
        return null;
    }

    static void Compare()
    {
        met.Clear();
        parted.Clear();
        long now = Clock.Steps;
        StirNeighbours();
        foreach (var mover in movers)
        {
            if (!mover.IsStirred) continue;
            grid.Collect(mover.Shape.Bounds.Grow(Hair), near);
            foreach (var c in near)
            {
                if (c == mover || c.Body == mover.Body || AreApart(mover, c) || !mover.Shape.Touches(c.Shape, Hair)) continue;
                var pair = c.Body is not null && c.Age < mover.Age ? new Pair(c, mover) : new Pair(mover, c);
                if (!touching.ContainsKey(pair)) met.Add(pair);
                touching[pair] = now;
            }
        }
        foreach (var (pair, seen) in touching)
            if (seen != now && (pair.One.IsStirred || pair.Other.IsStirred || !pair.One.IsOn || !pair.Other.IsOn)) parted.Add(pair);
        foreach (var pair in parted) touching.Remove(pair);
        foreach (var c in stirred) c.IsStirred = false;
        stirred.Clear();
    }

    static void StirNeighbours()
    {
        for (int i = stirred.Count - 1; i >= 0; i--)
        {
            grid.Collect(stirred[i].Shape.Bounds.Grow(Hair), near);
            foreach (var c in near)
            {
                if (c.Body is null || c.IsStirred) continue;
                c.IsStirred = true;
                stirred.Add(c);
            }
        }
    }

    static bool AreApart(Collider a, Collider b) => apart.Count > 0 && apart.Contains((a.Object.Layer, b.Object.Layer));

    /// <summary>Reports a contact to both sides: to each collider's object and the nearest body above it.</summary>
    static void Tell(Collider one, Collider other, bool enter)
    {
        TellSide(one, other);
        TellSide(other, one);

        void TellSide(Collider side, Collider with)
        {
            if (!side.IsAlive) return;
            TellObject(side.Object, with);
            if (side.Body is { IsAlive: true } body && body.Object != side.Object) TellObject(body.Object, with);
        }

        void TellObject(GameObject o, Collider with)
        {
            foreach (var c in o.Parts.ToArray())
            {
                if (enter) c.Enter(with);
                else c.Exit(with);
            }
        }
    }

    internal static void Reset()
    {
        touching.Clear();
        apart.Clear();
    }
}

/// <summary>Colliders by place, so that only neighbours are compared.</summary>
sealed class Grid
{
    const float Edge = 256;
    const int Many = 400;               // cells from which a collider is kept apart and always looked at

    readonly Dictionary<(int, int), List<Collider>> cells = [];
    readonly List<Collider> large = [];
    long search;

    public void Place(Collider c)
    {
        var b = c.Shape.Bounds;
        var to = new Rect(new(MathF.Floor(b.Min.X / Edge), MathF.Floor(b.Min.Y / Edge)), new(MathF.Floor(b.Max.X / Edge) + 1, MathF.Floor(b.Max.Y / Edge) + 1));
        if (to == c.InGrid) return;
        Take(c);
        c.InGrid = to;
        if (to.Size.X * to.Size.Y > Many) large.Add(c);
        else Each(to, cell => cell.Add(c));
    }

    public void Take(Collider c)
    {
        if (c.InGrid == default) return;
        if (!large.Remove(c)) Each(c.InGrid, cell => cell.Remove(c));
        c.InGrid = default;
    }

    public void Collect(Rect area, List<Collider> found)
    {
        found.Clear();
        search++;
        foreach (var c in large) if (c.Shape.Bounds.Overlaps(area)) found.Add(c);
        int right = (int)MathF.Floor(area.Max.X / Edge), top = (int)MathF.Floor(area.Max.Y / Edge);
        for (int y = (int)MathF.Floor(area.Min.Y / Edge); y <= top; y++)
            for (int x = (int)MathF.Floor(area.Min.X / Edge); x <= right; x++)
            {
                if (!cells.TryGetValue((x, y), out var cell)) continue;
                foreach (var c in cell)
                {
                    if (c.Seen == search || !c.Shape.Bounds.Overlaps(area)) continue;
                    c.Seen = search;
                    found.Add(c);
                }
            }
    }

    void Each(Rect area, Action<List<Collider>> call)
    {
        for (int y = (int)area.Min.Y; y < (int)area.Max.Y; y++)
            for (int x = (int)area.Min.X; x < (int)area.Max.X; x++)
            {
                if (!cells.TryGetValue((x, y), out var cell)) cells[(x, y)] = cell = [];
                call(cell);
            }
    }
}
