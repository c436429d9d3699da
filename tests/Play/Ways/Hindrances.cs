using System.Numerics;
using Engine;
using Game.Event;
using Game.MasterData;
using Game.Save;
using Game.Story;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>Something that lets nobody pass as he is: a way that is not paid for, a gatekeeper, a place that the story keeps closed.</summary>
sealed record Barrier(AreaUnlock? Unpaid = null, int Species = 0, int EventID = 0);

/// <summary>What stands in the way just now, square by square.</summary>
sealed class Hindrances
{
    enum Cover : byte { None, Beside, Inside }

    /// <summary>What a square costs, in squares of free way. He goes far round rather than through a barrier.</summary>
    const int Bother = 20, Toll = 400, Forbidden = 4000;

    public const int Solid = int.MaxValue;

    const float Walker = 19, Boat = 44;

    /// <summary>The story turns him back when he touches its place, and he does not walk exactly.</summary>
    const float Margin = 30;

    /// <summary>Searches follow each other, so they share their memory.</summary>
    static int[] costs = [];
    static readonly Dictionary<int, Barrier> barriers = [];
    static readonly Dictionary<int, Cover[]> outlineSquares = [];
    static readonly List<(int Area, Vector2 At)> snags = [];

    readonly Terrain terrain;
    readonly List<(Cover[] Covers, Barrier Barrier)> outlines = [];

    /// <param name="sought">He wants to get there, so it is no hindrance.</param>
    public Hindrances(Terrain terrain, Component? sought)
    {
        this.terrain = terrain;
        if (costs.Length < terrain.Width * terrain.Height) costs = new int[terrain.Width * terrain.Height];
        Array.Clear(costs, 0, terrain.Width * terrain.Height);
        barriers.Clear();
        Collect(World.Object);
        foreach (int square in snags.Where(snag => snag.Area == World.nowAreaID)
            .SelectMany(snag => terrain.SquaresIn(new Rect(snag.At, snag.At).Grow(terrain.Edge))))
            if (costs[square] < Toll - 2 * Bother) costs[square] += 2 * Bother;

        void Collect(GameObject o)
        {
            if (!o.ActiveInHierarchy || o == World.player.Object || !World.IsOutSide && o.Parts is [OutsideArea, ..]) return;
            foreach (var part in o.Parts)
            {
                if (part is Collider { Enabled: true, Trigger: false } solid && o.Layer != Follower.PIG_LAYER) AddSolid(solid);
                else if (part is TouchEvent point && point != sought) AddPoint(point);
            }
            foreach (var child in o.Below) Collect(child);
        }
    }

    /// <summary>Notes a place where the player has got stuck, so that he prefers another way.</summary>
    public static void NoteSnag(Vector2 at) => snags.Add((World.nowAreaID, at));

    public static void Forget() => outlineSquares.Clear();

    public int Cost(int square)
    {
        if (costs[square] != 0) return costs[square];
        int cost = 0;
        foreach (var (covers, barrier) in outlines)
            if (covers[square] is not Cover.None) cost = Math.Max(cost, covers[square] is Cover.Inside ? CostOf(barrier) : Bother);
        return cost;
    }

    public static bool IsBarred(int cost) => cost >= Toll;

    public Barrier? BarrierAt(int square) =>
        costs[square] != 0 ? barriers.GetValueOrDefault(square) : outlines.Find(outline => outline.Covers[square] is Cover.Inside).Barrier;

    /// <summary>An outline is slow to ask, and never changes. A cell of the map is two squares wide and high.</summary>
    Cover[] SquaresOf(EventArea area)
    {
        if (outlineSquares.TryGetValue(area.id, out var covers)) return covers;
        int width = terrain.Width;
        covers = outlineSquares[area.id] = new Cover[width * terrain.Height];
        for (int row = 2; row < terrain.Height - 3; row += 2)
            for (int corner = row * width + 2; corner < (row + 1) * width - 3; corner += 2)
            {
                if (OutsideArea.CellOf(terrain.Middle(corner)) is var (cellX, cellY) && !area.HasCell!(cellX, cellY)) continue;
                for (int y = -1; y <= 2; y++)
                    for (int x = -1; x <= 2; x++)
                        if (covers[corner + x + y * width] is not Cover.Inside)
                            covers[corner + x + y * width] = x is 0 or 1 && y is 0 or 1 ? Cover.Inside : Cover.Beside;
            }
        return covers;
    }

    static int CostOf(Barrier barrier) => barrier.EventID == 0 ? Toll : Forbidden;

    void AddSolid(Collider solid)
    {
        var barrier = solid.Object.Above<AreaUnlock>() is { } unpaid ? new Barrier(unpaid) : null;
        Mark(solid, 0, barrier is null ? Solid : Toll, barrier);
    }

    void AddPoint(TouchEvent point)
    {
        if (point is EventArea area)
        {
            // A season's next scene ends the small talks before it, so he does not stumble into it.
            if (WaitingAt(area) is { category: EventCategory.LIMITED }) Mark(area.Object.Get<Collider>()!, Margin, Bother, null);
            if (BarrierOf(area) is not { } barrier) return;
            if (area.HasCell is not null) outlines.Add((SquaresOf(area), barrier));
            else Mark(area.Object.Get<Collider>()!, Margin, CostOf(barrier), barrier);
        }
        else if (StartsAtATouch(point) && point.Object.Get<Collider>() is { Enabled: true } trigger) Mark(trigger, Margin / 2, Bother, null);
    }

    static bool StartsAtATouch(TouchEvent point) =>
        point.eventType is EventType.UNLOCK or EventType.MONEY_TREE or EventType.DIA_FOUNTAIN or EventType.HARVEST
        || point is { eventType: EventType.WARP or EventType.CUSTOM, isCheck: false };

    static EventParam? WaitingAt(EventArea area) =>
        GameMasterData.Instance.eventData.GetEventData(World.m_eventManager.GetTouchEventID(area.id, EventType.AREA));

    /// <summary>An event that comes again at every touch is there to turn people back.</summary>
    static Barrier? BarrierOf(EventArea area)
    {
        if (WaitingAt(area) is not { } waiting) return null;
        if (BLOCK_EVENT.SpeciesAskedIn(waiting.id) is > 0 and var asked)
            return waiting.loopFlg && UserData.Instance.fishData.GetDefaultFishNum() < asked ? new(Species: asked) : null;
        return waiting.loopFlg ? new(EventID: waiting.id) : null;
    }

    void Mark(Collider collider, float margin, int cost, Barrier? barrier)
    {
        var box = collider.Bounds;
        foreach (int square in terrain.SquaresIn(box.Grow(Boat + margin)))
        {
            if (costs[square] >= cost) continue;
            var at = terrain.Middle(square);
            float gap = collider is Circle ? Vector2.Distance(at, box.Centre) - box.Size.X / 2 : Vector2.Distance(at, Vector2.Clamp(at, box.Min, box.Max));
            if (gap >= margin + (gap >= margin + Walker && terrain[square] is Terrain.Ground.Water ? Boat : Walker)) continue;
            costs[square] = cost;
            if (barrier is not null) barriers[square] = barrier;
        }
    }
}
