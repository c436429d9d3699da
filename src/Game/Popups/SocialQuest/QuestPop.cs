using Engine;
using Game.Save;
using Game.Ui;
using static Game.Save.UserQuestData;

namespace Game.Popups.SocialQuest;

/// <summary>What there is to do, and what has been done and not been paid for. The season has a tab of its own.</summary>
public sealed class QuestPop : PopBase
{
    public const int BtnQuest = 2, BtnSeasonal = 3;

    const int Seasonal = 1;

    /// <summary>Quests that begin with one of these tell that a further chapter is to come, until the program has it.</summary>
    static readonly Dictionary<int, (string From, string To)> announced = new()
    {
        [GAME_DEF.EVENT_UPDATE1_ID] = ("1.0.0", "2.0.0"),
        [GAME_DEF.EVENT_UPDATE2_ID] = ("2.0.0", "3.0.0"),
        [GAME_DEF.EVENT_UPDATE3_ID] = ("3.0.0", "4.0.0"),
        [GAME_DEF.EVENT_UPDATE4_ID] = ("4.0.0", "5.0.0"),
    };

    [Wired] Label questText;
    [Wired] List<Image> btnImage;
    [Wired] GameObject noQuestObj;

    /// <summary>On the season's tab, while a reward waits there: the button that opens this window counts only those of the regular quests.</summary>
    [Wired] GameObject seasonMark;
    [Wired] MyInfiniteScroller sc;

    List<QuestParam> questList = [], seasonList = [];

    /// <summary>The chosen tab, which stays between openings.</summary>
    int currentTag;

    static UserQuestData Quests => UserData.Instance.questData;
    static SeasonalEventData Seasons => GameMasterData.Instance.seasonalEventData;

    List<QuestParam> Shown => currentTag == Seasonal ? seasonList : questList;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        ResetNodes();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Renews all rows, without scrolling.</summary>
    public void ResetNodes()
    {
        questList =
        [
            .. Listed().OrderBy(quest => Order(Quests.GetQuestState(quest.id))).ThenBy(quest => quest.eventCategory).ThenBy(IsLongHaul),
        ];
        seasonList = [.. Params(Quests.GetSeasonalIDList()).Where(quest => quest.seasonID == Seasons.currentEventID)];
        Show(toTop: false);
    }

    /// <param name="num">0 the regular quests, 1 those of the season.</param>
    public void SetButtonSprite(int num)
    {
        currentTag = num;
        Show(toTop: true);
    }

    /// <summary>The regular quests, in no order.</summary>
    public static IEnumerable<QuestParam> Listed() =>
        Params(Quests.GetQuestPopIDList()).Where(quest => quest.eventCategory is not EventData.EventCategory.LIMITED && IsListed(quest));

    public QuestParam? GetQuestData(int index) => Shown.ElementAtOrDefault(index);

    protected override void Init()
    {
        SetButtons(BtnClose, BtnQuest, BtnSeasonal);
        buttons[2].Active = Seasons.GetCurrentState() is SeasonEventState.START or SeasonEventState.END
            && Seasons.GetCurrentSeasonalData() is { questIDs.Count: > 0 };
    }

    void Show(bool toTop)
    {
        btnImage.ShowChosen(currentTag);
        questText.Text = GAME_DEF.QUEST_POP_TEXT[currentTag];
        if (currentTag == Seasonal && Seasons.GetCurrentSeasonalData() is { } season)
            questText.Text += $"（{GameUtils.DateText(season.LastMinute)}）まで公開";
        sc.Reset(Shown.Count, toTop);
        noQuestObj.Active = Shown.Count == 0;
        seasonMark.Active = seasonList.Exists(quest => Quests.GetQuestState(quest.id) == QuestState.CLEAR);
    }

    static IEnumerable<QuestParam> Params(IEnumerable<int> ids) =>
        ids.Select(GameMasterData.Instance.questData.GetQuestData).OfType<QuestParam>().Where(quest => quest.title != "");

    /// <summary>A quest's rank in the list: rewards first, then what is under way.</summary>
    static int Order(QuestState state) => state switch
    {
        QuestState.CLEAR => 0,
        QuestState.READY or QuestState.START => 1,
        _ => 2,
    };

    /// <summary>A main quest that only counts stays open for hours; the list's heading must point to the story's next step instead.</summary>
    static bool IsLongHaul(QuestParam quest) => quest is { eventCategory: EventData.EventCategory.MAIN, type: QuestData.QuestType.COUNT };

    static bool IsListed(QuestParam quest) =>
        quest.eventIDList is not [var first, ..] || !announced.TryGetValue(first, out var versions)
        || Version.Parse(MainEngine.AppVersion) is var version && version >= Version.Parse(versions.From) && version < Version.Parse(versions.To);
}

/// <summary>A quest in the list: what it asks for next, how far it has come, and what it pays.</summary>
public sealed class QuestNode : Component, INode
{
    const float PulseSeconds = 0.5f, Pulse = 1.06f;

    [Wired] QuestPop pop;
    [Wired] Image typeImage, gauge;
    [Wired] Label title, questText, taskText, gaugeText, rewardText, waitingReward;
    [Wired] GameObject progressObj, completeObj, waitingObj, rewardButton, receivedObj;

    QuestParam? quest;
    Tween? pulse;

    public void OnUpdateData(int index, int range)
    {
        RowTap.Listen(rewardButton, Receive);
        quest = index < range ? pop.GetQuestData(index) : null;
        Active = quest is not null;
        if (quest is null) return;

        var quests = UserData.Instance.questData;
        var (state, now, goal) = (quests.GetQuestState(quest.id), quests.GetQuestProgress(quest.id), Math.Max(1, quests.GetQuestProgressMax(quest.id)));
        int next = quests.GetInProgressEventID(quest.id);       // steps may be done in another order, so their number does not tell it
        bool isOver = state is QuestState.CLEAR or QuestState.COMPLETE;
        typeImage.Sprite = Content.Sprite("クエスト_" + GAME_DEF.EVENT_CATEGORY[(int)quest.eventCategory]);
        title.Text = quest.title;
        questText.Text = quest.type is QuestData.QuestType.COUNT ? quest.textList.FirstOrDefault("")
            : isOver ? quest.textList.LastOrDefault("") : quest.TextOf(next);
        taskText.Text = !isOver && GameMasterData.Instance.eventData.GetEventData(next) is { } step ? QuestTask.Of(step) : "";
        progressObj.Active = taskText.Text == "";
        gauge.Fill = Math.Clamp((float)now / goal, 0, 1);
        gauge.Color = isOver ? Color.Parse("#5CC28A") : Color.Parse("#4DB8F0");
        gaugeText.Text = GAME_DEF.GetFractionText(Math.Min(now, goal), goal);
        rewardText.Text = waitingReward.Text = $"×{UserData.RewardOf(quest)?.FreeDia()}";
        completeObj.Active = state is QuestState.CLEAR;
        receivedObj.Active = state is QuestState.COMPLETE;
        waitingObj.Active = !isOver;
        pulse?.Kill();
        rewardButton.Scale = System.Numerics.Vector2.One;
        if (completeObj.Active) pulse = rewardButton.ScaleTo(Pulse, PulseSeconds).Delay(PulseSeconds).Swing();
    }

    void Receive()
    {
        if (quest is not null) UserData.Instance.SetQuestComplete(quest.id, () =>
        {
            SoundManager.Instance.playSE(GAME_DEF.SE_11_COIN);
            pop.ResetNodes();
        });
    }
}
