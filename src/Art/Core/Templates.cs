using SkiaSharp;

namespace Art;

/// <summary>Small things on a square of 90, with colours of their own: item icons, also held in hands or put on rods, boats and tables.</summary>
sealed class Templates(Part parts)
{
    public const float Size = 90;

    public bool Has(string name) => parts[name].Exists;

    /// <summary>Adds a template; the style's colours replace its own.</summary>
    public void Add(Sketch sketch, Style style, SKMatrix place)
    {
        var template = parts[style.Template];
        var colours = new Colours();
        foreach (var name in template["colours"].Names) colours[name] = colours[template["colours"][name].Text];
        sketch.Add(template["pieces"], colours.With(style.Colours), place);
    }
}
