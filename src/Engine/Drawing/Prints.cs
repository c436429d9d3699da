using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Pictures painted for the scale at which they show. Painting happens on other threads; until it is done, another
/// print of the same picture shows, or nothing.
/// </summary>
static class Prints
{
    /// <summary>A print may show a little larger than it was painted, and at less than half its size, before there is another.</summary>
    const float Larger = 1.16f, Smaller = 0.4f;

    /// <summary>Pixels handed to the device in one picture of the screen, so that none takes long.</summary>
    const int Budget = 1 << 20;

    const int LargestEdge = 4096;

    static readonly BlockingCollection<Print> wanted = [];
    static readonly ConcurrentQueue<Print> painted = new();
    static readonly AutoResetEvent finished = new(false);
    static int painters, open;

    /// <summary>Pictures that were asked for and do not show yet.</summary>
    public static int Open => Volatile.Read(ref open);

    /// <param name="need">Pixels for a unit of the picture.</param>
    /// <param name="rest">The same where nothing is scaled: prints are made for this and for its doubles and halves.</param>
    public static Patch? Get(Sprite sprite, float need, float rest)
    {
        Print? best = null;
        foreach (var print in sprite.Prints)
        {
            if (print.IsGone || sprite.FixedScale is null && (print.Scale * Larger < need || print.Scale * Smaller > need)) continue;
            if (MathF.Abs(print.Scale - rest) < 0.001f || best is null) best = print;
        }
        best ??= Order(sprite, need, rest);
        return best.Patch ?? Other(sprite);
    }

    /// <summary>Hands finished prints to the device.</summary>
    public static void Upload(int budget = Budget)
    {
        while (budget > 0 && painted.TryDequeue(out var print))
        {
            Interlocked.Decrement(ref open);
            if (print.Pixels is not { } pixels) continue;       // it failed, and stays empty
            budget -= pixels.Length / 4;
            print.Pixels = null;
            print.Patch = Atlas.Add(pixels, print.Width, print.Height, print.Scale);
        }
    }

    /// <summary>Waits until all that was asked for is painted.</summary>
    public static void Finish()
    {
        while (Open > 0)
        {
            Upload(int.MaxValue);
            if (Open > 0) finished.WaitOne(100);
        }
    }

    static Patch? Other(Sprite sprite)
    {
        for (int i = sprite.Prints.Count - 1; i >= 0; i--) if (sprite.Prints[i].Patch is { Page: not null } patch) return patch;
        return null;
    }

    static Print Order(Sprite sprite, float need, float rest)
    {
        sprite.Prints.RemoveAll(static p => p.IsGone);
        float scale = rest;
        while (scale * Larger < need) scale *= 2;
        while (scale * 0.5f > need) scale *= 0.5f;
        float edge = MathF.Max(sprite.Size.X, sprite.Size.Y) + 2 * sprite.Info.Out;
        scale = MathF.Min(scale, (LargestEdge - 4) / MathF.Max(edge, 1));

        var print = new Print(sprite, sprite.FixedScale ?? scale);
        sprite.Prints.Add(print);
        Interlocked.Increment(ref open);
        if (painters == 0) Begin();
        wanted.Add(print);
        return print;
    }

    static void Begin()
    {
        painters = Math.Clamp(Environment.ProcessorCount - 1, 1, 4);
        for (int i = 0; i < painters; i++) new Thread(Paint) { IsBackground = true, Name = "painter", Priority = ThreadPriority.BelowNormal }.Start();
    }

    static void Paint()
    {
        foreach (var print in wanted.GetConsumingEnumerable())
        {
            try { print.Paint(); }
            catch (Exception e) { Log.Error($"picture {print.Sprite.Name}: {e}"); }
            painted.Enqueue(print);
            finished.Set();
        }
    }
}

/// <summary>One picture at one scale.</summary>
sealed class Print(Sprite sprite, float scale)
{
    public Sprite Sprite => sprite;
    public float Scale => scale;
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>With a border that repeats the outermost pixels, so that nothing of the neighbours shines in.</summary>
    public byte[]? Pixels { get; set; }

    public Patch? Patch { get; set; }

    /// <summary>Its page was emptied.</summary>
    public bool IsGone => Patch is { Page: null };

    public void Paint()
    {
        var (width, height) = sprite.Info.Pixels(scale);
        byte[] inner = sprite.Paint(scale);
        (Width, Height) = (width + 2, height + 2);
        var pixels = new byte[Width * Height * 4];
        for (int y = 0; y < Height; y++)
        {
            var from = inner.AsSpan(Math.Clamp(y - 1, 0, height - 1) * width * 4, width * 4);
            var to = pixels.AsSpan(y * Width * 4, Width * 4);
            from.CopyTo(to[4..]);
            from[..4].CopyTo(to);
            from[^4..].CopyTo(to[^4..]);
        }
        Pixels = pixels;
    }
}

/// <summary>Begins with the next picture of the screen, since only drawing tells which pictures are wanted.</summary>
sealed class PaintedWait : Wait
{
    readonly long begun = Atlas.Frame;

    public override bool IsOver => !Graphics.HasWindow || App.IsPlay || Atlas.Frame > begun && Prints.Open == 0;
}
