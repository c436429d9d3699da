using System.Numerics;
using Engine;

namespace Game.Ui;

/// <summary>A row of a list: shows the entry with this number, or hides itself when there is none.</summary>
public interface INode
{
    void OnUpdateData(int index, int range);
}

/// <summary>The only row of a list, which holds all entries itself, for they differ in height.</summary>
public interface IManyNode : INode
{
    /// <summary>The entries that show, from above.</summary>
    IReadOnlyList<GameObject> Entries { get; }
}

/// <summary>
/// A list that is dragged, with rows that fill themselves. Its bar can be dragged too. The arrow keys move a frame from row
/// to row, and Space or Enter presses the row or its button; where rows are long texts or cannot be pressed, they scroll.
/// </summary>
public class MyInfiniteScroller : ScrollList
{
    /// <summary>Width of the area that grabs the scroll bar, which itself is thin.</summary>
    const float GripWidth = 32;

    /// <summary>A row of at least this height is a page to read rather than an entry: the keys scroll it.</summary>
    const float PageHeight = 400;

    /// <summary>How far the frame of the keys looks out from behind its row.</summary>
    const float CursorEdge = 6;

    /// <summary>A held arrow key goes on after the first time, and then so often.</summary>
    const float RepeatAfter = 0.4f, RepeatEvery = 0.08f;

    GameObject? grip, cursor;
    bool isBarHeld;

    /// <summary>The entry at which the keys stand; null: they have not been used.</summary>
    int? marked;
    Button? markedButton;
    double repeatAt;

    protected override void OnEnable()
    {
        var clicks = MyClickManager.Instance;
        clicks.addEventListenerDown(Object, e => Press(e.y));
        clicks.addEventListenerMove(Object, e => Drag(e.y));
        clicks.addEventListenerUp(Object, _ => Release());
        clicks.addEventListenerOut(Object, _ => Release());
    }

    protected override void OnDisable()
    {
        MyClickManager.Instance.removeEventListener(Object);
        Release();      // a list that hides hears no more of the finger on it
        marked = null;
        ShowCursor();
    }

    /// <summary>The bar follows the pointer until that lets go, also when it strays from the track.</summary>
    protected override void Step()
    {
        // An arrow key that has pressed a button of the window is used up.
        if (Input.Phase is Phase.None && Object.Above<PopBase>() is { IsCovered: false }) Steer();
        ShowCursor();
        if (Track?.Find("bar") is not { } bar) return;
        grip ??= MakeGrip(Track);
        grip.Size = new(GripWidth, Track.Size.Y);
        isBarHeld &= bar.Active && Input.Phase is (Phase.Began or Phase.Held);
        float way = Track.Size.Y - bar.Size.Y;
        if (isBarHeld && way > 0) Percent = 0.5f - (Input.Position.Y - Track.Bounds.Centre.Y) / way;
    }

    /// <summary>What the keys can choose, where one row holds it all.</summary>
    IReadOnlyList<GameObject>? Entries => (RowOf(0)?.Get<INode>() as IManyNode)?.Entries;

    void Steer()
    {
        int lines = Asks(Key.Down) - Asks(Key.Up), step = lines * Columns + (Columns > 1 ? Asks(Key.Right) - Asks(Key.Left) : 0);
        if (step == 0 || Count == 0) return;
        if (Entries is [_, ..] entries)
        {
            marked = Math.Clamp(marked + step ?? entries.TakeWhile(entry => !IsInSight(entry)).Count(), 0, entries.Count - 1);
            Reveal(entries[marked.Value]);
            return;
        }
        int first = Math.Min(FirstInSight, Count - 1);      // a list pulled beyond its end may show none whole
        if (RowOf(first) is not { } row || row.Size.Y >= PageHeight || row.All<Button>() is not [_, ..])
        {
            Roll(-lines);
            return;
        }
        int to = marked + step ?? first;
        if (to >= 0 && to < Count) marked = to;
        Reveal(marked!.Value);
    }

    int Asks(Key key)
    {
        bool isNew = Input.Pressed(key);
        if (!isNew && (!Input.Holds(key) || Clock.Now < repeatAt)) return 0;
        repeatAt = Clock.Now + (isNew ? RepeatAfter : RepeatEvery);
        return 1;
    }

    /// <summary>Frames the marked row and gives the keys to what can be pressed there. Rows change their entries as the list moves.</summary>
    void ShowCursor()
    {
        var entries = marked is null ? null : Entries;
        int count = entries?.Count ?? Count;
        if (marked >= count) marked = count > 0 ? count - 1 : null;
        var row = marked is { } index ? entries?[index] ?? RowOf(index) : null;
        markedButton?.IsMarked = false;
        markedButton = row?.All<Button>().FirstOrDefault(button => button.Active && button.TakesPresses);
        markedButton?.IsMarked = true;
        cursor?.Active = row is not null;
        if (row is null) return;
        var around = entries is null ? default : row.Parent!.Anchored;
        cursor ??= MakeCursor(entries is null ? row.Parent! : row.Parent!.Parent!);
        (cursor.Active, cursor.Anchored, cursor.Size) = (true, around + row.Anchored + new Vector2(0, CursorEdge), row.Size + new Vector2(2 * CursorEdge));
    }

    static GameObject MakeCursor(GameObject rows)
    {
        var made = new GameObject("cursor", rows) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1), Index = 0 };
        made.Add<Image>().Sprite = Content.Sprite("list-cursor");
        return made;
    }

    GameObject MakeGrip(GameObject track)
    {
        var made = new GameObject("grip", track);
        made.Add<Image>().Hit = true;
        MyClickManager.Instance.addEventListenerDown(made, _ => isBarHeld = true);
        return made;
    }

    protected override void Fill(GameObject row, int index) => row.Get<INode>()!.OnUpdateData(index, Count);
}
