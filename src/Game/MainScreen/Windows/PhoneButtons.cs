using Game.Popups.SocialQuest;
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
            phone.Close();
            main.GoOnBehindWindow();
        }, GAME_DEF.SE_19_CANSEL),

        On<QuestPop>(QuestPop.BtnClose, (main, quests) =>
        {
            main.UpdateQuestNotice();
            quests.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<QuestPop>(QuestPop.BtnQuest, (_, quests) => quests.SetButtonSprite(0)),
        On<QuestPop>(QuestPop.BtnSeasonal, (_, quests) => quests.SetButtonSprite(1)),

        On<TutorialPop>(TutorialPop.BtnClose, (main, _) => main.TutrialPopClose(), GAME_DEF.SE_19_CANSEL),
        On<TutorialPop>(TutorialPop.BtnRight, (_, guide) => guide.AddPage(1), GAME_DEF.SE_20_PAGE),
        On<TutorialPop>(TutorialPop.BtnLeft, (_, guide) => guide.AddPage(-1), GAME_DEF.SE_20_PAGE),
    ];
}
