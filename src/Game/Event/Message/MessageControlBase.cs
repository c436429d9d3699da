using Engine;

namespace Game.Event.Message;

/// <summary>
/// What all conversation players have in common: the conversation, the line at which it stands, and one pending wait.
/// While that runs no touch counts; afterwards the player's touch goes on, or the conversation does by itself.
/// </summary>
public abstract class MessageControlBase : Component
{
    /// <summary>The area that takes the taps, over the whole screen.</summary>
    [Wired] protected GameObject m_hitArea;
    /// <summary>The parent of all message windows.</summary>
    [Wired] protected GameObject m_base;
    /// <summary>The cursor that shows when a tap goes on.</summary>
    [Wired] protected GameObject? m_next;

    protected TextGroup? m_textGroup;
    protected int m_messageIdx = -1;
    protected Tween? m_sequence;

    Tween? m_tween;
    float m_wait;

    /// <summary>The conversation goes on by itself when the running wait ends. Each new line clears this.</summary>
    protected bool m_nextFlg { get; set; }

    /// <summary>Blocks taps for a time, and then goes on by itself if <paramref name="isNext"/>. Of several waits the longest counts.</summary>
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

    /// <summary>Whether taps advance the lines; else only the script does.</summary>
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
