using Engine;
using Game.Ui;

namespace Game.Popups.GachaShop.Shops;

/// <summary>
/// Asks how many of an item. The count goes round: one less than one is the most, one more than that is one. Its
/// buttons are "no" and "yes", in this order.
/// </summary>
public abstract class CountPop : PopBase
{
    public const int BtnOk = 2, BtnMinus = 3, BtnPlus = 4;

    const float RepeatAfter = 0.4f;

    [Wired] protected ItemCard card;
    [Wired] protected GameObject chooser;
    [Wired] Button less, more;
    [Wired] Label countText;

    int most;

    /// <summary>The chosen number; 0 when not even one is possible.</summary>
    public int Count { get; private set; }

    public void AddCount(int add) => SetCount(Count + add < 1 ? most : Count + add > most ? Math.Min(1, most) : Count + add);

    protected override void Init()
    {
        SetButtons(BtnClose, BtnOk);
        Repeats(less.Object, BtnMinus);
        Repeats(more.Object, BtnPlus);
    }

    /// <summary>Sets the most that can be chosen, and the count to one.</summary>
    protected void Offer(int atMost)
    {
        most = atMost;
        buttons[1].Get<Button>()!.IsDead = less.IsDead = more.IsDead = most == 0;
        SetCount(Math.Min(1, most));
    }

    /// <summary>Shows what comes of <see cref="Count"/>.</summary>
    protected abstract void ShowCount();

    void Repeats(GameObject button, int flag)
    {
        buttons.Add(button);
        ButtonManager.AddEventListener(button, _ => onButtonFlag = flag, seName: "");
        ButtonManager.SetInterval(button, RepeatAfter);
    }

    void SetCount(int count)
    {
        Count = count;
        countText.Text = MyUtil.numberFormat(count);
        ShowCount();
    }
}
