using SkiaSharp;

namespace Art;

/// <summary>Lays the tiles of floors and walls; each tile is painted once and reused.</summary>
sealed class TileCloth(Part tiles, SKCanvas canvas) : IDisposable
{
    readonly Dictionary<string, Sketch> drawn = [];

    /// <param name="look">A kind and its colours.</param>
    public void Lay(string where, string look, float x, float y)
    {
        if (!drawn.TryGetValue(where + look, out var sketch))
        {
            var style = Style.Parse(look);
            drawn[where + look] = sketch = new Sketch();
            sketch.Add(tiles[where, style.Template], new Colours().With(style.Colours), SKMatrix.Identity);
        }
        canvas.Translate(x, y);
        sketch.Draw(canvas);
        canvas.Translate(-x, -y);
    }

    public void Dispose()
    {
        foreach (var sketch in drawn.Values) sketch.Dispose();
    }
}
