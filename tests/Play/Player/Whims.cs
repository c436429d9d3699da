using System.Numerics;
using Engine;

namespace Play;

/// <summary>Does things by a chance of its own, and tells the watchdog what.</summary>
sealed class Whims(int seed, Watchdog watch)
{
    readonly Random random = new(seed);
    readonly Dictionary<string, int> taps = [];

    public Watchdog Watch => watch;

    public int Pick(int below) => random.Next(below);
    public T Pick<T>(IReadOnlyList<T> of) => of[random.Next(of.Count)];
    public bool OneIn(int times) => random.Next(times) == 0;

    /// <summary>Of two buttons the one that he has pressed less often: so he gets deep into the windows.</summary>
    public Doing Tap()
    {
        if (Sight.Buttons().ToList() is not [_, ..] buttons) return TapAnywhere();
        var (button, at) = new[] { Pick(buttons), Pick(buttons) }.MinBy(one => taps.GetValueOrDefault(one.Button.Path));
        taps[button.Path] = taps.GetValueOrDefault(button.Path) + 1;
        watch.Note($"tap {button.Path}");
        return Hand.Touch(_ => at, OneIn(30) ? 1.2f : 0.05f);
    }

    public Doing TapTwice()
    {
        yield return Tap();
        watch.Note("and again");
        var at = Input.Position;
        Input.PointerPressed(at);
        Input.PointerReleased(at);
    }

    public Doing TapAnywhere()
    {
        var at = Somewhere();
        watch.Note($"tap {at}");
        return Hand.Touch(_ => at, 0.05f);
    }

    public Doing Drag()
    {
        var (from, to) = (Somewhere(), Somewhere());
        watch.Note($"drag {from} {to}");
        return Hand.Touch(t => Vector2.Lerp(from, to, t), Pick<float>([0.1f, 0.5f]));
    }

    public Doing Scroll()
    {
        watch.Note("wheel");
        Input.PointerMoved(Somewhere() / 2);
        Input.WheelTurned(random.Next(-30, 20));
        yield return null;
    }

    public Doing Press(Key key, float seconds = 0.05f)
    {
        watch.Note($"key {key}");
        return Hand.Press($"{key}", seconds);
    }

    /// <summary>For once he lets the windows come to rest. Then Escape must leave alone what lies behind the one in front.</summary>
    public Doing Escape()
    {
        yield return Pass(0.6f);
        var before = Watchdog.Windows;
        bool rests = watch.WindowsRest;
        yield return Then(Press(Key.Escape), Pass(0.4f));
        if (rests && before is [.., { IsAlive: true, Active: true } front] && before.Find(window => !window.Active) is { } behind)
            throw watch.Failure($"Escape closes {behind.Object.Name}, which lies behind {front.Object.Name}");
    }

    Vector2 Somewhere() => new(random.Next(-315, 316), random.Next(-555, 556));
}
