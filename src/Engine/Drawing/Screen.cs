using System.Numerics;

namespace Engine;

/// <summary>How the canvas lies in the window. Nothing else knows the window's size.</summary>
static class Screen
{
    public static readonly Vector2 Canvas = new(640, 1120);

    /// <summary>In pixels.</summary>
    public static Vector2 Size { get; private set; } = Canvas;

    /// <summary>Pixels in a canvas unit.</summary>
    public static float Scale { get; private set; } = 1;

    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0) return;
        Size = new(width, height);
        Scale = MathF.Min(width / Canvas.X, height / Canvas.Y);
    }

    /// <summary>From a place in the window, y down, to canvas units from the centre, y up.</summary>
    public static Vector2 ToCanvas(Vector2 pixel) => (pixel - Size / 2) / Scale * new Vector2(1, -1);
}
