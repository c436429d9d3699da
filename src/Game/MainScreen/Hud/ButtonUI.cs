using Engine;

namespace Game.MainScreen;

/// <summary>A button of the main screen that can carry news.</summary>
public class ButtonUI : Component
{
    [Wired] NoticeIcon? icon;
    [Wired] protected Button? btn;

    /// <param name="count">0: no badge.</param>
    public void SetData(int count) => icon?.SetNotice(count);

    public void SetBtnInteractable(bool flag) => btn?.Interactable = flag;
}

/// <summary>The badge with the number of news.</summary>
public sealed class NoticeIcon : Component
{
    const int NOTICE_LIMIT = 99;

    [Wired] Label? noticeNum;

    public int count { get; private set; } = -1;

    public void SetNotice(int count)
    {
        this.count = Math.Max(0, count);
        noticeNum?.Text = Pro.FromNumberToStringWithLimit(this.count, NOTICE_LIMIT);
        Active = count > 0;
    }
}
