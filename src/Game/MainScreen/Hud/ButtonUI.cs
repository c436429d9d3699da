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
    const float GrowTime = 0.2f, SettleTime = 0.08f, Largest = 1.15f;

    [Wired] Label? noticeNum;

    Sequence? pop;

    public int count { get; private set; } = -1;

    public void SetNotice(int count)
    {
        this.count = Math.Max(0, count);
        noticeNum?.Text = Pro.FromNumberToStringWithLimit(this.count, NOTICE_LIMIT);
        bool isNew = count > 0 && !Active;
        Active = count > 0;
        if (!isNew) return;
        Object.Scale = default;
        pop?.Kill();
        pop = new Sequence(this).Append(this.ScaleTo(Largest, GrowTime)).Append(this.ScaleTo(1, SettleTime));
    }
}
