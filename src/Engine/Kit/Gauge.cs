namespace Engine;

/// <summary>Keeps the light on a gauge as long as its filling; on a slider the filling reaches up to the knob.</summary>
public sealed class Gauge : Arranged
{
    [Wired] Image fill = null!;
    [Wired] Image? shine = null;
    [Wired] GameObject? knob = null;

    internal override void Arrange()
    {
        if (knob is not null) fill.Fill = Math.Clamp((knob.X + Object.Size.X / 2) / Math.Max(1, Object.Size.X), 0, 1);
        if (shine is not null) shine.Fill = fill.Fill;
    }
}
