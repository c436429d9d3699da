using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>
/// Looks for the way on foot from one place of the island to another: round water, houses, fences and flower beds. It looks at
/// a few squares of the ground in each step, so that nobody notices the work.
/// </summary>
public sealed class TrailFinder
{
    /// <summary>Edge of a square.</summary>
    const float Edge = 32;

    /// <summary>The room that a walker needs among solids, and that in which he walks at ease.</summary>
    const float Body = 20, Ease = 44;

    /// <summary>The cost of a square, of one aslant, and of one where it is narrow.</summary>
    const float Straight = 1, Aslant = 1.42f, Narrow = 0.8f;

    /// <summary>So many squares ahead bends are cut, where nothing is between.</summary>
    const int Cut = 14;

    enum Ground : byte { Closed, Narrow, Wide }

    readonly record struct Node(float Length, (int X, int Y) From, bool IsDone);

    readonly AreaBase island;
    readonly Vector2 goal;
    readonly (int X, int Y) start, end;
    readonly Dictionary<(int X, int Y), Ground> ground = [];
    readonly Dictionary<(int X, int Y), Node> nodes = [];
    readonly PriorityQueue<(int X, int Y), float> open = new();
    (int X, int Y) nearest;

    public TrailFinder(AreaBase island, Vector2 from, Vector2 goal)
    {
        (this.island, this.goal) = (island, goal);
        (start, end) = (OpenSquare(from), OpenSquare(goal));
        nearest = start;
        Offer(start, 0, start);
    }

    /// <summary>From the goal, or the place nearest to it that one can reach, back to where the search began; null while it is looked for.</summary>
    public List<Vector2>? Trail { get; private set; }

    /// <param name="squares">How many squares to look at in this step.</param>
    public void Advance(int squares)
    {
        for (; Trail is null; squares--)
        {
            if (!open.TryDequeue(out var at, out _))
            {
                Trail = WayFrom(nearest);
                return;
            }
            if (nodes[at].IsDone) continue;
            nodes[at] = nodes[at] with { IsDone = true };
            if (Distance(at, end) < Distance(nearest, end)) nearest = at;
            if (at == end) Trail = WayFrom(at);
            else if (squares <= 0) return;
            else Spread(at);
        }
    }

    void Spread((int X, int Y) at)
    {
        float length = nodes[at].Length;
        for (int x = -1; x <= 1; x++)
            for (int y = -1; y <= 1; y++)
            {
                var next = (at.X + x, at.Y + y);
                bool isAslant = x != 0 && y != 0;
                if (IsClosed(next) || isAslant && (IsClosed((at.X + x, at.Y)) || IsClosed((at.X, at.Y + y)))) continue;
                Offer(next, length + (isAslant ? Aslant : Straight) + (GroundAt(next) is Ground.Narrow ? Narrow : 0), at);
            }
    }

    void Offer((int X, int Y) square, float length, (int X, int Y) from)
    {
        if (nodes.TryGetValue(square, out var known) && (known.IsDone || known.Length <= length)) return;
        nodes[square] = new(length, from, false);
        open.Enqueue(square, length + Distance(square, end));
    }

    /// <summary>The square of a place; of one in a house or in the water the nearest on which one can stand.</summary>
    (int X, int Y) OpenSquare(Vector2 at)
    {
        const int most = 12;
        var own = ((int)MathF.Floor(at.X / Edge), (int)MathF.Floor(at.Y / Edge));
        for (int ring = 0; ring <= most; ring++)
        {
            var around = from x in Enumerable.Range(-ring, 2 * ring + 1)
                from y in Enumerable.Range(-ring, 2 * ring + 1)
                where Math.Max(Math.Abs(x), Math.Abs(y)) == ring
                select (X: own.Item1 + x, Y: own.Item2 + y);
            var free = around.Where(square => !IsClosed(square)).ToList();
            if (free.Count > 0) return free.MinBy(square => Vector2.Distance(Middle(square), at));
        }
        return own;
    }

    bool IsClosed((int X, int Y) square) => GroundAt(square) is Ground.Closed;

    Ground GroundAt((int X, int Y) square)
    {
        if (ground.TryGetValue(square, out var known)) return known;
        var at = Middle(square);
        return ground[square] = !IsOpen(at) ? Ground.Closed : Contacts.HasRoom(at, Ease) ? Ground.Wide : Ground.Narrow;
    }

    bool IsOpen(Vector2 at) =>
        island.GetAreaTag(at.X, at.Y) is TileTag.BASE or TileTag.SAND && Player.FootingOn(island, TileTag.BASE).Fits(at) && Contacts.HasRoom(at, Body);

    /// <summary>The squares up to one, from there to the start, with the bends cut.</summary>
    List<Vector2> WayFrom((int X, int Y) square)
    {
        List<Vector2> squares = [Middle(square)];
        for (; square != start; square = nodes[square].From) squares.Add(Middle(nodes[square].From));
        if (Vector2.Distance(goal, squares[0]) < 2 * Edge) squares[0] = IsClear(goal, squares[0]) ? goal : squares[0];
        List<Vector2> way = [squares[0]];
        for (int at = 0; at < squares.Count - 1;)
        {
            int next = Math.Min(at + Cut, squares.Count - 1);
            while (next > at + 1 && !IsClear(squares[at], squares[next])) next--;
            way.Add(squares[at = next]);
        }
        return way;
    }

    /// <summary>Whether nothing stands between two places.</summary>
    bool IsClear(Vector2 from, Vector2 to)
    {
        int pieces = 1 + (int)(Vector2.Distance(from, to) / (Edge / 2));
        for (int i = 0; i <= pieces; i++) if (!IsOpen(Vector2.Lerp(from, to, i / (float)pieces))) return false;
        return true;
    }

    static Vector2 Middle((int X, int Y) square) => new Vector2(square.X + 0.5f, square.Y + 0.5f) * Edge;

    static float Distance((int X, int Y) a, (int X, int Y) b)
    {
        int x = Math.Abs(a.X - b.X), y = Math.Abs(a.Y - b.Y);
        return Math.Max(x, y) + (Aslant - 1) * Math.Min(x, y);
    }
}
