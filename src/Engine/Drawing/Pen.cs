using System.Numerics;
using System.Runtime.CompilerServices;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Engine;

/// <summary>
/// Draws pieces of pictures, as many as possible in one call of the device. Places are units of the object that is
/// drawn, y up, from its pivot; the pen turns them into pixels, y down.
/// </summary>
sealed class Pen
{
    const int Most = 8192;              // pieces in one call

    readonly GraphicsDevice device = Graphics.Device;
    readonly SpriteEffect effect = new(Graphics.Device);
    readonly VertexPositionColorTexture[] corners = new VertexPositionColorTexture[Most * 4];
    readonly short[] indices = new short[Most * 6];
    int count;
    Page? page;
    Matrix3x2 place;
    bool upright;

    public Pen()
    {
        for (int i = 0, v = 0; i < indices.Length; i += 6, v += 4)
            (indices[i], indices[i + 1], indices[i + 2], indices[i + 3], indices[i + 4], indices[i + 5]) =
                ((short)v, (short)(v + 1), (short)(v + 2), (short)v, (short)(v + 2), (short)(v + 3));
    }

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
    public Rect Reach { get; set; }

    public static readonly Rect Nothing = new(new Vector2(float.MaxValue), new Vector2(float.MinValue));

    /// <summary>The object has not moved since the last picture, so its edges may be put on whole pixels.</summary>
    public bool IsStill { get; set; }

    /// <summary>Begins a picture on a target of this size.</summary>
    public void Begin(Vector2 size, float rest)
    {
        (Rest, Alpha, Clip) = (rest, 1, new(Vector2.Zero, size));
        page = null;                    // so that the first page counts as shown again
    }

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
    public bool Sees(Vector2 min, Vector2 max)
    {
        var (a, b) = (Vector2.Transform(min, place), Vector2.Transform(max, place));
        if (upright) return Overlaps(Vector2.Min(a, b), Vector2.Max(a, b));
        var (c, d) = (Vector2.Transform(new(min.X, max.Y), place), Vector2.Transform(new(max.X, min.Y), place));
        return Overlaps(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    /// <summary>Draws the part of a patch from <paramref name="from"/> to <paramref name="to"/> (its pixels, y down) over an area.</summary>
    public void Draw(Patch patch, Vector2 min, Vector2 max, Vector2 from, Vector2 to, Xna.Color tint)
    {
        if (patch.Page is not { } on) return;
        if (on != page || count == Most)
        {
            Flush();
            page = on;
            on.Shown = Atlas.Frame;
        }
        var (low, high) = (patch.Corner + from * patch.Pixel, patch.Corner + to * patch.Pixel);
        if (upright)
        {
            PutUpright(min.X * place.M11 + place.M31, max.X * place.M11 + place.M31, max.Y * place.M22 + place.M32,
                min.Y * place.M22 + place.M32, low, high, tint);
            return;
        }
        var (a, b) = (Vector2.Transform(new(min.X, max.Y), place), Vector2.Transform(max, place));
        var (c, d) = (Vector2.Transform(new(max.X, min.Y), place), Vector2.Transform(min, place));
        var (least, most) = (Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        if (!Overlaps(least, most)) return;
        if (least.X >= Clip.Min.X && least.Y >= Clip.Min.Y && most.X <= Clip.Max.X && most.Y <= Clip.Max.Y) Put(a, b, c, d, low, high, tint);
        else Cut(a, b, c, d, low, high, tint);
    }

    /// <summary>Sends what is collected to the device.</summary>
    public void Flush()
    {
        if (page is null || count == 0) return;
        Glyphs.Upload();
        Measure();
        effect.CurrentTechnique.Passes[0].Apply();
        device.Textures[0] = page.Texture;
        device.DrawUserIndexedPrimitives(PrimitiveType.TriangleList, corners, 0, count * 4, indices, 0, count * 2);
        count = 0;
    }

    void Measure()
    {
        var (min, max) = (Reach.Min, Reach.Max);
        foreach (ref readonly var corner in corners.AsSpan(0, count * 4))
        {
            var at = new Vector2(corner.Position.X, corner.Position.Y);
            (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
        }
        Reach = new(min, max);
    }

    bool Overlaps(Vector2 min, Vector2 max) => max.X > Clip.Min.X && min.X < Clip.Max.X && max.Y > Clip.Min.Y && min.Y < Clip.Max.Y;

    void PutUpright(float left, float right, float top, float bottom, Vector2 low, Vector2 high, Xna.Color tint)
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
        Put(new(left, top), new(right, top), new(right, bottom), new(left, bottom), low, high, tint);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void Put(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 low, Vector2 high, Xna.Color tint)
    {
        var to = corners.AsSpan(count++ * 4, 4);
        Set(ref to[0], a, low, tint);
        Set(ref to[1], b, new(high.X, low.Y), tint);
        Set(ref to[2], c, high, tint);
        Set(ref to[3], d, new(low.X, high.Y), tint);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static void Set(ref VertexPositionColorTexture corner, Vector2 at, Vector2 part, Xna.Color tint)
    {
        corner.Position = new(at.X, at.Y, 0);
        corner.Color = tint;
        corner.TextureCoordinate = new(part.X, part.Y);
    }

    /// <summary>Cuts a piece at the edges of <see cref="Clip"/>: what is left has up to eight corners.</summary>
    void Cut(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 low, Vector2 high, Xna.Color tint)
    {
        Span<(Vector2 At, Vector2 Part)> from = stackalloc (Vector2, Vector2)[12], to = stackalloc (Vector2, Vector2)[12];
        (from[0], from[1], from[2], from[3]) = ((a, low), (b, new(high.X, low.Y)), (c, high), (d, new(low.X, high.Y)));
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
                to[kept++] = (Vector2.Lerp(p.At, q.At, t), Vector2.Lerp(p.Part, q.Part, t));
            }
            left = kept;
            var swap = from;
            from = to;
            to = swap;
        }
        for (int i = 1; i + 1 < left; i += 2)
        {
            if (count == Most) Flush();
            var last = from[Math.Min(i + 2, left - 1)];
            var piece = corners.AsSpan(count++ * 4, 4);
            Set(ref piece[0], from[0].At, from[0].Part, tint);
            Set(ref piece[1], from[i].At, from[i].Part, tint);
            Set(ref piece[2], from[i + 1].At, from[i + 1].Part, tint);
            Set(ref piece[3], last.At, last.Part, tint);
        }
    }

    float Inside(int edge, Vector2 p) => edge switch
    {
        0 => p.X - Clip.Min.X,
        1 => Clip.Max.X - p.X,
        2 => p.Y - Clip.Min.Y,
        _ => Clip.Max.Y - p.Y,
    };
}
