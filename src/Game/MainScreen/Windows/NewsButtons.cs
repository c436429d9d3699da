using Game.Popups.SocialQuest;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>Notices, and what the game tells somebody who has just come.</summary>
static class NewsButtons
{
    public static readonly PopButton[] Table =
    [
        On<NewsPop>(NewsPop.BtnClose, (main, _) => CloseNews(main), GAME_DEF.SE_19_CANSEL),
        On<NewsPop>(NewsPop.BtnNews, (_, news) => news.SetTagObj(NewsPop.TAG.NEWS)),
        On<NewsPop>(NewsPop.BtnMail, (_, news) => news.SetTagObj(NewsPop.TAG.MAIL)),
        On<NewsPop>(NewsPop.BtnNode, Follow),
        On<NewsDetailPop>(NewsDetailPop.BtnClose, (main, detail) => detail.PutAway(main.pops), GAME_DEF.SE_19_CANSEL),
        On<NewsDetailPop>(NewsDetailPop.BtnDiaGet, (main, detail) => detail.TakeGift(main.pops)),
        Closes<DiaCoinGetPop>(sound: GAME_DEF.SE_18_OK),
        Closes<ApologyPop>(sound: GAME_DEF.SE_18_OK),
        Closes<LateDeliveryPop>(sound: GAME_DEF.SE_18_OK),

        On<NewsProjectPop>((int)NewsProjectPop.BtnState.Twitter, (_, _) => MyUtil.OpenOfficialTwitter(), ""),
        On<NewsProjectPop>((int)NewsProjectPop.BtnState.News1, (main, both) =>
        {
            both.Close();
            main.Open<NewProject1Pop>();
        }),
        Closes<NewsProjectPop>(),
        On<NewProject1Pop>((int)NewProject1Pop.BtnState.Sns, (_, _) => MyUtil.OpenOfficialTwitter(), ""),
        On<NewProject1Pop>((int)NewProject1Pop.BtnState.FanShop, (main, first) =>
        {
            first.Close();
            main.FanShopPopOpen();
        }),
        Closes<NewProject1Pop>(),

        On<NewYearPop>(NewYearPop.BtnShare, (_, _) => MainScene.CaptureCard()),
        Closes<NewYearPop>(sound: GAME_DEF.SE_18_OK),
        On<FuwamonPop>((int)FuwamonPop.BtnState.Sns, (_, _) => MyUtil.OpenFuwamonTwitter()),
        Closes<FuwamonPop>(sound: GAME_DEF.SE_18_OK),
        Closes<FuwamoCollabPop>(sound: GAME_DEF.SE_18_OK),
        On<UpdatePop>(UpdatePop.BtnSns, (_, _) => MyUtil.OpenOfficialTwitter()),
        Closes<UpdatePop>(sound: GAME_DEF.SE_18_OK),
    ];

    /// <summary>Opens what the touched poster or notice leads to.</summary>
    static void Follow(MainScene main, NewsPop news)
    {
        switch (news.type)
        {
            case BANNER_TYPE.MAIL: main.Open<NewsDetailPop>().SetMessage(news.message!); break;
            case BANNER_TYPE.TWITTER: MyUtil.OpenOfficialTwitter(); break;
            case BANNER_TYPE.INVITE: main.OpenInvitePop(); break;
            case BANNER_TYPE.NewProject: main.Open<NewsProjectPop>(); break;
            case BANNER_TYPE.NewProject1: main.Open<NewProject1Pop>(); break;
            case BANNER_TYPE.NEWYEAR: main.Open<NewYearPop>(); break;
            case BANNER_TYPE.Fuwamo: main.Open<FuwamonPop>(); break;
            case BANNER_TYPE.FRIEND or BANNER_TYPE.UPDATE: news.SetTagObj(NewsPop.TAG.MAIL); break;
            case BANNER_TYPE.GACHA: Leave(main.PreGachaPopOpen); break;
            case BANNER_TYPE.ISLAND: Leave(main.TrialIslandPopOpen); break;
            case BANNER_TYPE.FanShop: Leave(main.FanShopPopOpen); break;
        }

        void Leave(Action open)
        {
            main.pops.Shown<SumapoPop>()?.Close();
            CloseNews(main);
            open();
        }
    }

    static void CloseNews(MainScene main)
    {
        main.UpdateSumapoNotice(SumapoPop.IconAll);
        main.pops.Get<NewsPop>().Close();
    }
}
