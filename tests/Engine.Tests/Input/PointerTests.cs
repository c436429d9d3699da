/*
 * Feeds pointer and key events into the static Input, steps the loop, and checks the phases,
 * positions, keys and hits that come out. Events wait for a step to take them up, so the event
 * tests queue first, then step, then look. The hit tests lay out plates of 100 by 100 and ask
 * Input.Hits directly, which lists the front-most first.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class PointerTests : Stage
{
    static readonly Vector2 Here = new(10, 20), There = new(50, 60);

    [Fact]
    public void A_click_within_one_step_is_seen_whole()
    {
        Input.PointerPressed(Here);
        Input.PointerReleased(There);
        // Four events before the first step need four steps, one phase in each; taken together
        // they would hide both clicks. The fifth step shows the pointer at rest.
        Input.PointerPressed(There);
        Input.PointerReleased(There);
        Assert.Equal([(Phase.Began, Here), (Phase.Ended, There), (Phase.Began, There), (Phase.Ended, There), (Phase.None, There)], Seen(5));
    }

    [Fact]
    public void A_press_is_told_where_it_came_and_held_at_rest()
    {
        Input.PointerMoved(There);
        Input.PointerPressed(Here);
        // The move must not shift the press before it: Began keeps Here, and There shows from the
        // next step.
        Input.PointerMoved(There);
        Assert.Equal([(Phase.Began, Here), (Phase.Held, There), (Phase.Held, There)], Seen(3));
        Input.LetGo();
        Assert.Equal([(Phase.Ended, There), (Phase.None, There)], Seen(2));
        Input.PointerReleased(Here);
        Assert.Equal([(Phase.None, Here)], Seen(1));
    }

    [Fact]
    public void A_key_lasts_a_step_however_short()
    {
        Input.KeyWentDown(Key.A);
        Input.KeyWentUp(Key.A);
        // Down, up and down again before a single step: the first press gets that step, the second
        // waits for the next.
        Input.KeyWentDown(Key.A);
        Steps(1);
        Assert.True(Input.Pressed(Key.A) && Input.Holds(Key.A));
        Steps(1);
        Assert.True(Input.Pressed(Key.A), "the second press came in the next step");
        Input.KeyWentDown(Key.A);               // the keyboard repeats
        Steps(1);
        Assert.True(!Input.Pressed(Key.A) && Input.Holds(Key.A));
        Input.LetGo();
        Steps(1);
        Assert.False(Input.Holds(Key.A));
    }

    [Fact]
    public void Hits_come_as_drawn_the_front_most_first()
    {
        var low = Plate("low");
        var high = Plate("high", order: 5);
        var middle = Plate("middle");
        var window = Plate("window");
        window.Add<Group>();
        Plate("inside", window, order: 9);
        Plate("last");
        // A group orders its content by itself: inside has order 9 but stays with window, and so
        // comes after high with its 5.
        Assert.Equal("high last inside window middle low", Names());

        // Disabling the group takes out window itself as well as what stands inside it.
        window.Get<Group>()!.Enabled = false;
        Assert.Equal("high last middle low", Names());
        high.Active = false;
        middle.Get<Image>()!.Enabled = false;
        low.Index = 99;
        Assert.Equal("low last", Names());
        low.Get<Image>()!.Alpha = 0;
        low.Get<Image>()!.Hit = false;
        Assert.Equal("last", Names());
    }

    [Fact]
    public void A_group_that_clips_cuts_hits_too()
    {
        var view = new GameObject { Size = new(40, 40) };
        view.Add<Group>().Clip = true;
        var row = Plate("row", view);
        // The row spans -20 to 80 in y and the view -20 to 20, so 25 lies on the row but outside
        // the view.
        row.Y = 30;
        Assert.Equal([row], Input.Hits(new(0, 10)));
        Assert.Empty(Input.Hits(new(0, 25)));
    }

    [Fact]
    public void Things_of_the_world_are_touched_where_the_camera_shows_them()
    {
        Camera.Main.Object.World = new(1000, 0);
        var eye = new GameObject("eye") { World = new(1000, 0) }.Add<VirtualCamera>();
        // At this size 200 world units show as 100 canvas units, so the house covers 75 to 125. At
        // full size it would begin at 150 and be missed.
        eye.Size = 1120;
        eye.Snap();
        var house = Plate("house");
        house.World = new(1200, 0);
        var layer = new GameObject("UILayer");
        layer.Add<Group>().Canvas = true;
        var button = Plate("button", layer);
        Steps(2);
        Assert.Equal([house], Input.Hits(new(100, 0)));
        Assert.Equal([button], Input.Hits(Vector2.Zero));
    }

    [Fact]
    public void Looking_for_what_lies_under_the_pointer_allocates_nothing()
    {
        for (int i = 0; i < 50; i++) Plate("plate").Add<Button>();
        Input.PointerMoved(Here);
        // These steps warm up whatever is made once; only the next hundred are measured.
        Steps(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Steps(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    [Fact]
    public void Small_buttons_take_hits_on_56_units_and_turned_ones_where_they_lie()
    {
        var small = Plate("small");
        small.Size = new(20, 20);
        Assert.Empty(Input.Hits(new(27, -27)));
        // The button widens the reach from 10 to 28 units on either side of the middle, so 27 hits
        // and 29 misses.
        small.Add<Button>();
        Assert.Single(Input.Hits(new(27, -27)));
        Assert.Empty(Input.Hits(new(29, 0)));
        small.Destroy();

        var bar = Plate("bar");
        bar.Size = new(200, 60);
        bar.Angle = 90;
        // Turned upright, the bar reaches 100 units up and down but only 30 sideways.
        Assert.Single(Input.Hits(new(0, 90)));
        Assert.Empty(Input.Hits(new(90, 0)));
    }

    [Fact]
    public void A_key_presses_the_middle_of_its_button_unless_something_lies_over_it()
    {
        var button = Plate("close");
        button.Anchored = There;
        button.Add<Button>().Key = Key.Escape;
        Input.PointerMoved(Here);
        Input.KeyWentDown(Key.Escape);
        // The key plays a press at There although the mouse rests at Here; once it is over, the
        // position goes back to the mouse.
        Assert.Equal([(Phase.Began, There), (Phase.Held, There)], Seen(2));
        Input.KeyWentUp(Key.Escape);
        Assert.Equal([(Phase.Ended, There), (Phase.None, Here)], Seen(2));

        // The cover fills the canvas and is made later, so it lies in front of the button's
        // middle.
        Plate("cover").Size = new(640, 1120);
        Input.KeyWentDown(Key.Escape);
        Assert.Equal([(Phase.None, Here)], Seen(1));
    }

    [Fact]
    public void A_button_swells_under_the_mouse_and_gives_way_when_pressed()
    {
        var button = Plate("ok").Add<Button>();
        Input.PointerMoved(new(1, 1));
        Steps(6);
        Assert.Equal(1.03f, button.Swell, 3);
        Input.PointerPressed(new(1, 1));
        Steps(1);
        Assert.Equal(0.95f, button.Swell, 3);
        Input.PointerReleased(new(1, 1));
        Steps(3);
        // A press shrinks the button within one step, but the way back is slower: after three
        // steps it is still between the two sizes.
        Assert.InRange(button.Swell, 0.96f, 1.02f);
        Input.PointerMoved(new(300, 300));
        Steps(8);
        Assert.Equal(1, button.Swell, 3);
        button.Interactable = false;
        Input.PointerMoved(new(1, 1));
        Steps(6);
        Assert.Equal(1, button.Swell, 3);
        Assert.Equal(Vector2.One, button.Object.Scale);
    }

    static (Phase, Vector2)[] Seen(int steps)
    {
        var seen = new (Phase, Vector2)[steps];
        for (int i = 0; i < steps; i++)
        {
            Loop.Step();
            seen[i] = (Input.Phase, Input.Position);
        }
        return seen;
    }

    static string Names() => string.Join(" ", Input.Hits(Vector2.Zero).Select(o => o.Name));

    static GameObject Plate(string name, GameObject? parent = null, int order = 0)
    {
        var o = new GameObject(name, parent) { Size = new(100, 100) };
        var image = o.Add<Image>();
        image.Hit = true;
        image.Order = order;
        return o;
    }
}
