/*
 * Builds the kit's layouts with Content.Make, changes a text or a value, and checks after one step
 * that sizes and places have followed. The constructor runs before each test and renews the
 * content roots and read layouts, which tests share. The last test checks that pieces left alone
 * allocate nothing as the loop goes on.
 */
namespace Engine.Tests;

/// <summary>The pieces in content/layouts/kit, as windows use them.</summary>
public sealed class KitTests : Stage
{
    public KitTests()
    {
        Content.FindRoots();
        LayoutFile.Forget();
    }

    [Fact]
    public void A_message_is_as_high_as_its_text_in_the_picture_of_the_same_step()
    {
        var window = Content.Make("MessageWindow")!;
        var text = window.Find("message")!.Get<Label>()!;
        text.Text = "ひとつ";
        Steps(1);
        // 256 is the fixed part and each line of text adds 46: one line makes 302, three make 394.
        Assert.Equal(256 + 46, window.Size.Y, 1);
        text.Text = "ひとつ\nふたつ\nみっつ";
        Steps(1);
        Assert.Equal(256 + 3 * 46, window.Size.Y, 1);
    }

    [Fact]
    public void A_ribbon_hugs_its_title_within_bounds()
    {
        var ribbon = Content.Make("Ribbon")!;
        var title = ribbon.All<Label>()[0];
        // The width is 32 a letter plus 128, held between 300 and 420: 2 letters come to 192 and
        // get 300, 8 get 384, 30 come to 1088 and get 420.
        foreach (var (letters, width) in new[] { (2, 300), (8, 8 * 32 + 128), (30, 420) })
        {
            title.Text = new string('島', letters);
            Steps(1);
            Assert.Equal(width, ribbon.Size.X, 0);
            Assert.Equal(Math.Min(letters * 32, width - 128), title.Object.Size.X, 0);
        }
    }

    [Fact]
    public void What_stands_side_by_side_is_centred_and_closes_up()
    {
        var price = Content.Make("Price")!;
        var (thing, text) = (price.All<Image>().First(i => i.Object.Name == "thing"), price.All<Label>().First(l => l.Object.Name == "price"));
        text.Text = "300";
        Steps(1);
        // The pair is centred when its outer edges lie equally far from 0, however wide each part
        // is.
        Assert.Equal(0, Left(thing.Object) + Right(text.Object), 1);
        Assert.True(Right(thing.Object) < Left(text.Object));
        thing.Active = false;
        Steps(1);
        Assert.Equal(0, text.Object.X, 1);

        static float Left(GameObject o) => o.X - o.Size.X / 2;
        static float Right(GameObject o) => o.X + o.Size.X / 2;
    }

    [Fact]
    public void A_gauge_stands_in_a_field_with_its_filling()
    {
        var gauge = Content.Make("Gauge")!;
        var images = gauge.All<Image>();
        images.First(i => i.Object.Name == "fill").Fill = 0.3f;
        Steps(1);
        // Only fill was set; shine has to take over the value within the step.
        Assert.Equal(0.3f, images.First(i => i.Object.Name == "shine").Fill);
    }

    [Fact]
    public void A_window_at_rest_allocates_nothing()
    {
        foreach (string piece in new[] { "MessageWindow", "Price", "Tab", "Badge", "TextField", "Slider", "Spinner", "Row" })
            foreach (var label in Content.Make(piece)!.All<Label>()) label.Text = "あいう";
        Steps(100);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Steps(100);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
