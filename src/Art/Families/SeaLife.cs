using SkiaSharp;

namespace Art;

/// <summary>
/// Fish by name: "マアジa", "b" and "c" for the frames, "マアジ_アイコン" for the icon; and the shadows "gyo_M_a". Fish
/// with a large drawing in lord/ show that, fitted to the canvas of their size; "lord/マダイa" is the drawing itself.
/// "sea/crab #F08A5A" is any creature, for items; "silhouette/マアジa" is a picture's dark shape with a pale rim.
/// </summary>
sealed class SeaLife : IFamily
{
    public const string Lords = "lord/";
    const string Icon = "_アイコン", Kind = "sea/", Dark = "silhouette/";

    static readonly Dictionary<string, (float Width, float Height)> Canvases = new()
    {
        ["XS"] = (80, 64), ["S"] = (100, 80), ["M"] = (132, 104), ["L"] = (168, 128), ["XL"] = (232, 176),
    };

    readonly Dictionary<string, Table.Row> rows;
    readonly FishPainter painter;
    readonly Part shadows;
    readonly Func<string, Picture?> look;

    public SeaLife(FishPainter painter, Part shadows, Table fish, Func<string, Picture?> look)
    {
        (this.painter, this.shadows, this.look) = (painter, shadows, look);
        rows = fish.By(row => row["name"]!);
    }

    public string Name => "fish";

    public IEnumerable<string> Names => [.. from name in rows.Keys from end in (string[])["a", "b", "c", Icon] select name + end, .. shadows.Names];

    public Picture? Find(string name)
    {
        if (name.StartsWith(Kind, StringComparison.Ordinal))
        {
            var style = Style.Parse(name[Kind.Length..]);
            return painter.Fit(new Fish(style.Template, style.Colours), 0, 84, 84, 2.5f);
        }
        if (name.StartsWith(Dark, StringComparison.Ordinal)) return look(name[Dark.Length..]) is { } lit ? Silhouette(lit.Trimmed()) : null;
        if (shadows[name] is { Exists: true } shadow) return Shadow(shadow);
        if (name.EndsWith(Icon, StringComparison.Ordinal))
            return rows.TryGetValue(name[..^Icon.Length], out var known) ? look(Lords + name) ?? painter.Fit(Fish.Read(known), 0, 90, 90) : null;
        if (name.Length < 2 || name[^1] is not (>= 'a' and <= 'c') || !rows.TryGetValue(name[..^1], out var row)) return null;
        var (width, height) = Canvases[row["size"]!];
        return look(Lords + name)?.Within(width, height) ?? painter.Fit(Fish.Read(row), name[^1] - 'a', width, height);
    }

    static Picture Silhouette(Picture lit)
    {
        float rim = MathF.Max(lit.Width, lit.Height) / 50;
        return new(lit.Width + 4 * rim, lit.Height + 4 * rim, canvas =>
        {
            using var pale = SKColorFilter.CreateBlendMode(new(0xEA, 0xFB, 0xFF), SKBlendMode.SrcIn);
            using var dark = SKColorFilter.CreateBlendMode(new(0x10, 0x20, 0x50), SKBlendMode.SrcIn);
            using var wider = SKImageFilter.CreateDilate(rim, rim);
            using SKPaint edge = new() { ColorFilter = pale, ImageFilter = wider }, shape = new() { ColorFilter = dark };
            canvas.Translate(2 * rim, 2 * rim);
            // The shape more than once: else the rim would shine through the seams of a fish that is made of squares.
            foreach (var paint in (SKPaint[])[edge, shape, shape, shape])
            {
                canvas.SaveLayer(paint);
                lit.Draw(canvas);
                canvas.Restore();
            }
        });
    }

    /// <summary>A veil on the water, with a pale rim: by night and in rain the water is as dark as the fish.</summary>
    static Picture Shadow(Part shadow)
    {
        const float rim = 1.6f;
        var size = shadow["size"].Point;
        return new(size.X, size.Y, canvas =>
        {
            using var pale = SKColorFilter.CreateBlendMode(new(0xC4, 0xEE, 0xFF, 150), SKBlendMode.SrcIn);
            using var wider = SKImageFilter.CreateDilate(rim, rim);
            using SKPaint edge = new() { ColorFilter = pale, ImageFilter = wider }, hole = new() { BlendMode = SKBlendMode.DstOut };
            using var veil = new SKPaint { Color = SKColors.White.WithAlpha(140) };
            using var sketch = new Sketch();
            sketch.Add(shadow["pieces"], new Colours(), SKMatrix.Identity);
            canvas.SaveLayer();
            foreach (var paint in (SKPaint[])[edge, hole, veil])
            {
                canvas.SaveLayer(paint);
                sketch.Draw(canvas);
                canvas.Restore();
            }
            canvas.Restore();
        });
    }
}
