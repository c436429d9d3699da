using System.Numerics;

namespace Engine.Tests;

/// <summary>
/// Paints plain pictures from their names: "red 40x20" is one colour, "frame 30x30" has edges of 10 that are blue
/// around a white middle, "halves 20x10" is red on the left and green on the right, "corner 40x40" is empty but for a
/// red square of 10 whose lower left corner is the middle.
/// </summary>
sealed class Paints : IPainter
{
    public int Painted;

    public PictureInfo? Find(string name)
    {
        if (name.Split(' ') is not [var kind, var size] || size.Split('x') is not [var w, var h]) return null;
        return new(new(float.Parse(w), float.Parse(h)), new(0.5f), kind == "frame" ? new Edges(10, 10, 10, 10) : null);
    }

    public void Paint(string name, float scale, byte[] pixels)
    {
        Interlocked.Increment(ref Painted);
        var (width, height) = Find(name)!.Value.Pixels(scale);
        string kind = name.Split(' ')[0];
        for (int i = 0; i < width * height; i++)
        {
            Vector2 at = new((i % width + 0.5f) / scale, (i / width + 0.5f) / scale), far = new Vector2(width, height) / scale - at;
            uint color = kind switch
            {
                "red" => 0xFF0000FF,
                "green" => 0xFF00FF00,
                "blue" => 0xFFFF0000,
                "halves" => at.X < far.X ? 0xFF0000FF : 0xFF00FF00,
                "corner" => far.X > 10 && at.X > far.X && at.Y > 10 && at.Y < far.Y ? 0xFF0000FF : 0,
                "frame" => MathF.Min(MathF.Min(at.X, far.X), MathF.Min(at.Y, far.Y)) < 10 ? 0xFFFF0000 : 0xFFFFFFFF,
                _ => 0xFFFFFFFF,
            };
            BitConverter.TryWriteBytes(pixels.AsSpan(i * 4), color);
        }
    }
}
