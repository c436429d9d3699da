using Engine;

namespace Game.Event.Message;

/// <summary>
/// What all conversation players have in common: the conversation, the line at which it stands, and one pending wait.
/// While that runs no touch counts; afterwards the player's touch goes on, or the conversation does by itself.
/// </summary>
public abstract class MessageControlBase : Component
{
    /// <summary>Takes the touches, over the whole screen.</summary>
    [Wired] protected GameObject m_hitArea;
    /// <summary>All windows lie in it.</summary>
    [Wired] protected GameObject m_base;
    /// <summary>Shows that a touch goes on.</summary>
    [Wired] protected GameObject? m_next;

    protected TextGroup? m_textGroup;
    protected int m_messageIdx = -1;
    protected Tween? m_sequence;

    Tween? m_tween;
    float m_wait;

    /// <summary>The running wait goes on by itself. The next line's beginning clears it.</summary>
    protected bool m_nextFlg { get; set; }

    /// <summary>Of several waits within a line the longest counts.</summary>
    public void SetWait(float sec, bool isNext)
    {
        SetInput(false);
        m_wait = Math.Max(m_wait, sec);
        m_nextFlg |= isNext;
        m_tween?.Kill();
        m_tween = After(m_wait, () =>
        {
            m_wait = 0;
            if (m_nextFlg) GoOn();
            else SetInput(Listens);
        });
    }

    /// <summary>Touches go on; else only the stage does.</summary>
    protected virtual bool Listens => true;

    /// <summary>The player has touched the screen, or a wait is over that goes on by itself.</summary>
    protected abstract void GoOn();

    protected void SetInput(bool isOn)
    {
        MyClickManager.Instance.SetMouseEnable(m_hitArea, isOn);
        m_next?.Active = isOn;
    }

    protected override void Awake()
    {
        MyClickManager.Instance.addEventListener(m_hitArea, _ => GoOn());
        Active = false;
    }
}
