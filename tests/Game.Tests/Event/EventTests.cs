using Engine;
using Game.Event;
using Game.Popups;
using Game.Save;
using Game.World;
using static Game.Save.UserEventData;

namespace Game.Tests.Event;

/// <summary>Events of a story of its own, on the real island.</summary>
public sealed class EventTests : IslandStage
{
    const int First = 900001, Second = 900002, Staged = 900003, Smallest = 900004, Largest = 900005, Any = 900006, Mackerel = 1;
    const int Left = 900007, Right = 900008, Both = 900009, BeforeFilm = 900010, Fading = 900012;

    /// <summary>Category, name, type, tag, premises, deletes, loop, trigger, target, count.</summary>
    const string Story = """
        |900001|0|First||15||||900002|0|6|0|0|0|0||0||||
        |900002|0|Second||15||||900001|0|6|0|0|0|0||0||||
        |900003|0|Staged||15||KEPT|||0|6|0|0|0|0||0||||
        |900004|0|Smallest||15|||||0|10|1|99|0|0||0||||
        |900005|0|Largest||15|||||0|9|1|99|0|0||0||||
        |900006|0|Any||15|||||0|5|1|99|0|0||0||||
        |900007|0|Left||15|||-1||0|6|0|0|0|0||0||||
        |900008|0|Right||15|||-1||0|6|0|0|0|0||0||||
        |900009|0|Both||15|||900007,900008||0|6|0|0|0|0||0||||
        |900010|0|BeforeFilm||15|||-1||0|6|0|0|0|0||0||||
        |900011|0|Film||1|||900010||0|0|0|0|0|3||0||||
        |900012|0|Fading||15|||-1||0|6|0|0|0|2||0||||
        """;

    static UserEventData States => User.eventData;

    public EventTests()
    {
        GameMasterData.Instance = new(name => Content.Text($"TEXT/{name}") + (name == "eventData_time" ? Story.Replace('|', '\t') : ""));
        foreach (int id in (int[])[First, Second, Staged, Smallest, Largest, Any]) States.SetEventState(id, EventState.READY);
        EnterIsland();
    }

    public override void Dispose()
    {
        base.Dispose();
        GameMasterData.Instance = null!;
    }

    [Fact]
    public void Events_that_delete_each_other_are_both_gone()
    {
        world.m_eventManager.DeletEvent(First);
        Assert.Equal((EventState.DELET, EventState.DELET), (States.GetEventState(First), States.GetEventState(Second)));
        Assert.Null(world.m_eventManager.GetEvent(Second));
    }

    [Fact]
    public void An_event_that_was_left_open_is_staged_the_next_time_too()
    {
        Play(Staged);
        Assert.Equal((EventState.START, 1), (States.GetEventState(Staged), States.GetCount(Staged)));
        Assert.NotNull(GameObject.First<KEPT_EVENT>());

        Play(Staged);
        Assert.Equal(2, GameObject.First<KEPT_EVENT>()!.Starts);
        GameObject.First<KEPT_EVENT>()!.Clears = true;
        Play(Staged);
        Assert.Equal(EventState.COMPLETE, States.GetEventState(Staged));
        Assert.Null(GameObject.First<KEPT_EVENT>());
        Assert.True(world.IsOperation);
    }

    [Theory]
    [InlineData(Left, Right)]
    [InlineData(Right, Left)]
    public void An_event_with_several_premises_waits_for_all_of_them(int first, int second)
    {
        Play(first);
        Assert.Equal(EventState.NOT_OCCURRING, States.GetEventState(Both));
        Play(second);
        Assert.Equal(EventState.READY, States.GetEventState(Both));
    }

    [Fact]
    public void An_event_that_comes_while_the_last_one_fades_waits_for_the_light()
    {
        Begin(Fading);
        Seconds(1.3f);
        Begin(Staged);
        Seconds(0.3f);
        Assert.Equal(0, GameObject.First<KEPT_EVENT>()!.Starts);
        Seconds(1);
        Assert.Equal(1, GameObject.First<KEPT_EVENT>()!.Starts);
    }

    [Fact]
    public void A_cleared_quest_is_celebrated_although_the_next_scene_follows_at_once()
    {
        Begin(BeforeFilm);
        world.QuestClear(3);
        Seconds(0.5f);
        Assert.True(world.IsEvent);
        Assert.True(main.Object.All<QuestTitleAnime>()[0].Active);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.8f)]
    public void No_script_can_leave_the_map_white(float fading)
    {
        world.SetFadeColor(GameManager.FADE_BACK, Color.White);
        world.FadeOut(GameManager.FADE_BACK, fading);
        Steps(2);
        Play(Left);
        Assert.Equal(0, world.GetFadeAlpha(GameManager.FADE_BACK));
        Assert.Equal(Color.Black, world.GetFade(GameManager.FADE_BACK).Object.All<Image>()[0].Color);
    }

    [Fact]
    public void A_pig_that_has_waited_in_a_room_comes_along_out_of_it()
    {
        const int cellar = 1472;
        world.pig.SetNpcMode(true);
        world.SetEventNpc(NpcData.PIG_ID, cellar, default, Direction.DOWN);
        Assert.False(world.pig.Object.ActiveInHierarchy);
        world.pig.SetNpcMode(false);
        Assert.True(world.pig.Object.ActiveInHierarchy);

        world.SetEventNpc(NpcData.PIG_ID, cellar, default, Direction.DOWN);         // a scene places it while it follows
        Steps(2);
        Assert.True(world.pig.Object.ActiveInHierarchy);
    }

    [Fact]
    public void A_treasure_box_gives_once()
    {
        const int box = 1, rod = 3012;
        var point = world.m_eventManager.GetTouchEvent(EventData.EventType.MAP_BOX, box)!;
        User.itemData.AddItem(ItemData.ADSKIP_ID, 1);
        world.m_eventManager.TouchEventStart(point);
        Seconds(1);
        Press<BoxPop>(OfferPop.BtnSkip);
        Assert.Equal(1, User.itemData.GetItemCount(rod));

        EnterIsland();
        world.m_eventManager.TouchEventStart(world.m_eventManager.GetTouchEvent(EventData.EventType.MAP_BOX, box)!);
        Seconds(1);
        Assert.Null(main.pops.Shown<BoxPop>());
        Assert.True(world.IsOperation);
    }

    /// <summary>A fish of 8 to 40 cm.</summary>
    [Theory]
    [InlineData(8, 1, 0)]
    [InlineData(8.01f, 0, 0)]
    [InlineData(38.9f, 0, 0)]
    [InlineData(39, 0, 1)]
    [InlineData(40, 0, 1)]
    public void A_catch_counts_for_all_that_wait_for_it(float size, int smallest, int largest)
    {
        var events = world.m_eventManager;
        events.CheckBattleEvent(Mackerel);
        events.CheckBattleEventMin(Mackerel, size);
        events.CheckBattleEventMax(Mackerel, size);
        Assert.Equal((1, smallest, largest), (States.GetCount(Any), States.GetCount(Smallest), States.GetCount(Largest)));
        Assert.False(events.IsReadyEvent());
    }

    void Begin(int id)
    {
        Assert.True(world.ScriptTriggerEventReady(id));
        world.EventStart(0);
    }

    void Play(int id)
    {
        Begin(id);
        Seconds(1);
        Assert.False(world.IsEvent);
    }
}

/// <summary>Leaves its event open until it is told otherwise.</summary>
public sealed class KEPT_EVENT : EventBase
{
    public int Starts { get; private set; }
    public bool Clears { get; set; }

    public override void EventStart(int eventID)
    {
        base.EventStart(eventID);
        Starts++;
        gameManager.IsEventClear = Clears;
    }
}
