using Engine;
using Game.MainScreen;
using Game.Save;
using Game.Ui;

namespace Game.Popups.GachaShop;

/// <summary>The premium machines, one after the other in a ring. Who holds the ticket for the first draw is offered nothing but that.</summary>
public sealed class PremiumGachaPop : PopBase
{
    public const int BtnTrade = 2, BtnDetail = 3, BtnLeft = 4, BtnRight = 5, BtnGacha = 6, BtnGacha10 = 7, BtnTicket = 8;
    public const int MostTickets = 99_999, MostCoins = 9999;

    const float BannerMoveX = 244, SideScale = 0.8f, SideAlpha = 0.5f, ImageMoveX = 20, SlideTime = 0.5f, FadeTime = 0.2f, Swipe = 5;

    /// <summary>The machines that are there at all times.</summary>
    public static readonly IReadOnlyList<int> Permanent =
    [
        GAME_DEF.PreGachaRod1, GAME_DEF.PreGachaRod2, GAME_DEF.PreGachaHouse1, GAME_DEF.PreGachaSkin1, GAME_DEF.PreGachaSkin2, GAME_DEF.PreGachaSkin3,
        GAME_DEF.PreGachaFuwamo1, GAME_DEF.PreGachaFuwamo2,
    ];

    [Wired] PreGachaScreen showScreen;
    [Wired] GameObject area, bannerStrip;
    /// <summary>The banners from two before the shown machine to two after it; the outer ones are seen only while they slide.</summary>
    [Wired] List<Image> showBanner;
    [Wired] List<GameObject> normalObjs, tutorialObjs;
    [Wired] DrawPrices prices;
    [Wired] Label diaNum, ticketNum, coinNum;

    RunningNumber dia = null!, tickets = null!;
    RunningNumber? coins;
    List<int> _gachaIDs = [];
    int _curNum;

    public int GetGachaID() => _gachaIDs[_curNum];

    /// <summary>The machines on offer: the season's, then those with a period, then the permanent ones.</summary>
    public static List<int> GachasOnOffer()
    {
        var master = GameMasterData.Instance;
        var ofSeason = master.seasonalEventData.GetCurrentState() is SeasonEventState.START ? master.seasonalEventData.GetCurrentSeasonalGachaID() : [];
        return [.. ofSeason, .. master.GachaDateData.GetCurrentGachaIDs(), .. Permanent];
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        _curNum = 0;
        base.Open(willCloseCallback, didCloseCallback);
        ResetButton();
    }

    /// <summary>Renews the buttons for the machines that are on offer.</summary>
    public void ResetButton()
    {
        bool isTutorial = UserData.Instance.itemData.IsExistItem(GAME_DEF.GACHA_TICKET);
        foreach (var part in normalObjs) part.Active = !isTutorial;
        foreach (var part in tutorialObjs) part.Active = isTutorial;
        _gachaIDs = isTutorial ? [GAME_DEF.TUTORIAL_GACHA_ID] : GachasOnOffer();
        _curNum = Around(0);
        showScreen.OnUpdateData(GetGachaID());
        ShowBanners();
        coins = UserGachaData.PaysRodCoins() ? new(coinNum, MostCoins) : null;
        if (coins is null) coinNum.Text = "----";
    }

    /// <summary>Slides to another machine. No button reacts meanwhile, so a draw is always from the machine that one sees.</summary>
    /// <param name="dir">1 to the next, -1 to the one before.</param>
    public void MoveBannerAnim(int dir)
    {
        _curNum = Around(dir);
        SetButtonFlag(false);
        ShowBanners();
        var (front, middle) = (showScreen.front, showBanner.Count / 2);
        var (coming, going) = (showBanner[middle], showBanner[middle - dir]);
        (bannerStrip.X, coming.Object.Scale, going.Object.Scale) = (dir * BannerMoveX, new(SideScale), new(1));
        (coming.Alpha, going.Alpha) = (SideAlpha, 1);
        new Sequence(this)
            .Insert(0, bannerStrip.MoveXTo(0, SlideTime)).Insert(0, coming.ScaleTo(1, SlideTime)).Insert(0, going.ScaleTo(SideScale, SlideTime))
            .Insert(0, coming.FadeTo(1, SlideTime)).Insert(0, going.FadeTo(SideAlpha, SlideTime))
            .Insert(0, front.MoveXTo(-dir * ImageMoveX, FadeTime)).Insert(0, front.FadeTo(0, FadeTime))
            .Call(SlideTime / 2, () =>
            {
                showScreen.OnUpdateData(GetGachaID());
                front.X = dir * ImageMoveX;
            })
            .Insert(SlideTime - FadeTime, front.MoveXTo(0, FadeTime)).Insert(SlideTime - FadeTime, front.FadeTo(1, FadeTime))
            .Call(SlideTime, () => SetButtonFlag(true));
    }

    protected override void Init()
    {
        expositionY = 0;
        (dia, tickets) = (new(diaNum, GAME_DEF.DIA_NUM_MAX), new(ticketNum, MostTickets));
        SetButtons(BtnClose, BtnTrade, BtnDetail, BtnLeft, BtnRight, BtnLeft, BtnRight, BtnGacha, BtnGacha10, BtnTicket);
        prices.Show(GachaData.CapsuleCategory.PREMIUM_ROD);

        float pressedAt = 0;
        buttons.Add(area);
        MyClickManager.Instance.addEventListenerDownUp(area, e => pressedAt = e.x, e =>
        {
            if (MathF.Abs(e.x - pressedAt) >= Swipe) onButtonFlag = e.x > pressedAt ? BtnLeft : BtnRight;
        });
    }

    /// <summary>Follows the player's diamonds, which windows over this one change.</summary>
    protected override void Step()
    {
        var user = UserData.Instance;
        dia.Show(user.mainData.GetDia());
        tickets.Show(user.itemData.GetItemCount(GAME_DEF.PRE_TICKET_ID));
        coins?.Show(user.itemData.GetItemCount(ItemData.ROD_COIN));
    }

    int Around(int steps) => (_curNum + steps + 2 * _gachaIDs.Count) % _gachaIDs.Count;

    void ShowBanners()
    {
        foreach (var (index, banner) in showBanner.Index())
        {
            int place = index - showBanner.Count / 2;
            banner.Sprite = GachaData.GetGachaUI(_gachaIDs[Around(place)], GachaData.GachaUIType.BANNER);
            (banner.Object.X, banner.Object.Scale) = (place * BannerMoveX, new(place == 0 ? 1 : SideScale));
            banner.Alpha = place == 0 ? 1 : SideAlpha;
        }
    }
}
