using System.Collections;
using System.Numerics;
using Engine;
using Game.Popups.ItemsMap;
using static Play.Terrain;

namespace Play;

/// <summary>Where somebody wants to be.</summary>
/// <param name="Toward">It lies about there.</param>
/// <param name="Point">What he goes to, if it is a thing of the map.</param>
sealed record Goal(Vector2 Toward, Predicate<Vector2> IsThere, Component? Point = null)
{
    public static Goal Near(Vector2 place, float distance) => new(place, at => Vector2.Distance(at, place) <= distance);
}

/// <param name="Points">To pass one after the other, up to the goal or to the barrier.</param>
/// <param name="Jump">It begins with a jump over the map.</param>
/// <param name="Barrier">The first that lies on it.</param>
sealed record Way(List<Vector2> Points, JumpTarget? Jump, Barrier? Barrier);

/// <summary>Finds ways over land and water in the player's area, as somebody would who knows the island.</summary>
static class WayFinder
{
    /// <summary>The cost of a jump over the map, in squares walked in the same time.</summary>
    const int JumpCost = 70;

    static readonly (int X, int Y)[] sides = [(1, 0), (-1, 0), (0, 1), (0, -1), (1, 1), (1, -1), (-1, 1), (-1, -1)];

    // By node: twice the square, and one more for somebody afloat. Under the bridge and on it are two nodes.
    static float[] length = [];
    static int[] came = [], visit = [];
    static int search;

    /// <summary>The shortest way to a goal; null when there is none.</summary>
    /// <param name="most">Squares after which he gives up; then he also keeps out of barriers.</param>
    public static Way? Find(Goal goal, IReadOnlyList<JumpTarget>? jumps = null, int? most = null)
    {
        var terrain = Here;
        var hindrances = new Hindrances(terrain, goal.Point);
        foreach (int last in Spread(terrain, hindrances, jumps ?? [], goal.Toward, crossesBarriers: most is null).Take(most ?? int.MaxValue))
        {
            if (!goal.IsThere(terrain.Middle(last / 2))) continue;
            var squares = new List<int>();
            int node = last;
            for (; node >= 0; node = came[node]) squares.Add(node / 2);
            squares.Reverse();

            // One in which he stands already he can only leave.
            int barred = squares.FindIndex(squares.TakeWhile(IsBarred).Count(), IsBarred);
            var passed = barred < 0 ? squares : squares.Take(barred + 3);
            return new([.. passed.Select(terrain.Middle)], node == -1 ? null : jumps![-2 - node], barred < 0 ? null : hindrances.BarrierAt(squares[barred]));
        }
        return null;

        bool IsBarred(int square) => Hindrances.IsBarred(hindrances.Cost(square));
    }

    /// <summary>Tells of any place whether he can come so near to it without passing a barrier.</summary>
    public static Func<Vector2, float, bool> Survey(IReadOnlyList<JumpTarget> jumps)
    {
        var terrain = Here;
        var reached = new BitArray(terrain.Width * terrain.Height);
        foreach (int node in Spread(terrain, new(terrain, null), jumps, null, crossesBarriers: false)) reached[node / 2] = true;
        return (place, distance) => terrain.SquaresIn(new Rect(place, place).Grow(distance)).Any(square => reached[square]);
    }

    /// <summary>The nodes that he can reach, those on the shortest ways first.</summary>
    static IEnumerable<int> Spread(Terrain terrain, Hindrances hindrances, IReadOnlyList<JumpTarget> jumps, Vector2? toward, bool crossesBarriers)
    {
        int nodes = 2 * terrain.Width * terrain.Height, seen = search += 2, done = seen + 1;
        if (length.Length < nodes) (length, came, visit) = (new float[nodes], new int[nodes], new int[nodes]);
        var open = new PriorityQueue<int, float>();
        Begin(World.player.GetPos(), 0, -1);
        foreach (var (i, jump) in jumps.Index())
            if (hindrances.BarrierAt(terrain.SquareAt(jump.areaPos)) is null) Begin(jump.areaPos, JumpCost, -2 - i);

        while (open.TryDequeue(out int node, out _))
        {
            if (visit[node] == done) continue;
            visit[node] = done;
            yield return node;

            int square = node / 2;
            var on = terrain[square] is Ground.Bridge ? node % 2 == 1 ? Ground.Water : Ground.Land : terrain[square];
            bool mayCross = crossesBarriers || Hindrances.IsBarred(hindrances.Cost(square));
            foreach (var (x, y) in sides)
            {
                int next = square + x + y * terrain.Width;
                bool isAslant = x != 0 && y != 0;
                if (!Meet(on, terrain[next])) continue;
                int reached = NodeOf(next, on);
                if (visit[reached] == done || isAslant && (CutsCorner(on, square + x) || CutsCorner(on, square + y * terrain.Width))) continue;
                int cost = hindrances.Cost(next);
                if (cost == Hindrances.Solid || !mayCross && Hindrances.IsBarred(cost)) continue;
                Offer(reached, length[node] + cost + (isAslant ? 1.42f : 1), node);
            }
        }

        int NodeOf(int square, Ground from) =>
            2 * square + (terrain[square] is Ground.Water || terrain[square] is Ground.Bridge && from is Ground.Water ? 1 : 0);

        bool CutsCorner(Ground on, int beside) => !Meet(on, terrain[beside]) || Hindrances.IsBarred(hindrances.Cost(beside));

        bool IsFree(Ground on, int square) => Meet(on, terrain[square]) && hindrances.Cost(square) != Hindrances.Solid;

        // He may stand nearer to a wall than the squares allow: then the nearest free ones of his kind of ground.
        void Begin(Vector2 at, float cost, int source)
        {
            var on = terrain.GroundAt(at) is not Ground.Bridge and var ground ? ground
                : World.player.tileTag is Game.World.TileTag.SEA ? Ground.Water : Ground.Land;
            var free = terrain.SquaresIn(new Rect(at, at).Grow(110))
                .Where(square => IsFree(on, square) && (on is not Ground.Sand || terrain[square] != Ground.Bridge));
            foreach (int square in free.OrderBy(square => Vector2.Distance(terrain.Middle(square), at)).Take(2))
                Offer(NodeOf(square, on), cost + hindrances.Cost(square), source);
        }

        void Offer(int node, float far, int from)
        {
            if (visit[node] == seen && length[node] <= far) return;
            (visit[node], length[node], came[node]) = (seen, far, from);
            open.Enqueue(node, far + (toward is { } goal ? Vector2.Distance(terrain.Middle(node / 2), goal) / terrain.Edge : 0));
        }
    }
}
