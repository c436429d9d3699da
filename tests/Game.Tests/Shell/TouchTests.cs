using System.Numerics;
using Engine;

namespace Game.Tests.Shell;

/// <summary>Touches reach those who listen, from the front to the back.</summary>
public sealed class TouchTests : IDisposable
{
    readonly List<string> heard = [];

    public TouchTests()
    {
        Loop.Reset();
        App.IsPlay = true;
        Steps(3);
    }

    static MyClickManager Clicks => MyClickManager.Instance;

    public void Dispose() => Loop.Reset();

    [Fact]
    public void Only_the_front_one_hears_unless_it_passes_touches_on()
    {
        var back = Listener("back", 0);
        var front = Listener("front", 0);
        Tap(0);
        Assert.Equal(["front DOWN", "front CLICK", "front UP"], heard);

        heard.Clear();
        Clicks.setIsBubbleEvent(front, true);
        Tap(0);
        Assert.Equal(["front DOWN", "back DOWN", "front CLICK", "front UP", "back CLICK", "back UP"], heard);

        heard.Clear();
        Picture("cover", 0);            // takes touches and does not listen
        Tap(0);
        Assert.Empty(heard);
        Assert.True(back.IsAlive);
    }

    [Fact]
    public void A_press_that_slides_away_is_no_click()
    {
        Listener("a", 0);
        Listener("b", 200);
        Input.PointerPressed(new(0, 0));
        Steps(1);
        Input.PointerMoved(new(200, 0));
        Steps(2);
        Input.PointerReleased(new(200, 0));
        Steps(1);
        Assert.Equal(["a DOWN", "b OVER", "a OUT", "b OVER", "a OUT", "a OUT"], heard);
    }

    [Fact]
    public void A_locked_button_hears_nothing_and_lets_nothing_through()
    {
        Listener("back", 0);
        var front = Listener("front", 0);
        Clicks.SetMouseEnable(front, false);
        Tap(0);
        Assert.Empty(heard);

        Clicks.SetMouseEnable(front, true);
        Tap(0);
        Assert.Contains("front CLICK", heard);
    }

    [Fact]
    public void Callbacks_may_remove_themselves_and_destroy_their_object()
    {
        var first = Listener("first", 0);
        Clicks.addEventListener(first, _ => Clicks.removeEventListener(first));
        Tap(0);
        Tap(0);
        Assert.Equal(["first DOWN"], heard);

        heard.Clear();
        var gone = Listener("gone", 200);
        Clicks.setIsBubbleEvent(gone, true);
        Clicks.addEventListenerDown(gone, _ => gone.Destroy());
        Tap(200);
        Assert.Empty(heard);
        Clicks.removeEventListenerAll();
        Tap(0);
        Assert.Empty(heard);
    }

    [Fact]
    public void One_callback_tells_its_objects_apart_by_their_keys()
    {
        List<(int, int, float)> keys = [];
        foreach (int key in (int[])[3, 7])
        {
            var button = Picture("button", key * 40);
            Clicks.addEventListener(button, e => keys.Add((Clicks.getKey(e), Clicks.getKeySUB(e), e.x)));
            Clicks.setKey(button, key);
        }
        Tap(120);
        Tap(280);
        Assert.Equal([(3, 0, 120f), (7, 0, 280f)], keys);
    }

    GameObject Listener(string name, float x)
    {
        var o = Picture(name, x);
        foreach (var type in Enum.GetValues<MouseEventType>())
            if (type != MouseEventType.MOUSE_MOVE) Clicks.addEventListener(type, o, _ => heard.Add($"{name} {$"{type}".Replace("MOUSE_", "")}"));
        return o;
    }

    static GameObject Picture(string name, float x)
    {
        var o = new GameObject(name) { Anchored = new(x, 0), Size = new Vector2(60) };
        o.Add<Image>().Hit = true;
        return o;
    }

    static void Tap(float x)
    {
        Input.PointerPressed(new(x, 0));
        Steps(1);
        Input.PointerReleased(new(x, 0));
        Steps(2);
    }

    static void Steps(int count)
    {
        for (int i = 0; i < count; i++) Loop.Step();
    }
}
