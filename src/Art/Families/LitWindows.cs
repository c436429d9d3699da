using SkiaSharp;

namespace Art;

/// <summary>"lit/mart": only the window panes of a house, with a warm light behind them. It lies over the house at night.</summary>
sealed class LitWindows(Func<string, Picture?> look) : IFamily
{
    const string Prefix = "lit/";

    /// <summary>Keeps the colours from the blue in which all houses have their glass to the gleam on it, and the paper of old windows.</summary>
    const string Panes = """
        half4 main(half4 colour) {
            half3 glass = half3(0.561, 0.847, 0.949), gleam = half3(0.307, 0.107, 0.036);
            half part = clamp(dot(colour.rgb - glass, gleam) / dot(gleam, gleam), 0, 1);
            half off = min(distance(colour.rgb, glass + part * gleam), distance(colour.rgb, half3(1, 0.914, 0.69)));
            half there = colour.a * (1 - smoothstep(0.02, 0.03, off));
            return half4(mix(half3(1, 0.8, 0.36), half3(1, 0.91, 0.62), part), 1) * there;
        }
        """;

    static readonly SKColorFilter filter = MakeFilter();

    public string Name => "lit";
    public IEnumerable<string> Names => [];

    public Picture? Find(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal) || look(name[Prefix.Length..]) is not { } house) return null;
        return house with
        {
            Draw = canvas =>
            {
                using var paint = new SKPaint { ColorFilter = filter };
                canvas.SaveLayer(paint);
                house.Draw(canvas);
                canvas.Restore();
            },
        };
    }

    static SKColorFilter MakeFilter()
    {
        using var effect = SKRuntimeEffect.CreateColorFilter(Panes, out string errors) ?? throw new FormatException(errors);
        return effect.ToColorFilter();
    }
}
