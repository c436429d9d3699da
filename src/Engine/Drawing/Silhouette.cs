using System.Numerics;

namespace Engine;

/// <summary>Where a picture is painted, and where one sees through it: the alpha of a small copy.</summary>
public sealed class Silhouette
{
    /// <summary>Pixels along the longer edge.</summary>
    const int Edge = 64;

    readonly Sprite sprite;
    readonly float scale;
    readonly int width;
    readonly byte[] alphas;

    internal Silhouette(Sprite sprite)
    {
        this.sprite = sprite;
        scale = Edge / (MathF.Max(sprite.Size.X, sprite.Size.Y) + 2 * sprite.Info.Out);
        (width, int height) = sprite.Info.Pixels(scale);
        var pixels = new byte[width * height * 4];
        try
        {
            sprite.Paint(scale, pixels);
        }
        catch (Exception e) { Log.Error($"picture {sprite.Name}: {e}"); }
        alphas = [.. Enumerable.Range(0, width * height).Select(i => pixels[4 * i + 3])];
        int painted = Array.FindIndex(alphas, alpha => alpha > 127);
        Top = painted < 0 ? 0 : (1 - sprite.Pivot.Y) * sprite.Size.Y + sprite.Info.Out - painted / width / scale;
    }

    /// <summary>How far the picture reaches up over its pivot. Many have a canvas that is higher than what is painted on it.</summary>
    public float Top { get; }

    /// <summary>How much of what lies behind it the picture hides, from 0 to 1.</summary>
    /// <param name="part">(0, 0) is its lower left corner, (1, 1) the upper right.</param>
    public float At(Vector2 part)
    {
        if (part is not { X: > 0 and < 1, Y: > 0 and < 1 }) return 0;
        var pixel = (new Vector2(part.X, 1 - part.Y) * sprite.Size + new Vector2(sprite.Info.Out)) * scale;
        return alphas[Math.Min((int)pixel.Y * width + (int)pixel.X, alphas.Length - 1)] / 255f;
    }
}
