namespace Game.Tests.Event;

/// <summary>What islanders say while no part of the story needs them follows the story all the same.</summary>
public sealed class EverydayTests : IslandStage
{
    /// <param name="turn">The event of the story that changes what he says.</param>
    /// <param name="later">0: he leaves with that event.</param>
    [Theory]
    [InlineData(130, 40130, 14101, 45130)]      // ヒナタ does not know the chick's name before it has one
    [InlineData(24, 40024, 11041, 45024)]       // ヨヤク is a stranger with a moustache
    [InlineData(1077, 41077, 10931, 46077)]     // ヒゲシロ has no moustache yet
    [InlineData(1241, 41241, 13904, 46241)]     // マイトシ meets his fish once a year
    [InlineData(1292, 41292, 13710, 46292)]     // the village has two inhabitants, and パーばあ is not one of them
    [InlineData(2045, 42045, 17704, 47045)]     // everybody knows the captain's ship at last
    [InlineData(1184, 41184, 16601, 16637)]     // ドナツ in the night that does not end
    [InlineData(16, 707, 17107, 17155)]         // Thursday leaves his break for the laboratory
    [InlineData(273, 273, 17703, 0)]            // マチ has found her son, also if nobody ever spoke to her
    [InlineData(272, 40272, 17403, 0)]          // ジュンビ is ready
    public void An_islander_says_something_else_when_the_story_has_turned(int person, int first, int turn, int later)
    {
        Finish(Opening);
        Finish(Master.eventData.GetEventData(first)!.premiseEventIDs);
        EnterIsland();
        var islander = world.GetNPC(person)!;
        Assert.Equal((first, true), (islander.GetNowEventID(), islander.Active));

        Finish(turn);
        if (later != 0) Finish(Master.eventData.GetEventData(later)!.premiseEventIDs);
        world.m_eventManager.CheckAllEventState();
        Assert.Equal((later == 0 ? -1 : later, later != 0), (islander.GetNowEventID(), islander.Active));
    }
}
