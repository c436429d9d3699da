using Engine;
using Game.Event;
using Game.MainScreen;
using Game.Popups.SocialQuest;

namespace Game.Tests.Event;

/// <summary>What the marks on heads and maps, and the list of quests, tell of a quest's next step.</summary>
public sealed class QuestMarkTests : IslandStage
{
    [Fact]
    public void An_islander_who_carries_on_the_main_quest_keeps_its_mark_when_he_gets_a_side_quest_too()
    {
        const int ken = 9, newClock = 14201, hisHouse = 10452, countBenches = 20111;
        Finish(Opening);
        Finish(10301, 10302, 10303, 10311, newClock);
        EnterIsland();
        End(hisHouse);
        Assert.True(User.eventData.IsUnderWay(countBenches));
        Assert.Equal("メインクエスト", MarkOver(ken));
    }

    [Fact]
    public void A_side_quest_whose_next_step_is_not_open_yet_has_no_mark_and_asks_for_nothing()
    {
        const int gardener = 1217, sown = 20421, inFlower = 20423, spring = 17209;
        Finish(Opening);
        Finish(13105, 13201);
        EnterIsland();
        Assert.Equal((true, true, "フユミに会う"), Shown(sown));
        End(sown);
        Assert.Equal((false, false, ""), Shown(inFlower));
        End(spring);
        Assert.Equal((true, true, "フユミに会う"), Shown(inFlower));

        (bool OnHead, bool OnMaps, string Task) Shown(int step)
        {
            var e = Master.eventData.GetEventData(step)!;
            return (MarkOver(gardener) is not null, MapPlaces.Quests(world, 1).Any(mark => mark.At == e.pos), QuestTask.Of(e));
        }
    }

    /// <summary>The spot of no fight lies at the world's middle, so it is the shore that counts here.</summary>
    [Fact]
    public void A_catch_counts_for_the_place_where_the_player_stands()
    {
        const int countBenches = 20111, threeFish = 20115, horseMackerel = 45;
        Finish(Opening);
        Finish(10311, 10452, countBenches);
        EnterIsland();
        world.player.SetPos(-3900, 3200);
        Seconds(0.1f);
        var step = Master.eventData.GetEventData(threeFish)!;
        Assert.Equal("ひなたぼっこ公園で、サカナ×3", QuestTask.Of(step));
        world.FishingClear(horseMackerel, 20, 0, 0);
        Assert.Equal("ひなたぼっこ公園で、サカナ×2", QuestTask.Of(step));
    }

    void End(int id)
    {
        Finish(id);
        world.m_eventManager.RemoveEvent(Master.eventData.GetEventData(id)!);
        world.m_eventManager.CheckAllEventState();
    }

    string? MarkOver(int person) => world.GetNPC(person)!.Object.All<EventIcon>()[0] is { Active: true } icon
        ? icon.Object.All<Image>()[0].Sprite!.Name.Replace("キャラ上文字_", "")
        : null;
}
