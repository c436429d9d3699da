using Engine;
using Game.MainScreen;
using Game.Save;
using Game.Ui;

namespace Game.Popups.GachaShop.Shops;

/// <summary>A window with a list to choose from.</summary>
public abstract class ChoicePop<T> : PopBase
{
    public const int BtnSelect = 99;

    public IReadOnlyList<T> Entries { get; protected set; } = [];

    /// <summary>The entry that was tapped last.</summary>
    public T Chosen => Entries[onButtonNo];
}

/// <summary>A shop of any kind: things with prices.</summary>
public abstract class WaresPop : ChoicePop<Ware>
{
    /// <summary>Called when the player has bought so many of the chosen ware.</summary>
    public abstract void Sold(int count);
}

/// <summary>A ware on the shelf, as a row or as a cell.</summary>
public sealed class WareNode : Component, INode
{
    const float SoldOutAlpha = 0.5f;
    const int LongName = 10;

    [Wired] Group goods;
    [Wired] ItemIcon icon;
    [Wired] Label nameText, priceText;
    [Wired] Label? noteText, numText, healText;
    [Wired] Image buyButton, currency;

    /// <summary>Its button is dead also when the player cannot pay, as at the vending machine.</summary>
    [Wired] bool isStrict;

    WaresPop Shop => Object.Above<WaresPop>()!;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;

        var ware = Shop.Entries[index];
        bool isSoldOut = ware.IsSoldOut, isOffered = isStrict ? ware.Most > 0 : !isSoldOut;
        RowTap.Listen(Object, () => { if (isOffered) Shop.PressRow(WaresPop.BtnSelect, index); });
        goods.Alpha = isSoldOut ? SoldOutAlpha : 1;
        icon.SetItem(ware.ItemID);
        Object.Name = ware.Item.name;
        ShowName(ware.Item.name);
        var (note, number) = ware.Note is { } own ? (own, "") : ItemCard.Fact(ware.Item);
        noteText?.Text = note;
        numText?.Text = number;
        if (healText is not null) ItemCard.ShowHeal(healText, ware.Item);
        buyButton.Sprite = Content.Sprite(isOffered ? "button-second" : "button-dead");
        currency.Active = !isSoldOut;
        currency.Sprite = ware.Currency.Sprite;
        priceText.Text = isSoldOut ? "売り切れ" : MyUtil.numberFormat(ware.Price);
    }

    /// <summary>A long name is never cut: outfits differ in their last letters alone. A cell has two lines for it, a row smaller letters.</summary>
    void ShowName(string name)
    {
        nameText.Text = name;
        if (noteText is not null) nameText.FontSize = name.Length > LongName ? 22 : 26;
    }
}

/// <summary>How much the player has of something that the wallet does not show.</summary>
public sealed class Purse : Component
{
    const int Limit = 99999;

    [Wired] ShopPayCase pay;
    [Wired] Label amount;

    RunningNumber number = null!;

    protected override void Awake() => number = new(amount, Limit);

    protected override void Step() => number.Show(UserData.Instance.GetHolding(pay));
}
