using Engine;
using Game.Event;
using Game.Save;
using Game.World;
using static Game.Save.UserEventData;

namespace Game.Tests.Event;

/// <summary>Events of a story of its own, on the real island.</summary>
public sealed class EventTests : IslandStage
{
    const int First = 900001, Second = 900002, Staged = 900003, Smallest = 900004, Largest = 900005, Any = 900006, Mackerel = 1;

    /// <summary>Category, name, type, tag, premises, deletes, loop, trigger, target, count.</summary>
    const string Story = """
        |900001|0|First||15||||900002|0|6|0|0|0|0||0||||
        |900002|0|Second||15||||900001|0|6|0|0|0|0||0||||
        |900003|0|Staged||15||KEPT|||0|6|0|0|0|0||0||||
        |900004|0|Smallest||15|||||0|10|1|99|0|0||0||||
        |900005|0|Largest||15|||||0|9|1|99|0|0||0||||
        |900006|0|Any||15|||||0|5|1|99|0|0||0||||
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

    void Play(int id)
    {
        Assert.True(world.ScriptTriggerEventReady(id));
        world.EventStart(0);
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
