using System.Numerics;
using Engine;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Event;

/// <summary>
/// A point of the map that acts when the player comes near: a door, a counter, a tree, a spot of the story. Some start on
/// contact, the others wait for the action button.
/// </summary>
public class TouchEvent : Component
{
    protected TouchEventManager? m_touchEventManager;
    protected bool m_eventEnabledFlg = true;

    /// <summary>Unique within its kind.</summary>
    public int m_id;

    /// <summary>Waits for the action button.</summary>
    public bool m_isCheck = true;

    /// <summary>Shown over the point while it is enabled.</summary>
    public Image? m_checkIcon;

    /// <summary>Sides from which the player turns toward the point.</summary>
    public bool m_isCheckLeft, m_isCheckUp = true, m_isCheckDown = true, m_isCheckRight;

    public EventType m_eventType;

    public TouchEventManager? touchEventManager => m_touchEventManager;
    public int id => m_id;
    public bool isCheck => m_isCheck;
    public bool isCheckLeft => m_isCheckLeft;
    public bool isCheckUp => m_isCheckUp;
    public bool isCheckDown => m_isCheckDown;
    public bool isCheckRight => m_isCheckRight;
    public EventType eventType => m_eventType;

    public virtual void Init(TouchEventManager manager)
    {
        m_touchEventManager = manager;
        m_eventEnabledFlg = true;
    }

    public virtual Vector2 GetPos() => Object.World;

    public virtual void SetActive(bool isActive) => Object.Active = isActive;

    /// <summary>False: nothing can start here.</summary>
    public virtual bool EventStart() => true;

    public virtual void EventEnd() { }

    public virtual void SetEventEnabled(bool isEnabled)
    {
        m_eventEnabledFlg = isEnabled;
        if (m_checkIcon is not null) m_checkIcon.Active = isEnabled;
    }
}
