/*
 * Reads paving rows from a table and paints one of them into an outline on the map. Paint lays
 * ground, pattern and kerb in an order that depends on the pattern: stones are clipped to the
 * shape and then framed, while plants stand whole on top of the kerb. Where the patch is not fine,
 * a flat tint of the first colour replaces the pattern. Places, colours and unevenness come from
 * grid or ring numbers through Luck, Pick and Chance, so neighbouring patches agree on them.
 */
using SkiaSharp;
using static Art.Patch;

namespace Art;

/// <summary>What covers a road, a square, a bed or a field: a row of looks/pavings.tsv.</summary>
/// <param name="Wide">Of one stone, or from one plant to the next.</param>
/// <param name="Ground">What shows between them.</param>
/// <param name="Kerb">The colour of its edge.</param>
/// <param name="Wall">Where it reaches the water, a wall of this colour stands in place of the bank.</param>
sealed record Paving(Paving.Patterns Pattern, float Wide, float High, float Round, string Ground, string Kerb, float KerbWidth, string[] Colours, string? Wall)
{
    public enum Patterns { Specks, Bond, Checks, Stripes, Rings, Slabs, Flowers, Heads, Stalks, Ripples }

    /// <summary>
    /// Gap between neighbouring stones, taken off their width and height so that the ground shows
    /// through.
    /// </summary>
    const float Joint = 2.6f;
    const string Leaf = "#4FA35A", Shadow = "#123A3A";

    /// <summary>
    /// Pattern names match in any case, and an unknown one throws. How many colours a row needs
    /// depends on its pattern: Checks, Specks and Rings need two, Stalks three. Patterns laid on a
    /// grid also need wide and high above zero, because Grid divides by them.
    /// </summary>
    public static IReadOnlyDictionary<string, Paving> Read(Table table) => table.By(row => row["name"]!, row => new Paving(
        Enum.Parse<Patterns>(row["pattern"]!, ignoreCase: true), row.Number("wide", 0), row.Number("high", 0), row.Number("round", 0),
        row["ground"]!, row["kerb"]!, row.Number("kerb width", 0), row["colours"]!.Split(' '), row["wall"]));

    /// <summary>The paving is laid, with a straight edge; trodden ground has an uneven one.</summary>
    public bool IsLaid => Pattern is not Patterns.Specks;

    public void Paint(Patch patch, SKPath shape)
    {
        // An empty outline may have no width, and PaintRings divides by the width.
        if (shape.IsEmpty) return;
        var brush = patch.Brush;
        if (KerbWidth > 6) brush.Line(shape, KerbWidth + 3, Shadow, 0.2f, lower: 2);
        brush.Fill(shape, Ground);
        // Grid boxes far from the shape are left out to save work. One stone more on each side
        // keeps those that straddle its edge.
        var covered = patch with { Area = SKRect.Intersect(patch.Area, SKRect.Inflate(shape.Bounds, Wide, High)) };
        if (patch.IsFine && Pattern is Patterns.Flowers or Patterns.Heads or Patterns.Stalks)
        {
            // Plants are not clipped, so the kerb goes first and leaves and blooms may overlap it.
            PaintKerb(brush, shape);
            PaintPlants(covered, shape);
            return;
        }
        // The bounds of the whole shape go along with the narrowed area, because rings must have
        // the same middle in every patch.
        if (patch.IsFine) patch.Within(shape, () => PaintPattern(covered, shape.Bounds));
        else brush.Fill(shape, Colours[0], 0.7f);
        // Comes last, to cover the cut edges of the stones.
        PaintKerb(brush, shape);
    }

    public void PaintKerb(Brush brush, SKPath shape)
    {
        // A wide kerb gets a rim: this line is 3 wider, so 1.5 of it shows on either side of the
        // kerb.
        if (KerbWidth > 6) brush.Line(shape, KerbWidth + 3, Art.Colours.Shade(SKColor.Parse(Kerb)).ToString());
        if (KerbWidth > 0) brush.Line(shape, KerbWidth, Kerb);
    }

    void PaintPattern(Patch patch, SKRect bounds)
    {
        var brush = patch.Brush;
        if (Pattern is Patterns.Rings)
        {
            PaintRings(brush, bounds);
            return;
        }
        // Stones may reach past the shape here, since Paint has set a clip.
        foreach (var (i, j) in patch.Grid(Wide, High))
        {
            float x = i * Wide, y = j * High;
            string colour = Pick(Colours, i, j, 9);
            switch (Pattern)
            {
                // Odd rows move by half a stone, as in brickwork. The extra column with which Grid
                // starts on the left fills the gap this leaves.
                case Patterns.Bond: brush.Box(x + (j & 1) * Wide / 2, y, Wide - Joint, High - Joint, colour, round: Round); break;
                case Patterns.Checks: brush.Box(x, y, Wide - Joint, High - Joint, Colours[(i + j) & 1], round: Round); break;
                // Odd columns match no case and stay bare ground. The extra 1 in height makes the
                // rows overlap, so no seam crosses a stripe.
                case Patterns.Stripes when (i & 1) == 0: brush.Box(x, y, Wide, High + 1, Colours[0]); break;
                case Patterns.Slabs: PaintSlab(brush, i, j, colour); break;
                case Patterns.Specks: PaintSpeck(brush, i, j, x + Wide * Luck(i, j, 11), y + High * Luck(i, j, 12)); break;
                case Patterns.Ripples when Luck(i, j, 13) < 0.6f:
                    brush.Box(x + Wide * Luck(i, j, 11), y + High * Luck(i, j, 12), 20 + 36 * Luck(i, j, 14), 5, colour, round: 3);
                    break;
            }
        }
    }

    /// <summary>Worn places in the first colour, pebbles in the second.</summary>
    void PaintSpeck(Brush brush, int i, int j, float x, float y)
    {
        // One number chooses both kind and size: 0.1 gives a worn place of 24 by 8, 0.3 a pebble
        // of 5.1 by 3.2, and from 0.62 up nothing is drawn.
        float luck = Luck(i, j, 13);
        if (luck < 0.22f)
        {
            brush.Oval(x, y, 18 + 60 * luck, 8, Colours[0]);
            brush.Oval(x + 14, y + 7, 16, 6, Colours[0]);
        }
        else if (luck < 0.62f)
        {
            brush.Oval(x, y, 3 + 7 * luck, 2 + 4 * luck, Colours[1]);
            if (luck > 0.5f) brush.Oval(x - 1, y - 1.6f, 4.6f, 2.6f, Colours[0]);
            brush.Oval(x + 12, y + 6, 3, 2, Colours[1]);
        }
    }

    /// <summary>A stone with six uneven corners, which it shares with its neighbours.</summary>
    void PaintSlab(Brush brush, int i, int j, string colour)
    {
        // Corners are counted in half stones. Stone (1, 0) uses columns 2 to 4 and stone (1, 1)
        // columns 3 to 5, so they share corners 3 and 4 of row 1.
        int first = 2 * i + (j & 1);
        // Depends on column and row alone, so neighbours get the same point. The parity term
        // raises the middle of a stone's top side and lowers the middle of its bottom side, as in
        // a honeycomb.
        SKPoint Corner(int column, int row) => new(
            (column + 0.34f * CellShape.Chance(column, row, 15)) * Wide / 2,
            (row + ((column + row & 1) == 0 ? 0.13f : -0.13f) + 0.2f * CellShape.Chance(column, row, 16)) * High);
        SKPoint[] corners =
            [Corner(first, j), Corner(first + 1, j), Corner(first + 2, j), Corner(first + 2, j + 1), Corner(first + 1, j + 1), Corner(first, j + 1)];
        using var slab = Rounded(corners, Round);
        brush.Fill(slab, colour);
        // Slabs touch, so the joint is drawn over their edges in the ground's colour.
        brush.Line(slab, Joint, Ground);
    }

    /// <summary>Stones in rings round the middle; every third ring has the last colour.</summary>
    void PaintRings(Brush brush, SKRect bounds)
    {
        var canvas = brush.Canvas;
        canvas.Save();
        canvas.Translate(bounds.MidX, bounds.MidY);
        // Squeezes the circles into an ellipse that fits the bounds, so the loop need only look at
        // the width.
        canvas.Scale(1, bounds.Height / bounds.Width);
        brush.Oval(0, 0, High - Joint, High - Joint, Colours[^1]);
        for (int ring = 1; ring * High < bounds.Width / 2; ring++)
        {
            // Rounds down to whole stones, then stretches them to close the ring: with High 20 and
            // Wide 30, ring 1 is 163 long and gets 5 stones, each 30.1 wide after the joint.
            int stones = (int)(MathF.Tau * (ring + 0.3f) * High / Wide);
            float wide = MathF.Tau * (ring + 0.3f) * High / stones - Joint;
            for (int stone = 0; stone < stones; stone++)
            {
                // The turns of a ring add up to a full circle, so the next ring starts from the
                // same angle.
                canvas.RotateDegrees(360f / stones);
                brush.Box(-wide / 2, ring * High, wide, High - Joint, ring % 3 == 0 ? Colours[^1] : Pick(Colours[..^1], ring, stone, 9), round: Round);
            }
        }
        canvas.Restore();
    }

    /// <summary>Whole plants in rows; two rows have one colour.</summary>
    void PaintPlants(Patch patch, SKPath shape)
    {
        var brush = patch.Brush;
        foreach (var (i, j) in patch.Grid(Wide, High))
        {
            float x = (i + (j & 1) / 2f) * Wide + 2 * CellShape.Chance(i, j, 17), y = j * High + 2 * CellShape.Chance(i, j, 18);
            // Nothing clips a plant, so it is left out unless points at its upper left and lower
            // right both lie inside.
            if (!shape.Contains(x - 9, y - 2) || !shape.Contains(x + 9, y + 10)) continue;
            // The shift pairs the rows, and the mask keeps the index from going negative: row -1
            // gives 65535.
            string colour = Colours[(j >> 1 & 0xFFFF) % Colours.Length];
            switch (Pattern)
            {
                case Patterns.Flowers:
                    brush.Oval(x, y + 3, Wide * 0.62f, 9, Leaf);
                    Growth.Flower(brush, x, y - 4, colour, 1.25f);
                    break;
                case Patterns.Heads:
                    brush.Oval(x, y + 8, Wide * 0.56f, 7, Shadow, 0.16f);
                    foreach (float side in (ReadOnlySpan<float>)[-8, 8]) brush.Oval(x + side, y + 2, 9, 8, Leaf);
                    brush.Oval(x, y - 1, 11, 10.5f, "#3B8550");
                    brush.Oval(x, y - 2, 9, 8.5f, colour);
                    brush.Oval(x - 3, y - 5, 3.4f, 2.4f, "#FFFFFF", 0.45f);
                    break;
                default:
                    // The upright stalk comes last, to stand in front of the leaning ones.
                    foreach (float lean in (ReadOnlySpan<float>)[-7, 7, 0])
                    {
                        brush.Stroke(2.2f, Colours[1], 1, x + lean / 3, y + 8, x + lean, y - 10);
                        brush.Stroke(6, Colours[lean == 0 ? 2 : 0], 1, x + lean, y - 10, x + lean * 1.3f, y - 20 + MathF.Abs(lean) / 2);
                    }
                    break;
            }
        }
    }

    /// <summary>An outline whose corners are rounded over this length, or over half a side.</summary>
    public static SKPath Rounded(SKPoint[] corners, float round)
    {
        using var path = new SKPathBuilder();
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = corners[i];
            // At most half a side, so that the curves at its two ends cannot overlap: with round
            // 6, a side of 30 gives 0.2, one of 8 gives 0.5 instead of 0.75.
            SKPoint Towards(SKPoint other) => Shapes.Between(corner, other, MathF.Min(0.5f, round / SKPoint.Distance(corner, other)));
            var from = Towards(corners[(i + corners.Length - 1) % corners.Length]);
            if (i == 0) path.MoveTo(from);
            else path.LineTo(from);
            path.QuadTo(corner, Towards(corners[(i + 1) % corners.Length]));
        }
        path.Close();
        return path.Detach();
    }
}
