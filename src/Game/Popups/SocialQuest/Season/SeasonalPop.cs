/*
 * Shows the running season's points and rewards, and lets the player take those that are reached.
 * Init fixes the season and its pictures; each opening then checks the reward states, sorts the
 * rewards and fills the list. Rows fetch their reward from the sorted list by position, but report
 * a press by the reward's own index, which is also the key to its state in the save data.
 * Receiving a reward sorts the list again without scrolling. Without a season the window still
 * opens, but nothing is filled in.
 */
using Engine;
using Game.Save;
using Game.Ui;
using static Game.Save.UserSeasonalData;

namespace Game.Popups.SocialQuest;

/// <summary>The event of the season: the player's points, and the rewards that they reach.</summary>
public sealed class SeasonalPop : PopBase
{
    public const int BtnGacha = 2, BtnExplain = 3, BtnReceive = 4, BtnRod = 5;

    [Wired] MyInfiniteScroller sc;
    [Wired] Label pointNum, playerName, endTime, rewardsNote;
    [Wired] Image bgImage, logoImage, ptImage, gachaImage;
    [Wired] Fitted fishImage, presentImage;

    List<RewardItemParam> _itemList = [];
    Season? season;

    static UserSeasonalData Store => UserData.Instance.seasonalData;

    public int _currentID => season?.Id ?? SeasonalEventData.NoEventsID;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        if (season is not null)
        {
            // Comes before Refresh, which sorts by the states kept in this same store.
            Store.CheckRewardState(_currentID);
            Refresh(toTop: true);
            playerName.Text = Label.Plain(UserData.Instance.systemData.GetPlayerName());
            pointNum.Text = MyUtil.numberFormat(Store.GetSeasonalState(_currentID).m_point);
        }
        base.Open(willCloseCallback, didCloseCallback);
    }

    public RewardItemParam? GetRewardItem(int index) => _itemList.ElementAtOrDefault(index);

    /// <summary>Receives the reward of the row whose button was pressed.</summary>
    public void ReceiveAction()
    {
        // Here onButtonNo is the reward's own index, set by the row, not its place in the list;
        // sorting therefore cannot make a press hit another reward. A refusal is only logged.
        if (!Store.ReceiveReward(_currentID, onButtonNo, () => Refresh(toTop: false))) Log.Warn($"限定イベントの報酬受け取れませんでした。 - {onButtonNo}");
    }

    /// <summary>Sets the season's pictures, once: when the season changes, the game goes back to the title.</summary>
    protected override void Init()
    {
        SetButtons(BtnClose, BtnGacha, BtnExplain, BtnRod);
        // The buttons are set before this return, so the window can be used even between seasons.
        if ((season = Season.Current) is null) return;
        bgImage.Sprite = season.Picture(SeasonSpriteType.BACK);
        logoImage.Sprite = season.Picture(SeasonSpriteType.LOGO);
        ptImage.Sprite = season.Picture(SeasonSpriteType.POINT);
        gachaImage.Sprite = season.Picture(SeasonSpriteType.GACHA_BANNER);
        endTime.Text = season.Period("yyyy/M/d H:mm");
        rewardsNote.Text = $"ごほうびは、{season.RewardsUntil}まで もらえます";
        fishImage.Show(season.FishPictures.FirstOrDefault());
        presentImage.Show(season.Present is { } present ? GameMasterData.Instance.itemData.GetItemSprite(present.id) : null);
    }

    /// <summary>Opens the season's explanation, the first time in each season.</summary>
    protected override void Opened()
    {
        base.Opened();
        // Raises the same flag as the explain button, so whoever handles that button needs no
        // second path.
        if (season is not null && Store.OpenSeasonalPop(_currentID)) onButtonFlag = BtnExplain;
    }

    /// <summary>Renews the list: rewards that wait come first, those that were taken last.</summary>
    void Refresh(bool toTop)
    {
        var states = Store.GetSeasonalState(_currentID);
        // Within one state, rewards that do not repeat come before repeating ones, then fewer
        // points first. A waiting reward at 500 points thus stands above an unreached one at 100,
        // and a received one at 50 comes last.
        _itemList =
        [
            .. season!.Rewards.OrderBy(reward => states[reward.index] switch { RewardState.CLEAR => 0, RewardState.NONE => 1, _ => 2 })
                .ThenBy(reward => reward.loopNum != 0).ThenBy(reward => reward.point),
        ];
        sc.Reset(_itemList.Count, toTop);
    }
}

/// <summary>A reward of the season: how many points it needs, and whether it is far, waits, or was taken.</summary>
public sealed class SeasonalRewardNode : Component, INode
{
    /// <summary>
    /// Indexed by the reward's backNo, which must therefore lie between 0 and 2.
    /// </summary>
    static readonly string[] baseSprite = ["期間限定イベント_報酬枠", "期間限定イベント_報酬枠_ストーリー", "期間限定イベント_報酬枠_目玉"];

    [Wired] SeasonalPop pop;
    [Wired] Image baseImage, gauge;
    [Wired] Fitted itemImage;
    [Wired] Label itemName, itemPoint, loopText, restText;
    [Wired] GameObject receiveButton, achievedMark, wayObj, loopBlock;

    public void OnUpdateData(int index, int range)
    {
        var reward = pop.GetRewardItem(index);
        Active = reward is not null;
        if (reward is null) return;
        RowTap.Presses(receiveButton, SeasonalPop.BtnReceive, reward.index);

        var (items, store) = (GameMasterData.Instance.itemData, UserData.Instance.seasonalData);
        var player = store.GetSeasonalState(pop._currentID);
        // The goal comes from the store rather than from reward.point, since a repeating reward
        // has a next goal after the first.
        int goal = store.GetNextLoopPoint(pop._currentID, reward.index);
        baseImage.Sprite = Content.Sprite(baseSprite[reward.backNo]);
        itemImage.Show(items.GetItemSprite(reward.id));
        itemName.Text = $"{items.GetItemData(reward.id)?.name} ×{reward.count}";
        itemPoint.Text = Points(GAME_DEF.REWARD_POINT_TEXT, goal);
        loopText.Text = reward.loopNum > 0 ? Points(GAME_DEF.LOOP_REWARD_TEXT, reward.loopNum) : "";
        // Covers a repeating reward until its first threshold: with point 1000 and loopNum 200 it
        // shows at 900 points and is gone at 1000.
        loopBlock.Active = reward.loopNum > 0 && player.m_point < reward.point;

        receiveButton.Active = player[reward.index] is RewardState.CLEAR;
        achievedMark.Active = player[reward.index] is RewardState.RECEIVED;
        wayObj.Active = player[reward.index] is RewardState.NONE;
        restText.Text = MyUtil.numberFormat(goal - player.m_point);
        // The cast keeps the fraction: 250 points towards a goal of 1000 fill 0.25, with 750 left
        // to go.
        gauge.Fill = (float)player.m_point / goal;
    }

    static string Points(string text, int points) => text.Replace("POINT", MyUtil.numberFormat(points));
}
