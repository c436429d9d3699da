using System.Numerics;

namespace Engine;

public sealed partial class Tilemap
{
    /// <summary>Only the cells in view are looked at: a map has many thousands.</summary>
    internal override void Draw(Pen pen)
    {
        if (Cloth is null || cells.Width == 0 || !Matrix3x2.Invert(pen.Place, out var back)) return;
        if (pen.Print(Cloth, Cell / Cloth.Size.X) is not { } patch) return;
        var (a, b) = (Vector2.Transform(pen.Clip.Min, back) / Cell, Vector2.Transform(pen.Clip.Max, back) / Cell);
        var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
        int fromX = Math.Max(cells.Left, (int)MathF.Floor(min.X)), toX = Math.Min(cells.Left + cells.Width - 1, (int)MathF.Floor(max.X));
        int fromY = Math.Max(cells.Low, (int)MathF.Floor(min.Y)), toY = Math.Min(cells.Low + cells.Height - 1, (int)MathF.Floor(max.Y));
        var (full, tint) = (patch.Content(Cloth), pen.Tint(Color, Alpha));
        for (int y = fromY; y <= toY; y++)
            for (int x = fromX; x <= toX; x++)
            {
                if (!cells.Has(x, y)) continue;
                var at = new Vector2(x, y) * Cell;
                pen.Draw(patch, at, at + new Vector2(Cell), Vector2.Zero, full, tint);
            }
    }
}
