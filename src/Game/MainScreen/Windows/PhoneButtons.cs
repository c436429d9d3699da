using Game.Ads;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The phone, the list of quests and the guide.</summary>
static class PhoneButtons
{
    public static readonly PopButton[] Table =
    [
        On<SumapoPop>(SumapoPop.BtnClose, (main, phone) =>
        {
            main.UpdateSumapoNotice(SumapoPop.IconAll);
            phone.Close();
            main.GoOnBehindWindow();
        }, GAME_DEF.SE_19_CANSEL),
        Opens<SumapoPop, ProfilePop>(SumapoPop.BtnProf),
        Opens<SumapoPop, NpcFriendPop>(SumapoPop.BtnFriend),
        Opens<SumapoPop, ZissekiPop>(SumapoPop.BtnSyougou),
        On<SumapoPop>(SumapoPop.BtnPlay, (main, _) => main.OpenFriendPop()),

        On<SumapoPop>(SumapoPop.BtnMoyougae, (main, _) => main.HousingPopOpen()),
        Opens<SumapoPop, NewsPop>(SumapoPop.BtnNews),
        On<SumapoPop>(SumapoPop.BtnShare, (main, _) => main.CaptureImage(ShareType.APP, GAME_DEF.SHARE_STR[0], SharePop.GetShareImage())),

        On<QuestPop>(QuestPop.BtnClose, (main, quests) =>
        {
            main.UpdateQuestNotice();
            quests.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<QuestPop>(QuestPop.BtnQuest, (_, quests) => quests.SetButtonSprite(0)),
        On<QuestPop>(QuestPop.BtnSeasonal, (_, quests) => quests.SetButtonSprite(1)),

        Closes<QuestResetPop>(),
        On<QuestResetPop>(QuestResetPop.BtnWatch, (_, _) => AdManager.Instance.PlayRewardedAd("QuestResetAd", _ => { }), sound: ""),
        Closes<QuestInfoPop>(),
        On<QuestInfoPop>(QuestInfoPop.BtnMap, (main, _) => main.MapPopOpen(), GAME_DEF.SE_20_PAGE),
        Closes<SpQuestInfo>(),

        On<TutorialPop>(TutorialPop.BtnClose, (main, _) => main.TutrialPopClose(), GAME_DEF.SE_19_CANSEL),
        On<TutorialPop>(TutorialPop.BtnRight, (_, guide) => guide.AddPage(1), GAME_DEF.SE_20_PAGE),
        On<TutorialPop>(TutorialPop.BtnLeft, (_, guide) => guide.AddPage(-1), GAME_DEF.SE_20_PAGE),

        On<TutorialMenuPop>(TutorialMenuPop.BtnClose, (main, menu) =>
        {
            if (UserData.Instance.systemData.SetTutrialFlag()) main.UpdateSumapoNotice(SumapoPop.IconPlay);
            menu.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<TutorialMenuPop>(TutorialMenuPop.BtnBack, (_, menu) => menu.ChangePage(0), GAME_DEF.SE_19_CANSEL),
        .. from page in (int[])[TutorialMenuPop.BtnGame, TutorialMenuPop.BtnCnt, TutorialMenuPop.BtnFishing]
           select On<TutorialMenuPop>(page, (_, menu) => menu.ChangePage(page)),
        .. from entry in Enumerable.Range(0, TutorialMenuPop.Inner)
           select On<TutorialMenuPop>(TutorialMenuPop.Btn1 + entry, (main, menu) => Choose(main, menu.btnData, entry)),
        Shows(TutorialMenuPop.BtnFish, TutorialType.SELL),
        Shows(TutorialMenuPop.BtnAqua, TutorialType.AQUA),
        Shows(TutorialMenuPop.BtnSaisyu, TutorialType.SAISYU),
        Shows(TutorialMenuPop.BtnMining, TutorialType.MINING),
        Shows(TutorialMenuPop.BtnSeason, TutorialType.TANK),
        Shows(TutorialMenuPop.BtnTank, TutorialType.FEED),
        Opens<TutorialMenuPop, FAQPop>(TutorialMenuPop.BtnQuestion),
    ];

    static PopButton Shows(int number, TutorialType topic) => On<TutorialMenuPop>(number, (main, _) => main.TutrialPopOpen((int)topic, true));

    /// <summary>Opens an entry of an inner page of the menu.</summary>
    static void Choose(MainScene main, int page, int entry)
    {
        if (page == TutorialMenuPop.BtnGame) main.Open<AnswerPop>().SetInitData(TutorialMenuPop.Questions[entry]);
        else main.TutrialPopOpen((int)(page == TutorialMenuPop.BtnCnt ? TutorialType.WALK : TutorialType.FISH_B) + entry, true);
    }
}
