/*
 * Paints an endless background for one part of a larger view. Paint lays down the ground colour,
 * then lets Sow scatter clouds, or patches of depth, waves and rain, each layer over the one
 * before. Sow derives the places from the whole view and uses the part just to choose among them,
 * so parts painted separately fit together if they are given the same view.
 */
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>Sky, sea or storm behind decks and other rooms without walls.</summary>
static class Backdrop
{
    public static void Paint(Brush brush, string kind, Rect view, SKRect part)
    {
        var (ground, wave, foam) = kind switch
        {
            "sky" => ("#8FD8F2", "#BDEBFA", "#FFFFFF"),
            "storm" => ("#2E4A78", "#3C5C8C", "#A9C4DC"),
            _ => ("#3FB2E0", "#6FD3EE", "#EAFBFF"),
        };
        brush.Box(part.Left, part.Top, part.Width, part.Height, ground);
        if (kind == "sky") Sow(view, part, 52000, 60, (_, x, y) => Cloud(brush, x, y, foam));
        else
        {
            Sow(view, part, 90000, 300, (k, x, y) => Depth(brush, x, y, 1 + k % 3 * 0.35f));
            Sow(view, part, 22000, 80, (k, x, y) => Wave(brush, x, y, 9 + k % 4 * 4, 3 + k % 2, k % 3 == 0 ? foam : wave, 0.6f));
        }
        if (kind == "storm") Sow(view, part, 9000, 40, (_, x, y) => brush.Stroke(2, "#C8DCEC", 0.4f, x, y, x - 10, y + 34));
    }

    /// <summary>A long patch of deeper water.</summary>
    static void Depth(Brush brush, float x, float y, float size)
    {
        // The three ovals overlap at low opacity, so the patch is darkest in its middle.
        foreach (var (aside, down, wide) in (ReadOnlySpan<(float, float, float)>)[(0, 0, 150), (-70, 16, 110), (90, -14, 100)])
            brush.Oval(x + aside * size, y + down * size, wide * size, wide * 0.2f * size, "#1B62A6", 0.08f);
    }

    /// <summary>Two low arcs of the same width.</summary>
    public static void Wave(Brush brush, float x, float y, float arc, float line, string colour, float opacity)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(x, y);
        // The curve rises to half the height of its control point: an arc of 9 gives a crest 3.4
        // high and a wave 36 wide.
        builder.QuadTo(x + arc, y - 0.75f * arc, x + 2 * arc, y);
        builder.QuadTo(x + 3 * arc, y + 0.75f * arc, x + 4 * arc, y);
        using var path = builder.Detach();
        brush.Line(path, line, colour, opacity);
    }

    static void Cloud(Brush brush, float x, float y, string colour)
    {
        brush.Oval(x, y, 46, 15, colour, 0.8f);
        brush.Oval(x - 20, y - 8, 22, 15, colour, 0.8f);
        brush.Oval(x + 14, y - 11, 26, 18, colour, 0.8f);
    }

    /// <summary>Calls for places all over the view, one for so many square units, always the same ones.</summary>
    static void Sow(Rect view, SKRect part, float each, float reach, Action<int, float, float> call)
    {
        // A mark whose place lies outside the part may still reach into it. The rectangle is a
        // copy, so the caller's stays as it was.
        part.Inflate(reach, reach);
        int count = (int)(view.Size.X * view.Size.Y / each);
        for (int k = 0; k < count; k++)
        {
            // A chance of -1 falls on the left or upper edge of the view, 1 on the opposite one.
            // The view's y grows upward and the canvas's downward, hence the minus.
            float x = view.Min.X + (1 + CellShape.Chance(k, 1, (int)each)) / 2 * view.Size.X,
                y = -view.Max.Y + (1 + CellShape.Chance(k, 2, (int)each)) / 2 * view.Size.Y;
            if (part.Contains(x, y)) call(k, x, y);
        }
    }
}
