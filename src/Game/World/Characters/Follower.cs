using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>
/// Walks behind the player, rides along in the boat, and catches up with a leap when left too far behind. A scene can let
/// him stand as an islander instead, who can be talked to.
/// </summary>
public abstract class Follower : Npc
{
    public const string PIG_LAYER = "Pig", NPC_LAYER = "Npc";

    const float PLAYER_OFFSET = 50, PLAYER_DISTANCE_MAX = 700, Near = 10, SIZE = 25;
    const float SmoothTime = 0.25f, SpeedMax = 500;

    /// <summary>Seconds that the player stands before followers come out to his side, and how far they come.</summary>
    const float RestSec = 0.6f, Side = 62;

    /// <summary>After so many steps against a tree or a house, the follower tries to get round it for a while.</summary>
    const int Blocked = 6;
    const float DetourSec = 0.45f, DetourSpeed = 320;

    Vector2 m_currentVelocity, last, playerWas;
    float rest, detour, side = 1;
    int blocked;
    GameObject? seat;

    [Wired] protected Collider m_triggerCollider;
    [Wired] protected Sort m_sort;

    /// <summary>The follower stands like an islander, instead of following.</summary>
    protected bool m_npcModeFlg;

    public bool isNpcMode => m_npcModeFlg;

    protected Player player => gameManager.player;

    /// <summary>The offset of the follower's seat from his place in the boat.</summary>
    protected virtual Vector2 SeatOffset => Vector2.Zero;

    /// <summary>Whether the follower keeps off a kind of ground.</summary>
    protected abstract bool Avoids(TileTag tag);

    public override void _update()
    {
        if (m_moveAnimeFlg) Walk();
        if (!gameManager.IsOperation || m_npcModeFlg || m_animeFlg || !Active) return;
        if (player.tileTag is TileTag.SEA) SetSea();
        else SetRand(MoveFollower());
    }

    /// <param name="layer">Of <see cref="MapLayer"/>.</param>
    public void SetLayer(string layer) => m_sort.Layer = layer;

    /// <summary>The place behind the player at which the follower aims.</summary>
    public Vector2 GetMovePosition() => m_calcPos = player.GetPos() - GameUtils.GetDirection(player.direction) * PLAYER_OFFSET;

    /// <summary>One step toward the place behind the player. False: he stays.</summary>
    public bool MoveFollower()
    {
        m_moveFlg = false;
        var (from, goal) = (GetPos(), GetGoal());
        float distance = Vector2.Distance(from, goal);
        if (distance < Near)
        {
            blocked = 0;
            return false;
        }
        m_direction = GameUtils.GetDirection(player.GetPos() - from);
        if (distance > PLAYER_DISTANCE_MAX)
        {
            Place(goal);
            m_currentVelocity = Vector2.Zero;
            UserData.Instance.achieveData.AddAchieveCount(AchieveType.PIG_LEAVE, 1);
            return true;
        }
        var to = GetRound(from, Glide(from, goal, ref m_currentVelocity, Clock.Delta));
        if (!CanStep(from, ref to)) return false;
        m_calcPos = to;
        MovePosition(to.X, to.Y);
        return m_moveFlg = true;
    }

    /// <summary>Where the follower wants to be: behind the player, or beside him when he stands facing down and would hide him.</summary>
    Vector2 GetGoal()
    {
        var behind = GetMovePosition();
        var at = player.GetPos();
        rest = at == playerWas ? rest + Clock.Delta : 0;
        playerWas = at;
        return player.direction is Direction.DOWN && rest > RestSec ? at + new Vector2(GetPos().X > at.X ? Side : -Side, 0) : behind;
    }

    /// <summary>The step's end; a follower who is stuck runs sideways for a moment, each time to the other side.</summary>
    Vector2 GetRound(Vector2 from, Vector2 to)
    {
        var way = to - from;
        blocked = Vector2.Distance(from, last) < 0.3f * way.Length() ? blocked + 1 : 0;
        last = from;
        if (blocked > Blocked) (detour, side, blocked) = (DetourSec, -side, 0);
        if (detour <= 0 || way == Vector2.Zero) return to;
        detour -= Clock.Delta;
        return from + Vector2.Normalize(new Vector2(-way.Y, way.X) * side + way * 0.4f) * DetourSpeed * Clock.Delta;
    }

    /// <summary>Shows the follower on land.</summary>
    public void SetRand(bool isMove)
    {
        if (seat is not null) LeaveBoat();
        else if (!m_npcModeFlg) LeaveArea();
        if (gameManager.m_areaManager.GetAreaTileTag(GetPos().X, GetPos().Y) is TileTag.SEA) SetPos(player.GetPigPoint().World);
        MoveAnime(isMove);
    }

    /// <summary>Shows the follower in the player's boat.</summary>
    public void SetSea()
    {
        MoveAnime(true);
        var place = player.GetPigPoint();
        if (Object.Parent != place)
        {
            if (seat is null) Board();
            seat = place;
            Object.SetParent(place);
        }
        Object.Local = SeatOffset;
    }

    /// <summary>Animates the follower; in the boat he sits sideways to its course.</summary>
    public override void MoveAnime(bool isMove)
    {
        if (isMove && player.tileTag is TileTag.SEA)
        {
            m_direction = GameUtils.CounterCleckwise(player.direction);
            base.MoveAnime(false);
        }
        else base.MoveAnime(isMove);
    }

    public virtual void SetNpcMode(bool flag)
    {
        if (m_npcModeFlg == flag) return;
        m_npcModeFlg = flag;
        if (flag && seat is not null) LeaveBoat();
        if (!flag)
        {
            if (seat is null) LeaveArea();
            m_eventIcon.Active = false;
            m_messageIcon.Active = false;
        }
        Object.Layer = flag ? NPC_LAYER : PIG_LAYER;
        m_triggerCollider.Enabled = flag;
        m_rb.Kinematic = flag;
    }

    public bool IsSea(float x, float y) => IsBeside(new(x, y), tag => tag is TileTag.SEA);
    public bool IsBlock(float x, float y) => IsBeside(new(x, y), tag => tag is TileTag.BLOCK);

    /// <summary>Whether a step is possible. At a shore or a wall it is cut down to the axis that is free; away from the edge it always is.</summary>
    bool CanStep(Vector2 from, ref Vector2 to)
    {
        bool isFree = !IsBeside(from, Avoids);
        foreach (var step in (ReadOnlySpan<Vector2>)[to, to with { Y = from.Y }, to with { X = from.X }])
        {
            if (isFree ? IsBeside(step, Avoids) : Avoids(gameManager.m_areaManager.GetAreaTileTag(step.X, step.Y))) continue;
            to = step;
            return true;
        }
        return false;
    }

    bool IsBeside(Vector2 at, Predicate<TileTag> what)
    {
        return Has(SIZE, 0) || Has(-SIZE, 0) || Has(0, SIZE) || Has(0, -SIZE);

        bool Has(float x, float y) => what(gameManager.m_areaManager.GetAreaTileTag(at.X + x, at.Y + y));
    }

    /// <summary>In the boat he is drawn as a part of it: between the rider and the near wall.</summary>
    void Board()
    {
        m_rb.Stay();
        m_rb.Kinematic = true;
        m_sort.Enabled = false;
        m_shadow.Active = false;
        m_currentVelocity = Vector2.Zero;
        Leap(LeapHeight);
    }

    /// <summary>An islander belongs to his area and is hidden with it; one who follows belongs to none.</summary>
    void LeaveArea()
    {
        if (Object.Parent != m_npcManager.Object) Object.SetParent(m_npcManager.Object, keepWorld: true);
    }

    void LeaveBoat()
    {
        seat = null;
        LeaveArea();
        m_rb.Kinematic = false;
        m_sort.Enabled = true;
        m_shadow.Active = true;
        Leap(LeapHeight);
    }

    /// <summary>A critically damped spring: soft off, soft on, never past the goal.</summary>
    static Vector2 Glide(Vector2 from, Vector2 goal, ref Vector2 velocity, float dt)
    {
        const float omega = 2 / SmoothTime, longest = SpeedMax * SmoothTime;
        float x = omega * dt, decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = from - goal;
        if (change.Length() > longest) change *= longest / change.Length();
        var push = (velocity + omega * change) * dt;
        velocity = (velocity - omega * push) * decay;
        var to = from - change + (change + push) * decay;
        if (Vector2.Dot(goal - from, to - goal) <= 0) return to;
        velocity = Vector2.Zero;
        return goal;
    }
}
