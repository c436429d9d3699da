using Engine;

namespace Game.Event.Message;

/// <summary>
/// A window of a conversation: closed until it opens, and only one animation at a time. Its own place is the middle of
/// the canvas; what can be seen of it lies somewhere below.
/// </summary>
public abstract class WindowBase : Component
{
    protected const float Seconds = 0.35f;
    const float Way = 10;

    protected Tween? m_sequence;

    public bool isOpen { get; protected set; }

    /// <summary>The window is opening or closing.</summary>
    public bool isAnime { get; protected set; }

    protected Group m_canvasGroup => Object.GetOrAdd<Group>();

    public virtual void Open(bool isAnime = true, bool nonSeFlag = false)
    {
        if (isOpen) return;
        SetActive(true);
        if (!isAnime) return;
        SoundManager.Instance.playSE(GAME_DEF.SE_33_MESSAGE);
        m_canvasGroup.Alpha = 0;
        Object.Y = -Way;
        Animate(this.FadeTo(1, Seconds).Ease(Ease.Linear), this.MoveYTo(0, Seconds).Ease(Ease.Linear), null);
    }

    public virtual void Close(Action? callback = null)
    {
        isOpen = false;
        Animate(this.FadeTo(0, Seconds), this.MoveYTo(-Way, Seconds).Ease(Ease.Linear), () =>
        {
            Active = false;
            callback?.Invoke();
        });
    }

    /// <summary>Shows or hides the window at once, ending any motion.</summary>
    public void SetActive(bool isActive)
    {
        m_sequence?.Kill();
        isAnime = false;
        isOpen = Active = isActive;
        (m_canvasGroup.Alpha, Object.Y) = (1, 0);
    }

    protected override void Awake() => SetActive(false);

    /// <summary>Stops the running motion, and plays two tweens together.</summary>
    protected void Animate(Tween one, Tween? other, Action? end)
    {
        m_sequence?.Kill();
        isAnime = true;
        var both = new Sequence(this).Append(one);
        if (other is not null) both.Join(other);
        m_sequence = both.OnEnd(() =>
        {
            isAnime = false;
            end?.Invoke();
        });
    }
}
