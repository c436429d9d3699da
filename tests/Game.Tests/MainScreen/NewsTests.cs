using Engine;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.Tests.Server;

namespace Game.Tests.MainScreen;

/// <summary>The posters among the news.</summary>
public sealed class NewsTests : ServerStage
{
    [Theory]
    [InlineData("2026-12-26", new int[0], "")]
    [InlineData("2026-12-26", new[] { 10303 }, "SeasonCapsules Capsules")]
    [InlineData("2027-01-12", new[] { 10303, 10801 }, "Capsules Invite")]
    [InlineData("2027-05-01", new[] { 10303 }, "LimitedCapsules Capsules")]
    public void Posters_wait_for_their_time_and_for_the_story(string today, int[] over, string more)
    {
        Server.Clock.Set(DateTime.Parse(today));
        var main = EnterIsland(withPictures: true);
        Seconds(1);
        foreach (int id in over) UserData.Instance.eventData.ResetEventState(id, UserEventData.EventState.COMPLETE);
        var shown = main.Open<NewsPop>().Object.All<NewsChildNode>().Where(poster => poster.Object.ActiveInHierarchy).Select(poster => poster.Object.Name);
        Assert.Equal(more, string.Join(' ', shown.Except(["Meeting", "FanShop", "Official"])));
    }
}
