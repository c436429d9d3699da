using Engine;
using Game.Event;
using Game.MainScreen;
using Game.Popups.GachaShop;
using Game.Story;
using Game.Ui;
using Game.World;

namespace Game.Tests.Event;

/// <summary>What the late chapters must do at moments that a play cannot bring about.</summary>
public sealed class LateStoryTests : IslandStage
{
    const int HallDoor = 16111, Knocking = 16402, LastScene = 17704;

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hall_of_the_old_laboratory_is_shut_until_they_have_knocked(bool hasKnocked)
    {
        Finish(Opening);
        if (hasKnocked) Finish(Knocking);
        EnterIsland();
        Assert.Equal(hasKnocked, world.m_eventManager.GetWarpEvent(HallDoor)!.IsEventEnabled);
    }

    /// <summary>The pig speaks in side quests and seasons, and is away between these two events.</summary>
    [Theory]
    [InlineData(14604, 14801)]
    [InlineData(16601, 16702)]
    public void Side_quests_and_the_scenes_of_a_season_rest_while_the_pig_is_away(int pigLeaves, int pigBack)
    {
        const int pout = 20001, sulker = 1163, season = 101001, firstScene = 101101, points = 101011;
        Finish(Opening);
        Finish(10701, 10801);
        EnterIsland();
        Seconds(1);
        Finish(season);
        world.m_eventManager.CheckAllEventState();
        Assert.Equal((true, true), Marks());
        Assert.Equal((true, true), Season());

        Finish(pigLeaves);
        world.m_eventManager.CheckAllEventState();
        Assert.Equal((false, false), Marks());
        Assert.Equal((false, true), Season());

        Finish(pigBack);
        world.m_eventManager.CheckAllEventState();
        Assert.Equal((true, true), Marks());
        Assert.Equal((true, true), Season());

        (bool Scene, bool Points) Season() => (world.m_eventManager.GetEvent(firstScene) is not null, world.m_eventManager.GetEvent(points) is not null);

        (bool OnHead, bool OnMaps) Marks()
        {
            var place = Master.eventData.GetEventData(pout)!.pos;
            return (world.GetNPC(sulker)!.Object.All<EventIcon>()[0].Active, MapPlaces.Quests(world, 1).Any(mark => mark.At == place));
        }
    }

    [Fact]
    public void Whoever_is_away_stands_nowhere_and_says_nothing_in_the_talks_of_others()
    {
        const int pig = 1, ribbonGirl = 1056, herTalk = 41056, pigLeaves = 14604, pigBack = 14801, girlLeaves = 15301, girlBack = 15307, closedValley = 18056;
        const int mother = 273, pier = 273, sioLeaves = 14603, sioIsFound = 15702;
        Finish(Opening);
        Finish(10401);
        EnterIsland();
        Assert.Equal((true, "1056 0 1"), (IsThere(), Speakers(herTalk)));
        Assert.Equal(["Pig?"], [.. Words("Pig?", "with_1"), .. Words("No pig.", "without_1")]);

        Finish(pigLeaves, sioLeaves);
        Assert.Equal("1056 0", Speakers(herTalk));
        Assert.Equal($"{mother} 0", string.Join(' ', Speakers(pier).Split(' ').Distinct()));      // open for long, though no everyday talk
        Assert.Contains(" 4 ", Speakers(sioIsFound));                                               // written for her absence
        Assert.Equal(["No pig."], [.. Words("Pig?", "with_1"), .. Words("No pig.", "without_1")]);
        Assert.Contains("まだ", Absences.Heard(closedValley, new(closedValley, [new("", pig, "", "", "", "")]))!.states[^1].text);

        Finish(pigBack, girlLeaves);
        world.m_eventManager.CheckAllEventState();
        Assert.False(IsThere());

        Finish(girlBack);
        world.m_eventManager.CheckAllEventState();
        Assert.True(IsThere());

        bool IsThere() => world.GetNPC(ribbonGirl)!.Active;
        string Speakers(int talk) => string.Join(' ', Absences.Heard(talk, Master.textData.GetTextData(talk))!.states.Select(line => line.charaID));
        IEnumerable<string> Words(string text, string when) =>
            Absences.Heard(herTalk, new(herTalk, [new(text, ribbonGirl, "", $"jump_1,{when}", "", "")]))!.states.Select(line => line.text);
    }

    /// <summary>Their first scene is over, and they wait with another.</summary>
    [Theory]
    [InlineData(3014, 104001, 104101)]
    [InlineData(3026, 105001, 105101)]
    [InlineData(3012, 100001, 100601, 100703)]
    public void The_guests_of_a_season_keep_their_rods(int guest, params int[] over)
    {
        Finish(Opening);
        Finish(10801);
        EnterIsland();
        Seconds(1);
        Finish(over);
        world.m_eventManager.CheckAllEventState();
        Assert.Equal((true, true), (world.GetNPC(guest)!.Active, world.GetNPC(guest)!.GetRodActive()));
    }

    /// <summary>Tetra sits in the park while the player looks for what she has lost.</summary>
    [Fact]
    public void A_look_at_a_machine_sends_nobody_away()
    {
        const int tetra = 3, sheHasLostThings = 10210, machine = 501;
        Finish(Opening);
        Finish(sheHasLostThings);
        EnterIsland();
        Seconds(1);
        var place = world.GetNPC(tetra)!.GetPos();
        world.m_eventManager.TouchEventStart(world.m_eventManager.GetTouchEvent(EventData.EventType.GACHA, machine)!);
        Seconds(1);
        Press<GachaPop>(PopBase.BtnClose);
        Assert.Equal((true, true, place), (world.IsOperation, world.GetNPC(tetra)!.Active, world.GetNPC(tetra)!.GetPos()));
    }

    /// <summary>Thursday has two talks of one kind, and the everyday one has the lower number.</summary>
    [Fact]
    public void A_chapters_talk_never_stands_behind_an_everyday_one()
    {
        const int thursday = 16, onABreak = 707, atTheWall = 17155;
        Finish(Opening);
        Finish(15809);
        EnterIsland();
        Assert.Equal(onABreak, world.GetNPC(thursday)!.GetNowEventID());
        Finish(17107);
        world.m_eventManager.CheckAllEventState();
        Assert.Equal(atTheWall, world.GetNPC(thursday)!.GetNowEventID());
    }

    [Fact]
    public void Umi_is_not_seen_beside_her_own_double()
    {
        const int umi = 2, stall = 104101, stallEnds = 104102;
        Finish(Opening);
        Finish(10102);
        EnterIsland();
        Assert.True(world.GetNPC(umi)!.Active);
        User.eventData.ResetEventState(stall, Game.Save.UserEventData.EventState.READY);
        world.m_eventManager.CheckAllEventState();
        Assert.False(world.GetNPC(umi)!.Active);
        Finish(stall);
        User.eventData.ResetEventState(stallEnds, Game.Save.UserEventData.EventState.DELET);
        world.m_eventManager.CheckAllEventState();
        Assert.True(world.GetNPC(umi)!.Active);
    }

    /// <summary>Sio says that she sits; her everyday talk, which stands later in the table, would have her stand up.</summary>
    [Fact]
    public void A_script_has_the_last_word_over_everyday_talk()
    {
        const int sio = 4, shopWaits = 11001, everydayOpens = 11502;
        Finish(Opening);
        Finish(shopWaits, everydayOpens);
        EnterIsland();
        Assert.True(world.GetNPC(sio)!.m_sitFlg);
        world.GetNPC(sio)!.ChangeBodySkin("sio04_");
        world.m_eventManager.SetOutStage();
        Assert.Equal((true, ""), (world.GetNPC(sio)!.m_sitFlg, world.GetNPC(sio)!.spriteName));
    }

    [Fact]
    public void The_last_scene_leads_to_the_title_also_while_a_cover_is_fading()
    {
        Finish(Opening);
        SceneController.Instance.toScene(nameof(MainScene));
        for (int i = 0; i < 1000 && GameObject.First<GameManager>() is not { m_eventManager.gameManager: not null }; i++) Loop.Step();
        GameObject.First<GameManager>()!.m_eventManager.AddEventScript("MAIN_67", LastScene);

        Assert.True(SceneController.Instance.IsSceneChanging);
        GameObject.First<MAIN_67_EVENT>()!.EventEnd(LastScene, isClear: true);
        Seconds(5);
        Assert.Equal("TitleScene", Scenes.Current);
    }
}
