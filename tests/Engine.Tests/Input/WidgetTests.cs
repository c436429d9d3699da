/*
 * Drives text fields and scrolling lists with keys, clicks, wheel turns and direct drags, and
 * checks text, focus, events and the places of rows. Field and List build the widgets; Click and
 * Press queue input and then step long enough for it to be taken up. Numbers remembers the index
 * each row was last filled with, so that Showing can tell which entries are in view.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class WidgetTests : Stage
{
    [Fact]
    public void A_field_takes_keys_alone_until_it_loses_the_focus()
    {
        var (field, told) = Field();
        Click(Vector2.Zero);
        Input.KeyWentDown(Key.A);
        Input.Typed("a");
        Steps(1);
        Assert.False(Input.Holds(Key.A) || Input.Pressed(Key.A));
        Input.KeyWentDown(Key.Enter);
        Steps(1);
        Assert.False(Input.Pressed(Key.Enter), "the field took it");
        Assert.Equal(["changed a", "ended a"], told);
        Input.Typed("b");
        Steps(1);
        Assert.Equal("a", field.Text);

        Click(Vector2.Zero);
        Click(new(300, 300));
        field.Focus();
        field.Active = false;
        // Enter, the click elsewhere and the deactivation each end the editing once.
        Assert.Equal(["changed a", "ended a", "ended a", "ended a"], told);
    }

    [Fact]
    public void Editing_keeps_pairs_limit_and_accepted_letters()
    {
        var (field, _) = Field();
        field.Limit = 6;
        field.Accept = c => c != 'x';
        field.Focus();
        // Accept refuses x, and the line break falls away. な, み, a fish of two chars and の make 5
        // of the 6, so こ still fits and 島 does not.
        App.Clipboard = "なxみ\n🐟の🐟こ島";
        Input.KeyWentDown(Key.Control);
        Input.KeyWentDown(Key.V);
        Steps(1);
        Assert.Equal("なみ🐟のこ", field.Text);          // the second fish had no room for both its halves

        // The caret goes from the end to just behind the fish. The backspaces take the whole fish
        // and then み, and Delete takes の.
        Press(Key.Left, Key.Left, Key.Backspace, Key.Backspace, Key.Delete);
        Assert.Equal("なこ", field.Text);
        Input.Typed("🐟");
        Press(Key.Home, Key.Delete, Key.End, Key.Backspace, Key.Backspace, Key.Backspace);
        Assert.Equal("", field.Text);
    }

    [Fact]
    public void Tab_goes_round_the_fields_that_stand_together()
    {
        var window = new GameObject("window");
        TextField[] fields = [Field().Item1, Field().Item1, Field().Item1, Field().Item1];
        foreach (var field in fields[..3]) field.Object.SetParent(window);
        // This field is inactive and the fourth stands outside the window, so Tab goes from 0 to 2
        // and back to 0.
        fields[1].Active = false;
        fields[0].Focus();
        Press(Key.Tab);
        Assert.Same(fields[2], TextField.Current);
        Press(Key.Tab);
        Assert.Same(fields[0], TextField.Current);
        Input.KeyWentDown(Key.Shift);
        Press(Key.Tab);
        Assert.Same(fields[2], TextField.Current);
    }

    [Fact]
    public void A_list_fills_only_what_shows_and_asks_beyond_its_end()
    {
        var list = List();
        list.Reset(50, toTop: true);
        Assert.Equal([0, 1, 2, 3], list.Showing());
        // Counted so that the jump to the end can be shown to use the same row objects again.
        int made = list.Object.Find("Rows")!.Children.Count;

        list.Percent = 1;
        Assert.Equal(49, list.Showing()[^1]);
        Assert.Equal(1, list.Percent);
        Assert.Equal(made, list.Object.Find("Rows")!.Children.Count);

        list.Reset(2, toTop: false);
        Assert.Equal([0, 1], list.Showing());
        Assert.Equal(0, list.Percent);
    }

    [Fact]
    public void A_list_follows_the_finger_after_11_units_glides_and_returns()
    {
        var list = List();
        list.Reset(50, toTop: true);
        var rows = list.Object.Find("Rows")!;
        list.Press(0);
        list.Drag(10);
        Assert.Equal(0, rows.Y);
        list.Drag(12);
        list.Drag(32);
        // Once the threshold is passed, the rows follow the whole way from the press, not just the
        // part beyond 11.
        Assert.Equal(32, rows.Y);
        list.Release();
        Steps(1);
        // The last drag covered 20, so the first step of the glide adds 20 * 0.5 * 0.92 = 9.2.
        Assert.Equal(32 + 20 * 0.5f * 0.92f, rows.Y, 3);
        Steps(120);
        float rest = rows.Y;
        Steps(1);
        Assert.Equal(rest, rows.Y);

        list.Press(0);
        list.Drag(-1000);
        Assert.Equal(-100, rows.Y);
        list.Release();
        Steps(1);
        // The first step back covers an eighth of the 100 units.
        Assert.Equal(-87.5f, rows.Y, 3);
        Steps(60);
        // Going back by an eighth a step would still leave about 0.03 here, so an exact 0 needs
        // the last bit closed outright.
        Assert.Equal(0, rows.Y);
    }

    [Fact]
    public void The_wheel_moves_the_list_under_the_mouse_unless_it_is_covered()
    {
        var list = List();
        list.Reset(50, toTop: true);
        Input.PointerMoved(new(0, 0));
        Input.WheelTurned(-1);
        Steps(90);
        float reached = list.Object.Find("Rows")!.Y;
        Assert.InRange(reached, 80, 120);

        var cover = new GameObject("cover") { Size = new(640, 1120) };
        cover.Add<Image>().Hit = true;
        Input.WheelTurned(-1);
        Steps(90);
        Assert.Equal(reached, list.Object.Find("Rows")!.Y);
    }

    [Fact]
    public void A_row_that_cannot_be_filled_leaves_the_others_alone()
    {
        var list = List();
        list.Broken = 6;
        list.Reset(50, toTop: true);
        Input.PointerMoved(Vector2.Zero);
        Input.WheelTurned(-2);
        Steps(90);
        // The failure at 6 must neither stop the rows after it nor leave 6 among those shown.
        Assert.Equal("4 5 7 8", string.Join(' ', list.Showing()));
    }

    [Fact]
    public void Columns_stand_side_by_side_about_the_middle()
    {
        var list = List();
        (list.Columns, list.Gap) = (3, new(10, 10));
        list.Reset(4, toTop: true);
        var at = list.Object.Find("Rows")!.Children.Where(r => r.Active).Select(r => r.Anchored);
        // Three rows of 100 with gaps of 10 stand 110 apart about 0; the fourth begins a new line,
        // 50 + 10 = 60 lower.
        Assert.Equal([new(-110, 0), new(0, 0), new(110, 0), new(-110, -60)], at);
    }

    static (TextField, List<string>) Field()
    {
        var o = new GameObject("field") { Size = new(200, 80) };
        o.Add<Image>().Hit = true;
        var (field, told) = (o.Add<TextField>(), new List<string>());
        field.Changed += () => told.Add($"changed {field.Text}");
        field.Ended += () => told.Add($"ended {field.Text}");
        return (field, told);
    }

    static Numbers List()
    {
        var o = new GameObject("list") { Size = new(400, 200) };
        _ = new GameObject("row", o) { Size = new(100, 50) };
        return o.Add<Numbers>();
    }

    static void Click(Vector2 at)
    {
        Input.PointerPressed(at);
        Input.PointerReleased(at);
        Steps(3);
    }

    static void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            Input.KeyWentDown(key);
            Input.KeyWentUp(key);
        }
        // The same key pressed again waits for another step, so there is one step for each key and
        // one more.
        Steps(keys.Length + 1);
    }

    public sealed class Numbers : ScrollList
    {
        readonly Dictionary<GameObject, int> entries = [];

        public int Broken = -1;

        /// <summary>
        /// A row can be active yet out of view, so it must also overlap the list. Sorting is needed
        /// because a dictionary promises no order.
        /// </summary>
        public int[] Showing() =>
            [.. entries.Where(e => e.Key.Active && Object.Bounds.Overlaps(e.Key.Bounds)).Select(e => e.Value).Order()];

        protected override void Fill(GameObject row, int index)
        {
            // Forgotten before the throw, or a reused row that fails would still count under its
            // old index.
            entries.Remove(row);
            if (index == Broken) throw new InvalidOperationException("on purpose");
            base.Fill(row, index);
            entries[row] = index;
        }
    }
}
