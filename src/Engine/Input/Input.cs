using System.Numerics;

namespace Engine;

public enum Phase { None, Began, Held, Ended }

public enum Key
{
    None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    Left, Up, Down, Right, Space, Enter, Escape, Backspace, Delete, Tab, Home, End, PageUp, PageDown, Shift, Control, F1, F2, F3, F4, F5, F11, F12,
}

/// <summary>One pointer and the keyboard, as they stand in this step.</summary>
public static partial class Input
{
    static readonly HashSet<Key> held = [], pressed = [];
    static readonly List<GameObject> under = [];

    /// <summary><see cref="Phase.Began"/> lasts one step, then Held, also at rest, then Ended for one step.</summary>
    public static Phase Phase { get; private set; }

    /// <summary>The pointer, in canvas units from the centre.</summary>
    public static Vector2 Position { get; private set; }

    /// <summary>Whether the running press is that of a key which stands for a button.</summary>
    public static bool IsByKey => byKey is not Key.None;

    /// <summary>Notches by which the wheel has turned in this step; away from the player is positive.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Whether a key is down. While a text field has the focus, keys go to it alone.</summary>
    public static bool Holds(Key key) => !typing && held.Contains(key);

    /// <summary>Whether a key went down in this step.</summary>
    public static bool Pressed(Key key) => !typing && pressed.Contains(key);

    /// <summary>Active interface objects under a point that take hits, front-most first.</summary>
    public static IReadOnlyList<GameObject> Hits(Vector2 at)
    {
        var found = new List<GameObject>();
        HitTest.Collect(at, found);
        return found;
    }

    /// <summary>The front-most object that takes hits there; without a copy, for every step.</summary>
    internal static GameObject? Front(Vector2 at)
    {
        under.Clear();
        HitTest.Collect(at, under);
        return under.Count > 0 ? under[0] : null;
    }
}
