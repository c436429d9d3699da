using System.Numerics;
using Engine;
using Game.Ui;

namespace Game.Tests.Ui;

public sealed class WidgetTests : IDisposable
{
    public WidgetTests()
    {
        Loop.Reset();
        App.IsPlay = true;
        Steps(2);
    }

    public void Dispose()
    {
        Loop.Reset();
        GC.SuppressFinalize(this);
    }

    [Fact]
    public void A_held_button_repeats_faster_and_faster_and_once_more_when_it_is_let_go()
    {
        var button = new GameObject("plus") { Size = new(100, 100) };
        button.Add<Group>().Canvas = true;
        List<int> calls = [];
        double start = 0;
        ButtonManager.AddEventListener(button, _ => calls.Add((int)Math.Round((Clock.Now - start) * 100)), "");
        ButtonManager.SetInterval(button, 0.4f);

        Input.PointerPressed(Vector2.Zero);
        Steps(1);
        start = Clock.Now;
        Steps(59);
        Assert.Equal([40, 57, 67, 77, 87, 97], calls);
        Input.PointerReleased(Vector2.Zero);
        Steps(1);
        Assert.Equal(7, calls.Count);
    }

    [Fact]
    public void A_button_gives_way_to_a_drag_and_to_a_finger_that_left_it()
    {
        var button = new GameObject("buy") { Size = new(100, 100) };
        button.Add<Group>().Canvas = true;
        int calls = 0;
        ButtonManager.AddEventListener(button, _ => calls++, "");
        Touch(new Vector2(0, 1));
        Assert.Equal(1, calls);

        Touch(new Vector2(300, 0), Vector2.Zero);       // away and back
        Assert.Equal(1, calls);

        ButtonManager.SetLimitDistance(button, 5);
        Touch(new Vector2(0, 1));
        Touch(new Vector2(0, 4));
        Assert.Equal(2, calls);
    }

    [Fact]
    public void A_list_that_was_hidden_under_the_finger_moves_again_when_it_is_back()
    {
        var window = new GameObject("list") { Size = new(100, 200) };
        window.Add<Group>().Canvas = true;
        new GameObject("row", window) { Size = new(100, 50) }.Add<TestRow>();
        var list = window.Add<MyInfiniteScroller>();
        list.Reset(50, toTop: true);
        Input.PointerPressed(Vector2.Zero);
        Steps(2);
        window.Active = false;
        Input.PointerReleased(Vector2.Zero);
        Steps(2);

        window.Active = true;
        Steps(1);
        Input.WheelTurned(-1);
        Steps(30);
        Assert.NotEqual(0, list.Percent);
    }

    [Theory]
    [InlineData(NumFont.FontAnchor.CENTER, -22, 0, 22)]
    [InlineData(NumFont.FontAnchor.LEFT, -54, -32, -10)]
    [InlineData(NumFont.FontAnchor.RIGHT, 10, 32, 54)]
    public void Digits_stand_about_before_or_behind_their_place(NumFont.FontAnchor anchor, params int[] places)
    {
        var font = new GameObject("number").Add<TestNumber>();
        font.SetOfset(2);
        font.SetAnchor(anchor);
        font.SetNum(123);
        Assert.Equal(places, font.Places);
        font.SetNum(0);
        Assert.Single(font.Places);
    }

    [Fact]
    public void A_switch_keeps_the_numbers_of_its_things()
    {
        var owner = new GameObject("poses").Add<SwitchObj>();
        Assert.False(owner.SwitchDisplay(0));
        GameObject one = new("one", owner.Object), two = new("two", owner.Object), three = new("three", owner.Object);
        Assert.Equal([0, 1], [owner.AddObj(one), owner.AddObj(two)]);
        owner.RemoveObj(0);
        Assert.Equal(2, owner.AddObj(three));
        Assert.True(owner.SwitchDisplay(99));
        Assert.Equal((false, false, true), (one.Active, two.Active, three.Active));
        owner.SwitchDisplay(1);
        Assert.Equal((false, true, false), (one.Active, two.Active, three.Active));
    }

    static void Touch(params Vector2[] way)
    {
        Input.PointerPressed(Vector2.Zero);
        Steps(1);
        foreach (var at in way)
        {
            Input.PointerMoved(at);
            Steps(2);
        }
        Input.PointerReleased(way[^1]);
        Steps(2);
    }

    static void Steps(int count)
    {
        for (int i = 0; i < count; i++) Loop.Step();
    }

    sealed class TestNumber : NumFont
    {
        public int[] Places => [.. m_imageList.Where(image => image.Active).Reverse().Select(image => (int)image.Object.X)];

        protected override void Awake()
        {
            (m_image, m_numSprite, FONT_W) = (new GameObject("digit", Object).Add<Image>(), [.. new Sprite?[10]], 20);
            base.Awake();
        }
    }

    sealed class TestRow : Component, INode
    {
        public void OnUpdateData(int index, int range) => Active = index < range;
    }
}
