using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Pictures painted for the scale at which they show. Painting happens on other threads; until it is done, another
/// print of the same picture shows, or nothing.
/// </summary>
static partial class Prints
{
    /// <summary>A print may show a little larger than it was painted, and at less than half its size, before there is another.</summary>
    const float Larger = 1.16f, Smaller = 0.4f;

    /// <summary>The smallest scale of a print, as a part of the usual one.</summary>
    const float Least = 1 / 8f;

    /// <summary>The most pixels that are handed to the device in one frame, so that no frame takes long.</summary>
    const int Budget = 3 << 17;

    const int LargestEdge = 4096;

    /// <summary>A magnified picture is painted no larger than three canvases: rays that fill the screen would else take 30 MB.</summary>
    static readonly float LargestMagnified = 3 * Screen.Canvas.X * Screen.Canvas.Y;

    /// <summary>The painters' queues: what shows now is painted before what may show soon.</summary>
    static readonly BlockingCollection<Print> orders = [], laterOrders = [];

    /// <summary>
    /// The queues that a painter serves. Only one paints what lies ahead of a walker: that is fast enough, and several at once
    /// would take the processor's cores from the picture that shows, where the graphics are made by the processor too.
    /// </summary>
    static readonly BlockingCollection<Print>[] all = [orders, laterOrders], now = [orders];

    static readonly ConcurrentQueue<Print> painted = new();
    static readonly AutoResetEvent finished = new(false);
    static int painters, open;

    /// <summary>How many pictures should show and are not painted yet.</summary>
    public static int Open => Volatile.Read(ref open);

    /// <param name="need">Pixels for a unit of the picture.</param>
    /// <param name="rest">The same where nothing is scaled: prints are made for this and for its doubles and halves.</param>
    public static Patch? Get(Sprite sprite, float need, float rest)
    {
        var print = Find(sprite, need, rest);
        if (print.Patch is not null) return print.Patch;
        if (print is { IsAwaited: false, IsOver: false })
        {
            print.IsAwaited = true;
            Interlocked.Increment(ref open);
            Order(print, orders);
        }
        return Other(sprite);
    }

    /// <summary>Orders a sprite's pixels for when the painters are idle. Nobody waits for them.</summary>
    public static void Prepare(Sprite sprite, float need, float rest)
    {
        var print = Find(sprite, need, rest);
        if (!print.IsOrdered) Order(print, laterOrders);
        print.Patch?.Page?.Shown = Atlas.Frame;         // what is about to show must not make room for others
    }

    /// <summary>Orders a print at exactly this scale for when the painters are idle. It stays in the atlas for good.</summary>
    public static void Keep(Sprite sprite, float scale)
    {
        if (sprite.Prints.Exists(print => print is { Lasts: true, IsGone: false })) return;
        sprite.Prints.Insert(0, new(sprite, scale, scale) { Lasts = true });        // any other print stands in before it
        Order(sprite.Prints[0], laterOrders);
    }

    /// <summary>A cover hides the screen, so finished prints are uploaded without regard to <see cref="Budget"/>.</summary>
    public static bool AreHidden { get; set; }

    /// <summary>Hands finished prints to the device before a picture of the screen.</summary>
    public static void Upload() => Upload(AreHidden ? int.MaxValue : Budget);

    static void Upload(int budget)
    {
        while (budget > 0 && painted.TryDequeue(out var print))
        {
            print.IsOver = true;
            if (print.IsAwaited) Interlocked.Decrement(ref open);
            if (print.Pixels is not { } pixels) continue;       // it failed, and stays empty
            print.Pixels = null;
            long made = Atlas.Made;
            print.Patch = Atlas.Add(pixels, print.Width, print.Height, print.Scale, print.Lasts, print.Cut);
            PaintBuffers.Return(pixels);
            int cost = Math.Max(print.Width * print.Height, (int)(Atlas.Made - made));      // a new page counts whole
            budget -= print.IsAwaited ? cost : 2 * cost;        // what does not show yet can come at half the pace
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

    static float Level(float need, float rest)
    {
        float scale = rest;
        while (scale * Larger < need) scale *= 2;
        while (scale * 0.5f > need && scale > rest * Least) scale *= 0.5f;
        return scale;
    }

    /// <summary>The print that fits best, or a new one that nobody has ordered yet.</summary>
    static Print Find(Sprite sprite, float need, float rest)
    {
        float wanted = Level(need, rest);
        Print? best = null;
        foreach (var print in sprite.Prints)
        {
            if (print.IsGone) continue;
            if (print.Wanted == wanted || sprite.FixedScale is not null) return print;
            if (print.Scale * Larger >= need && print.Scale * Smaller <= need) best = print;
        }
        // What passes through many scales goes on with the print it has; what rests at the window's own gets the right one.
        if (best is not null && !(wanted == rest && MathF.Abs(need - rest) < 0.01f * rest)) return best;

        sprite.Prints.RemoveAll(static p => p.IsGone);
        float edge = MathF.Max(sprite.Size.X, sprite.Size.Y) + 2 * sprite.Info.Out;
        float magnified = MathF.Sqrt(LargestMagnified / MathF.Max(sprite.Size.X * sprite.Size.Y, 1));
        float most = MathF.Min(rest * MathF.Max(magnified, 1), (LargestEdge - 4) / MathF.Max(edge, 1));
        var made = new Print(sprite, wanted, sprite.FixedScale ?? MathF.Min(wanted, most));
        sprite.Prints.Add(made);
        return made;
    }

    static void Order(Print print, BlockingCollection<Print> queue)
    {
        print.IsOrdered = true;
        if (painters == 0) Begin();
        queue.Add(print);
    }

    static void Begin()
    {
        painters = Math.Clamp(Environment.ProcessorCount - 1, 1, 4);
        for (int i = 0; i < painters; i++)
        {
            var queues = i == 0 ? all : now;
            new Thread(() => Paint(queues)) { IsBackground = true, Name = "painter", Priority = ThreadPriority.BelowNormal }.Start();
        }
    }

    [LibraryImport("libc")]
    private static partial int nice(int steps);

    static void Paint(BlockingCollection<Print>[] queues)
    {
        bool mustGiveWay = OperatingSystem.IsLinux();
        while (true)
        {
            // On Linux .NET does not pass a thread's priority on, and a painter who wakes would push the window's frame off its core.
            if (mustGiveWay && Graphics.HasWindow)
            {
                _ = nice(10);
                mustGiveWay = false;
            }
            BlockingCollection<Print>.TakeFromAny(queues, out var print);
            if (!print!.Begin()) continue;          // in both queues, and done
            try
            {
                print.Paint();
                print.Trim();
            }
            catch (Exception e) { Log.Error($"picture {print.Sprite.Name}: {e}"); }
            painted.Enqueue(print);
            finished.Set();
        }
    }
}

/// <summary>One picture at one scale.</summary>
/// <param name="wanted">The scale asked for; a very large picture is painted smaller.</param>
sealed class Print(Sprite sprite, float wanted, float scale)
{
    int begun;

    public Sprite Sprite => sprite;
    public float Wanted => wanted;
    public float Scale => scale;
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>The empty pixels at its left and top that <see cref="Trim"/> left out; null: it is whole.</summary>
    public Vector2? Cut { get; private set; }

    /// <summary>The pixels, with a border that repeats the outermost ones, so that nothing of the neighbours shines in.</summary>
    public byte[]? Pixels { get; set; }

    public Patch? Patch { get; set; }

    /// <summary>The print goes into a page that is never emptied.</summary>
    public bool Lasts { get; init; }

    /// <summary>The print waits in a painters' queue.</summary>
    public bool IsOrdered { get; set; }

    /// <summary>The print is needed on the screen now.</summary>
    public bool IsAwaited { get; set; }

    /// <summary>The print has been painted, or given up.</summary>
    public bool IsOver { get; set; }

    /// <summary>The print's atlas page was emptied.</summary>
    public bool IsGone => Patch is { Page: null };

    /// <summary>Claims the print for a painter. False: another one has it already.</summary>
    public bool Begin() => Interlocked.Exchange(ref begun, 1) == 0;

    public void Paint()
    {
        var (width, height) = sprite.Info.Pixels(scale);
        (Width, Height) = (width + 2, height + 2);
        byte[] pixels = PaintBuffers.Take(Width * Height * 4);
        try
        {
            sprite.Paint(scale, pixels);
            AddBorder(pixels, width, height);
            Pixels = pixels;
        }
        catch
        {
            PaintBuffers.Return(pixels);
            throw;
        }
    }

    /// <summary>
    /// Leaves out empty margins: they would take room in the atlas, and time whenever the picture is drawn. The surf of a square
    /// of ground is often one thin line.
    /// </summary>
    public void Trim()
    {
        var (left, top, right, bottom) = Filled();
        int width = right - left, height = bottom - top;
        if (width * height > 0.9f * Width * Height) return;
        for (int y = 0; y < height; y++)
            Pixels.AsSpan(((top + y) * Width + left) * 4, width * 4).CopyTo(Pixels.AsSpan(y * width * 4));
        (Width, Height, Cut) = (width, height, new Vector2(left, top));
    }

    /// <summary>The part with anything on it, and around it one empty pixel, towards which it fades, and the border.</summary>
    (int Left, int Top, int Right, int Bottom) Filled()
    {
        const int Around = 2;
        var pixels = MemoryMarshal.Cast<byte, uint>(Pixels.AsSpan(0, Width * Height * 4));
        var (left, top, right, bottom) = (Width, Height, 0, 0);
        for (int y = 0; y < Height; y++)
        {
            var row = pixels.Slice(y * Width, Width);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }
        return right == 0 ? (0, 0, Math.Min(Width, 3), Math.Min(Height, 3))
            : (Math.Max(left - Around, 0), Math.Max(top - Around, 0), Math.Min(right + Around, Width), Math.Min(bottom + Around, Height));
    }

    /// <summary>Moves the rows apart within their buffer, the last one first, so that none is overwritten before it has moved.</summary>
    void AddBorder(byte[] pixels, int width, int height)
    {
        for (int y = height; y >= 1; y--)
        {
            var row = Row(y);
            pixels.AsSpan((y - 1) * width * 4, width * 4).CopyTo(row[4..]);
            row[4..8].CopyTo(row);
            row[^8..^4].CopyTo(row[^4..]);
        }
        Row(1).CopyTo(Row(0));
        Row(height).CopyTo(Row(height + 1));

        Span<byte> Row(int y) => pixels.AsSpan(y * Width * 4, Width * 4);
    }
}

/// <summary>Waits until all pictures that show are painted, and at least one frame: only drawing tells which ones are wanted.</summary>
sealed class PaintedWait : Wait
{
    readonly long begun = Atlas.Frame;

    public PaintedWait() => Prints.AreHidden = true;

    public override bool IsOver
    {
        get
        {
            bool isOver = !Graphics.HasWindow || App.IsPlay || Atlas.Frame > begun && Prints.Open == 0;
            if (isOver) Prints.AreHidden = false;
            return isOver;
        }
    }
}
