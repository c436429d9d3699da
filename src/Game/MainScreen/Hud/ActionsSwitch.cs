using System.Numerics;
using Engine;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.MainScreen;

/// <summary>
/// The large button at the right. It offers to fish or dig, or to talk to, look at or enter what stands near. The world
/// says every step what it is to offer.
/// </summary>
public sealed class ActionsSwitch : Component
{
    [Wired] BattleButtonStatus m_battleButton;
    [Wired] TargetButton m_targetButton;

    EventType m_eventType;
    bool m_activeFlg;

    /// <summary>The event that the target button stands for; -1 when it does not show.</summary>
    public int eventID => m_targetButton.m_eventID;
    public EventType eventType => m_eventType;

    /// <summary>The action button shows and offers something.</summary>
    public bool isActive => m_activeFlg && Active;

    public void Init()
    {
        m_targetButton.Active = false;
        m_battleButton.Init();
    }

    /// <param name="player">His place on the screen.</param>
    public void _update(Vector2 player, bool isOfUse) => m_battleButton._update(player, isOfUse);

    public void SetFishingStatus() => m_battleButton.SetFishingStatus();
    public void SetMiningStatus() => m_battleButton.SetMiningStatus();

    public void SetTargetNPC(int eventID, Sprite? sprite)
    {
        ShowTarget(EventType.NPC);
        m_targetButton.SetTargetNPC(eventID, sprite);
    }

    public void SetTargetObj(int eventID, string name, EventType eventType)
    {
        ShowTarget(eventType);
        m_targetButton.SetTargetObj(eventID, name, eventType);
    }

    public void SetTargetDoor(int eventID, string name)
    {
        ShowTarget(EventType.WARP);
        m_targetButton.SetTargetDoor(eventID, name);
    }

    /// <param name="activeFlg">There is water to cast into, or a stone in reach.</param>
    /// <param name="tutorial">Fishing has not been taught yet: no button at all.</param>
    public void SetFishingActive(bool activeFlg, bool tutorial)
    {
        m_targetButton.m_eventID = -1;
        m_targetButton.Active = false;
        m_activeFlg = activeFlg;
        m_eventType = activeFlg ? EventType.FISHING : EventType.NONE;
        if (tutorial) m_battleButton.Active = false;
        else m_battleButton.SetFishingActive(activeFlg);
    }

    void ShowTarget(EventType eventType)
    {
        // Each kind of target counts its own ids: the same id of another kind is another target.
        if (eventType != m_eventType) m_targetButton.m_eventID = -1;
        m_battleButton.Active = false;
        m_eventType = eventType;
        m_activeFlg = true;
    }
}
