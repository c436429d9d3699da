/*
 * Drives a window with tabs, a list, a slider, a text field and a question box. Start binds the
 * touches and chooses the first tab; Choose hands the text of a tab's label to KitList and resets
 * the list. KitList passes that word on to the KitRow of a row, which makes title, amount and
 * price from it. KitPages works apart from these and only flips its pages at a touch.
 */
using Engine;
using Game.Shell;
using Game.Ui;

namespace Play.TestScenes;

/// <summary>The pieces of the interface kit in a window that works, as any window of the game would use them.</summary>
sealed class KitRoom : Component
{
    [Wired] Image[] tabs = null!;
    [Wired] KitList list = null!;
    [Wired] TextField name = null!;
    [Wired] Button ask = null!, yes = null!, no = null!;
    [Wired] GameObject question = null!, slider = null!;
    [Wired] Label words = null!;

    protected override void Start()
    {
        var clicks = MyClickManager.Instance;
        foreach (var tab in tabs) clicks.addEventListener(tab.Object, _ => Choose(tab));
        clicks.addEventListener(ask.Object, _ => Ask());
        clicks.addEventListener(yes.Object, _ => question.Active = false);
        clicks.addEventListener(no.Object, _ => question.Active = false);

        var (track, knob) = (slider.Find("touch")!, slider.Find("knob")!);
        clicks.addEventListenerDown(track, Slide);
        clicks.addEventListenerMove(track, Slide);
        Choose(tabs[0]);

        // Measured from the slider's middle and held within half its width: with the slider at 50
        // and 200 wide, a touch at 300 gives 250, cut to 100.
        void Slide(MouseEvent e) => knob.X = Math.Clamp(e.x - slider.World.X, -slider.Size.X / 2, slider.Size.X / 2);
    }

    void Choose(Image chosen)
    {
        foreach (var tab in tabs) tab.Sprite = Content.Sprite(tab == chosen ? "tab-on" : "tab-off");
        // Set before the reset, since Fill reads it for the rows.
        list.Word = chosen.Object.All<Label>()[0].Text;
        list.Reset(30, toTop: true);
    }

    void Ask()
    {
        words.Text = name.Text == "" ? "名前がまだありません。" : $"{Label.Plain(name.Text)}さん、\nおさかなは好きですか？";
        question.Active = true;
    }
}

sealed class KitList : MyInfiniteScroller
{
    public string Word = "";

    protected override void Fill(GameObject row, int index)
    {
        // A row past the end is hidden, though still filled. The index counts from 0, the number
        // shown from 1.
        row.Active = index < Count;
        row.Get<KitRow>()!.Show(Word, index + 1);
    }
}

sealed class KitRow : Component
{
    static readonly string[] pictures = ["201", "209", "212", "214", "202", "213"];

    [Wired] Image picture = null!;
    [Wired] Label title = null!, amount = null!, price = null!;

    public void Show(string word, int number)
    {
        // The pictures come round after six: number 7 takes the one at index 1, "209", with ×21
        // and a price of 1050, grouped by thousands.
        picture.Sprite = Content.Sprite(pictures[number % pictures.Length]);
        (title.Text, amount.Text, price.Text) = ($"{word} {number}", $"×{number * 3}", $"{number * 150:#,0}");
    }
}

/// <summary>All pieces by name. Any touch turns the page.</summary>
sealed class KitPages : Component
{
    [Wired] GameObject[] pages = null!;

    protected override void Step()
    {
        if (Input.Phase is not Phase.Began) return;
        // Flipped one by one, so pages that begin in opposite states take turns.
        foreach (var page in pages) page.Active = !page.Active;
    }
}
