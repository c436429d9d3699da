using Game.Popups.SocialQuest;

namespace Game.Tests.MainScreen;

/// <summary>The posters among the news.</summary>
public sealed class NewsTests : IslandStage
{
    [Theory]
    [InlineData("2023-12-20", new int[0], "YearEnd")]
    [InlineData("2024-07-20", new int[0], "Update")]
    [InlineData("2025-01-03", new int[0], "NewYear")]
    [InlineData("2025-01-04", new int[0], "")]
    [InlineData("2026-12-26", new int[0], "")]
    [InlineData("2026-12-26", new[] { 10303 }, "SeasonCapsules Capsules")]
    [InlineData("2027-01-12", new[] { 10303, 10801 }, "Capsules Invite")]
    [InlineData("2027-05-01", new[] { 10303 }, "LimitedCapsules Capsules")]
    public void Posters_wait_for_their_time_and_for_the_story(string today, int[] over, string more)
    {
        Server.Clock.Set(DateTime.Parse(today));
        EnterIsland();
        Seconds(1);
        Finish(over);
        var shown = main.Open<NewsPop>().Object.All<NewsChildNode>().Where(poster => poster.Object.ActiveInHierarchy).Select(poster => poster.Object.Name);
        Assert.Equal(more, string.Join(' ', shown.Except(["Meeting", "FanShop", "Official", "Fuwamo"])));
    }
}
