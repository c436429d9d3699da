/*
 * Buys with diamonds and completes a quest against the test server, and checks that goods,
 * counters and callbacks wait for its answer. BuyItem and SetQuestComplete return at once, and
 * Seconds lets the answer arrive.
 */
using Engine;
using Game.Save;
using Game.Tests.Server;

namespace Game.Tests.Save;

/// <summary>What is paid in diamonds is there when the server has answered, and not before.</summary>
public sealed class DiamondTests : ServerStage
{
    const DiaUse Bait = DiaUse.BuyPremiumFishingBait;

    /// <summary>
    /// Runs before the base constructor, so the content is found by the time the stage is set up.
    /// </summary>
    static DiamondTests() => Content.FindRoots();

    public DiamondTests()
    {
        // Read only so that the user exists before the login.
        _ = User;
        LogIn();
        Grant(DiaAdd.Fountain);
    }

    static UserData User => UserData.Instance;

    static int Shopped => User.achieveData.GetAchieveCount(AchieveType.SHOP_COUNT);

    public override void Dispose()
    {
        User.Object.Destroy();
        base.Dispose();
    }

    [Fact]
    public void A_purchase_counts_when_it_is_paid()
    {
        int held = User.mainData.GetDia(), called = 0;
        Assert.True(User.BuyItem(Bait.ItemId(), 2, ShopPayCase.Dia, Bait, () => called++));
        // True means that the request was accepted, not that it was paid.
        Assert.Equal((0, 0), (User.itemData.GetItemCount(Bait.ItemId()), Shopped));
        Seconds(2);
        Assert.Equal((2, 1, 1), (User.itemData.GetItemCount(Bait.ItemId()), Shopped, called));
        Assert.Equal(held - 2 * Bait.Dia(), User.mainData.GetDia());

        // Raises the local count alone. The purchase passes the check here, the server refuses it,
        // and nothing may change.
        So["MainState.FreeDia"] = 10_000;       // the server knows better
        Assert.True(User.BuyItem(Bait.ItemId(), 9, ShopPayCase.Dia, Bait, () => called++));
        Seconds(2);
        Assert.Equal((2, 1, 1), (User.itemData.GetItemCount(Bait.ItemId()), Shopped, called));
    }

    [Fact]
    public void A_quest_is_complete_when_its_reward_is_there()
    {
        int quest = GameMasterData.Instance.questData.GetCategoryQuestIDList(EventData.EventCategory.SUB)[0], called = 0;
        // Refused while the quest is not CLEAR.
        Assert.False(User.SetQuestComplete(quest));
        User.questData.SetQuestState(quest, UserQuestData.QuestState.CLEAR);
        int held = User.mainData.GetDia();
        Assert.True(User.SetQuestComplete(quest, () => called++));
        // Still CLEAR until the reward has come.
        Assert.Equal(UserQuestData.QuestState.CLEAR, User.questData.GetQuestState(quest));
        Seconds(2);
        Assert.Equal((UserQuestData.QuestState.COMPLETE, 1, held + DiaAdd.SubQuestReward.FreeDia()),
            (User.questData.GetQuestState(quest), called, User.mainData.GetDia()));
    }
}
