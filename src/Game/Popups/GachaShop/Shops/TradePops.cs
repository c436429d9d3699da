using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.GachaShop.Shops;

/// <summary>A kitchen, a boatyard or the mine's counter: things for other things.</summary>
public sealed class TradeShopPop : ChoicePop<TradeItemParam>
{
    [Wired] Storefront front;
    [Wired] Shelf shelf;
    [Wired] GameObject noItemObj;

    TradeShopParam shop = null!;

    public void SetShopData(TradeShopParam shown)
    {
        shop = shown;
        front.Show($"TRADE {shop.id}", shop.name);
        NodesUpdate(toTop: true);
    }

    public void Traded()
    {
        NodesUpdate(toTop: false);
        front.Thank();
    }

    void NodesUpdate(bool toTop)
    {
        Entries = Shelves.Trades(shop);
        noItemObj.Active = Entries.Count == 0;
        shelf.Show(Entries.Count, toTop);
    }
}

/// <summary>The short list of a counter: those of its first three offers that the player does not have.</summary>
public sealed class MiningTradePop : ChoicePop<TradeItemParam>
{
    [Wired] List<TradeItemNode> tradeNode;
    [Wired] GameObject noItemObj;

    int shopID = -1;

    public void SetInitData(int id)
    {
        shopID = id;
        NodeUpdate();
    }

    public void NodeUpdate()
    {
        var offers = GameMasterData.Instance.tradeShopData.GetTradeShopData(shopID)?.tradeItem ?? [];
        Entries = [.. offers.Take(tradeNode.Count).Where(offer => !UserData.Instance.itemData.IsExistItem(offer.id))];
        noItemObj.Active = Entries.Count == 0;
        foreach (var (i, node) in tradeNode.Index()) node.OnUpdateData(i, Entries.Count);
    }
}

/// <summary>An offer and what it takes. It can be looked at also while something is lacking.</summary>
public sealed class TradeItemNode : Component, INode
{
    const float SoldOutAlpha = 0.5f;

    [Wired] Group goods;
    [Wired] ItemIcon icon;
    [Wired] Label nameText, noteText, numText, healText, buttonText;
    [Wired] Image tradeButton;
    [Wired] List<TradeMaterialNode> nodes;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;

        var shopPop = Object.Above<ChoicePop<TradeItemParam>>()!;
        var offer = shopPop.Entries[index];
        var item = GameMasterData.Instance.itemData.GetItemData(offer.id)!;
        bool isSoldOut = UserData.Instance.itemData.GetAvailableCount(item.id) == 0;
        RowTap.Listen(Object, () => { if (!isSoldOut) shopPop.PressRow(TradeShopPop.BtnSelect, index); });
        goods.Alpha = isSoldOut ? SoldOutAlpha : 1;
        icon.SetItem(item.id);
        Object.Name = nameText.Text = item.name;
        (noteText.Text, numText.Text) = ItemCard.Fact(item);
        ItemCard.ShowHeal(healText, item);
        foreach (var (i, node) in nodes.Index()) node.Show(offer.passItemList.ElementAtOrDefault(i), trades: 1);
        (string look, buttonText.Text) = isSoldOut ? ("button-dead", "交換ずみ") : TradePop.Possible(offer) > 0 ? ("button-main", "交換") : ("button-second", "見る");
        tradeButton.Sprite = Content.Sprite(look);
    }
}

/// <summary>One thing that a trade takes: small with the number needed, or as a line with what is held before and after.</summary>
public sealed class TradeMaterialNode : Component
{
    [Wired] ItemIcon icon;
    [Wired] Label needText;
    [Wired] Label? nameText, heldText, afterText;

    /// <param name="material">Null: the trade takes fewer things.</param>
    /// <param name="trades">0 shows what one would need, and takes nothing.</param>
    public void Show(PassItemParam? material, int trades)
    {
        Active = material is not null;
        if (material is null) return;
        int held = UserData.Instance.itemData.GetItemCount(material.id), needed = material.count * Math.Max(1, trades);
        var color = Inks.Amount(held >= needed);
        icon.SetItem(material.id);
        needText.Text = "×" + MyUtil.numberFormat(needed);
        needText.Color = color;
        nameText?.Text = GameMasterData.Instance.itemData.GetItemData(material.id)?.name ?? "";
        heldText?.Text = Pro.FromNumberToStringWithLimit(held);
        afterText?.Text = Pro.FromNumberToStringWithLimit(held - material.count * trades);
        afterText?.Color = color;
    }
}

/// <summary>The question before a trade. Dishes are made in any number, a boat or a hammer once.</summary>
public sealed class TradePop : CountPop
{
    [Wired] List<TradeMaterialNode> nodes;
    [Wired] Label tradeText;

    TradeItemParam tradeItem = null!;

    static UserItemData Bag => UserData.Instance.itemData;

    /// <summary>How many times the player could make this trade.</summary>
    public static int Possible(TradeItemParam offer) =>
        offer.passItemList.Select(material => Bag.GetItemCount(material.id) / Math.Max(1, material.count)).DefaultIfEmpty().Min();

    public void SetInitData(TradeItemParam offer)
    {
        tradeItem = offer;
        chooser.Active = Bag.CheckBuyType(offer.id);
        card.Show(GameMasterData.Instance.itemData.GetItemData(offer.id)!, isLarge: !chooser.Active);
        Offer(chooser.Active ? Possible(offer) : Math.Min(1, Possible(offer)));
    }

    /// <summary>Makes the trade. False: refused, and nothing has changed.</summary>
    public bool TradeAction() => UserData.Instance.TradeItem(tradeItem.id, Count, tradeItem.passItemList);

    protected override void ShowCount()
    {
        // What is made once is always reckoned with, so that a lack shows as a rest below 0.
        int trades = chooser.Active ? Count : 1;
        foreach (var (i, node) in nodes.Index()) node.Show(tradeItem.passItemList.ElementAtOrDefault(i), trades);
        tradeText.Text = Count > 0 ? "この材料と交換しますか" : $"<color={Inks.Alarm}>材料が足りません</color>";
    }
}
