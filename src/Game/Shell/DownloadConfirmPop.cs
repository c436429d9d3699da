using Engine;

namespace Game.Shell;

/// <summary>Asks once whether to download. Its buttons react when it stands, and it goes with the answer.</summary>
public sealed class DownloadConfirmPop : Component
{
    const float FadeSeconds = 0.25f;

    [Wired] Label Message;
    [Wired] GameObject OkButton;
    [Wired] GameObject CancelButton;

    bool isOpen;

    public void Show(string message, Action okCallback, Action cancelCallback)
    {
        Message.Text = message;
        MyClickManager.Instance.addEventListener(OkButton, _ => Answer(okCallback));
        MyClickManager.Instance.addEventListener(CancelButton, _ => Answer(cancelCallback));
        Object.Get<Group>()!.Alpha = 0;
        this.FadeTo(1, FadeSeconds).OnEnd(() => isOpen = true);
    }

    void Answer(Action callback)
    {
        if (!isOpen) return;
        isOpen = false;
        this.FadeTo(0, FadeSeconds).OnEnd(Object.Destroy);
        callback();
    }
}
