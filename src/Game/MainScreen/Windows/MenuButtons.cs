using Game.Popups.SocialQuest;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The menu of everything around the game, and the windows behind it.</summary>
static class MenuButtons
{
    public static readonly PopButton[] Table =
    [
        Closes<OptionPop>(),
        Opens<OptionPop, TutorialMenuPop>(OptionPop.BtnPlay),
        Opens<OptionPop, DiaPop>(OptionPop.BtnDia),
        Opens<OptionPop, OptionDataRestorePop>(OptionPop.BtnAccount),
        Opens<OptionPop, MailPop>(OptionPop.BtnContact),
        On<OptionPop>(OptionPop.BtnReview, (_, _) => SysUtil.OpenReview()),
        On<OptionPop>(OptionPop.BtnOther, (_, menu) => menu.ChangePage(1)),
        On<OptionPop>(OptionPop.BtnBack, (_, menu) => menu.ChangePage(0)),
        Opens<OptionPop, CreditPop>(OptionPop.BtnCredit),
        On<OptionPop>(OptionPop.BtnKiyaku, (main, _) => main.Open<KiyakuDetailPop>().SetTab(KiyakuDetailPop.TabKiyaku)),
        Opens<OptionPop, MenuPop>(OptionPop.BtnSetting),
        On<OptionPop>(OptionPop.BtnTitle, ToTitle),
        On<OptionPop>(OptionPop.BtnTwitter, (_, _) => MyUtil.OpenOfficialTwitter()),

        On<MenuPop>(MenuPop.BtnVibOn, (_, settings) => settings.SetVibration(true)),
        On<MenuPop>(MenuPop.BtnVibOff, (_, settings) => settings.SetVibration(false)),
        Closes<MenuPop>(),

        On<OptionDataRestorePop>(OptionDataRestorePop.BtnTitle, ToTitle),
        Closes<OptionDataRestorePop>(),
        Closes<HikitugiPop>(),
        Closes<HikitugiPublishPop>(),
        Closes<HikitugiIdInputPop>(),

        .. from line in ContactButtons.Table select new PopButton(line.Pop, line.Number, line.Sound, (main, pop) => line.Act(main.pops, pop)),

        On<KiyakuDetailPop>(KiyakuDetailPop.BtnTabKiyaku, (_, terms) => terms.SetTab(KiyakuDetailPop.TabKiyaku)),
        On<KiyakuDetailPop>(KiyakuDetailPop.BtnTabTokusho, (_, terms) => terms.SetTab(KiyakuDetailPop.TabTokusho)),
        On<KiyakuDetailPop>(KiyakuDetailPop.BtnTabShikin, (_, terms) => terms.SetTab(KiyakuDetailPop.TabShikin)),
        Closes<KiyakuDetailPop>(),

        On<SharePop>(SharePop.BtnShare, (_, preview) => preview.Share()),
        Closes<SharePop>(),

        On<ReviewSelPop>(ReviewSelPop.BtnFun, GivesWayTo<ReviewPop>),
        On<ReviewSelPop>(ReviewSelPop.BtnUnknown, GivesWayTo<ReviewFinPop>),
        On<ReviewSelPop>(ReviewSelPop.BtnBoring, GivesWayTo<ReviewFinPop>),
        On<ReviewPop>(ReviewPop.BtnOk, (main, request) =>
        {
            SysUtil.OpenReview();
            GivesWayTo<ReviewFinPop>(main, request);
        }),
        Closes<ReviewPop>(),
        Closes<ReviewFinPop>(),

        Closes<DiaPop>(),
        Closes<CreditPop>(),
    ];

    static void GivesWayTo<TNext>(MainScene main, PopBase pop) where TNext : PopBase, new()
    {
        pop.Close();
        main.Open<TNext>();
    }

    static void ToTitle(MainScene main, PopBase pop)
    {
        pop.Close();
        main.ToTitle();
    }
}
