/*
 * Two windows stand on either side of a purchase. SetWare fills BuyPop and ends in Offer, which
 * sets the count and so calls ShowCount; AddCount leads there again at each change of the number.
 * BuyItem sends the purchase and reports the number bought through the callback from SetWare.
 * RodKakuninPop then shows a bought rod, and expects the player's power to contain it already.
 */
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.GachaShop.Shops;

/// <summary>The question before any purchase, whatever is bought and whatever is paid with.</summary>
public sealed class BuyPop : CountPop
{
    /// <summary>
    /// Follows the flags 2 to 4 of CountPop, which this window uses too.
    /// </summary>
    public const int BtnTokusho = 5;

    const string Marked = GAME_DEF.GAUGE_DEFAULTBLUE, Short = Inks.Alarm;

    [Wired] List<Image> currency;
    [Wired] Label beforeText, afterText, buyText, powerBefore, powerAfter;
    [Wired] GameObject power, legal, wallet;

    Action<int> buySuccessAction = null!;

    public Ware Ware { get; private set; } = null!;

    /// <param name="onSuccess">Called with the number bought.</param>
    public void SetWare(Ware ware, Action<int> onSuccess)
    {
        (Ware, buySuccessAction) = (ware, onSuccess);
        card.Show(ware.Item, isLarge: !ware.ComesInNumbers);
        chooser.Active = ware.ComesInNumbers;
        legal.Active = ware.Pay is ShopPayCase.Dia;
        wallet.Active = ware.Pay is not (ShopPayCase.PreTicket or ShopPayCase.TuriCoin);
        foreach (var image in currency) image.Sprite = ware.Currency.Sprite;
        power.Active = ware.IsRod;
        // The rod is not owned yet, so its value is added: 500 now and a rod of 40 show 500 and
        // 540.
        int now = UserData.Instance.mainData.GetPower();
        (powerBefore.Text, powerAfter.Text) = (MyUtil.numberFormat(now), MyUtil.numberFormat(now + (int)ware.Item.value));
        // Comes last because it runs ShowCount, which reads Ware. A most of 0 leaves the count at
        // 0 and the yes button dead.
        Offer(ware.Most);
    }

    /// <summary>Buys the chosen number. Diamonds are taken by the server; when it refuses, the window stays open.</summary>
    public void BuyItem()
    {
        // Copied before the call, so that a later change of the count or the ware cannot alter
        // what is reported on success.
        var (count, told) = (Count, buySuccessAction);
        UserData.Instance.BuyItem(Ware.ItemID, count, Ware.Pay, Ware.DiaUse, () =>
        {
            SoundManager.Instance.playSE(GAME_DEF.SE_11_COIN);
            Close();
            // Runs after Close, so the callback finds this window already closed.
            told(count);
        });
    }

    protected override void Init()
    {
        SetButtons(BtnClose, BtnOk, BtnTokusho);
        base.Init();
    }

    protected override void ShowCount()
    {
        var (name, unit, _) = Ware.Currency;
        // At a count of 0 the total would be 0; ShowsDebt takes the price of one instead, so 30
        // held and a price of 50 leave -20 in the colour for too little.
        int held = UserData.Instance.GetHolding(Ware.Pay), total = Ware.Price * (Ware.ShowsDebt ? 1 : Count);
        (beforeText.Text, afterText.Text) = (MyUtil.numberFormat(held), MyUtil.numberFormat(held - total));
        afterText.Color = Inks.Amount(held >= total);
        // The first arm wins whenever something can be bought; the states below only explain a
        // count of 0.
        buyText.Text = Ware.State switch
        {
            _ when Count > 0 => $"{name} {In(Marked, total, unit)} で\nアイテムを {In(Marked, Count, "個")} 買いますか",
            ShopBuyState.NO_RADER => $"<color={Short}>たんちき</color>を持っていないと\n買えません",
            ShopBuyState.DEEP_FISH_ITEM_LV => $"<color={Short}>釣りレベル{GAME_DEF.DEEP_FISH_ITEM_LV}</color>になると\n買えるようになります",
            ShopBuyState.INSUFFCIENT => $"{name}が足りません\nあと {In(Short, Ware.Price - held, unit)}",
            _ => "これ以上は買えません",
        };

        static string In(string color, int number, string unit) => $"<color={color}>{MyUtil.numberFormat(number)}{unit}</color>";
    }
}

/// <summary>A rod has been bought: how strong it has made the player, who may take it in hand at once.</summary>
public sealed class RodKakuninPop : PopBase
{
    public const int BtnKisekae = 2;

    [Wired] ItemCard card;
    [Wired] Label powerBefore, powerAfter;

    public int rodID { get; private set; }

    public void SetRod(ItemParam rod)
    {
        rodID = rod.id;
        card.Show(rod, isLarge: true);
        // Power is read after the purchase, so the earlier figure comes from subtracting the rod,
        // the reverse of SetWare.
        int now = UserData.Instance.mainData.GetPower();
        (powerBefore.Text, powerAfter.Text) = (MyUtil.numberFormat(now - (int)rod.value), MyUtil.numberFormat(now));
    }

    protected override void Init() => SetButtons(BtnClose, BtnKisekae);
}
