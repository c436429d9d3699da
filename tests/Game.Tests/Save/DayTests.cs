/*
 * Checks when things can be done again, by setting ServerClock by hand and asking the stores
 * behind User. Some come back at fixed hours of the day, others after a span of time, and the
 * edges are tried to the tick. The clock is global and starts at Monday, so each step depends on
 * the time set before it.
 */
using Game.Save;
using static Game.Save.UserHarvestData;

namespace Game.Tests.Save;

public sealed class DayTests : PlayerSave
{
    /// <summary>The time at which something is done, and when it can be done again: fountain, a friend's tank, the island shop.</summary>
    [Theory]
    [InlineData("00:00", "06:00", "06:00", "+00:00")]
    [InlineData("05:59", "06:00", "06:00", "+00:00")]
    [InlineData("06:00", "12:00", "18:00", "+00:00")]
    [InlineData("11:59", "12:00", "18:00", "+00:00")]
    [InlineData("12:00", "18:00", "18:00", "+00:00")]
    [InlineData("17:59", "18:00", "18:00", "+00:00")]
    [InlineData("18:00", "+06:00", "+06:00", "+00:00")]
    [InlineData("23:59", "+06:00", "+06:00", "+00:00")]
    public void Things_come_back_at_their_hours(string done, string fountain, string tank, string shop)
    {
        // The hour itself belongs to the next span: at 05:59 the fountain is back at 06:00, at
        // 06:00 only at 12:00. Tanks know 06:00 and 18:00, the shop midnight.
        ServerClock.Set(At(done));
        Assert.True(User.harvestData.Pickup(1, HarvestType.DIA_FOUNTAIN));
        Assert.True(User.tankData.Feeding("abcdefABCDEF"));
        User.islandData.SetTicketFlag(IslandProduct.DailyRed);

        Assert.Equal((At(fountain) - At(done)).TotalSeconds, User.harvestData.GetPickupTime(1, HarvestType.DIA_FOUNTAIN));
        Assert.Equal(At(tank), User.tankData.GetNextTime("abcdefABCDEF"));
        Assert.Equal(At(shop), User.islandData.GetTicketState(IslandProduct.DailyRed).resetTime);

        ServerClock.Set(At(tank).AddTicks(-1));
        Assert.False(User.tankData.CanFeeding("abcdefABCDEF"));
        ServerClock.Set(At(tank));
        Assert.True(User.tankData.CanFeeding("abcdefABCDEF"));

        // A plus means the day after Monday.
        static DateTime At(string time) =>
            time[0] == '+' ? Monday.Date.AddDays(1) + TimeSpan.Parse(time[1..]) : Monday.Date + TimeSpan.Parse(time);
    }

    /// <summary>The built-in server has the computer's clock, which may have been wrong, or have come home from another time zone.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(13 * 60, true)]
    public void A_clock_that_was_set_back_holds_nothing_up(double minutes, bool isOver)
    {
        const string friend = "abcdefABCDEF";
        ServerClock.Set(Monday.Date.AddDays(3).AddHours(18));
        User.npcFriendData.GivePresent(1, 11);
        User.npcFriendData.GivePresent(1, 11);
        User.harvestData.Pickup(5, HarvestType.MONEY_TREE);
        User.harvestData.Pickup(1, HarvestType.DIA_FOUNTAIN);
        User.lostItemData.Pickup(7);
        User.tankData.Feeding(friend);
        // Fills the bait and notes the time; taking the 20 away then shows whether it is filled
        // again.
        User.tankData.CheckRevivalBait();
        User.itemData.RemoveItem(FishPresentData.NormalBaitID, 20);
        User.mainData.SetDamage(100);
        User.effectData.SetEffectState(214, 3600, 1);

        // A minute back is borne and all waits go on. Thirteen hours lead from 18:00 to 05:00, and
        // what was done in that future no longer counts.
        ServerClock.Set(ServerClock.Now.AddMinutes(-minutes));
        Assert.Equal(!isOver, User.effectData.IsRadar());
        User.tankData.CheckRevivalBait();
        Assert.Equal(isOver ? 20 : 0, User.itemData.GetItemCount(FishPresentData.NormalBaitID));
        Assert.Equal(
            (isOver, isOver, isOver, isOver, isOver),
            (User.harvestData.IsPick(5, HarvestType.MONEY_TREE), User.harvestData.IsPick(1, HarvestType.DIA_FOUNTAIN), User.lostItemData.IsPick(7),
                User.tankData.CanFeeding(friend), User.npcFriendData.IsGivePresent(1)));

        User.mainData.AutoRechargeHP();
        ServerClock.Set(ServerClock.Now.AddSeconds(60));
        User.mainData.AutoRechargeHP();
        // 15 points come back in the minute after the first call. With the clock one minute back
        // it is then just as late as when the damage was done, so counting has to start from the
        // clock as it was set back.
        Assert.Equal(50 + 15, User.mainData.GetHP());
    }

    [Fact]
    public void A_picked_tree_grows_for_an_hour_and_a_restart_does_not_hurry_it()
    {
        Assert.True(User.harvestData.Pickup(5, HarvestType.MONEY_TREE));
        // The kinds are kept apart: picking the tree with number 5 leaves the other kind with that
        // number.
        Assert.True(User.harvestData.IsPick(5, HarvestType.HAVEST));
        Restart();
        // After exactly an hour it is still too early; one tick more is enough.
        ServerClock.Set(Monday.AddMinutes(60));
        Assert.False(User.harvestData.Pickup(5, HarvestType.MONEY_TREE));
        ServerClock.Set(Monday.AddMinutes(60).AddTicks(1));
        Assert.True(User.harvestData.Pickup(5, HarvestType.MONEY_TREE));
    }

    [Fact]
    public void Free_bait_fills_up_to_twenty()
    {
        User.itemData.AddItem(FishPresentData.NormalBaitID, 15);
        User.tankData.CheckRevivalBait();
        // Filled up to 20, not by 20.
        Assert.Equal(20, User.itemData.GetItemCount(FishPresentData.NormalBaitID));
        User.itemData.RemoveItem(FishPresentData.NormalBaitID, 10);
        User.tankData.CheckRevivalBait();
        // Already filled in this span, so 10 stay 10.
        Assert.Equal(10, User.itemData.GetItemCount(FishPresentData.NormalBaitID));
        ServerClock.Set(Monday.AddHours(6));
        User.itemData.AddItem(FishPresentData.NormalBaitID, 30);
        User.tankData.CheckRevivalBait();
        // 10 and 30 make 40, and more than 20 is not cut down.
        Assert.Equal(40, User.itemData.GetItemCount(FishPresentData.NormalBaitID));
    }

    [Fact]
    public void Effects_end_with_their_tick()
    {
        User.effectData.SetEffectState(210, 240, 1);
        ServerClock.Set(Monday.AddSeconds(238.5));
        // 1.5 seconds are left and the fraction is dropped.
        Assert.Equal(1, User.effectData.GetEffectTime(210));
        ServerClock.Set(Monday.AddSeconds(240));
        Assert.True(User.effectData.IsSprinkle());
        ServerClock.Set(Monday.AddSeconds(240).AddTicks(1));
        Assert.False(User.effectData.IsInEffectAll());
        // An effect that has been found over does not come back with the clock.
        ServerClock.Set(Monday);
        Assert.False(User.effectData.IsInEffect(210));
    }
}
