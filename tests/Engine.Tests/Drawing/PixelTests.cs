using System.Numerics;

namespace Engine.Tests;

public sealed class PixelTests : Stage
{
    public PixelTests() => Content.Painter = new Paints();

    [Fact]
    public void Draws()
    {
        var o = new GameObject { Anchored = new(100, 200) };
        o.Add<Image>().Sprite = Content.Sprite("red 40x20");
        var picture = Take();
        Assert.Equal("#FF0000FF", At(picture, 100, 200));
    }

    static Picture Take(GameObject? only = null)
    {
        Picture? taken = null;
        Capture.Take(p => taken = p, only);
        Steps(1);
        return taken!;
    }

    static string At(Picture p, float x, float y)
    {
        int at = ((int)(p.Area.Max.Y - y) * p.Width + (int)(x - p.Area.Min.X)) * 4;
        return $"#{Convert.ToHexString(p.Pixels, at, 4)}";
    }
}
