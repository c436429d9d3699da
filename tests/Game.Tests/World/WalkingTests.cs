using System.Numerics;
using Engine;
using Game.Save;
using Game.World;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Tests.World;

/// <summary>Player, pig and islanders on the real island.</summary>
public sealed class WalkingTests : IslandStage
{
    static readonly Vector2 Beach = new(460, 32), Home = new(0, -100);

    public WalkingTests() => EnterIsland();

    Player Player => world.player;

    void Hold(Key key, float seconds)
    {
        Input.KeyWentDown(key);
        Seconds(seconds);
        Input.KeyWentUp(key);
        Steps(2);
    }

    /// <summary>The squared length of the drag is the speed, from half a unit to seven units a step.</summary>
    [Theory]
    [InlineData(5, 0)]
    [InlineData(12, 2.4f)]
    [InlineData(60, 7)]
    public void The_drag_gives_the_speed(float drag, float speed)
    {
        var start = new Vector2(0, -200);
        Input.PointerPressed(start);
        Steps(2);
        Input.PointerMoved(start + new Vector2(0, -drag));
        Steps(2);
        var from = Player.GetPos();
        Steps(10);
        Assert.Equal(10 * speed, Vector2.Distance(from, Player.GetPos()), 0.1f);
        Input.PointerReleased(start);
    }

    [Fact]
    public void Nobody_walks_in_a_scene_or_by_a_touch_on_a_button()
    {
        world.SetEventMode(true);
        Hold(Key.Down, 0.5f);
        Assert.Equal(Home, Player.GetPos());
        world.SetEventMode(false);

        Input.PointerPressed(new(268, 522));        // settings
        Steps(2);
        Input.PointerMoved(new(100, 0));
        Steps(20);
        Assert.Equal(Home, Player.GetPos());
        Input.PointerReleased(new(100, 0));
    }

    /// <summary>A short push ends before an islander, so that one can talk to him; whoever goes on pushing is led past.</summary>
    [Fact]
    public void One_stops_before_an_islander_and_gets_past_him()
    {
        var npc = world.GetNPC(NpcManager.UMI_ID)!;
        npc.EventInit(10102);
        npc.SetPos(Home + new Vector2(0, -100));
        Steps(2);
        Hold(Key.Down, 0.4f);
        Assert.InRange(Vector2.Distance(Player.GetPos(), npc.GetPos()), 20, 40);
        Assert.Equal(Home.X, Player.GetPos().X, 1f);
        Hold(Key.Down, 1.5f);
        Assert.True(Player.GetPos().Y < npc.GetPos().Y - 60, $"{Player.GetPos()}");
    }

    [Fact]
    public void A_sign_is_read_from_all_sides_and_holds_up_nobody()
    {
        const int sign = 1001;
        world.m_eventManager.SetEvent(sign);
        var thing = world.GetTouchEventPos(EventType.AREA, sign);
        foreach (var (side, key) in ((Vector2, Key)[])[(new(0, -1), Key.Up), (new(0, 1), Key.Down), (new(-1, 0), Key.Right), (new(1, 0), Key.Left)])
        {
            Player.SetPos(thing + side * 110);
            Hold(key, 0.12f);
            Assert.Equal((EventType.AREA, sign), (world.actionsSwitchEvent, main.action.eventID));
            Hold(key, 0.9f);
            Assert.True(Vector2.Dot(Player.GetPos() - thing, side) < -50, $"{Player.GetPos()} from {side}");
        }
    }

    [Fact]
    public void Between_an_islander_and_a_sign_one_uses_what_one_looks_at()
    {
        const int sign = 1001;
        world.m_eventManager.SetEvent(sign);
        Player.SetPos(world.GetTouchEventPos(EventType.AREA, sign) + new Vector2(0, 40));
        var npc = world.GetNPC(NpcManager.UMI_ID)!;
        npc.EventInit(40002);
        npc.SetPos(Player.GetPos() + new Vector2(0, 66));
        foreach (var (looks, offered) in ((Direction, EventType)[])[(Direction.UP, EventType.NPC), (Direction.DOWN, EventType.AREA)])
        {
            Player.SetDirection(looks);
            Steps(2);
            Assert.Equal(offered, world.actionsSwitchEvent);
        }
    }

    [Fact]
    public void Whoever_looks_at_the_water_beside_a_find_fishes()
    {
        const int wrapper = 10206;
        world.m_eventManager.SetEvent(wrapper);
        Player.SetPos(world.GetTouchEventPos(EventType.AREA, wrapper) - new Vector2(64, 0));
        foreach (var (looks, offered) in ((Direction, EventType)[])[(Direction.RIGHT, EventType.AREA), (Direction.DOWN, EventType.FISHING)])
        {
            Player.SetDirection(looks);
            Steps(2);
            Assert.Equal(offered, world.actionsSwitchEvent);
        }
    }

    /// <summary>News and troubles open windows by themselves, also while somebody walks.</summary>
    [Fact]
    public void A_window_that_opens_during_a_drag_stops_the_player()
    {
        Input.PointerPressed(Vector2.Zero);
        Steps(2);
        Input.PointerMoved(new(0, -60));
        Steps(10);
        Assert.NotEqual(Home, Player.GetPos());
        world.mainScene.ReviewPopOpen();
        Steps(2);
        var stopped = Player.GetPos();
        Steps(20);
        Assert.Equal(stopped, Player.GetPos());
        Input.PointerReleased(new(0, -60));
    }

    [Fact]
    public void The_beach_leads_into_the_boat_and_the_pig_comes_along()
    {
        Player.SetPos(Beach);
        Assert.Equal(TileTag.SAND, Player.tileTag);
        Hold(Key.Right, 1);
        Assert.Equal(TileTag.SEA, Player.tileTag);
        Assert.Same(Player.GetPigPoint(), world.pig.Object.Parent);
        Assert.True(Player.IsCast);

        Hold(Key.Left, 2);
        Assert.NotEqual(TileTag.SEA, Player.tileTag);
        Assert.InRange(Vector2.Distance(Player.GetPos(), world.pig.GetPos()), 1, 300);
        Seconds(1);
        Assert.InRange(Vector2.Distance(Player.GetPos(), world.pig.GetPos()), 1, 70);

        for (int i = 0; i < 8; i++)                 // to and fro at the water's edge: every leap ends on the ground
        {
            Player.SetPos(Beach + new Vector2(i % 2 * 300, 0));
            Steps(5);
        }
        Seconds(1);
        Assert.Equal(Player.GetPos().X, Player.Object.All<Image>().First(image => image.Object.Name == "m_body").Object.World.X);
        Assert.Equal(Player.GetPos().Y, Player.Object.All<Image>().First(image => image.Object.Name == "m_body").Object.World.Y, 2f);
    }

    [Fact]
    public void A_pig_left_far_behind_leaps()
    {
        User.achieveData.Load();       // what happens before a save is first read counts for nothing
        world.pig.SetPos(Player.GetPos() + new Vector2(0, 60));
        Steps(2);
        Assert.Equal(0, User.achieveData.GetAchieveCount(AchieveType.PIG_LEAVE));
        world.pig.SetPos(Player.GetPos() + new Vector2(-760, 0));
        Steps(2);
        Assert.Equal(1, User.achieveData.GetAchieveCount(AchieveType.PIG_LEAVE));
        Assert.InRange(Vector2.Distance(Player.GetPos(), world.pig.GetPos()), 40, 60);
    }

    [Fact]
    public void What_a_scene_asks_for_plays_in_order()
    {
        var npc = world.GetNPC(NpcManager.UMI_ID)!;
        npc.SetActive(true);
        npc.SetPos(Home);
        npc.SetDirection(Direction.LEFT, 1);
        npc.StartMoveAnime(Home.X, Home.Y - 200, 2);
        Assert.Equal(0.8f, npc.StartJumpAnime(2, false), 3);
        Seconds(0.9f);
        Assert.Equal(Direction.DOWN, npc.direction);
        Seconds(0.2f);
        Assert.True(npc.isMoveAnime);
        Seconds(2);
        Assert.Equal((Home + new Vector2(0, -200), false), (npc.GetPos(), npc.isMoveAnime));

        Seconds(1);
        Assert.Equal(0.8f, npc.StartRollAnime(2), 3);
        Assert.Equal(0.9f, npc.StartShakeHeadAnime(1), 3);
        Seconds(2);
        Assert.Equal(Direction.DOWN, npc.direction);

        npc.StartMoveAnime(0, 0, 5);
        Seconds(1);
        npc.KillAnime();
        Assert.False(npc.isMoveAnime);
    }

    /// <summary>The story goes first, then the older event; what is over frees the next.</summary>
    [Fact]
    public void An_islander_stands_for_the_event_that_counts()
    {
        const int special = 11107, later = 11104, story = 10102;
        var npc = world.GetNPC(NpcManager.UMI_ID)!;
        foreach (int id in (int[])[special, later, story]) npc.EventInit(id);
        Assert.Equal(story, npc.GetNowEventID());
        Assert.True(npc.Active);
        npc.EventEnd(story);
        Assert.Equal(later, npc.GetNowEventID());
        npc.EventEnd(later);
        npc.EventEnd(special);
        Assert.Equal((-1, false), (npc.GetNowEventID(), npc.Active));
    }

    [Fact]
    public void A_door_leads_in_and_out_again()
    {
        const int door = 10011, house = 1001;
        Player.SetPos(world.GetTouchEventPos(EventType.WARP, door));
        Hold(Key.Up, 0.3f);
        Assert.Equal((EventType.WARP, door), (world.actionsSwitchEvent, main.action.eventID));
        world.TargetEventStart();
        Steps(3);
        Assert.False(world.IsOperation);
        Seconds(2.5f);
        Assert.Equal((house, true, false), (world.nowAreaID, world.IsOperation, world.IsEvent));

        Hold(Key.Down, 2);
        Seconds(2);
        Assert.True(world.IsOutSide);
        Assert.Equal(world.GetTouchEventPos(EventType.WARP, door), User.systemData.GetStartPos());
    }

    /// <summary>Opened by what came before, overtaken by what came after; two that delete each other end as well.</summary>
    [Fact]
    public void Events_open_and_end_each_other()
    {
        var (events, states) = (world.m_eventManager, User.eventData);
        const int first = 10101, next = 10102, overtaken = 18003;
        events.CheckAllEventState();
        Assert.Equal(UserEventData.EventState.NOT_OCCURRING, states.GetEventState(next));
        Assert.Equal(UserEventData.EventState.READY, states.GetEventState(overtaken));

        states.SetEventState(first, UserEventData.EventState.COMPLETE);
        events.CheckAllEventState();
        Assert.Equal(UserEventData.EventState.READY, states.GetEventState(next));
        Assert.NotNull(events.GetEvent(next));

        states.SetEventState(next, UserEventData.EventState.COMPLETE);
        events.CheckAllEventState();
        Assert.Equal(UserEventData.EventState.DELET, states.GetEventState(overtaken));
        Assert.Null(events.GetEvent(overtaken));
    }

    [Fact]
    public void Who_closes_the_game_stands_there_the_next_time()
    {
        world.m_player.SetPos(new(60, -260));
        Steps(5);
        App.TellQuitting();
        Assert.Equal(world.m_player.GetPos(), User.systemData.GetStartPos());
    }
}
