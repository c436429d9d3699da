using System.Runtime.CompilerServices;

namespace Engine.Tests;

/// <summary>Looks at single pixels of captures: "#FF0000FF" is red, "#00000000" nothing.</summary>
public sealed class PixelTests : Stage
{
    const string Red = "#FF0000FF", Green = "#00FF00FF", Blue = "#0000FFFF", White = "#FFFFFFFF", Ground = "#0F204AFF";

    public PixelTests()
    {
        Content.Painter = new Paints();
        Sort.Layers = ["Map/Ground", "Map/Front"];
    }

    [Fact]
    public void Pictures_lie_where_their_objects_are()
    {
        var parent = new GameObject { Anchored = new(100, 200), Angle = 90, Scale = new(2, 1) };
        Image("halves 20x10", parent);                          // twice as long, turned: red below, green above
        var mirrored = Image("halves 20x10", null, -100, 0);
        mirrored.Mirrored = true;
        var filled = Image("red 40x20", null, 0, -100);
        filled.Fill = 0.25f;
        var tiled = Image("halves 20x10", null, 0, -200, 60, 10);
        tiled.Tiled = true;

        var picture = Take();
        Assert.Equal([Red, Green, Ground], Colors(picture, (100, 190), (100, 210), (110, 200)));
        Assert.Equal([Green, Red], Colors(picture, (-105, 0), (-95, 0)));
        Assert.Equal([Red, Ground], Colors(picture, (-15, -100), (-5, -100)));
        Assert.Equal([Red, Green, Red, Green, Red, Green], Colors(picture, (-25, -200), (-15, -200), (-5, -200), (5, -200), (15, -200), (25, -200)));
    }

    [Fact]
    public void Empty_margins_of_a_picture_are_left_out_and_nothing_moves()
    {
        Image("corner 40x40", null);
        Image("corner 40x40", null, -100, 0).Mirrored = true;
        Image("corner 40x40", null, 100, 0).Fill = 0.6f;
        Image("corner 40x40", null, 0, 100, 80, 80).Object.Angle = 90;         // twice as large, turned: to the upper left

        var picture = Take();
        Assert.Equal([Ground, Red, Red, Ground], Colors(picture, (-1.5f, 1.5f), (0.5f, 0.5f), (9.5f, 9.5f), (10.5f, 9.5f)));
        Assert.Equal([Ground, Red, Red, Ground], Colors(picture, (-98.5f, 1.5f), (-100.5f, 0.5f), (-109.5f, 9.5f), (-110.5f, 9.5f)));
        Assert.Equal([Red, Ground], Colors(picture, (103.5f, 5), (104.5f, 5)));
        Assert.Equal([Ground, Red, Red, Ground], Colors(picture, (3, 103), (-3, 103), (-17, 117), (-23, 117)));
    }

    [Theory]
    [InlineData(100, 60, 9, 11)]            // edges of 10 keep their size
    [InlineData(100, 15, 4, 6)]             // lower than the picture: half as wide
    [InlineData(16, 60, 7, -1)]             // no room for both: half of it each, and no middle
    public void Edges_are_not_stretched(int width, int height, int blue, int white)
    {
        Image("frame 30x30", null, 0, 0, width, height);
        var picture = Take();
        Assert.Equal(Blue, At(picture, -width / 2f + blue, 0));
        Assert.Equal(Blue, At(picture, width / 2f - blue, 0));
        if (white < 0) return;
        Assert.Equal(White, At(picture, -width / 2f + white, 0));
        Assert.Equal(White, At(picture, width / 2f - white, 0));
    }

    [Fact]
    public void Order_goes_by_number_then_tree_then_ground_line()
    {
        var map = new GameObject("map");
        map.Add<Group>();
        var tree = Sorted("green 20x20", map, 0, -10);
        var person = Sorted("red 20x20", map, 0, 0);
        var floor = Image("blue 20x20", map);
        Assert.Equal(Green, At(Take(), 0, -5));                 // the lower one in front
        person.Sort!.Foot = -20;
        Assert.Equal(Red, At(Take(), 0, -5));
        tree.Sort!.Layer = "Map/Front";
        Assert.Equal(Green, At(Take(), 0, -5));
        tree.Active = person.Active = false;
        var over = Image("green 20x20", map);
        Assert.Equal(Green, At(Take(), 0, 0));
        floor.Order = 1;
        Assert.Equal(Blue, At(Take(), 0, 0));
        over.Object.Active = false;
    }

    [Fact]
    public void What_comes_into_an_empty_part_of_the_tree_later_shows()
    {
        var empty = new GameObject("room", new GameObject("map"));
        Assert.Equal(Ground, At(Take(), 0, 0));
        var figure = new GameObject("figure");
        var image = Image("red 20x20", figure);
        figure.SetParent(empty);
        Assert.Equal(Red, At(Take(), 0, 0));
        image.Object.Add<Sort>();
        Image("green 10x10", image.Object);                     // the picture is no longer all that its object shows
        Assert.Equal([Green, Red], Colors(Take(), (0, 0), (8, 0)));
    }

    [Fact]
    public void The_interface_stands_over_the_world_and_still()
    {
        var ui = new GameObject("ui");
        ui.Add<Group>().Canvas = true;
        Image("green 20x20", ui);
        Sorted("red 40x40", null, 50, 0);
        new GameObject("eye") { Anchored = new(50, 0) }.Add<VirtualCamera>().Size = 280;
        new GameObject("camera").Add<Camera>();
        Steps(1);
        Assert.Equal([Green, Red, Red, Ground], Colors(Take(), (0, 0), (15, 0), (38, 0), (42, 0)));
    }

    [Fact]
    public void A_group_fades_clips_and_has_holes()
    {
        var group = new GameObject("cover") { Size = new(100, 100) }.Add<Group>();
        Image("red 200x200", group.Object);
        var behind = Image("green 200x200");
        behind.Object.Index = 0;
        group.Clip = true;
        Assert.Equal([Red, Green], Colors(Take(), (45, 45), (55, 45)));

        var hole = Image("white 20x20", group.Object, 30, 0);
        hole.Hole = true;
        Assert.Equal([Red, Green, Green], Colors(Take(), (0, 0), (30, 0), (55, 0)));

        group.Alpha = 0.5f;
        Assert.Equal(["#808000FF", Green], Colors(Take(), (0, 0), (30, 0)), Near);
        group.Enabled = false;
        Assert.Equal(Green, At(Take(), 0, 0));
    }

    [Fact]
    public void A_capture_shows_and_hides_for_itself_alone()
    {
        var card = new GameObject("card") { Anchored = new(100, 100), Size = new(40, 40) };
        var name = Image("red 20x20", card);
        var seal = Image("green 20x20", card);
        seal.Active = false;
        Assert.Equal([Red, "#00000000"], Colors(Take(card), (100, 100), (115, 115)));
        Assert.Equal([Green], Colors(Take(card, show: [seal.Object]), (100, 100)));
        Assert.Equal(["#00000000"], Colors(Take(card, hide: [name.Object]), (100, 100)));
        Assert.False(seal.Object.ActiveInHierarchy);

        var cut = Take().Cut(card);
        Assert.Equal((40, 40, Red), (cut.Width, cut.Height, At(cut, 100, 100)));
    }

    [Fact]
    public void A_picture_goes_to_a_file_and_back()
    {
        var picture = Take(Image("halves 20x10").Object);
        var read = Picture.Read(picture.ToPng())!;
        Assert.Equal(picture.Pixels, read.Pixels);
        Assert.Null(Picture.Read([1, 2, 3]));

        var page = new Picture(40, 40);
        page.Put(read, -10, 5);
        page.Put(read.Fit(30, 30), 10, 10);                     // 30 × 15 in its middle
        Assert.Equal([Green, Red, Green, "#00000000"], Colors(page, (-15, 12), (-5, -5), (10, -5), (10, 10)));

        var shown = Image("red 1x1");
        shown.Sprite = page.ToSprite();
        Assert.Equal([Green, Red, Ground], Colors(Take(), (-15, 12), (-5, -5), (10, 10)));
    }

    [Fact]
    public void Memory_is_bounded_and_what_was_dropped_is_painted_again()
    {
        long most = Atlas.MostPixels;
        Atlas.MostPixels = 1 << 20;
        try
        {
            var first = Image("halves 700x700");
            Assert.Equal(Green, At(Take(), 100, 0));
            first.Active = false;
            for (int i = 0; i < 20; i++)
            {
                var next = Image($"red {700 + i}x700");
                Assert.Equal(Red, At(Take(), 100, 0));
                next.Active = false;
            }
            Assert.InRange(Atlas.Pixels, 1, 2 * 2048 * 2048);      // the page before and the present one
            first.Active = true;
            Assert.Equal(Green, At(Take(), 100, 0));
        }
        finally { Atlas.MostPixels = most; }
    }

    [Fact]
    public void A_kept_stand_in_outlasts_all_that_is_painted_after_it()
    {
        long most = Atlas.MostPixels;
        Atlas.MostPixels = 1 << 20;
        try
        {
            var ground = Content.Sprite("green 496x496")!;
            Prints.Keep(ground, 1 / 16f);
            for (int i = 0; i < 8 || !ground.Prints[0].IsOver && i < 1000; i++)
            {
                var next = Image($"blue {700 + i % 8}x700");
                Take();
                next.Active = false;
            }
            Assert.Equal(1 / 16f, Prints.Get(ground, 1, 1)?.Scale);
        }
        finally { Atlas.MostPixels = most; }
    }

    [Fact]
    public void Sprites_that_were_let_go_stay_while_they_are_held_or_painted_and_else_come_anew()
    {
        var held = Content.Sprite("red 31x31");
        var (unused, painted) = (Weakly("green 32x32"), Weakly("blue 33x33"));
        Show("blue 33x33");

        Content.LetGo();
        GC.Collect();

        Assert.Equal((false, true), (unused.IsAlive, painted.IsAlive));
        Assert.Same(held, Content.Sprite("red 31x31"));
        Assert.Equal(Green, Show("green 32x32"));

        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference Weakly(string name) => new(Content.Sprite(name));

        [MethodImpl(MethodImplOptions.NoInlining)]
        static string Show(string name)
        {
            var image = Image(name);
            string seen = At(Take(), 0, 0);
            image.Sprite = null;
            return seen;
        }
    }

    static Image Image(string sprite, GameObject? parent = null, float x = 0, float y = 0, float width = 0, float height = 0)
    {
        var image = new GameObject(sprite, parent) { Anchored = new(x, y), Size = new(width, height) }.Add<Image>();
        image.Sprite = Content.Sprite(sprite);
        return image;
    }

    static GameObject Sorted(string sprite, GameObject? parent, float x, float y)
    {
        var o = Image(sprite, parent, x, y).Object;
        o.Add<Sort>().Layer = "Map/Ground";
        return o;
    }

    static Picture Take(GameObject? only = null, GameObject[]? hide = null, GameObject[]? show = null)
    {
        Picture? taken = null;
        Capture.Take(p => taken = p, only, hide, show);
        Steps(1);
        return taken!;
    }

    static string[] Colors(Picture p, params (float X, float Y)[] places) => [.. places.Select(at => At(p, at.X, at.Y))];

    static string At(Picture p, float x, float y)
    {
        int at = ((int)(p.Area.Max.Y - y) * p.Width + (int)(x - p.Area.Min.X)) * 4;
        return $"#{Convert.ToHexString(p.Pixels, at, 4)}";
    }

    /// <summary>Half of a colour may be rounded either way.</summary>
    static bool Near(string a, string b) =>
        Convert.FromHexString(a[1..]).Zip(Convert.FromHexString(b[1..])).All(p => Math.Abs(p.First - p.Second) <= 2);
}
