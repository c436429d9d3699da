using Engine;
using Game.Ads;
using Game.Popups.Aquarium.Tank;
using Game.Popups.SocialQuest;
using Game.Ui;

namespace Game.MainScreen;

// News for a player who has just come: one thing after the other, each only while nothing else goes on.
public sealed partial class MainScene
{
    const float StampDelay = 2;

    /// <summary>The end of the opening: the player has his picture book, and no arrows lead him any more. The next scene.</summary>
    const int PictureBook = 10102, AfterOpening = 10201;

    [Wired] NoticeAnimation noticeAnim;

    /// <summary>The list of notices has opened by itself, which it does once in every scene.</summary>
    bool newsFlag;

    /// <summary>The opening's panel and arrows are gone for good: the player has heard where to look from now on.</summary>
    bool isGoalShown;

    readonly record struct News(Func<bool> IsDue, Action Tell);

    News[] GameStart => field ??=
    [
        new(() => Server.IsApologyDue, () =>
        {
            Server.SetApologyTold();
            Open<ApologyPop>();
        }),
        new(() => Server.IsLateDeliveryDue, () =>
        {
            Server.IsLateDeliveryDue = false;
            Open<LateDeliveryPop>();
        }),
        new(User.systemData.CheckShowNewYearCard, () => Open<NewYearPop>()),
        new(User.systemData.CheckShowFuwamoNews, () => Open<FuwamonPop>()),
        new(User.systemData.GetNewProjectDisplayFlag, () => Open<NewsProjectPop>()),
        new(User.systemData.GetNewProject1Flag, () => Open<NewProject1Pop>()),
        new(() => !newsFlag, () =>
        {
            newsFlag = true;
            Open<NewsPop>();
        }),
        new(() => User.systemData.IsTicketDue, TrialTicketPopOpen),
        new(() => seasonNewsFlag, () =>
        {
            seasonNewsFlag = false;
            User.seasonalData.ShowSeasonNews(Master.seasonalEventData.currentEventID);
            Open<NewSeasonPop>();
        }),
        new(() => IsTrialIslandDue, TrialIslandPopOpen),
        new(() => IslandRestartFlag && !_gameManager.IsLimitation, IslandRestartPopOpen),
        new(() => TankNoticeFlag && !_gameManager.IsLimitation, () =>
        {
            TankNoticeFlag = false;
            Open<TankNoticePop>();
        }),
    ];

    /// <summary>Whether news may show now: nothing else is going on, and the player has the phone. In the story's last night it waits.</summary>
    bool IsIdle => popUpFlag < 1 && _gameManager is { IsEvent: false, IsOperation: true } && !_gameManager.IsReadyEvent()
        && !SceneController.Instance.IsSceneChanging && !AdManager.Instance.IsPlayingVideoAd && sumapo.Object.ActiveInHierarchy
        && !User.mainData.IsLastNight;

    void GameStartPopActive()
    {
        if (!IsIdle) return;
        bool isNew = !User.eventData.IsOver(PictureBook);           // he comes to town before anybody tells him news
        if (!isNew && Array.Find(GameStart, news => news.IsDue()) is { Tell: { } tell }) tell();
        else if (!isNew && !isGoalShown && !User.eventData.IsOver(AfterOpening))
        {
            isGoalShown = true;
            PassingNote.Show("つぎにすることは「クエスト」に、\n行き先は地図に出ています。");
        }
        else if (!noticeAnim.animFlag && User.achieveData.GetAnimReadyId().Count > 0) AwaitStamp();
    }

    void AwaitStamp()
    {
        noticeAnim.animFlag = true;
        UpdateSumapoNotice(SumapoPop.IconSyougou);
        After(StampDelay, () =>
        {
            if (!IsIdle)
            {
                noticeAnim.animFlag = false;           // another time
                return;
            }
            if (User.achieveData.GetAnimReadyId().Intersect(Master.achieveData.GetTypeAchieveDataList(AchieveType.StoryClear)).Any())
                PassingNote.Show("物語は、ここでおしまいです。\n図鑑も、いけすも、家も、\nまだまだ、つづきます。");
            noticeAnim.CheackAnim();
        });
    }
}
