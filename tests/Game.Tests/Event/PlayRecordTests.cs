using Game.Save;
using Game.Story.Credits;
using Game.Tests.Save;

namespace Game.Tests;

/// <summary>What the credits tell of the player.</summary>
public sealed class PlayRecordTests : PlayerSave
{
    const int Mackerel = 1, Puffer = 2, Anchovy = 3, Fourth = 4;

    [Fact]
    public void Every_gap_in_the_credits_has_its_value()
    {
        int Gaps(int text) => GameMasterData.Instance.textData.GetTextData(text)!.states.Count(line => line.text.Contains("@data@"));

        Assert.All([33333333, 33333334, 33333335], text => Assert.Equal(PlayRecord.Short().Count, Gaps(text)));
        Assert.Equal(PlayRecord.Long().Count, Gaps(33333336));
    }

    [Fact]
    public void What_the_player_has_never_done_is_said_so()
    {
        Catch(Puffer, 1);
        var record = PlayRecord.Long();
        Assert.Equal(["クサフグ　 1匹", "未経験", "未経験"], record[4..7]);
        Assert.Equal("未経験", record[13]);
    }

    [Fact]
    public void Among_kinds_caught_equally_often_the_lower_id_is_ahead()
    {
        foreach (var (fish, times) in ((int, int)[])[(Fourth, 2), (Anchovy, 5), (Puffer, 2), (Mackerel, 1)]) Catch(fish, times);
        Assert.Equal([Anchovy, Puffer, Fourth], PlayRecord.GetTop3FishIDList());
    }

    [Theory]
    [InlineData(125, "02：05")]
    [InlineData(6000, "100：00")]
    public void Days_are_rounded_up_and_time_is_told_in_hours_and_minutes(int minutes, string told)
    {
        User.systemData.SetStartDate();
        ServerClock.Set(Monday.AddHours(49));
        MySqlLiteManager.so.data["SystemState.PlayTime"] = minutes * 60f;
        User.achieveData.AddAchieveCount(AchieveType.FISH_HIT, 12345);
        Assert.Equal(["2026年06月1日", "3", told, " 12,345"], PlayRecord.Long()[..4]);
    }

    static void Catch(int fish, int times)
    {
        for (int i = 0; i < times; i++) User.fishData.SetFishState(fish, 10);
    }
}
