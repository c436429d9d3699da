using SkiaSharp;

namespace Art;

/// <summary>A part of the island that is being painted.</summary>
/// <param name="Area">What is seen of it, and a little more.</param>
/// <param name="IsFine">It is seen from so near that single stones and flowers show.</param>
sealed record Patch(Brush Brush, SKRect Area, bool IsFine)
{
    public const float Cell = 64;

    /// <summary>The margin round a patch within which outlines and small things still count.</summary>
    const float Around = 40;

    public static Patch Of(Brush brush, SKRect seen) => new(brush, SKRect.Inflate(seen, Around, Around), brush.Canvas.TotalMatrix.ScaleX > 0.2f);

    /// <summary>A random-looking number between 0 and 1, always the same for the same arguments.</summary>
    public static float Luck(int i, int j, int what) => (CellShape.Chance(i, j, what) + 1) * 0.4999f;

    public static T Pick<T>(IReadOnlyList<T> among, int i, int j, int what) => among[(int)(Luck(i, j, what) * among.Count)];

    public static int CellOf(float place) => (int)MathF.Floor(place / Cell);

    public Relief Measure(Func<float, float, float> heightAt, float step = 16) => new(Area, IsFine ? step : 3 * step, heightAt);

    public void Fill(Relief relief, float level, string colour, float opacity = 1, float lower = 0)
    {
        using var shape = relief.Above(level);
        Brush.Fill(shape, colour, opacity, lower);
    }

    public void Within(SKPath shape, Action paint)
    {
        Brush.Canvas.Save();
        Brush.Canvas.ClipPath(shape, antialias: true);
        paint();
        Brush.Canvas.Restore();
    }

    /// <summary>Column and row of each box of a grid over it.</summary>
    public IEnumerable<(int I, int J)> Grid(float wide = Cell, float high = Cell)
    {
        for (int j = (int)MathF.Floor(Area.Top / high); j * high < Area.Bottom; j++)
            for (int i = (int)MathF.Floor(Area.Left / wide) - 1; i * wide < Area.Right; i++) yield return (i, j);
    }

    /// <summary>One place somewhere in each box of a grid; none where nothing small shows.</summary>
    public IEnumerable<(int I, int J, float X, float Y)> Scatter(float apart, int what) =>
        IsFine ? Grid(apart, apart).Select(at => (at.I, at.J, (at.I + Luck(at.I, at.J, what)) * apart, (at.J + Luck(at.J, at.I, what + 1)) * apart)) : [];
}
