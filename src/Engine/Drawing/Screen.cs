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

    /// <summary>Pixels in a point, in which the system tells where the pointer is: 2 on a Retina screen.</summary>
    public static float Density { get; private set; } = 1;

    /// <summary>Takes the window's present size in pixels; called before every frame.</summary>
    public static void Resize(int width, int height, float density = 1)
    {
        if (width <= 0 || height <= 0) return;
        still = Size == new Vector2(width, height) ? still + 1 : 0;
        Size = new(width, height);
        Density = density;
        Scale = MathF.Min(width / Canvas.X, height / Canvas.Y);
        if (still == StillPictures) Settle();
    }

    /// <summary>Pictures are painted for the present size from now on.</summary>
    public static void Settle() => Rest = Scale;

    /// <summary>From a place in the window, in points and y down, to canvas units from the centre, y up.</summary>
    public static Vector2 ToCanvas(Vector2 point) => (point * Density - Size / 2) / Scale * new Vector2(1, -1);

    /// <summary>Converts an area of the canvas to points of the window.</summary>
    public static Rect ToPoints(Rect canvas) => new(ToPoint(new(canvas.Min.X, canvas.Max.Y)), ToPoint(new(canvas.Max.X, canvas.Min.Y)));

    static Vector2 ToPoint(Vector2 place) => (place * Scale * new Vector2(1, -1) + Size / 2) / Density;
}
