/*
 * Two windows report the last draw, one for machines on the map and one for premium draws. Neither
 * is handed the prizes: Open reads them from UserGachaData.Instance, so the draw must be stored
 * there before a window opens. Open runs the base first, then ResultCells fills the prize cells
 * and DrawPrices shows the prices of the drawn category. The premium window ends with
 * SetStatusData, which takes power and holdings from UserData.
 */
using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.GachaData;

namespace Game.Popups.GachaShop;

/// <summary>The prizes from a machine on the map, and the way to where they are used.</summary>
public sealed class GachaResultPop : PopBase
{
    public const int BtnGacha = 2, BtnGacha10Ren = 3, BtnToSkin = 4, BtnToAqua = 5, BtnToHouse = 6;

    [Wired] ResultCells results;
    [Wired] DrawPrices prices;
    [Wired] Label summary;
    [Wired] GameObject toSkin, toAqua, toHouse;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        var draw = UserGachaData.Instance;
        // Must follow base.Open, since the cells spring up only in a window that already shows.
        results.Show();
        prices.Show(draw.SelectedCategory);
        // Tickets take precedence: a draw of ten that gave even one ticket tells of tickets, and
        // the other two lines are for draws that gave none.
        summary.Text = draw.GetTicketNum > 0 ? $"チケットを <color=#0874B7>{draw.GetTicketNum}枚</color> もらった！"
            : draw.IsSelected10Ren ? "ぜんぶ、手に入れた！" : "手に入れた！";
        toSkin.Active = draw.SelectedCategory is CapsuleCategory.SKIN;
        toAqua.Active = draw.SelectedCategory is CapsuleCategory.ACCESSORY;
        toHouse.Active = draw.SelectedCategory is CapsuleCategory.HOUSE;
    }

    protected override void Init() => SetButtons(BtnClose, BtnGacha, BtnGacha10Ren, BtnToSkin, BtnToAqua, BtnToHouse);
}

/// <summary>The prizes of a premium draw, and how much stronger they have made the player. The first, free one leads nowhere else.</summary>
public sealed class PremiumGachaResultPop : PopBase
{
    public const int BtnKisekae = 2, BtnTrade = 3, BtnPlay = 4, BtnTenPlay = 5;

    [Wired] ResultCells results;
    [Wired] DrawPrices prices;
    [Wired] Label gachaName, stateText, hpText, powerBefore, powerAfter, ticketNum, coinNum;
    [Wired] GameObject arrow, tutorialObj, defObj, playOne, playTen;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        var draw = UserGachaData.Instance;
        gachaName.Text = GameMasterData.Instance.gachaData.GetGachaName(draw.SelectedGachaId);
        tutorialObj.Active = draw.SelectedGachaId == GAME_DEF.TUTORIAL_GACHA_ID;
        defObj.Active = !tutorialObj.Active;
        (playOne.Active, playTen.Active) = (!draw.IsSelected10Ren, draw.IsSelected10Ren);
        results.Show();
        prices.Show(draw.SelectedCategory);
        SetStatusData(draw);
    }

    /// <summary>
    /// The flags go by the place of each button, not by their numbers; the first and the last
    /// button both close.
    /// </summary>
    protected override void Init() => SetButtons(BtnClose, BtnPlay, BtnTenPlay, BtnKisekae, BtnTrade, BtnClose);

    /// <summary>Shows the player's status. His power includes the new rods already, so the old one is found by subtracting them.</summary>
    void SetStatusData(UserGachaData draw)
    {
        var user = UserData.Instance;
        // NewItemIds holds a flag per prize, at the same index as GetItemIds. Prizes already owned
        // are left out, as they added no power: with 500 now and new rods of 30 and 20, gain is 50
        // and the power before was 450.
        int power = user.mainData.GetPower(), gain = draw.GetItemIds.Where((_, index) => draw.NewItemIds[index]).Sum(id => (int)Prize.Of(id).value);
        stateText.Text = Label.Plain(user.systemData.GetPlayerName()) + "のステータス";
        hpText.Text = MyUtil.numberFormat(user.mainData.GetMaxHP());
        (powerBefore.Text, powerAfter.Text) = (MyUtil.numberFormat(power - gain), MyUtil.numberFormat(power));
        // With no gain both figures are equal, so only the first stays visible.
        powerAfter.Active = arrow.Active = gain != 0;
        ticketNum.Text = Pro.FromNumberToStringWithLimit(user.itemData.GetItemCount(GAME_DEF.PRE_TICKET_ID), PremiumGachaPop.MostTickets);
        // The bracket counts the prizes of this draw, new or not.
        coinNum.Text = UserGachaData.PaysRodCoins()
            ? $"{Pro.FromNumberToStringWithLimit(user.itemData.GetItemCount(ItemData.ROD_COIN), PremiumGachaPop.MostCoins)}（＋{draw.GetItemIds.Count}）" : "---";
    }
}
