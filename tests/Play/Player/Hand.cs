using System.Numerics;
using Engine;

namespace Play;

/// <summary>The pointer and the keys.</summary>
static class Hand
{
    public static Doing Tap(Line line)
    {
        if (line.IsNumber(0)) return Touch(_ => new(line.Float(0), line.Float(1)), 0.05f);
        var at = Sight.Reach(line.Rest(0));
        return Touch(_ => at, 0.05f);
    }

    /// <summary>Taps an object, or its part of that name.</summary>
    public static Doing Tap(GameObject target, string? part = null)
    {
        if ((part is null ? target : Sight.Below(target, part)) is not { ActiveInHierarchy: true } shown)
            throw new Hindered($"{part ?? target.Name} does not show");
        var at = Sight.Reach(shown);
        return Touch(_ => at, 0.05f);
    }

    /// <summary>Taps one of the main screen's buttons.</summary>
    public static Doing TapOnScreen(string button) => Tap(Sight.Find($"UILayer/{button}") ?? throw new Hindered($"the screen has no {button}"));

    public static Doing Hold(Line line)
    {
        var at = Sight.Reach(line[0]);
        return Touch(_ => at, line.Float(1));
    }

    public static Doing Drag(Line line)
    {
        Vector2 from = new(line.Float(0), line.Float(1)), to = new(line.Float(2), line.Float(3));
        return Touch(t => Vector2.Lerp(from, to, t), line.Float(4));
    }

    /// <summary>wheel X Y NOTCHES: away from the player is positive.</summary>
    public static Doing Wheel(Line line)
    {
        Input.PointerMoved(new(line.Float(0), line.Float(1)));
        Input.WheelTurned(line.Float(2));
        yield return null;
    }

    /// <summary>The pointer goes down, follows a way from 0 to 1 and comes up, and the game has a step to answer.</summary>
    public static Doing Touch(Func<float, Vector2> way, float seconds)
    {
        int steps = Math.Max(1, (int)MathF.Round(seconds * 60));
        Input.PointerMoved(way(0));
        yield return null;
        Input.PointerPressed(way(0));
        for (int i = 1; i <= steps; i++)
        {
            yield return null;
            Input.PointerMoved(way(i / (float)steps));
        }
        Input.PointerReleased(way(1));
        yield return null;
        yield return null;
    }

    public static Doing Press(Line line) => Press(line[0], line.Count > 1 ? line.Float(1) : 0.05f);

    /// <param name="names">One key, or several at once: "Control+V".</param>
    public static Doing Press(string names, float seconds)
    {
        Key[] keys = [.. names.Split('+').Select(Find)];
        foreach (var key in keys) Input.KeyWentDown(key);
        yield return Pass(seconds);
        foreach (var key in keys.Reverse()) Input.KeyWentUp(key);
        yield return null;

        static Key Find(string name) => Enum.TryParse(name, ignoreCase: true, out Key key) ? key : throw new PlayFailed($"there is no key {name}");
    }

    public static Doing Type(Line line) => Type(line.Rest(0));

    public static Doing Type(string text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            Input.Typed(rune.ToString());
            yield return null;
        }
    }
}
