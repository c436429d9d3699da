using SkiaSharp;

namespace Art;

/// <summary>Walls and floors are drawings that repeat; with "_sample" behind their item's id they are a framed piece, for lists.</summary>
sealed class CoverSamples(Func<string, Picture?> drawing) : IFamily
{
    const float WallHeight = 204;
    const string SampleEnd = "_sample";

    public string? Name => null;
    public IEnumerable<string> Names => [];

    public Picture? Find(string name) =>
        name.EndsWith(SampleEnd, StringComparison.Ordinal) && drawing(name[..^SampleEnd.Length]) is { } tile ? Sample(tile) : null;

    static Picture Sample(Picture tile) => new(WallHeight, WallHeight, canvas =>
    {
        using var edge = new SKRoundRect(SKRect.Create(3, 3, WallHeight - 6, WallHeight - 6), 24);
        canvas.Save();
        canvas.ClipRoundRect(edge, antialias: true);
        for (float y = 0; y < WallHeight; y += tile.Height - 1)             // a hair over each other: no seam shows
            for (float x = 0; x < WallHeight; x += tile.Width - 1)
            {
                canvas.Save();
                canvas.Translate(x, y);
                canvas.ClipRect(SKRect.Create(tile.Width, tile.Height));
                tile.Draw(canvas);
                canvas.Restore();
            }
        canvas.Restore();
        using var ink = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4.5f, Color = Colours.Ink };
        canvas.DrawRoundRect(edge, ink);
    });
}
