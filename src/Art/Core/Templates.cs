using SkiaSharp;

namespace Art;

/// <summary>Small things on a square of 90, with colours of their own: item icons, also held in hands or put on rods and tables.</summary>
sealed class Templates(Part parts)
{
    public const float Size = 90;

    public bool Has(string name) => parts[name].Exists;

    /// <summary>Adds a template; the style's colours replace its own.</summary>
    public void Add(Sketch sketch, Style style, SKMatrix place) => Add(sketch, parts[style.Template], style.Colours, place);

    public static void Add(Sketch sketch, Part template, string[] look, SKMatrix place)
    {
        var colours = new Colours();
        foreach (var name in template["colours"].Names) colours.Set(name, template["colours"][name].Text);
        sketch.Add(template["pieces"], colours.With(look), place);
    }

    /// <summary>A template alone. Larger ones keep the width of their lines.</summary>
    public Picture Icon(Style style, float scale = 1) => new(Size * scale, Size * scale, canvas =>
    {
        using var sketch = new Sketch();
        Add(sketch, style, SKMatrix.CreateScale(scale, scale));
        sketch.Draw(canvas);
    });
}
