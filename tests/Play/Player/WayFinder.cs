/*
 * Searches a grid of squares, 32 units wide, with A* and returns points in world coordinates. Find
 * spreads from the start square by cost so far plus straight distance to the goal, and follows the
 * came links back once it is beside the goal. A square is free when no solid, blocking tile, wrong
 * shore or closed place touches it. Solids are collected once at construction and answers about
 * squares are kept, so an instance knows the map only as it was then; make a new one after things
 * have moved.
 */
using System.Numerics;
using Engine;
using Game.World;

namespace Play;

/// <summary>Finds a way over land and water for a play's player, as somebody would who knows the island.</summary>
/// <param name="isClosed">Places to keep away from.</param>
sealed class WayFinder(GameManager world, Predicate<Vector2>? isClosed = null)
{
    /// <summary>
    /// Edge is the side of a square; Body is how far solids are widened, so that a path of points
    /// keeps its distance from them.
    /// </summary>
    const float Edge = 32, Body = 22;

    /// <summary>Squares after which it gives up: the sea has no end.</summary>
    const int Most = 300_000;

    readonly Dictionary<(int, int), bool> free = [];
    readonly HashSet<(int, int)> solid = Solids();

    /// <summary>Points to pass on the way, the goal last; none when there is no way.</summary>
    public List<Vector2> Find(Vector2 from, Vector2 to)
    {
        var (start, goal) = (Square(from), Square(to));
        if (!IsFree(goal))                                  // somebody stands there: beside him
        {
            // Takes the free square nearest to the wish among the 9 by 9 around it. The last point
            // returned can therefore differ from the one asked for, and callers should measure
            // arrival by it.
            goal = (from x in Enumerable.Range(-4, 9) from y in Enumerable.Range(-4, 9) select (goal.X + x, goal.Y + y)).Where(IsFree)
                .OrderBy(square => Vector2.Distance(Middle(square), to)).FirstOrDefault(goal);
            to = Middle(goal);
        }
        var came = new Dictionary<(int, int), (int, int)> { [start] = start };
        var open = new PriorityQueue<(int X, int Y), float>([(start, 0)]);
        var cost = new Dictionary<(int, int), float> { [start] = 0 };
        while (cost.Count < Most && open.TryDequeue(out var at, out _))
        {
            // Stopping beside the goal is enough, as the exact point is added last. A start next
            // to the goal gives just that one point, so an empty list always means failure.
            if (Math.Abs(at.X - goal.X) <= 1 && Math.Abs(at.Y - goal.Y) <= 1) return [.. Way(at), to];
            foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)])
            {
                var next = (at.X + x, at.Y + y);
                // A diagonal step needs both squares at its sides open, or the player would catch
                // on a corner. The start itself is not tested, so he can walk out of a square that
                // counts as solid.
                if (!IsOpen(at, next) || x != 0 && y != 0 && !(IsOpen(at, (at.X + x, at.Y)) && IsOpen(at, (at.X, at.Y + y)))) continue;
                // At 1.5 a diagonal costs no less than its length of about 1.41, so the straight
                // distance used as estimate does not exceed the real cost.
                float length = cost[at] + (x != 0 && y != 0 ? 1.5f : 1);
                if (cost.TryGetValue(next, out float known) && known <= length) continue;
                (cost[next], came[next]) = (length, at);
                open.Enqueue(next, length + Vector2.Distance(new(next.Item1, next.Item2), new(goal.X, goal.Y)));
            }
        }
        return [];

        IEnumerable<Vector2> Way((int X, int Y) at)
        {
            var way = new List<Vector2>();
            for (; at != start; at = came[at]) way.Add(Middle(at));
            way.Reverse();
            return way;
        }
    }

    /// <summary>Land and water meet on sand.</summary>
    bool IsOpen((int X, int Y) from, (int X, int Y) to) =>
        IsFree(to) && (Tag(from), Tag(to)) is not ((TileTag.BASE, TileTag.SEA) or (TileTag.SEA, TileTag.BASE));

    bool IsFree((int X, int Y) square)
    {
        // Asks the cheapest question first and remembers the answer, as neighbours ask for the
        // same square many times.
        if (!free.TryGetValue(square, out bool isFree)) free[square] = isFree = !solid.Contains(square) && HasRoom(Middle(square)) && isClosed?.Invoke(Middle(square)) != true;
        return isFree;
    }

    /// <summary>
    /// Probes nine points around the middle, 10 lower in Y. On land at (112, 112) they lie at X 75,
    /// 112, 149 and Y 65, 102, 139. Sand may border on either land or sea.
    /// </summary>
    bool HasRoom(Vector2 at)
    {
        var tag = world.GetAreaTileTag(at.X, at.Y);
        float reach = tag is TileTag.SEA ? 47 : 37;
        for (int x = -1; x <= 1; x++)
            for (int y = -1; y <= 1; y++)
                if ((tag, world.GetAreaTileTag(at.X + x * reach, at.Y + y * reach - 10)) is (TileTag.BASE, TileTag.SEA) or (TileTag.SEA, TileTag.BASE) or (_, TileTag.BLOCK)) return false;
        return tag is not TileTag.BLOCK;
    }

    TileTag Tag((int X, int Y) square) => world.GetAreaTileTag(Middle(square).X, Middle(square).Y);

    /// <summary>
    /// Floor, not a plain cast, keeps squares even below zero: X -5 belongs to square -1, not 0.
    /// </summary>
    static (int X, int Y) Square(Vector2 at) => ((int)MathF.Floor(at.X / Edge), (int)MathF.Floor(at.Y / Edge));
    static Vector2 Middle((int X, int Y) square) => new Vector2(square.X + 0.5f, square.Y + 0.5f) * Edge;

    static HashSet<(int, int)> Solids()
    {
        var found = new HashSet<(int, int)>();
        foreach (var collider in Scenes.Roots.SelectMany(root => root.All<Collider>()))
        {
            if (collider.Trigger || !collider.Object.ActiveInHierarchy || collider.Object.Tag == Game.World.Player.TAG || collider.Object.Layer == Follower.PIG_LAYER) continue;
            var (low, high) = (Square(collider.Bounds.Min - new Vector2(Body)), Square(collider.Bounds.Max + new Vector2(Body)));
            // The corners give only candidates; the middle decides. A box from X 40 to 64 grows to
            // 18 to 86 and touches squares 0 to 2, but 0 has its middle at 16 and stays free.
            for (int x = low.X; x <= high.X; x++)
                for (int y = low.Y; y <= high.Y; y++)
                    if (collider.Bounds.Grow(Body).Contains(Middle((x, y)))) found.Add((x, y));
        }
        return found;
    }
}
