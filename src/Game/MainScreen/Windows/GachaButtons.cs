using Game.Popups.GachaShop;
using Game.Save;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>Capsule machines.</summary>
static class GachaButtons
{
    const string Silent = "";

    public static readonly PopButton[] Table =
    [
        On<GachaPop>(GachaPop.BtnClose, (main, _) => main.GachaPopClose(), GAME_DEF.SE_19_CANSEL),
        On<GachaPop>(GachaPop.BtnLineup, (main, _) => main.Open<LineupList>().SetGachaID(Gacha.SelectedGachaId)),
        On<GachaPop>(GachaPop.BtnGacha, (main, _) => Ask(main, Gacha.SelectedGachaId, isTen: false)),
        On<GachaPop>(GachaPop.BtnGacha10Ren, (main, _) => Ask(main, Gacha.SelectedGachaId, isTen: true)),
        .. Tabs<LineupList>(),

        On<GachaResultPop>(GachaResultPop.BtnClose, (main, _) => main.GachaPopClose(), GAME_DEF.SE_19_CANSEL),
        On<GachaResultPop>(GachaResultPop.BtnGacha, (main, _) => Ask(main, Gacha.SelectedGachaId, isTen: false)),
        On<GachaResultPop>(GachaResultPop.BtnGacha10Ren, (main, _) => Ask(main, Gacha.SelectedGachaId, isTen: true)),
        LeavesFor(GachaResultPop.BtnToSkin, main => main.KisekaePopOpen()),
        LeavesFor(GachaResultPop.BtnToAqua, main => main.IkesuPopOpen()),
        LeavesFor(GachaResultPop.BtnToHouse, main => main.HousingPopOpen()),

        Closes<DiaUsePop>(),
        On<DiaUsePop>(DiaUsePop.BtnPlay, Pay),
        ShowsLegalNotice<DiaUsePop>(DiaUsePop.BtnTokusho),

        On<PremiumGachaPop>(PremiumGachaPop.BtnClose, (main, _) => main.PreGachaPopClose(), GAME_DEF.SE_19_CANSEL),
        On<PremiumGachaPop>(PremiumGachaPop.BtnTrade, (main, _) => main.TicketTradePopOpen()),
        On<PremiumGachaPop>(PremiumGachaPop.BtnDetail, (main, hub) => main.Open<PremiumGachaDetailPop>().SetGachaID(hub.GetGachaID())),
        On<PremiumGachaPop>(PremiumGachaPop.BtnLeft, (_, hub) => hub.MoveBannerAnim(-1)),
        On<PremiumGachaPop>(PremiumGachaPop.BtnRight, (_, hub) => hub.MoveBannerAnim(1)),
        On<PremiumGachaPop>(PremiumGachaPop.BtnGacha, (main, hub) => Ask(main, hub.GetGachaID(), isTen: false)),
        On<PremiumGachaPop>(PremiumGachaPop.BtnGacha10, (main, hub) => Ask(main, hub.GetGachaID(), isTen: true)),
        On<PremiumGachaPop>(PremiumGachaPop.BtnTicket, (main, _) => Ask(main, GAME_DEF.TUTORIAL_GACHA_ID, isTen: true)),
        .. Tabs<PremiumGachaDetailPop>(),

        On<PremiumGachaAnimPop>(PremiumGachaAnimPop.BtnPlay, (_, stage) => stage.RoundAnimStart()),
        On<PremiumGachaAnimPop>(PremiumGachaAnimPop.BtnNext, (main, stage) =>
        {
            if (!stage.TouchImage()) main.OpenPreGachaResult();
        }, Silent),
        On<PremiumGachaAnimPop>(PremiumGachaAnimPop.BtnSkip, (main, _) => main.OpenPreGachaResult(), Silent),

        BackToHub(PremiumGachaResultPop.BtnClose),
        BackToHub(PremiumGachaResultPop.BtnKisekae, main => main.KisekaePopOpen()),
        BackToHub(PremiumGachaResultPop.BtnTrade, main => main.TicketTradePopOpen()),
        On<PremiumGachaResultPop>(PremiumGachaResultPop.BtnPlay, (main, _) => Ask(main, Gacha.SelectedGachaId, isTen: false)),
        On<PremiumGachaResultPop>(PremiumGachaResultPop.BtnTenPlay, (main, _) => Ask(main, Gacha.SelectedGachaId, isTen: true)),
    ];

    static UserGachaData Gacha => UserGachaData.Instance;

    static IEnumerable<PopButton> Tabs<T>() where T : PrizeTabsPop =>
        Enum.GetValues<PrizeTabsPop.Tab>().Select(tab => On<T>(PrizeTabsPop.BtnLineup + (int)tab, (_, pop) => pop.SetTab(tab))).Prepend(Closes<T>());

    static PopButton LeavesFor(int number, Action<MainScene> open) => On<GachaResultPop>(number, (main, _) =>
    {
        main.GachaPopClose();
        open(main);
    });

    /// <summary>A button back to the machines; after the first, free draw the story goes on instead.</summary>
    static PopButton BackToHub(int number, Action<MainScene>? open = null) => On<PremiumGachaResultPop>(number, (main, result) =>
    {
        result.Close();
        if (Gacha.SelectedGachaId == GAME_DEF.TUTORIAL_GACHA_ID) main.PreGachaPopClose();
        else main.pops.Get<PremiumGachaPop>().ResetButton();
        open?.Invoke(main);
    });

    static void Ask(MainScene main, int id, bool isTen)
    {
        (Gacha.SelectedGachaId, Gacha.IsSelected10Ren) = (id, isTen);
        main.Open<DiaUsePop>();
    }

    static void Pay(MainScene main, DiaUsePop question)
    {
        if (question.ticketFlag) main.PlayGachaTicket(Paid);
        else main.PlayGacha(Paid);

        void Paid()
        {
            question.Close();
            main.pops.Shown<GachaResultPop>()?.Close();
            main.pops.Shown<PremiumGachaResultPop>()?.Close();
            if (UserGachaData.IsPremium(Gacha.SelectedCategory)) main.PreGachaAnimOpen();
            else main.PlayGachaAnim();
        }
    }
}
