using System.Collections.Concurrent;
using System.Numerics;

namespace Engine;

/// <summary>
/// The queue of input events, filled from any thread. Each step takes as many as it can show: a press and its release
/// never share a step, so a click that is over within one is still seen, and nothing behind it overtakes it.
/// </summary>
public static partial class Input
{
    enum Kind { Move, Press, Release, Wheel, KeyDown, KeyUp, Text, Compose, LetGo }

    readonly record struct Event(Kind Kind, Vector2 At = default, Key Key = Key.None, string Text = "");

    static readonly ConcurrentQueue<Event> events = new();
    static Vector2 mouse, felt;         // felt: where it was last looked what lies under the pointer
    static Key byKey;                   // the key that holds a button down in place of the mouse
    static bool present;                // the pointer has been seen: until then it is over nothing
    static bool turned;                 // this step shows a press or a release already
    static bool typing;                 // a text field had the focus when the step began

    /// <summary>The pointer has moved. Its places are canvas units from the centre.</summary>
    internal static void PointerMoved(Vector2 at) => events.Enqueue(new(Kind.Move, at));
    internal static void PointerPressed(Vector2 at) => events.Enqueue(new(Kind.Press, at));
    internal static void PointerReleased(Vector2 at) => events.Enqueue(new(Kind.Release, at));

    /// <summary>The wheel has turned; away from the player is positive.</summary>
    internal static void WheelTurned(float notches) => events.Enqueue(new(Kind.Wheel, new(0, notches)));

    /// <summary>A key has gone down, or repeats while it is held: text fields want the repeats.</summary>
    internal static void KeyWentDown(Key key) => events.Enqueue(new(Kind.KeyDown, Key: key));
    internal static void KeyWentUp(Key key) => events.Enqueue(new(Kind.KeyUp, Key: key));

    /// <summary>Text as the system's input method has settled it.</summary>
    internal static void Typed(string text) => events.Enqueue(new(Kind.Text, Text: text));

    /// <summary>Text that the input method has not settled yet; empty when it has given up or is done.</summary>
    internal static void Composing(string text) => events.Enqueue(new(Kind.Compose, Text: text));

    /// <summary>The window has lost the focus: what is held counts as released.</summary>
    internal static void LetGo() => events.Enqueue(new(Kind.LetGo));

    /// <summary>No input event is queued, and no button or key is held.</summary>
    public static bool IsQuiet => events.IsEmpty && Phase is Phase.None && held.Count == 0;

    internal static void Update()
    {
        Phase = Phase is Phase.Began or Phase.Held ? Phase.Held : Phase.None;
        Wheel = 0;
        turned = false;
        pressed.Clear();
        typing = TextField.Current is not null;
        if (byKey is Key.None) Position = mouse;

        while (events.TryPeek(out var e) && Take(e)) events.TryDequeue(out _);

        if (!typing) PressByKey();
        if (Phase is Phase.Began) TextField.PressedAt(Position);
        if (turned || Position != felt || Clock.Steps % 6 == 0)         // what lies under a pointer at rest changes seldom
        {
            felt = Position;
            Button.Feel(present ? Front(Position) : null);
        }
        Button.MoveAll();
        if (Wheel != 0) ScrollList.RollAt(Position, Wheel);
        ScrollList.MoveAll();
    }

    internal static void Reset()
    {
        events.Clear();
        held.Clear();
        pressed.Clear();
        Button.Reset();
        TextField.Reset();
        (Phase, Position, mouse, Wheel, byKey, present, typing) = (Phase.None, default, default, 0, Key.None, false, false);
    }

    /// <summary>Applies one input event. False: it has to wait for the next step.</summary>
    static bool Take(Event e)
    {
        switch (e.Kind)
        {
            case Kind.Move:
                if (turned) return false;
                Point(e.At);
                return true;

            case Kind.Press:
                if (turned) return false;
                Point(e.At);
                if (Phase is Phase.None) Turn(Phase.Began);
                return true;

            case Kind.Release:
                if (turned) return false;
                Point(e.At);
                if (Phase is Phase.Held && byKey is Key.None) Turn(Phase.Ended);
                return true;

            case Kind.Wheel:
                Wheel += e.At.Y;
                return true;

            case Kind.KeyDown:
                if (turned && Phase is Phase.Ended) return false;       // it may press a button itself
                if (held.Add(e.Key)) pressed.Add(e.Key);
                TextField.Current?.Take(e.Key, held.Contains(Key.Control), held.Contains(Key.Shift));
                return true;

            case Kind.KeyUp:
                if (pressed.Contains(e.Key) || turned && e.Key == byKey) return false;
                held.Remove(e.Key);
                ReleaseKey(e.Key);
                return true;

            case Kind.Text:
                TextField.Current?.Take(e.Text);
                return true;

            case Kind.Compose:
                TextField.Current?.Compose(e.Text);
                return true;

            default:
                if (turned || pressed.Count > 0) return false;
                held.Clear();
                byKey = Key.None;
                if (Phase is Phase.Held) Turn(Phase.Ended);
                return true;
        }
    }

    static void Point(Vector2 at)
    {
        present = true;
        mouse = at;
        if (byKey is Key.None) Position = at;
    }

    static void Turn(Phase to)
    {
        Phase = to;
        turned = true;
    }

    /// <summary>A key that stands for a button presses on the button's middle, so locks and covers hold for keys.</summary>
    static void PressByKey()
    {
        if (Phase is not Phase.None || pressed.Count == 0) return;
        foreach (var key in pressed)
        {
            if (Button.For(key) is not { } at) continue;
            (byKey, Position) = (key, at);
            Turn(Phase.Began);
            return;
        }
    }

    static void ReleaseKey(Key key)
    {
        if (key != byKey) return;
        byKey = Key.None;
        if (Phase is Phase.Held) Turn(Phase.Ended);
    }
}
