using Engine;

namespace Game.Ui;

/// <summary>A window's ribbon or cross. It fades while another window lies over its own, so that only one of each is ever in sight.</summary>
public sealed class WindowTrim : Component
{
    const float FadeSeconds = 0.12f;

    PopBase? window;
    float shown = 1;

    protected override void Start() => window = Object.Above<PopBase>();

    protected override void Step()
    {
        float wanted = window is { IsCovered: true } ? 0 : 1;
        if (shown == wanted) return;
        shown = Math.Clamp(shown + Math.Sign(wanted - shown) * Clock.Delta / FadeSeconds, 0, 1);
        Object.GetOrAdd<Group>().Alpha = shown;
    }
}
