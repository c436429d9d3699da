using System.Numerics;

namespace Engine;

/// <summary>How the canvas lies in the window. Nothing else knows the window's size.</summary>
static class Screen
{
    public static readonly Vector2 Canvas = new(640, 1120);

    const int StillPictures = 15;

    static int still;

    /// <summary>Size of the window in pixels.</summary>
    public static Vector2 Size { get; private set; } = Canvas;

    /// <summary>Pixels in a canvas unit.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>The scale for which pictures are painted; it follows <see cref="Scale"/> once the window is no longer being resized.</summary>
    public static float Rest { get; private set; } = 1;

    /// <summary>Takes the window's present size; called before every frame.</summary>
    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0) return;
        still = Size == new Vector2(width, height) ? still + 1 : 0;
        Size = new(width, height);
        Scale = MathF.Min(width / Canvas.X, height / Canvas.Y);
        if (still == StillPictures) Rest = Scale;
    }

    /// <summary>Takes the window's first size.</summary>
    public static void Open(int width, int height)
    {
        Resize(width, height);
        Rest = Scale;
    }

    /// <summary>From a place in the window, y down, to canvas units from the centre, y up.</summary>
    public static Vector2 ToCanvas(Vector2 pixel) => (pixel - Size / 2) / Scale * new Vector2(1, -1);

    /// <summary>Converts an area of the canvas to pixels.</summary>
    public static Rect ToPixels(Rect canvas) => new(ToPixel(new(canvas.Min.X, canvas.Max.Y)), ToPixel(new(canvas.Max.X, canvas.Min.Y)));

    static Vector2 ToPixel(Vector2 place) => place * Scale * new Vector2(1, -1) + Size / 2;
}
