using Game.Popups.SocialQuest;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>The event of the season.</summary>
static class SeasonButtons
{
    public static readonly PopButton[] Table =
    [
        On<SeasonalPop>(SeasonalPop.BtnClose, (main, season) =>
        {
            main.GoOnBehindWindow();
            main.UpdateSeasonalNotice();
            season.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<SeasonalPop>(SeasonalPop.BtnGacha, (main, _) => main.PreGachaPopOpen()),
        On<SeasonalPop>(SeasonalPop.BtnExplain, (main, _) => main.TutrialPopOpen((int)TutorialType.SEASON, true)),
        On<SeasonalPop>(SeasonalPop.BtnReceive, (_, season) => season.ReceiveAction(), GAME_DEF.SE_11_COIN),
        Opens<SeasonalPop, RodPointPop>(SeasonalPop.BtnRod),
        Closes<RodPointPop>(),
        Closes<NewSeasonPop>(),
    ];
}
