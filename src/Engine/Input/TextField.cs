namespace Engine;

/// <summary>
/// A line or a few lines that the player writes. A press on it gives it the focus; any other press, Enter or Escape
/// takes it away, but in a field of several lines Enter begins a new line. Tab hands it to the next field beside this one. While it has the
/// focus, keys go to it alone. There is no selection.
/// </summary>
public sealed class TextField : Component
{
    string text = "";
    string composed = "";               // what the input method has not settled yet
    int caret;                          // letters before it

    public string Text
    {
        get => text;
        set
        {
            text = value ?? "";
            caret = text.Length;
            Touched = Clock.Now;
        }
    }

    /// <summary>The text shown while the field is empty.</summary>
    public string Hint { get; set; } = "";

    /// <summary>The most letters that the field takes; 0: no limit.</summary>
    public int Limit { get; set; }

    public int Lines { get; set; } = 1;

    /// <summary>Which letters the field takes, typed or pasted; null: all.</summary>
    public Func<char, bool>? Accept { get; set; }

    /// <summary>Sees a pasted text first. When it has dealt with that itself and answers true, the field takes nothing.</summary>
    public Func<string, bool>? Pasting { get; set; }

    /// <summary>The player has changed the text.</summary>
    public event Action? Changed;

    /// <summary>Raised when the field loses the focus.</summary>
    public event Action? Ended;

    /// <summary>The time of the player's last edit.</summary>
    internal double Touched { get; private set; }

    /// <summary>The text for the label: tags show as letters, and what is not settled yet has another colour.</summary>
    internal string Shown => composed == "" ? Label.Plain(text)
        : $"{Label.Plain(text[..caret])}<color=#0874B7>{Label.Plain(composed)}</color>{Label.Plain(text[caret..])}";

    /// <summary>Place of the caret in <see cref="Shown"/>.</summary>
    internal int ShownCaret => Shown.Length - Label.Plain(text[caret..]).Length;

    /// <summary>The field that has the focus.</summary>
    internal static TextField? Current { get; private set; }

    public void Focus()
    {
        if (Current == this || !IsOn) return;
        Blur();
        Current = this;
        caret = text.Length;
        Touched = Clock.Now;
    }

    protected override void OnDisable()
    {
        if (Current == this) Blur();
    }

    /// <summary>Handles a press of the pointer at a place of the canvas.</summary>
    internal static void PressedAt(System.Numerics.Vector2 at)
    {
        var field = Input.Front(at)?.Get<TextField>();
        if (field == Current) return;
        Blur();
        field?.Focus();
    }

    internal static void Reset() => Current = null;

    internal static void Blur()
    {
        var field = Current;
        Current = null;
        if (field is not null) field.composed = "";
        if (field is { IsAlive: true }) Guard.Run(field, () => field.Ended?.Invoke());
    }

    /// <summary>Shows the text that the input method has not settled yet. Meanwhile the field ignores keys.</summary>
    internal void Compose(string what)
    {
        composed = what;
        Touched = Clock.Now;
    }

    internal void Take(Key key, bool control, bool shift)
    {
        if (composed != "") return;
        Touched = Clock.Now;
        switch (key)
        {
            case Key.Enter when Lines > 1: Take("\n"); break;
            case Key.Enter or Key.Escape: Blur(); break;
            case Key.Left: caret = Before(caret); break;
            case Key.Right: caret = After(caret); break;
            case Key.Home: caret = LineStart(caret); break;
            case Key.End: caret = LineEnd(caret); break;
            case Key.Up: caret = Before(LineStart(caret)); break;
            case Key.Down: caret = LineEnd(After(LineEnd(caret))); break;
            case Key.Backspace: Cut(Before(caret), caret); break;
            case Key.Delete: Cut(caret, After(caret)); break;
            case Key.Tab: Neighbour(shift ? -1 : 1).Focus(); break;
            case Key.V when control && Pasting?.Invoke(App.Clipboard) != true: Take(App.Clipboard); break;
        }
    }

    /// <summary>Adds typed text letter by letter, so that of a long text as much comes in as there is room for.</summary>
    internal void Take(string typed)
    {
        string old = text;
        (composed, Touched) = ("", Clock.Now);
        for (int i = 0; i < typed.Length; i++)
        {
            int length = char.IsSurrogatePair(typed, i) ? 2 : 1;
            var letter = typed.AsSpan(i, length);
            i += length - 1;
            if (Limit > 0 && text.Length + length > Limit || !Takes(letter)) continue;
            text = string.Concat(text.AsSpan(0, caret), letter, text.AsSpan(caret));
            caret += length;
        }
        if (text != old) TellChanged();
    }

    bool Takes(ReadOnlySpan<char> letter)
    {
        if (letter[0] == '\n' ? text.Count('\n') + 1 >= Lines : char.IsControl(letter[0])) return false;
        if (letter.Length == 1 && char.IsSurrogate(letter[0])) return false;
        foreach (char c in letter) if (Accept?.Invoke(c) == false) return false;
        return true;
    }

    void Cut(int from, int to)
    {
        if (from == to) return;
        text = text.Remove(from, to - from);
        caret = from;
        TellChanged();
    }

    /// <summary>The next field of the same parent, behind the last one the first again.</summary>
    TextField Neighbour(int step)
    {
        TextField[] fields = [.. (Object.Parent?.Children ?? [Object]).Select(child => child.Get<TextField>()).OfType<TextField>().Where(field => field.IsOn)];
        return fields[(Array.IndexOf(fields, this) + step + fields.Length) % fields.Length];
    }

    int LineStart(int at) => text.AsSpan(0, at).LastIndexOf('\n') + 1;
    int LineEnd(int at) => text.IndexOf('\n', at) is >= 0 and var end ? end : text.Length;
    int Before(int at) => at <= 0 ? 0 : at > 1 && char.IsSurrogatePair(text, at - 2) ? at - 2 : at - 1;
    int After(int at) => at >= text.Length ? text.Length : char.IsSurrogatePair(text, at) ? at + 2 : at + 1;

    void TellChanged() => Guard.Run(this, () => Changed?.Invoke());
}
