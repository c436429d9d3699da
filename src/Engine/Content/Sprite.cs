using System.Numerics;

namespace Engine;

/// <summary>A picture by name. It answers for its size and pivot at once; its pixels may come some steps later.</summary>
public sealed class Sprite
{
    readonly Lazy<PictureInfo> info;
    Silhouette? silhouette;

    /// <param name="info">Worked out when it is first needed: of most figures only a few poses ever show.</param>
    internal Sprite(string name, Lazy<PictureInfo> info, Action<float, byte[]> paint)
    {
        Name = name;
        this.info = info;
        Paint = paint;
    }

    public string Name { get; }
    public Vector2 Size => Info.Size;

    /// <summary>From 0 to 1; (0, 0) is the lower left corner.</summary>
    public Vector2 Pivot => Info.Pivot;

    /// <summary>
    /// Has the sprite painted ahead, on another thread. A copy at a small <paramref name="scale"/> is painted quickly, and
    /// stands in until the full one is there.
    /// </summary>
    public void Prepare(float scale = 1)
    {
        if (Graphics.HasWindow) Engine.Prints.Prepare(this, scale * Screen.Scale, Screen.Scale);
    }

    /// <summary>Has a tiny copy painted ahead and kept for good, which stands in whenever the real pixels are not there.</summary>
    /// <param name="scale">Pixels for a unit of the picture.</param>
    public void KeepStandIn(float scale)
    {
        if (Graphics.HasWindow) Engine.Prints.Keep(this, scale);
    }

    /// <summary>Its outline. The first question paints a small copy, which takes some milliseconds.</summary>
    public Silhouette Silhouette => silhouette ??= new(this);

    /// <summary>Has the outline painted ahead, on another thread.</summary>
    public void PrepareSilhouette()
    {
        if (silhouette is null && Graphics.HasWindow) Task.Run(() => _ = Silhouette);
    }

    internal PictureInfo Info => info.Value;

    /// <summary>The painted copies of the sprite, one for each scale at which it has shown.</summary>
    internal List<Print> Prints { get; } = [];

    /// <summary>The only scale for which the sprite has pixels; null when it can be painted at any.</summary>
    internal float? FixedScale { get; init; }

    /// <summary>Paints the sprite at a scale, as <see cref="IPainter.Paint"/> does.</summary>
    internal Action<float, byte[]> Paint { get; }
}

/// <summary>Widths of the four edges that keep their size when a picture is stretched, in its own units.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom);

/// <summary>
/// What is known of a picture before it is painted. <paramref name="Out"/> is the soft shadow around it: sizes and
/// places mean the picture without it, its pixels come with it on all four sides. <paramref name="Ink"/> is the colour
/// of what is written on it, where that is not the usual one.
/// </summary>
public readonly record struct PictureInfo(Vector2 Size, Vector2 Pivot, Edges? Slice = null, float Out = 0, Color? Ink = null)
{
    /// <summary>Width and height in pixels of this picture painted at a scale.</summary>
    public (int Width, int Height) Pixels(float scale) =>
        ((int)MathF.Ceiling((Size.X + 2 * Out) * scale - 0.001f), (int)MathF.Ceiling((Size.Y + 2 * Out) * scale - 0.001f));
}

/// <summary>Paints the game's pictures by name.</summary>
public interface IPainter
{
    /// <summary>Whether there is such a picture. The main thread asks this of hundreds at once.</summary>
    bool Has(string name) => Find(name) is not null;

    /// <summary>Size and pivot of a picture; null when there is none. Must be quick: the main thread asks.</summary>
    PictureInfo? Find(string name);

    /// <summary>Premultiplied RGBA from the upper left, as many pixels as <see cref="PictureInfo.Pixels"/> says. On any thread.</summary>
    /// <param name="pixels">Clear, and at least large enough.</param>
    void Paint(string name, float scale, byte[] pixels);

    /// <summary>Drops what the painter remembers of single pictures. It still answers every name as before.</summary>
    void LetGo() { }
}
