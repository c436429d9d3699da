using System.Numerics;
using Xna = Microsoft.Xna.Framework;

namespace Engine;

/// <summary>
/// Draws pieces of pictures, as many as possible in one call of the device. Places are units of the object that is
/// drawn, y up, from its pivot; the pen turns them into pixels, y down.
/// </summary>
sealed class Pen
{
    readonly Pieces pieces = new();
    Matrix3x2 place;
    bool upright;

    /// <summary>From the drawn object's units to pixels.</summary>
    public Matrix3x2 Place
    {
        get => place;
        set
        {
            place = value;
            upright = value.M12 == 0 && value.M21 == 0;
            Scale = upright ? MathF.Max(MathF.Abs(value.M11), MathF.Abs(value.M22))
                : MathF.Sqrt(MathF.Max(value.M11 * value.M11 + value.M12 * value.M12, value.M21 * value.M21 + value.M22 * value.M22));
        }
    }

    /// <summary>Pixels in a unit of the drawn object.</summary>
    public float Scale { get; private set; }

    /// <summary>Pixels in a canvas unit: what pictures are painted for.</summary>
    public float Rest { get; private set; } = 1;

    public float Alpha { get; set; } = 1;

    /// <summary>What can be seen, in pixels: the whole picture, or the rectangle of a group.</summary>
    public Rect Clip { get; set; }

    /// <summary>The part of the target that has been drawn on, in pixels, since it was set to <see cref="Nothing"/>.</summary>
    public Rect Reach { get => pieces.Reach; set => pieces.Reach = value; }

    public static readonly Rect Nothing = new(new Vector2(float.MaxValue), new Vector2(float.MinValue));

    /// <summary>The object has not moved since the last picture, so its edges may be put on whole pixels.</summary>
    public bool IsStill { get; set; }

    /// <summary>Begins a picture on a target of this size.</summary>
    public void Begin(Vector2 size, float rest) => (Rest, Alpha, Clip) = (rest, 1, new(Vector2.Zero, size));

    /// <summary>Multiplied with the group's alpha; parts outside 0 to 1 are cut.</summary>
    public Xna.Color Tint(Color color, float alpha)
    {
        float a = Math.Clamp(color.A * alpha, 0, 1) * Alpha * 255;
        return new((byte)(Math.Clamp(color.R, 0, 1) * a + 0.5f), (byte)(Math.Clamp(color.G, 0, 1) * a + 0.5f),
            (byte)(Math.Clamp(color.B, 0, 1) * a + 0.5f), (byte)(a + 0.5f));
    }

    /// <summary>The pixels of a picture that shows at this scale in the object's units; null while they are being painted.</summary>
    public Patch? Print(Sprite sprite, float stretch) => Prints.Get(sprite, Scale * stretch, Rest);

    /// <summary>Puts a corner of a picture at rest on a whole pixel, where it is sharp.</summary>
    public void Snap(Vector2 corner)
    {
        if (!IsStill || !upright) return;
        var at = Vector2.Transform(corner, place);
        place.M31 += MathF.Round(at.X) - at.X;
        place.M32 += MathF.Round(at.Y) - at.Y;
    }

    /// <summary>Whether any of an area is in view.</summary>
    public bool Sees(Rect area) => area.By(place).Overlaps(Clip);

    /// <summary>Draws the part of a patch from <paramref name="from"/> to <paramref name="to"/> (its pixels, y down) over an area.</summary>
    public void Draw(Patch patch, Vector2 min, Vector2 max, Vector2 from, Vector2 to, Xna.Color tint)
    {
        if (patch.Page is not { } page || patch.Cut is { } cut && !Keep(patch.Size, cut, ref min, ref max, ref from, ref to)) return;
        var (low, high) = (patch.Corner + from * patch.Pixel, patch.Corner + to * patch.Pixel);
        if (upright)
        {
            PutUpright(page, min.X * place.M11 + place.M31, max.X * place.M11 + place.M31, max.Y * place.M22 + place.M32,
                min.Y * place.M22 + place.M32, low, high, tint);
            return;
        }
        var (a, b) = (new Corner(At(min.X, max.Y), low), new Corner(At(max.X, max.Y), new(high.X, low.Y)));
        var (c, d) = (new Corner(At(max.X, min.Y), high), new Corner(At(min.X, min.Y), new(low.X, high.Y)));
        var (least, most) = (Vector2.Min(Vector2.Min(a.At, b.At), Vector2.Min(c.At, d.At)), Vector2.Max(Vector2.Max(a.At, b.At), Vector2.Max(c.At, d.At)));
        if (!Overlaps(least, most)) return;
        if (least.X >= Clip.Min.X && least.Y >= Clip.Min.Y && most.X <= Clip.Max.X && most.Y <= Clip.Max.Y) pieces.Put(page, a, b, c, d, tint);
        else Cut(page, a, b, c, d, tint);
    }

    /// <summary>Narrows an area to what of it is on a patch without its empty margins. False: nothing is.</summary>
    static bool Keep(Vector2 size, Vector2 cut, ref Vector2 min, ref Vector2 max, ref Vector2 from, ref Vector2 to)
    {
        (from, to) = (from - cut, to - cut);
        return Keep(size.X, ref min.X, ref max.X, ref from.X, ref to.X) && Keep(size.Y, ref max.Y, ref min.Y, ref from.Y, ref to.Y);
    }

    /// <param name="end">Where the patch ends; it begins at 0.</param>
    /// <param name="a">Where <paramref name="from"/> is drawn, and <paramref name="b"/> where <paramref name="to"/>.</param>
    static bool Keep(float end, ref float a, ref float b, ref float from, ref float to)
    {
        if (Math.Min(from, to) >= 0 && Math.Max(from, to) <= end) return true;
        float scale = (b - a) / (to - from);
        var (first, last) = (Math.Clamp(from, 0, end), Math.Clamp(to, 0, end));
        (a, b, from, to) = (a + (first - from) * scale, b + (last - to) * scale, first, last);
        return first != last;
    }

    Vector2 At(float x, float y) => Vector2.Transform(new(x, y), place);

    /// <summary>Sends what is collected to the device.</summary>
    public void Flush() => pieces.Send();

    bool Overlaps(Vector2 min, Vector2 max) => max.X > Clip.Min.X && min.X < Clip.Max.X && max.Y > Clip.Min.Y && min.Y < Clip.Max.Y;

    void PutUpright(Page page, float left, float right, float top, float bottom, Vector2 low, Vector2 high, Xna.Color tint)
    {
        if (left > right) (left, right, low.X, high.X) = (right, left, high.X, low.X);
        if (top > bottom) (top, bottom, low.Y, high.Y) = (bottom, top, high.Y, low.Y);
        var (min, max) = (Clip.Min, Clip.Max);
        if (right <= min.X || left >= max.X || bottom <= min.Y || top >= max.Y) return;
        if (left < min.X || right > max.X || top < min.Y || bottom > max.Y)
        {
            var scale = (high - low) / new Vector2(right - left, bottom - top);
            if (left < min.X) (low.X, left) = (low.X + (min.X - left) * scale.X, min.X);
            if (right > max.X) (high.X, right) = (high.X - (right - max.X) * scale.X, max.X);
            if (top < min.Y) (low.Y, top) = (low.Y + (min.Y - top) * scale.Y, min.Y);
            if (bottom > max.Y) (high.Y, bottom) = (high.Y - (bottom - max.Y) * scale.Y, max.Y);
        }
        pieces.Put(page, new(new(left, top), low), new(new(right, top), new(high.X, low.Y)), new(new(right, bottom), high),
            new(new(left, bottom), new(low.X, high.Y)), tint);
    }

    /// <summary>Cuts a piece at the edges of <see cref="Clip"/>: what is left has up to eight corners.</summary>
    void Cut(Page page, Corner a, Corner b, Corner c, Corner d, Xna.Color tint)
    {
        Span<Corner> from = stackalloc Corner[12], to = stackalloc Corner[12];
        (from[0], from[1], from[2], from[3]) = (a, b, c, d);
        int left = 4;
        for (int edge = 0; edge < 4 && left > 0; edge++)
        {
            int kept = 0;
            for (int i = 0; i < left; i++)
            {
                var (p, q) = (from[i], from[(i + 1) % left]);
                float inP = Inside(edge, p.At), inQ = Inside(edge, q.At);
                if (inP >= 0) to[kept++] = p;
                if (inP >= 0 == inQ >= 0) continue;
                float t = inP / (inP - inQ);
                to[kept++] = new(Vector2.Lerp(p.At, q.At, t), Vector2.Lerp(p.Part, q.Part, t));
            }
            left = kept;
            var swap = from;
            from = to;
            to = swap;
        }
        // Two triangles at a time: a piece has four corners, of which the last two may be the same.
        for (int i = 1; i + 1 < left; i += 2)
            pieces.Put(page, from[0], from[i], from[i + 1], from[Math.Min(i + 2, left - 1)], tint);
    }

    float Inside(int edge, Vector2 p) => edge switch
    {
        0 => p.X - Clip.Min.X,
        1 => Clip.Max.X - p.X,
        2 => p.Y - Clip.Min.Y,
        _ => Clip.Max.Y - p.Y,
    };
}
