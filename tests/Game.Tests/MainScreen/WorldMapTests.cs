/*
 * Drives the world map popup with simulated pointer input and checks which pins it offers, when a
 * jump is refused and how the chart drags and zooms. The constructor brings the story to a fixed
 * point, enters the island and closes the popups, so the tests share one starting state. A test
 * opens the map, acts through Touch or JumpHome, and then reads the shown popups, the player's
 * position or the bounds of the picture. Simulated time has to pass between an input and its
 * check, which is why Steps and Seconds stand between them.
 */
using System.Numerics;
using Engine;
using Game.MainScreen;
using Game.Popups.ItemsMap;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.Ui;
using Game.World;

namespace Game.Tests.MainScreen;

/// <summary>The map of the world: where it lets one jump, and how it follows the hand.</summary>
public sealed class WorldMapTests : IslandStage
{
    const int OpeningQuest = 10000, BridgeDown = 10311, Exam = 14661;

    public WorldMapTests()
    {
        // Filtering the existing IDs skips the gaps in the range. Events above 10311, such as
        // 10401 and 17008, stay open for a test to finish.
        Finish(Master.eventData.GetEventIDList().Where(id => id is >= OpeningQuest and <= BridgeDown));
        EnterIsland();
        main.pops.CloseAll();
        Seconds(0.5f);
    }

    MapPop Map => main.pops.Get<MapPop>();
    /// <summary>
    /// Found by its place in the hierarchy, not by name, so rearranging the objects under the first
    /// draggable breaks the tests that read it.
    /// </summary>
    GameObject Picture => Map.Object.All<MultiDraggable>()[0].Object.Below[0].Below[0];
    /// <summary>
    /// New targets are made at each reading, so the names follow changes to the save within one
    /// test.
    /// </summary>
    string[] Pins => [.. new JumpTargets(main.gameManager).Open().Select(target => target.Name)];

    [Fact]
    public void A_pin_comes_when_its_place_has_been_seen_and_the_story_has_opened_it()
    {
        Assert.Equal(["Home"], Pins);
        // Five visits add only three pins: area 25 has been seen but is not open yet, and 62 has
        // no name yet.
        foreach (int id in (int[])[4, 8, 25, 62, 1501]) User.systemData.AddVisitedAreaID(id);
        Assert.Equal(["Mart1", "Stone1", "Lighthouse", "Home"], Pins);
        Assert.False(JumpTargets.IsOpen(25));
        Assert.False(JumpTargets.IsNamed(62));

        Finish(10401);
        Finish(17008);
        User.areaUnlockData.SetUnlock(31);
        Assert.Contains("Mart2", Pins);
        Assert.True(JumpTargets.IsOpen(25));
        Assert.True(JumpTargets.IsNamed(62));
    }

    [Fact]
    public void A_jump_counts_once_and_closes_what_the_map_was_opened_from()
    {
        main.gameManager.ChangeArea(1101);
        main.gameManager.player.SetPos(AreaManager.INSIDE_POS);
        main.SumapoPopOpen();
        OpenMap();
        // Multiplying by MAP_SCALE turns the marker's place on the chart back into world
        // coordinates, which may be up to 200 units off.
        Assert.True(Vector2.Distance(Part("playerBase").Anchored * MapPop.MAP_SCALE, new(-5450, -64)) < 200, "who is in a room shows at its door");

        JumpHome();
        Assert.True(main.gameManager.IsOutSide);
        Assert.Equal(new(0, -100), main.gameManager.player.GetPos());
        // Opening through MapPopOpen leaves the count of openings at 0, while the jump adds one to
        // its own.
        Assert.Equal((1, 0), (User.achieveData.GetAchieveCount(AchieveType.MAP_JUMP), User.achieveData.GetAchieveCount(AchieveType.MAP_OPEN)));
        Assert.Null(main.pops.Shown<MapPop>());
        Assert.Null(main.pops.Shown<SumapoPop>());
    }

    [Fact]
    public void Nobody_jumps_out_of_an_exam()
    {
        main.gameManager.player.SetPos(0, -400);
        OpenMap();
        // The exam starts after the map is open, so the refusal must come from a check at the jump
        // itself. The question popup still appears, as JumpHome needs it.
        User.eventData.ResetEventState(Exam, UserEventData.EventState.START);
        JumpHome();
        Assert.NotNull(main.pops.Shown<ActionErrorPop>());
        Assert.Equal(new(0, -400), main.gameManager.player.GetPos());
    }

    [Fact]
    public void Nobody_jumps_out_of_the_mine()
    {
        world.ChangeMiningArea(1);
        main.MapPopOpen();
        JumpHome();
        Assert.True(world.IsMining);
        Assert.NotNull(main.pops.Shown<ActionErrorPop>());
    }

    [Fact]
    public void A_map_that_is_closing_asks_for_no_jump()
    {
        main.gameManager.player.SetPos(0, -400);
        OpenMap();
        var pin = Part("Home").Bounds.Centre;
        Input.PointerPressed(pin);
        Steps(2);
        // The pointer goes down on an open map and up on a closing one. Without the closing this
        // would be a tap on the pin.
        Map.Close();
        Input.PointerReleased(pin);
        Seconds(0.5f);
        Assert.Null(main.pops.Shown<MapJumpPop>());
    }

    [Fact]
    public void A_drag_from_a_pin_moves_the_chart_which_springs_back_from_beyond_its_edge()
    {
        OpenMap();
        var (pin, before) = (Part("Home").Bounds.Centre, Picture.Local);
        Touch(pin, pin + new Vector2(60, 0));
        Assert.Null(main.pops.Shown<MapJumpPop>());
        Assert.True(Picture.Local.X >= before.X + 60);

        // Three drags of 500 would move the chart by 1500, yet its left edge may end only 1 to 100
        // units inside its resting place at -320.
        for (int i = 0; i < 3; i++) Touch(new(-300, 0), new(200, 0));
        Assert.InRange(Picture.Bounds.Min.X, -319, -220);
        Seconds(3);
        Assert.Equal(-320, Picture.Bounds.Min.X, 0.5);
    }

    /// <summary>
    /// The goal's place on the screen, counted from the middle of the map. On the lower right is the panel with the zoom slider. The mark of a goal just
    /// below the map's head is hidden by that.
    /// </summary>
    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(200, -275, false)]
    [InlineData(278, -50, false)]
    [InlineData(278, -275, true)]
    [InlineData(278, -400, true)]
    [InlineData(400, 0, true)]
    [InlineData(0, 430, true)]
    public void A_pointer_shows_the_way_to_a_goal_that_is_out_of_sight_or_covered(float x, float y, bool isPointedTo)
    {
        OpenMap();
        var view = Map.Object.All<MultiDraggable>()[0];
        view.setScale(view.SCALE_MAX);
        var goal = MapPlaces.Quests(world, size: 1).Last(quest => quest.Label is not null).At / MapPop.MAP_SCALE;
        // Dividing by the scale turns screen units into chart units. For (200, -275) the view is
        // centred so that the goal appears 200 to the right of the middle and 275 below it.
        view.setPosition(goal - new Vector2(x, y) / view.SCALE_MAX);
        Steps(2);
        Assert.Equal(isPointedTo, Part("Goal").Active);
        const float arrow = 20;
        // The margin of 20 leaves room for the arrow around the pointer, so that neither touches
        // the slider.
        if (isPointedTo) Assert.False(Part("Goal").Bounds.Grow(arrow).Overlaps(Part("Slider").Bounds));
    }

    [Fact]
    public void The_wheel_keeps_what_is_under_the_pointer_and_stops_where_the_slider_does()
    {
        OpenMap();
        var player = Part("playerBase");
        // The hand rests for 10 steps so that the chart is not still gliding when the player's
        // place is read below.
        Touch(new(-200, 0), new(-100, 100), rest: 10);
        var at = player.World;
        Input.PointerMoved(at);
        // Twenty turns are more than the range allows, so the scale must stop at its upper end,
        // 1.35. The slider then leads to the lower end, 0.35.
        Input.WheelTurned(20);
        Seconds(1);
        Assert.Equal(1.35f, Picture.Scale.X);
        Assert.True(Vector2.Distance(at, player.World) < 1);

        var slider = Part("Slider").Bounds.Centre;
        Touch(slider, slider - new Vector2(0, 300));
        Assert.Equal(0.35f, Picture.Scale.X);
    }

    /// <summary>
    /// Takes the first match in the map and throws if there is none, so a renamed object fails here
    /// and not in a later check.
    /// </summary>
    GameObject Part(string name) => Map.Object.All<Component>().First(part => part.Object.Name == name).Object;

    void OpenMap()
    {
        main.MapPopOpen();
        Seconds(0.5f);
    }

    void JumpHome()
    {
        // Zooming out brings the Home pin within reach. Its place is read only after the wait,
        // since zooming moves it.
        Map.Zoom(-10);
        Seconds(0.5f);
        var pin = Part("Home").Bounds.Centre;
        Touch(pin, pin);
        Seconds(0.5f);
        // Sets the button flag directly instead of tapping the button. If the tap on the pin
        // opened no question, this line throws.
        main.pops.Shown<MapJumpPop>()!.onButtonFlag = MapJumpPop.BtnMove;
        Seconds(3);
    }

    /// <param name="rest">Steps for which the hand stands still before it lets go.</param>
    static void Touch(Vector2 from, Vector2 to, int rest = 0)
    {
        // Moves in five equal parts with a step before each, so the drag is spread over time. With
        // equal ends, as in JumpHome, it is a tap.
        Input.PointerPressed(from);
        for (int i = 1; i <= 5; i++)
        {
            Steps(1);
            Input.PointerMoved(Vector2.Lerp(from, to, i / 5f));
        }
        Steps(1 + rest);
        Input.PointerReleased(to);
        Steps(2);
    }
}
