using System.Numerics;
using Xna = Microsoft.Xna.Framework;

namespace Engine;

/// <summary>
/// A picture. It fills its object's size; where that is 0 it has its own size and pivot. A picture with fixed edges
/// is stretched between them.
/// </summary>
public sealed class Image : Drawn
{
    Sprite? drawn;                      // the last one whose pixels were there

    public Sprite? Sprite { get; set; }

    /// <summary>How much of the image shows, from the left: 0 to 1.</summary>
    public float Fill { get; set; } = 1;

    public bool Mirrored { get; set; }

    /// <summary>The sprite repeats at its own size, from the lower left.</summary>
    public bool Tiled { get; set; }

    /// <summary>The image cuts its shape out of its <see cref="Group"/>.</summary>
    public bool Hole { get; set; }

    /// <summary>Scale of the fixed edges. They get smaller by themselves where the picture is lower than its own height.</summary>
    public float Border { get; set; } = 1;

    public void SetNativeSize()
    {
        if (Sprite is not null) Object.Size = Sprite.Size;
    }

    /// <summary>How much it hides of what lies behind a place of the world, from 0 to 1, by its picture alone: its own alpha does not count.</summary>
    public float CoverAt(Vector2 place)
    {
        if (Sprite is null || !Matrix3x2.Invert(Object.ToWorld, out var toObject)) return 0;
        var (size, pivot) = Frame;
        var part = Vector2.Transform(place, toObject) / size + pivot;
        return Sprite.Silhouette.At(Mirrored ? part with { X = 1 - part.X } : part);
    }

    internal override (Vector2 Size, Vector2 Pivot) Frame => FrameOf(Sprite);

    protected override void OnDisable() => drawn = null;

    internal override void Draw(Pen pen)
    {
        if (Sprite is null || Fill <= 0 || !pen.Sees(Reach(Sprite))) return;
        // Until a figure's next picture is painted it keeps the last one, or it would blink at its first steps.
        if (drawn != Sprite && (drawn is null || pen.Print(Sprite, 1) is not null)) drawn = Sprite;
        var (size, pivot) = FrameOf(drawn);
        if (size.X <= 0 || size.Y <= 0) return;
        var min = -pivot * size;
        var tint = pen.Tint(Color * (Object.Get<Button>()?.Tint ?? Color.White), Alpha);
        if (tint.A == 0 && !Hole) return;
        if (Tiled) DrawTiles(pen, drawn, min, size, tint);
        else if (drawn.Info.Slice is { } edges) DrawSlices(pen, drawn, min, size, edges, tint);
        else DrawWhole(pen, drawn, min, size, tint);
    }

    internal override bool IsIn(Rect view) => Sprite is not null && Reach(Sprite).By(Object.ToWorld).Overlaps(view);

    /// <summary>The rectangle that it fills with its shadow, in its object's units.</summary>
    Rect Reach(Sprite sprite)
    {
        var (size, pivot) = FrameOf(sprite);
        var shadow = Vector2.Max(Vector2.One, size / sprite.Size) * sprite.Info.Out;
        return new(-pivot * size - shadow, (Vector2.One - pivot) * size + shadow);
    }

    (Vector2 Size, Vector2 Pivot) FrameOf(Sprite? sprite) => Object.Size == Vector2.Zero && sprite is not null
        ? (sprite.Size, Mirrored ? sprite.Pivot with { X = 1 - sprite.Pivot.X } : sprite.Pivot)
        : (Object.Size, Object.Pivot);

    void DrawWhole(Pen pen, Sprite sprite, Vector2 min, Vector2 size, Xna.Color tint)
    {
        var stretch = size / sprite.Size;
        var more = stretch * sprite.Info.Out;
        var (low, high) = (min - more, min + size + more);
        if (pen.Print(sprite, MathF.Max(stretch.X, stretch.Y)) is not { } patch) return;
        var full = patch.Content(sprite);
        pen.Snap(new(low.X, high.Y));
        float shown = Math.Min(Fill, 1);
        high.X = low.X + (high.X - low.X) * shown;
        float from = Mirrored ? full.X : 0, to = Mirrored ? full.X * (1 - shown) : full.X * shown;
        pen.Draw(patch, low, high, new(from, 0), new(to, full.Y), tint);
    }

    void DrawTiles(Pen pen, Sprite sprite, Vector2 min, Vector2 size, Xna.Color tint)
    {
        var tile = sprite.Size;
        if (pen.Print(sprite, 1) is not { } patch) return;
        var full = patch.Content(sprite);
        pen.Snap(min);
        for (float y = 0; y < size.Y; y += tile.Y)
            for (float x = 0; x < size.X * Fill; x += tile.X)
            {
                var part = Vector2.Min(tile, new Vector2(size.X * Fill, size.Y) - new Vector2(x, y)) / tile;
                var at = min + new Vector2(x, y);
                pen.Draw(patch, at, at + tile * part, new(0, full.Y * (1 - part.Y)), new(full.X * part.X, full.Y), tint);
            }
    }

    void DrawSlices(Pen pen, Sprite sprite, Vector2 min, Vector2 size, Edges edges, Xna.Color tint)
    {
        var (own, outside) = (sprite.Size, sprite.Info.Out);
        bool high = edges.Top + edges.Bottom > 0, wide = edges.Left + edges.Right > 0;
        float scale = Border * (!high ? size.Y / own.Y : !wide ? size.X / own.X : Math.Min(1, size.Y / own.Y / Border));
        float shown = size.X * Math.Min(Fill, 1);
        if (Fill < 1) size.X = Math.Clamp(size.Y, shown, size.X);       // a short bar keeps its round end and is cut

        var more = new Vector2(outside * scale);
        var (low, top) = (min - more, min + size + more);
        if (pen.Print(sprite, scale) is not { } patch) return;
        var full = patch.Content(sprite);
        float pixels = full.X / (own.X + 2 * outside);                  // of the patch, in a unit of the file
        pen.Snap(new(low.X, top.Y));

        float squeezeX = Squeeze(top.X - low.X, (edges.Left + edges.Right) * scale), squeezeY = Squeeze(top.Y - low.Y, (edges.Top + edges.Bottom) * scale);
        Span<float> x = [low.X, low.X + edges.Left * scale * squeezeX, top.X - edges.Right * scale * squeezeX, top.X];
        Span<float> y = [top.Y, top.Y - edges.Top * scale * squeezeY, low.Y + edges.Bottom * scale * squeezeY, low.Y];
        Span<float> u = [0, edges.Left * pixels, full.X - edges.Right * pixels, full.X];
        Span<float> v = [0, edges.Top * pixels, full.Y - edges.Bottom * pixels, full.Y];
        float end = Fill < 1 ? min.X + shown : float.MaxValue;
        if (Mirrored) Mirror(x, low.X + top.X);

        for (int column = 0; column < 3; column++)
        {
            var (left, right, from, to) = (x[column], x[column + 1], u[column], u[column + 1]);
            if (column == 1) (from, to) = Inner(from, to);
            if (left > right) (left, right, from, to) = (right, left, to, from);
            if (right <= left || left >= end) continue;
            if (right > end) (right, to) = (end, from + (to - from) * (end - left) / (right - left));
            for (int row = 0; row < 3; row++)
            {
                if (y[row] <= y[row + 1]) continue;
                var (upper, lower) = row == 1 ? Inner(v[1], v[2]) : (v[row], v[row + 1]);
                pen.Draw(patch, new(left, y[row + 1]), new(right, y[row]), new(from, upper), new(to, lower), tint);
            }
        }
    }

    /// <summary>Narrows a range to the middles of its outer pixels, so that what is stretched takes no colour from the edges.</summary>
    static (float From, float To) Inner(float from, float to) => to - from > 1 ? (from + 0.5f, to - 0.5f) : ((from + to) / 2, (from + to) / 2);

    /// <summary>The factor by which two fixed edges shrink when there is less room than they want.</summary>
    static float Squeeze(float room, float wanted) => wanted > room ? room / wanted : 1;

    static void Mirror(Span<float> x, float sum)
    {
        for (int i = 0; i < x.Length; i++) x[i] = sum - x[i];
    }
}
