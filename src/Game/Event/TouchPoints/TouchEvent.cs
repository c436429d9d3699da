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
    const string Player = "Player";

    protected TouchEventManager? m_touchEventManager;
    Sequence? m_animeSequence;
    bool m_eventEnabledFlg = true, m_animeFlg;

    /// <summary>The player has stood in the point since before it was enabled.</summary>
    bool isPlayerEarly;

    /// <summary>The point's id, unique within its kind.</summary>
    public int m_id;

    /// <summary>The point waits for the action button, instead of acting on contact.</summary>
    public bool m_isCheck = true;

    /// <summary>Shown over the point while it is enabled.</summary>
    public Image? m_checkIcon;

    /// <summary>Sides on which the player turns toward the point.</summary>
    public bool m_isCheckLeft, m_isCheckUp = true, m_isCheckDown = true, m_isCheckRight;

    public EventType m_eventType;

    /// <summary>Something on the ground that is used from beside it, from whichever side one comes.</summary>
    public bool IsSmall => m_isCheckLeft && m_isCheckUp && m_isCheckDown && m_isCheckRight;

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

    /// <summary>The player turns toward the point. False: nothing can start here.</summary>
    public virtual bool EventStart()
    {
        TurnPlayer(GetPos());
        return true;
    }

    public virtual void EventEnd() { }

    public bool IsEventEnabled => m_eventEnabledFlg;

    /// <summary>Contacts count only while it is enabled. Whoever stands there by then may press the action button, but nothing begins by itself.</summary>
    public virtual void SetEventEnabled(bool isEnabled)
    {
        m_eventEnabledFlg = isEnabled;
        if (m_checkIcon is not null) m_checkIcon.Active = isEnabled;
        if (!isEnabled || !isPlayerEarly) return;
        isPlayerEarly = false;
        if (m_isCheck) m_touchEventManager!.Offer(this);
    }

    protected virtual void _OnTriggerEnter2D(Collider collider) { }
    protected virtual void _OnTriggerExit2D(Collider collider) { }

    protected override void OnEnter(Collider other)
    {
        if (m_touchEventManager is null || other.Object.Tag != Player) return;
        isPlayerEarly = !m_eventEnabledFlg;
        if (isPlayerEarly) return;
        _OnTriggerEnter2D(other);
        m_touchEventManager.AddTarget(this);
    }

    protected override void OnExit(Collider other)
    {
        if (m_touchEventManager is null || other.Object.Tag != Player) return;
        isPlayerEarly = false;
        _OnTriggerExit2D(other);
        m_touchEventManager.RemoveTarget(this);
    }

    public Sequence InitAnime()
    {
        if (m_animeFlg) return m_animeSequence!;
        m_animeFlg = true;
        m_animeSequence?.Kill();
        m_animeSequence = new Sequence(this);
        m_animeSequence.Finally(() => m_animeFlg = false);
        return m_animeSequence;
    }

    public void KillAnime() => m_animeSequence?.Kill();

    public void StartShakeAnime(float sec) => InitAnime().Append(this.Shake(sec, strength: 3, times: 15)).Call(() => Log.Debug("震える！"));

    /// <summary>Turns the player toward a place, if he stands on a side that counts; by default those are above and below.</summary>
    protected void TurnPlayer(Vector2 point)
    {
        if (m_touchEventManager?.eventManager.gameManager.player is not { } player) return;
        var (a, b) = (player.GetPos().X - point.X, player.GetPos().Y - point.Y);
        if (a < 0 && !m_isCheckLeft || a > 0 && !m_isCheckRight) a = 0;
        if (b < 0 && !m_isCheckDown || b > 0 && !m_isCheckUp) b = 0;
        if (a == 0 && b == 0) return;
        player.SetDirection(MathF.Abs(a) > MathF.Abs(b) ? a < 0 ? Direction.RIGHT : Direction.LEFT : b <= 0 ? Direction.UP : Direction.DOWN);
    }
}
