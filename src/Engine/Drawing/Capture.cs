namespace Engine;

/// <summary>Pictures of the game. Each is drawn for itself: what is hidden or shown for it flashes nowhere.</summary>
public static class Capture
{
    /// <summary>Draws the canvas, or one object with all below it; <paramref name="done"/> runs at the end of a step.</summary>
    public static void Take(Action<Picture> done, GameObject? only = null,
        IEnumerable<GameObject>? hide = null, IEnumerable<GameObject>? show = null) => throw new NotImplementedException();

    internal static void Run() { }
}

/// <summary>Pixels in memory: four bytes each, red first, from the upper left.</summary>
public sealed class Picture
{
    public Picture(int width, int height)
    {
        Width = width;
        Height = height;
        Pixels = new byte[width * height * 4];
    }

    public int Width { get; }
    public int Height { get; }
    internal byte[] Pixels { get; }

    public static Picture? Read(byte[] file) => throw new NotImplementedException();
    public Picture Cut(GameObject area) => throw new NotImplementedException();
    public Picture Fit(int width, int height) => throw new NotImplementedException();
    public void Put(Picture other, int x, int y) => throw new NotImplementedException();
    public byte[] ToPng() => throw new NotImplementedException();
    public Sprite ToSprite() => throw new NotImplementedException();
}
