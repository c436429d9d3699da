using System.Numerics;

namespace Engine;

/// <summary>
/// A list that makes as many rows as its height needs and fills them again as it moves. Its object is the window on
/// the rows; the first object below it is their pattern, whose place counts from the top middle. Whoever listens to
/// its object tells it of presses; the wheel moves it by itself.
/// </summary>
public class ScrollList : Component
{
    const float DragStart = 11, Overshoot = 100, Throw = 0.5f, Friction = 0.92f, Rest = 0.2f, Return = 1 / 8f;
    const float WheelPush = 9;          // with the friction about 100 units a notch
    const float ShortestBar = 48;
    const float SlideWay = 20, SlideDelay = 0.05f, SlideTime = 0.3f;

    enum Touch { None, Pressed, Dragging }

    static readonly List<ScrollList> all = [];

    readonly List<GameObject> rows = [];
    readonly List<int> shown = [];      // the entry that each row shows
    GameObject? pattern, content;
    Group? fade;
    Touch touch;
    float pressed, last;                // where the press began, and its last step
    float scroll, speed;                // units below the top; units a step
    float rowHeight;
    double slideFrom = -1;

    public int Count { get; private set; }
    public int Columns { get; set; } = 1;

    /// <summary>Room between columns and between lines.</summary>
    public Vector2 Gap { get; set; }

    /// <summary>Room below the last line.</summary>
    public float Bottom { get; set; } = 10;

    /// <summary>Rows come in from the right whenever the list is reset.</summary>
    public bool SlidesIn { get; set; }

    /// <summary>
    /// Shows where the list stands: the first object below moves along it, and hides while all rows fit. Unless one is
    /// named, it is the object "track" beside the list.
    /// </summary>
    public GameObject? Track { get; set; }

    /// <summary>The scroll position: 0 at the top, 1 at the end.</summary>
    public float Percent
    {
        get => Span <= 0 ? 0 : Math.Clamp(scroll / Span, 0, 1);
        set
        {
            (scroll, speed) = (Math.Clamp(value, 0, 1) * Span, 0);
            Show();
        }
    }

    float Pitch => rowHeight + Gap.Y;
    float Span => Math.Max(0, (content?.Size.Y ?? 0) - Object.Size.Y);

    /// <summary>Asks for all rows again.</summary>
    public void Reset(int count, bool toTop)
    {
        if (!IsAlive || !Prepare()) return;
        Count = count;
        if (toTop) (scroll, speed) = (0, 0);
        shown.Clear();
        shown.AddRange(Enumerable.Repeat(-1, rows.Count));
        FillFirst();
        AddRows();
        int lines = (count + Columns - 1) / Columns;
        content!.Size = new(Object.Size.X, Math.Max(0, lines * Pitch - Gap.Y) - pattern!.Y + Bottom);
        scroll = Math.Clamp(scroll, 0, Span);
        if (SlidesIn) slideFrom = Clock.Now;
        Show();
        Slide();
    }

    public void Press(float y)
    {
        if (touch is Touch.Pressed) return;
        (touch, pressed, last, speed) = (Touch.Pressed, y, y, 0);
    }

    public void Drag(float y)
    {
        if (touch is Touch.None || touch is Touch.Pressed && Math.Abs(y - pressed) < DragStart) return;
        touch = Touch.Dragging;
        float wanted = scroll + y - last;
        scroll = Math.Clamp(wanted, -Overshoot, Span + Overshoot);
        speed = scroll == wanted ? (y - last) * Throw : 0;
        last = y;
        Show();
    }

    public void Release() => touch = Touch.None;

    /// <summary>Moves the list as so many notches of the wheel do.</summary>
    protected void Roll(float notches) => speed = -notches * WheelPush + (speed * notches < 0 ? speed : 0);

    /// <summary>The row that shows an entry at the moment.</summary>
    protected GameObject? RowOf(int index) => shown.IndexOf(index) is >= 0 and var row ? rows[row] : null;

    /// <summary>The first entry whose whole row is in sight.</summary>
    protected int FirstInSight => Math.Max(0, (int)MathF.Ceiling((scroll + (pattern?.Y ?? 0)) / Pitch)) * Columns;

    /// <summary>Scrolls just as far as brings the whole row of an entry into sight.</summary>
    protected void Reveal(int index)
    {
        if (pattern is null) return;
        float top = index / Columns * Pitch - pattern.Y, end = top + rowHeight + Bottom - Object.Size.Y;
        (scroll, speed) = (Math.Clamp(Math.Clamp(scroll, Math.Min(end, top + pattern.Y), top + pattern.Y), 0, Span), 0);
        Show();
    }

    /// <summary>Scrolls just as far as brings a whole part of a row into sight.</summary>
    protected void Reveal(GameObject part)
    {
        float above = Object.Bounds.Max.Y + pattern!.Y - part.Bounds.Max.Y, below = part.Bounds.Min.Y + pattern.Y - Object.Bounds.Min.Y;
        (scroll, speed) = (Math.Clamp(scroll + Math.Min(0, above) - Math.Min(0, below), 0, Span), 0);
        Show();
    }

    protected bool IsInSight(GameObject part) => part.Bounds.Max.Y <= Object.Bounds.Max.Y && part.Bounds.Min.Y >= Object.Bounds.Min.Y;

    /// <summary>Shows an entry in a row. It is asked for entries beyond <see cref="Count"/> too: such rows hide themselves.</summary>
    protected virtual void Fill(GameObject row, int index) => row.Active = index < Count;

    internal static void MoveAll()
    {
        for (int i = 0; i < all.Count; i++) if (all[i].IsOn) all[i].Move();
    }

    /// <summary>The wheel moves the list under the mouse, unless something lies over it.</summary>
    internal static void RollAt(Vector2 at, float notches)
    {
        for (var o = Input.Front(at); o is not null; o = o.Parent)
        {
            if (o.Get<ScrollList>() is not { IsOn: true } list) continue;
            list.Roll(notches);
            return;
        }
    }

    internal override void Register() => all.Add(this);
    internal override void Unregister() => all.Remove(this);

    /// <summary>On first use: the pattern hides, and the list cuts at its edges and takes touches.</summary>
    bool Prepare()
    {
        if (content is not null) return true;
        if (Object.Below.Count == 0)
        {
            Log.Warn($"{Object.Path} has no row below it");
            return false;
        }
        Track ??= Object.Parent?.Find("track");
        pattern = Object.Below[0];
        pattern.Active = false;
        Object.GetOrAdd<Group>().Clip = true;
        if (Object.Get<Drawn>() is null) Object.Add<Image>();
        Object.Get<Drawn>()!.Hit = true;
        content = new GameObject("Rows", Object) { Anchor = new(0.5f, 1), Pivot = new(0.5f, 1), Size = Object.Size };
        fade = content.Add<Group>();
        return true;
    }

    /// <summary>Fills the first row and takes its height for all rows.</summary>
    void FillFirst()
    {
        if (rows.Count == 0) AddRow();
        Exchange(0, 0);
        rowHeight = Math.Max(1, rows[0].Size.Y);
    }

    void AddRows()
    {
        int lines = (int)MathF.Ceiling(Object.Size.Y / Pitch) + 1;
        while (rows.Count < lines * Columns) AddRow();
    }

    void AddRow()
    {
        var row = pattern!.Clone(content, $"{rows.Count}");
        row.Anchor = row.Pivot = new(0.5f, 1);
        row.Active = true;
        rows.Add(row);
        shown.Add(-1);
    }

    void Place(int row, int index)
    {
        float column = index % Columns - (Columns - 1) / 2f;
        rows[row].Anchored = pattern!.Anchored + new Vector2(column * (pattern.Size.X + Gap.X), -(index / Columns) * Pitch);
    }

    /// <summary>Puts the rows where the list stands; a row that comes in shows its new entry.</summary>
    void Show()
    {
        if (content is null) return;
        content.Y = scroll;
        int first = Math.Max(0, (int)((scroll + pattern!.Y) / Pitch)) * Columns;
        for (int index = first; index < first + rows.Count; index++)
        {
            int row = index % rows.Count;
            if (shown[row] != index) Exchange(row, index);
        }
        ShowBar();
    }

    void Exchange(int row, int index)
    {
        shown[row] = index;
        Place(row, index);
        Guard.Run(this, () => Fill(rows[row], index));
    }

    void ShowBar()
    {
        if (Track is not { Below: [var bar, ..] }) return;
        bar.Active = Span > 0;
        float height = Math.Min(Track.Size.Y, Math.Max(ShortestBar, Track.Size.Y * Object.Size.Y / Math.Max(1, content!.Size.Y)));
        bar.Size = bar.Size with { Y = height };
        bar.Anchor = bar.Pivot = new(0.5f, 1);
        bar.Y = -(Track.Size.Y - height) * Percent;
    }

    void Move()
    {
        if (slideFrom >= 0) Slide();
        if (touch is Touch.Dragging or Touch.Pressed) return;
        float edge = Math.Clamp(scroll, 0, Span);
        if (scroll != edge)
        {
            speed = 0;
            scroll += (edge - scroll) * Return;
            if (Math.Abs(edge - scroll) < Rest) scroll = edge;
        }
        else
        {
            if (speed == 0) return;
            speed *= Friction;
            if (Math.Abs(speed) < Rest) speed = 0;
            scroll += speed;
        }
        Show();
    }

    void Slide()
    {
        if (fade is null) return;
        float t = slideFrom < 0 ? 1 : Math.Clamp((float)(Clock.Now - slideFrom - SlideDelay) / SlideTime, 0, 1);
        float way = Ease.OutQuad(t);
        fade.Alpha = way;
        content!.X = SlideWay * (1 - way);
        if (t >= 1) slideFrom = -1;
    }
}
