using System.Numerics;
using StbImageSharp;

namespace Engine;

/// <summary>Pixels in memory: four bytes each, red first, from the upper left.</summary>
public sealed class Picture
{
    public Picture(int width, int height) : this(width, height, new byte[width * height * 4]) { }

    internal Picture(int width, int height, byte[] pixels)
    {
        Width = width;
        Height = height;
        Pixels = pixels;
        Area = new(-width / 2f, -height / 2f, width, height);
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>The pixels, not premultiplied with their alpha.</summary>
    internal byte[] Pixels { get; }

    /// <summary>The part of the canvas that the picture shows.</summary>
    internal Rect Area { get; init; }

    /// <summary>Reads a PNG or JPEG; null when the bytes are none.</summary>
    public static Picture? Read(byte[] file)
    {
        try
        {
            var image = ImageResult.FromMemory(file, ColorComponents.RedGreenBlueAlpha);
            return new(image.Width, image.Height, image.Data);
        }
        catch (Exception e)
        {
            Log.Warn($"no picture: {e.Message}");
            return null;
        }
    }

    /// <summary>A picture by name, painted so that its longer edge has this many pixels.</summary>
    public static Picture Of(Sprite sprite, int edge)
    {
        float scale = edge / (MathF.Max(sprite.Size.X, sprite.Size.Y) + 2 * sprite.Info.Out);
        var (width, height) = sprite.Info.Pixels(scale);
        var pixels = new byte[width * height * 4];
        sprite.Paint(scale, pixels);
        return new(width, height, Unmultiplied(pixels));
    }

    /// <summary>Painters and the device give colours multiplied with their alpha, files and people want them plain.</summary>
    internal static byte[] Unmultiplied(byte[] pixels)
    {
        for (int i = 0; i < pixels.Length; i += 4)
        {
            int a = pixels[i + 3];
            if (a is 0 or 255) continue;
            for (int part = 0; part < 3; part++) pixels[i + part] = (byte)Math.Min(255, (pixels[i + part] * 255 + a / 2) / a);
        }
        return pixels;
    }

    /// <summary>The part of a picture of the canvas that an object covers.</summary>
    public Picture Cut(GameObject area)
    {
        var (min, max) = (area.Bounds.Min, area.Bounds.Max);
        var scale = new Vector2(Width, Height) / Area.Size;
        var from = new Vector2(min.X - Area.Min.X, Area.Max.Y - max.Y) * scale;
        var size = (max - min) * scale;
        var cut = new Picture(Math.Max(1, (int)MathF.Round(size.X)), Math.Max(1, (int)MathF.Round(size.Y))) { Area = area.Bounds };
        cut.Put(this, -(int)MathF.Round(from.X), -(int)MathF.Round(from.Y));
        return cut;
    }

    /// <summary>As large as asked, the whole picture in its middle and in its own shape; the rest is clear.</summary>
    public Picture Fit(int width, int height)
    {
        float scale = Math.Min(width / (float)Width, height / (float)Height);
        int w = Math.Clamp((int)MathF.Round(Width * scale), 1, width), h = Math.Clamp((int)MathF.Round(Height * scale), 1, height);
        var fitted = new Picture(width, height) { Area = Area };
        fitted.Put(Resize(w, h), (width - w) / 2, (height - h) / 2);
        return fitted;
    }

    /// <summary>Lays another picture over this one, its upper left corner at (x, y), y down.</summary>
    public void Put(Picture other, int x, int y)
    {
        for (int row = Math.Max(0, -y); row < other.Height && row + y < Height; row++)
            for (int column = Math.Max(0, -x); column < other.Width && column + x < Width; column++)
                Blend(other.Pixels.AsSpan((row * other.Width + column) * 4, 4), Pixels.AsSpan(((row + y) * Width + column + x) * 4, 4));
    }

    public byte[] ToPng() => Png.Write(Pixels, Width, Height);

    /// <summary>The picture as a sprite for an <see cref="Image"/>; one pixel is one unit.</summary>
    public Sprite ToSprite()
    {
        var pixels = new byte[Pixels.Length];
        for (int i = 0; i < pixels.Length; i += 4)
        {
            int a = pixels[i + 3] = Pixels[i + 3];
            for (int part = 0; part < 3; part++) pixels[i + part] = (byte)((Pixels[i + part] * a + 127) / 255);
        }
        return new("", new(new PictureInfo(new(Width, Height), new(0.5f))), (_, into) => pixels.CopyTo(into, 0)) { FixedScale = 1 };
    }

    static void Blend(ReadOnlySpan<byte> over, Span<byte> under)
    {
        int a = over[3], below = under[3] * (255 - a) / 255, sum = a + below;
        if (sum == 0) return;
        for (int i = 0; i < 3; i++) under[i] = (byte)((over[i] * a + under[i] * below + sum / 2) / sum);
        under[3] = (byte)sum;
    }

    /// <summary>Each new pixel is the mean of the old ones that it covers, weighted by their alpha.</summary>
    Picture Resize(int width, int height)
    {
        if (width == Width && height == Height) return this;
        var to = new Picture(width, height);
        float stepX = Width / (float)width, stepY = Height / (float)height;
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) Mean(x * stepX, y * stepY, stepX, stepY, to.Pixels.AsSpan((y * width + x) * 4, 4));
        return to;
    }

    void Mean(float left, float top, float width, float height, Span<byte> to)
    {
        // Enlarged, a pixel lies between four old ones: then the window is one old pixel wide about its middle.
        (float x0, float x1) = width >= 1 ? (left, left + width) : (left + width / 2 - 0.5f, left + width / 2 + 0.5f);
        (float y0, float y1) = height >= 1 ? (top, top + height) : (top + height / 2 - 0.5f, top + height / 2 + 0.5f);
        float r = 0, g = 0, b = 0, a = 0, all = 0;
        for (int y = (int)MathF.Floor(y0); y < y1; y++)
            for (int x = (int)MathF.Floor(x0); x < x1; x++)
            {
                float part = (Math.Min(x + 1, x1) - Math.Max(x, x0)) * (Math.Min(y + 1, y1) - Math.Max(y, y0));
                var p = Pixels.AsSpan((Math.Clamp(y, 0, Height - 1) * Width + Math.Clamp(x, 0, Width - 1)) * 4, 4);
                float weight = part * p[3];
                (r, g, b, a, all) = (r + p[0] * weight, g + p[1] * weight, b + p[2] * weight, a + weight, all + part);
            }
        if (a <= 0 || all <= 0) return;
        (to[0], to[1], to[2], to[3]) = ((byte)(r / a + 0.5f), (byte)(g / a + 0.5f), (byte)(b / a + 0.5f), (byte)(a / all + 0.5f));
    }
}
