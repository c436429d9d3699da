using System.Numerics;
using Engine;
using Game.World;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Event;

/// <summary>A door or passage that leads to another one.</summary>
public class WarpEvent : TouchEvent
{
    public int m_targetWarpEventID = 1;

    /// <summary>Where the player arrives, outside the trigger.</summary>
    public GameObject m_warpPos = null!;

    /// <summary>The room to which the door belongs; null outdoors.</summary>
    public InsideArea? m_area;

    WarpEvent? m_targetWarpEvent;

    public int targetWarpEventID => m_targetWarpEventID;
    public GameObject warpPos => m_warpPos;
    public InsideArea? area => m_area;
    public WarpEvent? targetWarpEvent => m_targetWarpEvent;
    public int areaID => m_area?.m_id ?? OutsideArea.OUTSIDE_AREA_ID;

    public override void Init(TouchEventManager manager)
    {
        base.Init(manager);
        m_eventType = EventType.WARP;
    }

    public override Vector2 GetPos() => m_warpPos.World;

    public virtual int GetAreaID() => areaID;

    /// <summary>Links the door to its other end, once all are registered. A door that leads nowhere hides.</summary>
    public void SetTargetWarpEvent()
    {
        m_targetWarpEvent = m_touchEventManager!.GetWarpEvent(m_targetWarpEventID);
        if (m_targetWarpEvent is null) Active = false;
    }

    public override bool EventStart()
    {
        TurnPlayer(GetPos());
        if (m_targetWarpEvent is null) return false;
        TurnPlayer(Object.World);
        if (GetAreaID() == OutsideArea.OUTSIDE_AREA_ID) SoundManager.Instance.playSE("SE08_door");
        SetActive(false);
        return true;
    }

    public override void EventEnd() => SetActive(true);

    /// <summary>How the player looks on arrival: the first side that counts at the other end.</summary>
    public Direction GetWarpDirection() => m_targetWarpEvent switch
    {
        { m_isCheckLeft: true } => Direction.LEFT,
        { m_isCheckDown: true } => Direction.DOWN,
        { m_isCheckUp: true } => Direction.UP,
        { m_isCheckRight: true } => Direction.RIGHT,
        _ => Direction.NONE,
    };
}

/// <summary>Leads back to where a visit to a friend began.</summary>
public sealed class WarpFriendHome : WarpEvent
{
    public override Vector2 GetPos() => World.m_lastPlayerPos;

    public override int GetAreaID() => World.m_lastPlayerArea;

    GameManager World => m_touchEventManager!.eventManager.gameManager;
}
