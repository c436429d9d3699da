using Engine;
using SkiaSharp;

namespace Art;

/// <summary>The ground of a map, of which any part can be painted. Places are world units from the map's origin, y down.</summary>
interface ILand
{
    SKRect Area { get; }

    void Paint(SKCanvas canvas, SKRect part);

    /// <summary>Whether a part of the map has surf.</summary>
    bool HasSurf(SKRect part) => false;

    /// <summary>Paints the foam of a part as it lies when the waves run up furthest.</summary>
    void PaintSurf(SKCanvas canvas, SKRect part) { }

    static SKRect AreaOf(MapDrawing map) => new(map.View.Min.X, -map.View.Max.Y, map.View.Max.X, -map.View.Min.Y);

    /// <summary>The cells in a part, with one more on every side.</summary>
    static SKRectI CellsOf(SKRect part, float cell) =>
        new((int)MathF.Floor(part.Left / cell) - 1, (int)MathF.Floor(part.Top / cell) - 1, (int)MathF.Ceiling(part.Right / cell) + 1,
            (int)MathF.Ceiling(part.Bottom / cell) + 1);

    static void ForEach(SKRectI cells, Action<int, int> call)
    {
        for (int j = cells.Top; j < cells.Bottom; j++)
            for (int i = cells.Left; i < cells.Right; i++) call(i, j);
    }
}
