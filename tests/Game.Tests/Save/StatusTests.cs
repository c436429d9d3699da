/*
 * Tests the player's stored status: levels and health, clothes, coins, event states and the name.
 * Each test changes the data objects under User and reads the result back, in some cases after
 * Restart. Where time matters, the test moves ServerClock itself, because health and play days are
 * reckoned from that clock. Limits get special attention: top levels, full health and the largest
 * int.
 */
using Art;
using Engine;
using static Game.Save.UserEventData;
using static Game.Save.UserMainData;

namespace Game.Tests.Save;

public sealed class StatusTests : PlayerSave
{
    [Fact]
    public void Levels_and_power_follow_their_curves()
    {
        Assert.Equal([1, 1, 2, 2, 3], new long[] { 0, 9, 10, 49, 50 }.Select(NowLevel));
        Assert.Equal([1, 2, 2, 3], new long[] { 2, 3, 14, 15 }.Select(NowMiningLevel));
        // CalcTotalExp(998) is the first total that counts as level 999; one point less is still
        // 998.
        Assert.Equal((999, 998), (NowLevel(CalcTotalExp(998)), NowLevel(CalcTotalExp(998) - 1)));
        Assert.Equal([6, 900, 900], new[] { 1, 150, 151 }.Select(GetLvPower));
        // Both curves bend at level 150: power goes from 6 to 900 and then stands still, while
        // health goes from 150 to 895 and then gains a single point at 151.
        Assert.Equal([150, 895, 896], new[] { 1, 150, 151 }.Select(User.mainData.CalcMaxHP));

        // Adding the largest long must not wrap round. The totals stop at those of the top levels,
        // and 4975840735 is itself too large for an int.
        User.mainData.AddExp(long.MaxValue);
        User.mainData.AddMiningExp(long.MaxValue);
        Assert.Equal((999, 4975840735), (User.mainData.GetLv(), User.mainData.GetExp()));
        Assert.Equal((150, 3341325), (User.mainData.GetMiningLv(), User.mainData.GetMiningExp()));
        Assert.Equal(999 + 595 + 300 + 148, User.mainData.GetMaxHP());
    }

    [Fact]
    public void Players_keep_their_face_in_other_clothes()
    {
        Content.Painter ??= new Painter(Content.Roots);
        var system = User.systemData;
        string? Worn() => system.GetBodySkinFrontSprite(system.GetBodySkinID())?.Name;

        system.SetBodySkinID(5003);
        Assert.Equal("5003g", Worn());
        system.SetBodySkinID(5123);
        // The sprite's name joins the body whose face is kept, 5003, with the clothes worn over
        // it, 5123.
        Assert.Equal("5003:5123g", Worn());
        Assert.Equal("5003:5123a", system.GetBodySkinSpriteList()[0]?.Name);
        Restart();
        Assert.Equal("5003:5123g", Worn());
    }

    [Fact]
    public void Health_comes_back_by_the_servers_clock()
    {
        var main = User.mainData;
        main.SetDamage(100);
        // One point returns every four seconds. Health starts at 150 - 100 = 50, so 3 seconds give
        // nothing yet, 4 give 51 and 9 give 52 with one second left over.
        Assert.Equal(50, HpAfter(3));       // three quarters of a point
        Assert.Equal(51, HpAfter(4));
        Assert.Equal(52, HpAfter(9));       // the rest of a second is kept
        main.SetDamage(10);
        // 52 - 10 = 42, and the second left over at 9 makes a full four with the next three. Had
        // the blow restarted the count, this would still be 42.
        Assert.Equal(43, HpAfter(12));      // a further blow starts no new time
        main.IsAutoRecharge = false;
        Assert.Equal(43, HpAfter(100));
        main.IsAutoRecharge = true;
        // A hundred years are 3153600000 seconds, more than an int holds, and health must still
        // stop at the maximum.
        Assert.Equal(150, HpAfter(100 * 365 * 24 * 3600.0));

        User.eventData.SetEventState(17711, EventState.START);
        main.SetRechargeHPPer(1);
        // While event 17711 is at START the maximum is 1000 higher. Once it is COMPLETE, GetHP
        // falls back to 150 without another call.
        Assert.Equal(1150, main.GetHP());
        User.eventData.SetEventState(17711, EventState.COMPLETE);
        Assert.Equal(150, main.GetHP());

        int HpAfter(double seconds)
        {
            // Seconds count from Monday, not from the call before, so the arguments must not go
            // backwards.
            ServerClock.Set(Monday.AddSeconds(seconds));
            main.AutoRechargeHP();
            return main.GetHP();
        }
    }

    [Fact]
    public void What_happened_before_the_server_told_the_time_is_not_long_ago()
    {
        // The play data are created while the time is unknown. Setting the clock afterwards must
        // not look like a long absence, which would heal the damage at once.
        ServerClock.Forget();
        User.mainData.createPlayData();
        User.systemData.createPlayData();
        User.mainData.SetDamage(100);
        ServerClock.Set(Monday);
        User.mainData.AutoRechargeHP();
        User.systemData.SetLastDate();
        Assert.Equal(50, User.mainData.GetHP());
        Assert.Equal(1, User.achieveData.GetAchieveCount(AchieveType.PLAY_DAYS));

        // Twelve hours are enough for a second play day, so a full 24 hours are not required.
        ServerClock.Set(Monday.AddHours(12));
        User.systemData.SetLastDate();
        Assert.Equal(2, User.achieveData.GetAchieveCount(AchieveType.PLAY_DAYS));
    }

    [Fact]
    public void Coins_are_counted_and_never_overdrawn()
    {
        var main = User.mainData;
        main.AddMoney(77777);
        Assert.Equal(1, User.achieveData.GetAchieveCount(AchieveType.CURRENT_COIN));
        Assert.False(main.UseMoney(77778));
        Assert.False(main.UseMoney(0));
        Assert.True(main.UseMoney(77777));
        main.AddMoney(int.MaxValue);
        // The total already held 77777 before the largest int was added, so both the purse and the
        // total must stop at the limit instead of turning negative.
        main.AddMoney(5);
        Assert.Equal((int.MaxValue, int.MaxValue), (main.GetMoney(), User.achieveData.GetAchieveCount(AchieveType.TOTAL_COIN)));
    }

    [Fact]
    public void Event_states_rise_and_stay_after_a_restart()
    {
        var events = User.eventData;
        // The id -1 counts as completed.
        Assert.Equal(EventState.COMPLETE, events.GetEventState(-1));
        Assert.True(events.SetEventState(5, EventState.READY));
        // SetEventState answers whether the state has changed: a second READY is refused, and so
        // is DELET after COMPLETE.
        Assert.False(events.SetEventState(5, EventState.READY));
        Assert.True(events.SetEventState(5, EventState.COMPLETE));
        Assert.False(events.SetEventState(5, EventState.DELET));
        events.AddCount(6, 3);
        // A negative amount is ignored, so the count stays 3 and does not become 1.
        events.AddCount(6, -2);
        Restart();
        Assert.Equal((EventState.COMPLETE, 3), (User.eventData.GetEventState(5), User.eventData.GetCount(6)));
        User.eventData.ResetEventState(6, EventState.NOT_OCCURRING);
        Assert.Equal(0, User.eventData.GetCount(6));
    }

    [Fact]
    public void Borrowed_clothes_come_back_after_a_scene_and_after_a_crash()
    {
        var system = User.systemData;
        system.SetRodSkinID(3002);
        system.LendSkins(body: 5100, rod: 3988);
        // The second loan comes while 3988 is still lent. It must not be remembered as the
        // player's own rod, or 3002 would be lost.
        system.LendSkins(rod: 3989);
        system.GiveBackSkins();
        Assert.Equal((5010, 3002), (system.GetBodySkinID(), system.GetRodSkinID()));

        system.LendSkins(body: 5100, rod: 3988, boat: 4990);
        // Restarting without GiveBackSkins stands for the crash; the second restart below shows
        // that the return is not undone or repeated wrongly.
        Restart();
        system = User.systemData;
        Assert.Equal((5010, 3002, 4001), (system.GetBodySkinID(), system.GetRodSkinID(), system.GetBoatSkinID()));
        Restart();
        Assert.Equal(3002, User.systemData.GetRodSkinID());
    }

    [Fact]
    public void Names_are_checked_before_they_are_kept()
    {
        int changed = 0;
        Assert.Equal("つり太郎", User.systemData.SetPlayerName("", true, () => changed++));
        // Eight characters are cut to six. An empty name gives the default the first time and
        // later leaves the old name, yet the callback runs in all three cases.
        Assert.Equal("うみのこども", User.systemData.SetPlayerName("うみのこどもたち", false, () => changed++));
        Assert.Equal("うみのこども", User.systemData.SetPlayerName("", false, () => changed++));
        Assert.Equal(3, changed);
    }
}
