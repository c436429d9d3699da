using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>
/// The pointer as the world feels it: how far it is from where it went down tells the player where to go. A touch that
/// begins on the interface never does. Arrow keys and WASD act as a drag that is held.
/// </summary>
public sealed class MyInput : Singleton<MyInput>
{
    public enum TouchState { Began, Moved, Stationary, Ended, Canceled, None = 99 }

    /// <summary>The length of a drag by keys: far enough for full speed.</summary>
    const float KeyDrag = 100;

    /// <summary>Pointer positions count from the lower left corner.</summary>
    static readonly Vector2 corner = new(320, 560);

    /// <summary>Where a drag by keys begins: below the player.</summary>
    static readonly Vector2 keyStart = new(320, 240);

    static readonly (Key Letter, Key Arrow, Vector2 Way)[] keys =
        [(Key.A, Key.Left, new(-1, 0)), (Key.D, Key.Right, new(1, 0)), (Key.W, Key.Up, new(0, 1)), (Key.S, Key.Down, new(0, -1))];

    Vector2 _pos, _startPos, _deltaPos;
    bool _touchGUIFlg, beganOnGUI;
    TouchState _state = TouchState.None;

    public static Vector2 pos => Instance._pos;
    public static Vector2 startPos => Instance._startPos;
    public static Vector2 deltaPos => Instance._deltaPos;

    /// <summary>The touch began on the interface, or a window lies over the player now.</summary>
    public static bool isTouchGUI => Instance._touchGUIFlg;
    public static TouchState state => Instance._state;

    /// <summary>Keys are held in place of the pointer.</summary>
    public static bool isKeys { get; private set; }

    /// <summary>Bubbles over islanders take a tap, but a drag may begin on them.</summary>
    public static bool CheckTouchGUI() => Input.Hits(Input.Position).Any(hit => hit.IsOnCanvas);

    /// <summary>Whether a window lies over the middle of the screen, where the player stands. A friend's speech bubble is none.</summary>
    static bool IsCovered => Input.Hits(Vector2.Zero).Any(hit => hit.IsOnCanvas);

    /// <summary>Reads the input before anybody moves, so that a press acts in its own step.</summary>
    protected override void MoveStep()
    {
        var way = Input.Phase is Phase.Began or Phase.Held ? Vector2.Zero : HeldKeys();
        if (way != Vector2.Zero)
        {
            Sample(!isKeys, keyStart, keyStart + way * KeyDrag);
            _touchGUIFlg = IsCovered;
            isKeys = true;
            return;
        }
        isKeys = false;
        var at = Input.Position + corner;
        if (Input.Phase is Phase.Began) beganOnGUI = CheckTouchGUI();
        if (Input.Phase is Phase.Began or Phase.Held)
        {
            Sample(Input.Phase is Phase.Began, at, at);
            _touchGUIFlg = beganOnGUI || IsCovered;
        }
        else
        {
            _state = Input.Phase is Phase.Ended ? TouchState.Ended : TouchState.None;
            _pos = _startPos = _deltaPos = Vector2.Zero;
            _touchGUIFlg = false;
        }
    }

    void Sample(bool begins, Vector2 start, Vector2 now)
    {
        _state = begins ? TouchState.Began : TouchState.Moved;
        if (begins) _startPos = start;
        _deltaPos = begins ? Vector2.Zero : now - _pos;
        _pos = now;
    }

    static Vector2 HeldKeys()
    {
        var way = Vector2.Zero;
        foreach (var (letter, arrow, to) in keys) if (Input.Holds(letter) || Input.Holds(arrow)) way += to;
        return way == Vector2.Zero ? way : Vector2.Normalize(way);
    }
}
