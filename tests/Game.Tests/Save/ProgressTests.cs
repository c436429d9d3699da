/*
 * Checks how progress is kept: quests that follow their events, achievements, friendship with
 * NPCs, season rewards, event coins and island trips. Most tests first put small tables in place
 * with Tables, then act through the parts of User, and the using restores the tables at the end. A
 * row whose first cell is empty continues the entry above it. After Restart the parts must be
 * fetched from User again, because the old user object has been destroyed.
 */
using Game.Save;
using static Game.Save.UserEventData;
using static Game.Save.UserQuestData;
using static Game.Save.UserSeasonalData;

namespace Game.Tests.Save;

/// <summary>Quests, achievements, friendships and seasons, with small tables of their own.</summary>
public sealed class ProgressTests : PlayerSave
{
    /// <summary>The states of a quest's two events, and what the quest becomes before and after it was taken on.</summary>
    [Theory]
    [InlineData(EventState.NOT_OCCURRING, EventState.NOT_OCCURRING, QuestState.NOT_OCCURRING, QuestState.START)]
    [InlineData(EventState.READY, EventState.NOT_OCCURRING, QuestState.READY, QuestState.START)]
    [InlineData(EventState.COMPLETE, EventState.NOT_OCCURRING, QuestState.READY, QuestState.START)]
    [InlineData(EventState.NOT_OCCURRING, EventState.COMPLETE, QuestState.READY, QuestState.CLEAR)]
    [InlineData(EventState.COMPLETE, EventState.COMPLETE, QuestState.READY, QuestState.CLEAR)]
    [InlineData(EventState.COMPLETE, EventState.DELET, QuestState.NOT_OCCURRING, QuestState.NOT_OCCURRING)]
    public void A_quest_follows_its_events(EventState first, EventState second, QuestState before, QuestState after)
    {
        using var tables = Tables(("questData", "|7|1|Quest|0|1|||0|501||First|\n|||||||||502||Second|"));
        var quests = User.questData;
        User.eventData.SetEventState(501, first);
        User.eventData.SetEventState(502, second);
        quests.CheckAllQuestState();
        Assert.Equal(before, quests.GetQuestState(7));

        // Puts the quest back so that all cases are taken on from the same state, whatever the
        // check above made of it.
        quests.SetQuestState(7, QuestState.NOT_OCCURRING);
        Assert.True(quests.SetQuestStart(7));
        Assert.False(quests.SetQuestStart(7));
        Assert.Equal(Monday.Ticks, quests.GetStartDate(7));
        // The check returns the id of the quest it has just cleared, or -1. A quest in START
        // becomes CLEAR only once its last event is COMPLETE.
        Assert.Equal(after == QuestState.CLEAR ? 7 : -1, quests.CheckAllQuestState());
        Assert.Equal(after, quests.GetQuestState(7));
        // Only a quest in CLEAR can be completed.
        Assert.Equal(after == QuestState.CLEAR, quests.SetQuestComplete(7));
    }

    /// <summary>The season's end took it from those who had all but a step that is no longer asked for.</summary>
    [Theory]
    [InlineData(EventState.COMPLETE, QuestState.NOT_OCCURRING, QuestState.CLEAR)]
    [InlineData(EventState.COMPLETE, QuestState.COMPLETE, QuestState.COMPLETE)]
    [InlineData(EventState.DELET, QuestState.NOT_OCCURRING, QuestState.NOT_OCCURRING)]
    public void Winters_quest_is_given_back_once(EventState lastEvening, QuestState before, QuestState after)
    {
        const int quest = 2116;
        var steps = GameMasterData.Instance.questData.GetQuestData(quest)!.eventIDList;
        // All steps are done except the last, which gets the state of the case.
        foreach (int step in steps) User.eventData.SetEventState(step, step == steps[^1] ? lastEvening : EventState.COMPLETE);
        User.questData.SetQuestState(quest, before);
        // The repair happens while the save is loaded. It lifts the quest to CLEAR but leaves one
        // that is already COMPLETE, and one whose last step is DELET, as they are.
        Restart();
        Assert.Equal(after, User.questData.GetQuestState(quest));
    }

    [Fact]
    public void Asking_for_a_quest_leaves_no_trace()
    {
        // Saving first leaves isUpdate false, so an entry created for the unknown id by one of the
        // calls below would show.
        User.Save();
        User.questData.GetQuestState(12345);
        User.questData.GetInProgressEventID(12345);
        User.questData.CheckQuestState(12345, QuestState.CLEAR);
        Assert.False(User.questData.isUpdate);
    }

    [Fact]
    public void Achievements_are_cleared_once_and_for_good()
    {
        // The first achievement asks for two catches, the second for one cleared achievement.
        using var tables = Tables(("achieveData", $"|1|1|1|Angler||{(int)AchieveType.FISH_WIN}|2\n|2|2|1|Collector||{(int)AchieveType.ACHIEVE}|1"));
        var achieve = User.achieveData;
        achieve.AddAchieveCount(AchieveType.FISH_WIN, -5);
        Assert.False(achieve.GetClearFlag(1));
        // Even -5 and 0 move the count forward, so the second call reaches the goal of 2. Clearing
        // achievement 1 counts at once for achievement 2, and both become ready together.
        achieve.AddAchieveCount(AchieveType.FISH_WIN, 0);
        Assert.Equal([1, 2], achieve.GetAnimReadyId().Order());
        Assert.Equal(2, achieve.GetNoticeCount());

        // With false the count is set even though 0 is lower. The achievement stays cleared all
        // the same.
        achieve.UpdateAchieveMaxCount(AchieveType.FISH_WIN, 0, false);
        achieve.CheckNotice(1);
        achieve.CheckAnimFlag(1);
        Restart();
        Assert.Equal((true, NOTICE_FLAG.COMP, true, 0), (User.achieveData.GetClearFlag(1), User.achieveData.GetNoticeFlag(1),
            User.achieveData.GetAnimFlag(1), User.achieveData.GetAchieveCount(AchieveType.FISH_WIN)));
    }

    [Fact]
    public void Presents_make_friends_and_bad_ones_never_end_it()
    {
        using var tables = Tables(
            ("itemData", "|11|0||0|0||Stone\n|12|0||0|2||Shell\n|13|0||0|3||Pearl"),
            ("npcFriendData", "|1||13||12||11"));
        var friends = User.npcFriendData;
        Assert.False(friends.IsGivePresent(9));
        Assert.True(friends.GivePresent(1, 11));
        Assert.Equal((0, 1, false), (friends.GetFriendPoint(1), friends.GetFriendStage(1), friends.IsGivePresent(1)));
        ServerClock.Set(Monday.AddDays(1));
        Assert.True(friends.IsGivePresent(1));
        // Three presents on one day all count, since GivePresent does not itself keep to one a
        // day. Callers have to ask IsGivePresent first.
        friends.GivePresent(1, 12);
        friends.GivePresent(1, 13);
        friends.GivePresent(1, 13);
        Assert.Equal(10 + 20 + 20, friends.GetFriendPoint(1));
        // Item 13 was given twice but is listed once.
        Assert.Equal([11, 12, 13], friends.GetNpcFriendState(1).presentItemList);
        // Stages change exactly at 10, 60, 160 and 460 points; 9 is still stage 1, and less than 0
        // is stage 0.
        Assert.Equal([0, 1, 2, 3, 4, 5], new[] { -1, 9, 10, 60, 160, 460 }.Select(UserNpcFriendData.CalcFriendStage));
    }

    [Fact]
    public void Rewards_of_a_season_come_once_or_again_and_again()
    {
        // Reward 0 gives one stone at 50 points, once. Reward 1 gives two at 100 points and again
        // after every 50 more.
        using var tables = Tables(
            ("itemData", "|11|0||0|0||Stone"),
            ("seasonalRewardData", "|3|11|1|50|0|0\n||11|2|100|0|50"));
        var season = User.seasonalData;
        season.AddSeasonalPoint(3, 99);
        Assert.Equal(1, season.GetSeasonalClearNum(3));
        Assert.False(season.ReceiveReward(3, 1, () => { }));
        Assert.True(season.ReceiveReward(3, 0, () => { }));
        Assert.False(season.ReceiveReward(3, 0, () => { }));

        // Makes 210 points in all, enough for reward 1 at 100, 150 and 200. The fourth attempt
        // would need 250 and is refused.
        season.AddSeasonalPoint(3, 111);
        Assert.True(season.ReceiveReward(3, 1, () => { }));
        Assert.Equal(150, season.GetNextLoopPoint(3, 1));
        Restart();
        season = User.seasonalData;
        Assert.True(season.ReceiveReward(3, 1, () => { }));
        Assert.True(season.ReceiveReward(3, 1, () => { }));
        Assert.False(season.ReceiveReward(3, 1, () => { }));
        Assert.Equal((1 + 3 * 2, RewardState.RECEIVED), (User.itemData.GetItemCount(11), season.GetSeasonalState(3)[0]));
    }

    [Fact]
    public void Rod_coins_end_with_their_event()
    {
        using var tables = Tables(
            ("itemData", $"|{ItemData.ROD_COIN}|0||0|0||Rod coin"),
            ("gachaEventData", "|4|2026/05/20 00:00|2026/06/10 00:00|1001"));
        User.itemData.AddItem(ItemData.ROD_COIN, 5);
        Assert.Equal(4, User.GachaEventData.GetCurrentGachaEvent());
        ServerClock.Set(Monday.AddDays(20));
        // Once the event is over its coins are taken away.
        Assert.Equal(-1, User.GachaEventData.GetCurrentGachaEvent());
        Assert.Equal(0, User.itemData.GetItemCount(ItemData.ROD_COIN));
        // Coins that come after the end stay, even over a restart: the ended event does not clear
        // them a second time.
        User.itemData.AddItem(ItemData.ROD_COIN, 2);
        Restart();
        Assert.Equal(-1, User.GachaEventData.GetCurrentGachaEvent());
        Assert.Equal(2, User.itemData.GetItemCount(ItemData.ROD_COIN));
    }

    [Fact]
    public void Trips_are_paid_with_the_islands_tickets_or_the_rainbows()
    {
        using var tables = Tables(
            ("itemData", $"|51|0||0|0||Rainbow\n|52|0||0|0||Red\n|53|0||0|0||Green"),
            ("mysteryIslandData", "|1|Near|10001|7|1|0|-1|52|3|0|-1\n|2|Far|10001|8|1|0|-1|53|1|0|-1"),
            ("fishAreaData", "|7|100||1|900||0|\n|||||901||1|"));
        User.itemData.AddItem(52, 2);
        User.itemData.AddItem(51, 6);
        // Island 1 asks for three red tickets and there are two.
        Assert.False(User.SelectIsland(1, 52));
        Assert.True(User.SelectIsland(1, -1));
        // With -1 the rainbow tickets pay and the red ones stay. In the area's table fish 900 has
        // a 0 where 901 has a 1, so 901 is the one to appear.
        Assert.Equal((0, 2, 901), (User.itemData.GetItemCount(51), User.itemData.GetItemCount(52), User.islandData.m_islandState.spawnFish));
        // The same two tickets that were too few before no longer stand in the way, now that
        // island 1 has been paid for.
        Assert.True(User.SelectIsland(1, 52));
        User.itemData.AddItem(53, 1);
        Assert.False(User.SelectIsland(2, -1));     // nothing lives there
        // A trip that cannot be made must not cost the ticket.
        Assert.Equal(1, User.itemData.GetItemCount(53));

        // Goes past the tickets straight to the record of trips. The total is 2 although island 1
        // was selected successfully three times, so not every selection counts as a trip.
        User.islandData.SelectIsland(1);
        Restart();
        Assert.Equal((2, 1, 2),
            (User.islandData.GetIslandShipCount(), User.islandData.GetMostVisitedIsland()!.Value.ID, User.islandData.GetMostVisitedIsland()!.Value.Count));
    }
}
