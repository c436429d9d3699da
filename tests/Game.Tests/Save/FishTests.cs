/*
 * Follows fish through a player's save: catching and selling them, stars, growth in the ponds,
 * moves between ponds, the display tank and the feeding of friends. The tests act on the shared
 * User that PlayerSave sets up at Monday noon and move ServerClock by hand where time matters.
 * Restart saves and reads everything back, so assertions after it speak for the file and not for
 * memory. Fish kinds come from the game's own tables and are picked by their properties.
 */
using System.Numerics;
using Game.Save;

namespace Game.Tests.Save;

public sealed class FishTests : PlayerSave
{
    static FishData Kinds => GameMasterData.Instance.fishData;

    /// <summary>
    /// The sizes must differ, or the growth tests would have no range to grow through.
    /// </summary>
    static FishParam Kind => Kinds.GetFishDataList().First(fish => fish.referenceNo > 0 && fish.sizeMin != fish.sizeMax);

    [Fact]
    public void A_catch_is_booked_everywhere()
    {
        var fish = Kinds.GetFishDataList().First(fish => fish.lv > 11 && fish.referenceNo > 0);
        Assert.True(User.SetFishingData(fish.id, fish.sizeMin));
        Assert.Equal(2 * fish.exp, User.mainData.GetExp());
        Assert.Equal(1, User.achieveData.GetAchieveCount(AchieveType.FISH_WIN));
        // Two stars for one catch: one for the kind itself and one for hitting its smallest size
        // exactly.
        Assert.Equal((1, 2), (User.fishData.GetFishCount(fish.id), User.fishData.GetFishStar(fish.id)));
        int uid = User.fishItemData.GetFishUID(fish.id);
        Assert.Equal([uid], User.aquaData.GetAquaData(0)!.uid);
        Assert.Equal("いけす1", User.aquaData.GetAquaData(0)!.name);

        Restart();
        Assert.True(User.SellFish(uid));
        // The uid is gone after the first sale, so a second one is refused and the money below is
        // paid only once.
        Assert.False(User.SellFish(uid));
        Assert.Equal(Kinds.CheckFishValue(fish.id, fish.sizeMin), User.mainData.GetMoney());
        Assert.Empty(User.aquaData.GetAquaData(0)!.uid);
        Restart();
        Assert.Equal(-1, User.fishItemData.GetFishUID(fish.id));
    }

    [Fact]
    public void Stars_are_exact_at_first_and_a_little_generous_later()
    {
        var fish = Kind;
        // On the first catch 0.0005 below the largest size is not good enough and only the star
        // for the catch is given. The same size on the second catch earns the star for the
        // largest, and sizeMin then brings the third.
        User.fishData.SetFishState(fish.id, fish.sizeMax - 0.0005f);
        Assert.Equal(1, User.fishData.GetFishStar(fish.id));
        User.fishData.SetFishState(fish.id, fish.sizeMax - 0.0005f);
        User.fishData.SetFishState(fish.id, fish.sizeMin);
        Assert.Equal(3, User.fishData.GetFishStar(fish.id));
        Assert.Equal([FishData.TUTORIAL_MADAI_ID, fish.id], User.fishData.GetThreeStarsFishIDs());
    }

    [Fact]
    public void A_pond_fish_grows_up_in_half_a_day_of_food_and_stays_so()
    {
        var fish = Kind;
        User.SetFishingData(fish.id, fish.sizeMin);
        User.SetFishingData(fish.id, fish.sizeMin);
        int uid = User.fishItemData.GetFishUID(fish.id);
        Assert.True(User.SetRewardFood(0));
        // Pond 0 is still being fed by the reward food, so other food is refused.
        Assert.False(User.aquaData.SetFoodData(0, 301, 60));
        // Food lasts 43200 seconds and the last step is at 43190. What is left to grow is then
        // 10/43200, or 1/4320 of the range, just inside the 1/4000 allowed below. The many small
        // steps also show that rounding does not add up.
        for (int seconds = 10; seconds < 43200; seconds += 10)
        {
            ServerClock.Set(Monday.AddSeconds(seconds));
            User.aquaData.GrowAllFish(false);
        }
        Assert.Equal(0, User.fishItemData.GetNoticeCount());
        Assert.InRange(User.fishItemData.GetFishItem(uid)!.m_size, fish.sizeMax - (fish.sizeMax - fish.sizeMin) / 4000, fish.sizeMax);

        Restart();
        ServerClock.Set(Monday.AddDays(2));
        User.aquaData.GrowAllFish(false);
        // Two days are far more than the food lasts, yet growth stops at exactly sizeMax, and both
        // fish give one notice.
        Assert.All(User.fishItemData.GetIFishItemList().Where(one => one.m_id == fish.id), one => Assert.Equal(fish.sizeMax, one.m_size));
        Assert.Equal(2, User.fishItemData.GetNoticeCount());
        Assert.False(User.aquaData.GetAquaData(0)!.IsUseFood);
        Restart();
        Assert.Equal(fish.sizeMax, User.fishItemData.GetFishItem(uid)!.m_size);
    }

    [Fact]
    public void Fish_grow_on_when_the_clock_has_been_set_back()
    {
        var fish = Kind;
        User.SetFishingData(fish.id, fish.sizeMin);
        User.SetRewardFood(0);
        // The order counts: SizeAfter moves the clock and feeds the fish before the food time is
        // read.
        float size = SizeAfter(1), left = User.aquaData.GetFoodTime(0);
        // Going from +1 to -9 hours neither grows the fish nor uses food, but growth is measured
        // from the new time on. The next hour, up to -8, therefore counts as 3600 seconds.
        Assert.Equal(size, SizeAfter(-9));
        Assert.Equal(left, User.aquaData.GetFoodTime(0));
        Assert.True(SizeAfter(-8) > size);
        Assert.Equal(left - 3600, User.aquaData.GetFoodTime(0));

        float SizeAfter(int hours)
        {
            ServerClock.Set(Monday.AddHours(hours));
            User.aquaData.GrowAllFish(false);
            return User.fishItemData.GetFishItem(User.fishItemData.GetFishUID(fish.id))!.m_size;
        }
    }

    [Fact]
    public void Ponds_keep_names_with_commas_and_each_accessory_in_its_place()
    {
        for (int n = 0; n < 3; n++) User.aquaData.AddAqua();
        User.aquaData.SetAquaName(0, "赤,\t青");
        User.aquaData.SetAquaVisual(1, 10001, new(1.5f, -2));
        User.aquaData.SetAquaVisual(1, 10002, new(3, 4));
        User.aquaData.SetAquaVisual(1, 10001, new(5, 6));
        // Accessory 10001 stands there twice, so the removal goes by position: index 2 is the
        // later one at (5, 6), and the one at (1.5, -2) must stay.
        User.aquaData.RemoveAccessoryAt(1, 2);

        Restart();
        Assert.Equal(["赤，青", "いけす2", "いけす3"], Enumerable.Range(0, 3).Select(n => User.aquaData.GetAquaData(n)!.name));
        Assert.Equal([10001, 10002], User.aquaData.GetAquaData(1)!.accessoryID);
        Assert.Equal([new(1.5f, -2), new(3, 4)], User.aquaData.GetAquaData(1)!.accessoryPosition);
        Assert.Empty(User.aquaData.GetAquaData(2)!.accessoryPosition);
    }

    [Fact]
    public void Fish_move_only_where_there_is_room()
    {
        // Offers one fish more than AQUA_SIZE, and the single pond leaves the last without a
        // place, at -1. The assertions take its uid to be 51, so they depend on the value of that
        // constant.
        for (int n = 0; n <= UserAquaData.AQUA_SIZE; n++) User.aquaData.AddAquaState(n + 1, -1);
        Assert.Equal((1, -1), (User.aquaData.GetAquaSize(), User.aquaData.GetAquaIdx(51)));
        while (User.aquaData.AddAqua()) { }
        Assert.Equal(UserAquaData.AQUA_MAX, User.aquaData.GetAquaSize());
        Assert.True(User.aquaData.AddAquaState(51, -1));
        // Pond 0 is full until fish 1 moves out of it; only then can 51 move in.
        Assert.False(User.aquaData.ChangeAquaFish(51, 0));
        Assert.True(User.aquaData.ChangeAquaFish(1, 1));
        Assert.True(User.aquaData.ChangeAquaFish(51, 0));
        Assert.Equal((1, 0), (User.aquaData.GetAquaIdx(1), User.aquaData.GetAquaIdx(51)));
    }

    [Fact]
    public void The_display_tank_drops_its_oldest_accessory_and_comes_back_as_it_was()
    {
        var tank = User.tankData;
        // One accessory more than ACCE_MAX pushes out the first, 10001, so index 0 is now 10002.
        for (int n = 0; n <= UserTankData.ACCE_MAX; n++) tank.SetTankAcce(10001 + n);
        tank.ChangeAccePos(0, new(7, 8));
        // Both indexes count from before the removal. Index 1 is 10003 and 39 is the last of 40,
        // which leaves 38 with 10004 in second place.
        tank.RemoveAcce([1, 39]);
        tank.SetFishIDList([.. Enumerable.Repeat(5, UserTankData.FISH_MAX)]);
        User.feedTextData.SetName(2, "こんにちは,\nまた");
        Restart();
        Assert.Equal((38, 10002, 10004), (User.tankData.GetAcceIDs().Count, User.tankData.GetAcceIDs()[0], User.tankData.GetAcceIDs()[1]));
        Assert.Equal([new Vector2(7, 8), Vector2.Zero], User.tankData.GetAccePosList()[..2]);
        Assert.Equal(30, User.tankData.GetFishNum());
        Assert.Equal(("こんにちは，また", "エサやりあいさつ3"), (User.feedTextData.GetTextName(2), User.feedTextData.GetTextName(3)));
    }

    [Fact]
    public void A_friend_is_fed_with_bait_alone()
    {
        var friend = new Game.Server.UserProfile { FriendHash = "abcdefABCDEF", FavoriteFish = 1 };
        // Without bait there is no present, and the failed attempt does not use up the friend's
        // feeding.
        Assert.Equal(0, User.FeedingReward(friend, 1));
        Assert.True(User.tankData.CanFeeding(friend.FriendHash));
        User.itemData.AddItem(FishPresentData.SpecialBaitID, 2);
        int present = User.FeedingReward(friend, 1);
        Assert.True(User.itemData.IsExistItem(present));
        // The friend has been fed, so a second attempt gives 0 and leaves the other bait in the
        // bag.
        Assert.Equal(0, User.FeedingReward(friend, 1));
        Assert.Equal(1, User.itemData.GetItemCount(FishPresentData.SpecialBaitID));
    }
}
