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

    /// <summary>The player has his picture book, and no arrows lead him any more.</summary>
    const int PictureBook = 10102;

    /// <summary>
    /// Somebody who is new comes to town in peace, and then hears one thing after each of these scenes. From the last of them on
    /// he is told one after the other, as one who comes back.
    /// </summary>
    static readonly int[] firstScenes = [10201, 10203, 10204, 10231];

    [Wired] NoticeAnimation noticeAnim;

    /// <summary>The list of notices has opened by itself, which it does once in every scene.</summary>
    bool newsFlag;

    /// <summary>The opening's panel and arrows are gone for good: the player has heard where to look from now on.</summary>
    bool isGoalShown;

    /// <summary>How many of the first scenes were over when the player was last told something.</summary>
    int heardAfter;

    /// <param name="IsUrgent">Somebody waits for it, however new he is.</param>
    readonly record struct News(Func<bool> IsDue, Action Tell, bool IsUrgent = false);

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
        }, IsUrgent: true),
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
        int over = firstScenes.Count(User.eventData.IsOver);
        if (!isGoalShown && User.eventData.IsOver(PictureBook) && over == 0)
        {
            isGoalShown = true;
            PassingNote.Show("つぎにすることは「クエスト」に、\n行き先は地図に出ています。");
        }
        else if (Array.Find(GameStart, news => (news.IsUrgent || over > heardAfter || over == firstScenes.Length) && news.IsDue()) is { Tell: { } tell })
        {
            heardAfter = over;
            tell();
        }
        else if (!noticeAnim.animFlag && User.achieveData.GetAnimReadyId().Count > 0) AwaitStamp();
    }

    void AwaitStamp()
    {
        noticeAnim.animFlag = true;
        UpdateSumapoNotice(SumapoPop.IconSyougou);
        After(StampDelay, () =>
        {
            if (IsIdle) noticeAnim.CheackAnim();
            else noticeAnim.animFlag = false;           // another time
        });
    }
}
