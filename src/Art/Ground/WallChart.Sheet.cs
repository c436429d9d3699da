using Engine;
using SkiaSharp;

namespace Art;

// What a chart maker adds to the land: a sea with lines in it, and a border.
sealed partial class WallChart
{
    /// <summary>Lines that follow the coast at these distances, and the water inside each.</summary>
    static readonly (float Distance, string Water)[] soundings = [(330, "#B0E4E9"), (200, "#C2ECEE"), (90, "#DDF6F3")];

    void PaintSea(Brush brush, MapDrawing map, SKPath coast)
    {
        var sheet = SheetOf(map);
        brush.Box(sheet.Left, sheet.Top, sheet.Width, sheet.Height, Sea);
        PaintWaves(brush, sheet);
        foreach (var (distance, water) in soundings)
        {
            brush.Line(coast, 2 * distance + 22, SeaLine, 0.35f);
            brush.Line(coast, 2 * distance, water);
        }
        foreach (var rose in map.Things("ornaments").Where(ornament => ornament.Kind == "compass"))
            for (int point = 0; point < 32; point++)
            {
                var (sin, cos) = MathF.SinCos(point * MathF.PI / 16);
                float reach = sheet.Width + sheet.Height;
                brush.Stroke(point % 4 == 0 ? 16 : 10, point % 4 == 0 ? Sepia : SeaLine, 0.25f,
                    rose.At.X, -rose.At.Y, rose.At.X + sin * reach, -rose.At.Y + cos * reach);
            }
    }

    /// <summary>Scatters waves over the whole sheet; the shallows cover those that are too near the land.</summary>
    static void PaintWaves(Brush brush, SKRect sheet)
    {
        const float Apart = 620, Width = 90;
        var dice = new Random(1);
        for (float top = sheet.Top; top < sheet.Bottom; top += Apart)
            for (float left = sheet.Left; left < sheet.Right; left += Apart)
            {
                var (x, y) = (left + dice.NextSingle() * Apart * 0.6f, top + dice.NextSingle() * Apart * 0.7f);
                using var wave = new SKPathBuilder();
                wave.MoveTo(x, y);
                for (int i = 0, crests = dice.Next(2, 4); i < crests; i++) wave.QuadTo(x + (i + 0.5f) * Width, y + Width * 0.6f, x + (i + 1) * Width, y);
                using var path = wave.Detach();
                brush.Line(path, 17, Paper, 0.75f);
            }
    }

    /// <summary>Bare paper, a chequered scale, and a tack in each corner.</summary>
    void PaintBorder(Brush brush, SKRect sheet)
    {
        const float Bare = 300, Band = 110, Check = 900;
        var scale = SKRect.Inflate(sheet, -Bare - Band / 2, -Bare - Band / 2);
        Frame(sheet, 2 * Bare, Paper);
        Frame(sheet, 70, "#F1DFB8");
        Frame(SKRect.Inflate(sheet, -Bare + 70, -Bare + 70), 16, Sepia);
        Frame(scale, Band + 40, Ink);
        Frame(scale, Band, Paper);
        SKPoint[] corners = [new(scale.Left, scale.Top), new(scale.Right, scale.Top), new(scale.Right, scale.Bottom), new(scale.Left, scale.Bottom)];
        foreach (var (from, to) in corners.Zip([.. corners[1..], corners[0]]))
        {
            int checks = (int)(SKPoint.Distance(from, to) / Check) | 1;
            for (int i = 1; i < checks; i += 2)
            {
                SKPoint a = Shapes.Between(from, to, (float)i / checks), b = Shapes.Between(from, to, (i + 1f) / checks);
                var check = SKRect.Inflate(new SKRect(a.X, a.Y, b.X, b.Y).Standardized, Band / 2, Band / 2);
                brush.Box(check.Left, check.Top, check.Width, check.Height, "#2487C6");
            }
        }
        if (look("chart-tack") is { } tack)
            foreach (var corner in corners) Put(brush.Canvas, tack, corner.X, corner.Y, 1.6f * Scale);

        void Frame(SKRect r, float width, string colour)
        {
            foreach (float y in (ReadOnlySpan<float>)[r.Top, r.Bottom]) brush.Box(r.Left - width / 2, y - width / 2, r.Width + width, width, colour);
            foreach (float x in (ReadOnlySpan<float>)[r.Left, r.Right]) brush.Box(x - width / 2, r.Top, width, r.Height, colour);
        }
    }
}
