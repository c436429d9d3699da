namespace Engine;

/// <summary>The game's names for the window system's keys.</summary>
static class Keys
{
    /// <summary>Maps a key by its place on the board, except letters, which go by what is printed on them.</summary>
    public static Key Of(int place, int sign) => sign is >= 'a' and <= 'z' ? Key.A + (sign - 'a') : place switch
    {
        >= 4 and <= 29 => Key.A + (place - 4),
        >= 30 and <= 38 => Key.D1 + (place - 30),
        39 => Key.D0,
        40 or 88 => Key.Enter,
        41 => Key.Escape,
        42 => Key.Backspace,
        43 => Key.Tab,
        44 => Key.Space,
        58 => Key.F1,
        59 => Key.F2,
        60 => Key.F3,
        61 => Key.F4,
        62 => Key.F5,
        68 => Key.F11,
        69 => Key.F12,
        74 => Key.Home,
        75 => Key.PageUp,
        76 => Key.Delete,
        77 => Key.End,
        78 => Key.PageDown,
        79 => Key.Right,
        80 => Key.Left,
        81 => Key.Down,
        82 => Key.Up,
        224 or 228 or 227 or 231 => Key.Control,        // on a Mac the command key
        225 or 229 => Key.Shift,
        _ => Key.None,
    };
}
