using System.Numerics;
using Engine;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.World;

// One step: from the drag to a place where the player may stand.
public sealed partial class Player
{
    const float MOVE_SPEED_MAX = 7, MOVE_SPEED_MIN = 0.5f;
    const float PLAYER_RANGE_OUTSIDE = 35, PLAYER_RANGE_INSIDE = 25, SHIP_RANGE = 10;
    const float MOVE_OFSET_Y_OUTSIDE = 10, MOVE_OFSET_Y_INSIDE = 0;

    /// <summary>Sub-area and room with a bath.</summary>
    const int BathArea = 71, BathRoom = 1108;

    /// <summary>The layers whose solids prevent a cast when they stand between the angler and the water.</summary>
    static readonly string[] m_colliderLayer = ["", Follower.NPC_LAYER];

    /// <summary>So long one pushes against an islander or a sign before one is led round.</summary>
    const float PushSeconds = 0.35f;

    Vector2 lastGround, pushedFrom;
    double pushedSince, pushedLast;

    /// <summary>No beach leads him into the water.</summary>
    public bool StaysAshore { get; set; }

    Sidestep Sidestep => field ??= new(Go);

    /// <summary>The place nearest to a wanted one at which the player can stand.</summary>
    public Vector2 GetMovablePos(float x, float y) => GetFooting() is { } footing ? footing.Nearest(GetPos(), new(x, y)) : GetPos();

    /// <summary>Moves the player as the drag says; a short drag already gives full speed. A boat goes with the current as well.</summary>
    bool Move()
    {
        m_moveFlg = false;
        var area = gameManager.m_areaManager.GetNowArea();
        var to = GetPos();
        if (MyInput.state is (MyInput.TouchState.Began or MyInput.TouchState.Moved) && !MyInput.isTouchGUI)
        {
            var drag = MyInput.pos - MyInput.startPos;
            float length = Clock.Delta * drag.LengthSquared();
            m_moveFlg = length >= MOVE_SPEED_MIN;
            if (m_moveFlg)
            {
                var way = Vector2.Normalize(drag) * Math.Min(length, MOVE_SPEED_MAX);
                m_direction = GameUtils.GetDirection(way);
                if (area is not null) to = Sidestep.Step(to, way, IsAtGoal(way) ? Sidestep.Hardly : Sidestep.Far);
            }
        }
        var drift = m_tileTag is TileTag.SEA && area is not null ? area.Current(to) : Vector2.Zero;
        if (drift != Vector2.Zero && Go(to, drift) is var carried && area!.GetAreaTag(carried.X, carried.Y) is TileTag.SEA) to = carried;
        if (area is not null && (m_moveFlg || drift != Vector2.Zero)) m_rb.MoveTo(to);
        if (m_moveFlg) SetBath();
        return m_moveFlg;
    }

    /// <summary>
    /// Whether he has walked up to something that he can use, and wants to stand there. Whoever goes on pushing against an islander
    /// or a sign wants to get past.
    /// </summary>
    bool IsAtGoal(Vector2 way)
    {
        var at = GetPos();
        bool isThere = gameManager.Offered is { } thing && Vector2.Dot(Vector2.Normalize(thing - at), Vector2.Normalize(way)) > 0.7f;
        if (!isThere || Vector2.Distance(at, pushedFrom) > 1 || Clock.Now - pushedLast > PushSeconds / 2) (pushedFrom, pushedSince) = (at, Clock.Now);
        pushedLast = Clock.Now;
        bool standsAlone = gameManager.actionsSwitchEvent is EventType.NPC || gameManager.m_eventManager.GetNearTarget() is { IsSmall: true };
        return isThere && (!standsAlone || Clock.Now - pushedSince < PushSeconds);
    }

    /// <summary>Where a step from a place leads, by ground and things.</summary>
    public Vector2 Go(Vector2 from, Vector2 way)
    {
        var area = gameManager.m_areaManager.GetNowArea()!;
        return m_rb.Foresee(from, FootingOf(area, area.GetAreaTag(from.X, from.Y)).Step(from, way) - from);
    }

    /// <summary>Undoes a push by a house's collider that would put the player into the water.</summary>
    void StayOnGround()
    {
        var at = GetPos();
        if (GetFooting() is { } footing && !footing.IsFree(footing.Area.GetAreaTag(at.X, at.Y)) && Vector2.Distance(at, lastGround) < 4 * MOVE_SPEED_MAX)
            Object.World = lastGround;
        else lastGround = at;
    }

    Footing? GetFooting() => gameManager.m_areaManager.GetNowArea() is { } area ? FootingOf(area, m_tileTag) : null;

    Footing FootingOf(AreaBase area, TileTag surface) => FootingOn(area, surface is TileTag.SAND && StaysAshore ? TileTag.BASE : surface);

    /// <summary>The room that the player needs on a surface.</summary>
    public static Footing FootingOn(AreaBase area, TileTag surface)
    {
        var (range, foot) = area is OutsideArea ? (PLAYER_RANGE_OUTSIDE, MOVE_OFSET_Y_OUTSIDE) : (PLAYER_RANGE_INSIDE, MOVE_OFSET_Y_INSIDE);
        return new(area, surface, range + (surface is TileTag.SEA ? SHIP_RANGE : 0), foot);
    }

    void SetBath()
    {
        _bathFlag = gameManager.IsOutSide
            ? gameManager.m_areaManager.GetOutsideAreaID(GetPos().X, GetPos().Y) == BathArea
            : gameManager.nowAreaID == BathRoom;
        bathFaceLayer.SetPos(_bathFlag ? GetPos() : AreaManager.ANOTHER_POS);
    }

    /// <summary>Whether a cast from here lands on water, with nothing solid between.</summary>
    public void CheckCastPoint()
    {
        var cast = GetCastPos();
        m_castFlg = gameManager.m_areaManager.GetAreaTileTag(cast.X, cast.Y) is TileTag.SEA
            && !Contacts.At((GetPos() + cast) / 2, m_colliderLayer).Any(collider => !collider.Trigger && collider.Object != Object);
    }
}
