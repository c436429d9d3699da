using Engine;
using Game.Ui;

namespace Game.Popups.GachaShop.Shops;

/// <summary>The counter that buys. The player puts things aside, on any of the tabs, and sells them all at once.</summary>
public sealed class ItemSellPop : ChoicePop<ItemSellParam>
{
    public const int BtnSell = 2, BtnSort = 3, BtnOrder = 4, BtnFishing = 5, BtnCook = 6, BtnSozai = 7, BtnOther = 8;

    [Wired] Storefront front;
    [Wired] MyInfiniteScroller sc;
    [Wired] List<Image> tabs;
    [Wired] Image orderSign;
    [Wired] Button sellButton;
    [Wired] Label priceText, sortText;
    [Wired] GameObject noItemImage;

    /// <summary>The chosen tab. It stays between openings, as does the direction of the order.</summary>
    int tagNum;

    public Sale Sale { get; } = new();

    public void SetCounter(int id)
    {
        front.Show($"SELL {id}", "売却屋");
        Sale.SetItemIDs();
        UpdateNodes();
    }

    public void SetTagData(int tab)
    {
        tagNum = tab;
        UpdateNodes();
    }

    /// <summary>Chooses so many of the tapped item for sale; 0 takes it back.</summary>
    public void SetSelNum(int num)
    {
        Chosen.SellNum = num;
        bool moves = Sale.Key is Sale.SortKey.Select;
        if (moves) Sale.SetSort(Sale.Key);
        UpdateNodes(toTop: moves);
    }

    public void SellAction()
    {
        Sale.SellAction();
        UpdateNodes();
        front.Thank();
    }

    public void UpdateNodes(bool toTop = true)
    {
        Entries = Sale[tagNum];
        sc.Reset(Entries.Count, toTop);
        noItemImage.Active = Entries.Count == 0;
        tabs.ShowChosen(tagNum);
        sortText.Text = GAME_DEF.ITEM_SORT_TEXT[(int)Sale.Key];
        orderSign.Sprite = Content.Sprite(Sale.IsDescending ? "sign-down" : "sign-up");
        priceText.Text = $"{Sale.TotalPrice:#,0}";
        sellButton.IsDead = Sale.TotalPrice == 0;
    }

    protected override void Init() => SetButtons(BtnClose, BtnSell, BtnSort, BtnOrder, BtnFishing, BtnCook, BtnSozai, BtnOther);
}

/// <summary>Something that can be sold: how many there are, what one brings, and how many are put aside.</summary>
public sealed class ItemSellNode : Component, INode
{
    [Wired] ItemSellPop pop;
    [Wired] ItemIcon icon;
    [Wired] Label numText, priceText, selText;
    [Wired] GameObject selObj;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;

        var entry = pop.Entries[index];
        RowTap.Presses(Object, ItemSellPop.BtnSelect, index);
        icon.SetItem(entry.Item.id);
        Object.Name = entry.Item.name;
        numText.Text = "×" + Pro.FromNumberToStringWithLimit(entry.Held);
        priceText.Text = MyUtil.numberFormat(entry.Item.sell);
        selObj.Active = entry.SellNum > 0;
        selText.Text = Pro.FromNumberToStringWithLimit(entry.SellNum);
    }
}

/// <summary>Asks how many of an item are to be sold.</summary>
public sealed class ItemSellNumPop : CountPop
{
    [Wired] Label priceText;

    int itemPrice;

    public void SetItemData(ItemSellParam entry)
    {
        itemPrice = entry.Item.sell;
        card.Show(entry.Item, isLarge: false);
        Offer(entry.Held);
    }

    protected override void ShowCount() => priceText.Text = $"{(long)Count * itemPrice:#,0}";
}

/// <summary>Lists all items chosen for sale, and asks once more.</summary>
public sealed class ItemSellAttentPop : PopBase
{
    public const int BtnSell = 2;

    [Wired] Shelf shelf;
    [Wired] Label totalPrice;

    public IReadOnlyList<ItemSellParam> Entries { get; private set; } = [];

    public void SetSale(Sale sale)
    {
        Entries = sale.Chosen;
        totalPrice.Text = $"{sale.TotalPrice:#,0}";
        shelf.Show(Entries.Count, toTop: true);
    }

    protected override void Init() => SetButtons(BtnClose, BtnSell);
}

public sealed class SellAttentNode : Component, INode
{
    [Wired] ItemSellAttentPop pop;
    [Wired] ItemIcon icon;
    [Wired] Label nameText, selNum, priceText;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        var entry = pop.Entries[index];
        icon.SetItem(entry.Item.id);
        nameText.Text = entry.Item.name;
        selNum.Text = "×" + Pro.FromNumberToStringWithLimit(entry.SellNum);
        priceText.Text = $"{entry.Price:#,0}";
    }
}

/// <summary>By what the things for sale are ordered. The choice counts when it closes.</summary>
public sealed class ItemSortPop : PopBase
{
    /// <summary>The other keys follow in their order.</summary>
    public const int BtnID = 2;

    [Wired] List<Image> buttonImage;

    public Sale.SortKey sortNum { get; private set; }

    public void SetSortNum(Sale.SortKey key)
    {
        sortNum = key;
        buttonImage.ShowChosen((int)key);
    }

    protected override void Init() => SetButtons(BtnClose, BtnID, BtnID + 1, BtnID + 2, BtnID + 3);
}
