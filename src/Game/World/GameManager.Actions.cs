using System.Numerics;
using Engine;
using Game.Event;
using Game.Save;
using static Game.MasterData.EventData;

namespace Game.World;

// What the large button offers here, and what it does.
public sealed partial class GameManager
{
    public bool IsActionsSwitchActive => mainScene.action.isActive;
    public EventType actionsSwitchEvent => mainScene.action.eventType;

    /// <summary>Whoever reads on once too often does not mean to hear the same talk again: seconds until it can be asked for.</summary>
    const float Breath = 0.6f;

    /// <summary>Nearer than this one stands on a small thing, whichever way one looks.</summary>
    const float Beside = 48;

    /// <summary>Where the islander, thing or stone is that the action button offers.</summary>
    public Vector2? Offered { get; private set; }

    /// <summary>Lets the action button offer the nearer of islander and point, else fishing or mining.</summary>
    public void UpdateActionsSwitch()
    {
        var (button, at) = (mainScene.action, m_player.GetPos());
        var npc = GetNPC(m_npcManager.nearTargetId);
        if (npc?.GetNowEventID() is not { } talk || talk == -1) (npc, talk) = (null, -1);
        var point = m_eventManager.GetNearTarget() is { } near && !IsForWater(near) && !IsForTalk(near, npc) ? near : null;
        Offered = null;
        if (point is { isCheck: true } && (npc is null || Vector2.Distance(point.GetPos(), at) < npc.Remoteness(at)))
        {
            string name = m_eventManager.GetCheckEventName(point);
            if (point.eventType is EventType.WARP) button.SetTargetDoor(point.id, name);
            else button.SetTargetObj(point.id, name, point.eventType);
            Offered = point.GetPos();
        }
        else if (npc is not null)
        {
            button.SetTargetNPC(talk, npc.GetFrontSprite());
            Offered = npc.GetPos();
        }
        else
        {
            bool isWater = IsOutSide || m_areaManager.GetInsideFishingFlag(nowAreaID);
            if (IsMining) Offered = m_battleManager.MineFloor.GetTarget?.Object.World;
            button.SetFishingActive(IsMining ? Offered is not null : isWater && m_player.IsCast, !IsFishing);
            button._update(Camera.Main.ToCanvas(at), isOfUse: IsMining || isWater);
        }
    }

    /// <summary>Whoever stands at the water beside something small, and looks past it, wants to fish.</summary>
    bool IsForWater(TouchEvent small) =>
        small.IsSmall && m_player.IsCast && Vector2.Distance(small.GetPos(), m_player.GetPos()) > Beside && Ahead(small.GetPos()) < 0.6f;

    /// <summary>Whoever looks at an islander, and past a sign or another small thing, wants to talk.</summary>
    bool IsForTalk(TouchEvent small, Npc? npc) => small.IsSmall && npc is not null && Ahead(npc.GetPos()) > 0.7f && Ahead(small.GetPos()) < 0.6f;

    /// <summary>How far a place lies in the direction in which the player looks: 1 straight ahead, -1 behind him.</summary>
    float Ahead(Vector2 place) => Vector2.Dot(Vector2.Normalize(place - m_player.GetPos()), GameUtils.GetDirection(m_player.direction));

    /// <summary>Starts the event of the islander or point that the action button offers.</summary>
    public void TargetEventStart()
    {
        var button = mainScene.action;
        if (button.eventType is EventType.NPC)
        {
            if (button.eventID == lastEvent && Clock.Now - lastEnd < Breath) return;
            m_eventManager.SetReadyEventID(button.eventID);
            EventStart(0);
        }
        else if (button.eventType is EventType.LOST_ITEM && UserData.Instance.mainData.GetHP() < PickCost) mainScene.HpPopOpen();
        else m_eventManager.TouchEventStart();
    }

    /// <summary>In a mine the button shows the hammer, elsewhere the rod.</summary>
    public void SetActionsSwitchStatus()
    {
        if (IsMining) mainScene.action.SetMiningStatus();
        else mainScene.action.SetFishingStatus();
    }

    /// <summary>Lets the fishing button react or not; it stays where it is.</summary>
    public void SetActionsSwitchActive(bool isActive) => mainScene.action.SetFishingActive(isActive, false);

    public Vector2 GetEventPos(EventParam eventParam) => m_eventManager.GetEventPos(eventParam);
    public Vector2 GetTouchEventPos(EventType type, int touchEventID) => m_eventManager.GetTouchEventPos(type, touchEventID);
    public List<int> GetEventIDList(EventType type) => m_eventManager.GetEventIDList(type);

    /// <summary>Sets where the guide line on the ground leads; (0, 0): nowhere.</summary>
    public void SetGuideTarget(Vector2 targetPos) => mainScene.guideMarker.SetTarget(targetPos.X, targetPos.Y);
    public void SetGuideActive(bool isActive) => mainScene.guideMarker.SetActive(isActive);
}
