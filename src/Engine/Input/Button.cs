using System.Numerics;

namespace Engine;

/// <summary>
/// Shows that its object can be pressed; what a press does is told by whoever listens to its object. Only the drawing of
/// the object swells and shrinks: its <see cref="GameObject.Scale"/> is left to tweens.
/// </summary>
public sealed class Button : Component
{
    const float OverScale = 1.03f, OverTime = 0.08f, BackTime = 0.1f;

    static readonly List<Button> all = [], moving = [];
    static Button? over, down;

    float from = 1, to = 1, length;
    double since;
    Sprite? livingLook;

    /// <summary>False locks the button without changing its look, as while its window comes and goes.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>The button's action is not possible now: it shows its <see cref="DeadLook"/> and takes no press, locked or not.</summary>
    public bool IsDead
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            var image = Object.Get<Image>()!;
            if (value) livingLook = image.Sprite;
            image.Sprite = value ? DeadLook : livingLook;
        }
    }

    public Sprite? DeadLook { get; set; }

    public bool TakesPresses => Interactable && !IsDead;

    /// <summary>Its size while it is held down; 1 for a button that its own code scales.</summary>
    public float PressScale { get; set; } = 0.95f;

    public Color PressedColor { get; set; } = Color.White;
    public Color LockedColor { get; set; } = Color.White;

    /// <summary>The button's shortcut key: it acts as a press on the button's middle.</summary>
    public Key Key { get; set; }

    /// <summary>A second shortcut key.</summary>
    public Key OtherKey { get; set; }

    /// <summary>Space, Enter and Escape all press this button; for a window that goes at any touch.</summary>
    public bool AnyKey { get; set; }

    /// <summary>The keys stand at this button, as in a list: Space and Enter press it, unless they are another button's own.</summary>
    public bool IsMarked { get; set; }

    /// <summary>The highlight that shows while the mouse is over the button.</summary>
    public GameObject? Hot { get; set; }

    /// <summary>Size at which the object and all below it are drawn, about its middle.</summary>
    internal float Swell { get; private set; } = 1;

    /// <summary>Whether any button is hovered, pressed or still returning to its size.</summary>
    internal static bool AnySwollen => over is not null || down is not null || moving.Count > 0;

    /// <summary>Colour by which the pictures of its own object are multiplied.</summary>
    internal Color Tint => !Interactable ? LockedColor : down == this ? PressedColor : Color.White;

    /// <summary>The middle of the front-most button for which a key stands, if it takes presses and nothing lies over it.</summary>
    internal static Vector2? For(Key key)
    {
        Vector2? marked = null;
        foreach (var button in all)
        {
            if (!button.Hears(key) || !button.IsOn || !button.TakesPresses) continue;
            var middle = button.Object.Bounds.Centre;
            if (Input.Front(middle) != button.Object) continue;
            if (!button.IsMarked || key == button.Key) return middle;
            marked = middle;
        }
        return marked;
    }

    /// <summary>Updates hover and press for the object under the pointer; null for none.</summary>
    internal static void Feel(GameObject? front)
    {
        var now = front?.Get<Button>() is { IsOn: true, TakesPresses: true } button ? button : null;
        if (Input.Phase is Phase.Began) down = now;
        else if (Input.Phase is not Phase.Held) down = null;
        if (over != now)
        {
            over?.Go(1, BackTime);
            over?.Hot?.Active = false;
            now?.Hot?.Active = true;
        }
        over = now;
        over?.Go(down == over ? over.PressScale : over.PressScale == 1 ? 1 : OverScale, down == over ? 0 : over.Swell < 1 ? BackTime : OverTime);
    }

    internal static void MoveAll()
    {
        for (int i = moving.Count - 1; i >= 0; i--) if (moving[i].Settle()) moving.RemoveAt(i);
    }

    internal static void Reset() => (over, down) = (null, null);

    internal override void Register() => all.Add(this);
    internal override void Unregister() => all.Remove(this);

    bool Hears(Key key) => key == Key || key == OtherKey || AnyKey && key is Key.Space or Key.Enter or Key.Escape || IsMarked && key is Key.Space or Key.Enter;

    void Go(float scale, float seconds)
    {
        if (to == scale) return;
        (from, to, length, since) = (Swell, scale, seconds, Clock.Now);
        if (!moving.Contains(this)) moving.Add(this);
    }

    bool Settle()
    {
        float t = length <= 0 ? 1 : (float)Math.Min(1, (Clock.Now - since) / length);
        Swell = from + (to - from) * Ease.OutQuad(t);
        return t >= 1 || !IsAlive;
    }
}
