/*
 * Paints carpets, rugs and lanes to fit a given box. Carpet and Lane work in the turned
 * coordinates of Lengthwise, where 0, 0 is a corner and the length is the longer side; Rug uses
 * the box as it is. Spread stretches the gaps of a pattern until it ends flush, and Both mirrors a
 * mark to the opposite side. Layers cover one another, so their order matters.
 */
using SkiaSharp;

namespace Art;

/// <summary>What is woven or painted on a floor, in any size.</summary>
static class Carpets
{
    const string Ink = "#0F204A", Wool = "#FFF3DC";

    /// <summary>A dotted border round a patterned field, and fringes at the short ends.</summary>
    /// <param name="weave">The pattern: "checks", "stripes", "waves", or lozenges for anything else.</param>
    public static void Carpet(Brush brush, SKRect box, string cloth, string border, string? weave) => Lengthwise(brush, box, (width, length) =>
    {
        // A width of 60 gives a hem of 10; from 102 on it stays at 17.
        float hem = Math.Min(17, width / 6);
        // The threads run the whole length and 6 beyond. The cloth painted next hides them except
        // at the ends.
        for (float x = 6; x < width - 3; x += 7)
        {
            brush.Stroke(4.5f, Ink, 0.25f, x, -6, x, length + 6);
            brush.Stroke(2.6f, Wool, 1, x, -6, x, length + 6);
        }
        // Each smaller box leaves a rim of the one before: between 2 and 5 the cloth shows, from 5
        // to hem + 3 the border.
        Inset(brush, width, length, 0, Colours.Mix(cloth, Ink, 0.65f));
        Inset(brush, width, length, 2, cloth);
        Inset(brush, width, length, 5, border);
        Inset(brush, width, length, hem + 3, Colours.Mix(cloth, Ink, 0.18f));
        Inset(brush, width, length, hem + 7, cloth);
        // The centre line of the border, halfway between 5 and hem + 3.
        float middle = 4 + hem / 2;
        Spread(length - 2 * middle, 20, y => Both(width, middle, x => Lozenge(brush, x, middle + y, hem * 0.26f, cloth)));
        Spread(width - 2 * middle, 20, x => Both(length, middle, y => Lozenge(brush, middle + x, y, hem * 0.26f, cloth)));
        var field = new SKRect(hem + 11, hem + 11, width - hem - 11, length - hem - 11);
        // A carpet narrower than 69 has no room for a pattern and keeps its plain field.
        if (field.Width < 24) return;
        if (weave is "checks" or "stripes" or "waves") Bands(brush, field, border, weave);
        else Lozenges(brush, field, cloth, border);
    });

    /// <summary>An oval plaited from rags, ring by ring.</summary>
    public static void Rug(Brush brush, SKRect box, string cloth, string light)
    {
        const float plait = 13;
        brush.Oval(box.MidX, box.MidY, box.Width / 2 + 2, box.Height / 2 + 2, Colours.Mix(cloth, Ink, 0.65f));
        // Stops while both half axes are still above 6. A box of 100 by 60 gets two rings, at 0
        // and 13.
        for (int ring = 0; ring * plait < Math.Min(box.Width, box.Height) / 2 - 6; ring++)
        {
            float wide = box.Width / 2 - ring * plait, high = box.Height / 2 - ring * plait;
            brush.Oval(box.MidX, box.MidY, wide, high, Colours.Mix(cloth, light, (ring % 4) switch { 1 => 0.8f, 3 => 0.35f, _ => 0 }));
            // The outline is about pi * (wide + high) long, so stitches lie some 19 units apart on
            // large and small rings alike.
            int stitches = (int)((wide + high) / 6);
            for (int n = 0; n < stitches; n++)
            {
                var (sine, cosine) = MathF.SinCos(n * MathF.Tau / stitches);
                brush.Oval(box.MidX + (wide - plait / 2) * cosine, box.MidY + (high - plait / 2) * sine, 2.4f, 1.8f, Ink, 0.1f);
            }
        }
    }

    /// <summary>A painted lane with arrows that point north, or west.</summary>
    public static void Lane(Brush brush, SKRect box, string paint, string marks) => Lengthwise(brush, box, (width, length) =>
    {
        Inset(brush, width, length, 0, Colours.Mix(paint, Ink, 0.35f));
        Inset(brush, width, length, 2, paint);
        Both(width, 10, x => brush.Box(x - 2, 8, 4, length - 16, marks));
        float arm = width * 0.22f, x = width / 2;
        // The bound keeps the last arrow clear of the end. With a width of 50 the arm is 11, and a
        // lane 60 long gets no arrow, as 30 is not below 29.
        for (float y = 30; y < length - arm - 20; y += 84)
        {
            using var arrow = Shapes.Polygon(1, x, y, x + arm, y + arm, x + arm, y + arm + 15, x, y + 15, x - arm, y + arm + 15, x - arm, y + arm);
            brush.Fill(arrow, marks, 0.75f);
        }
    });

    static void Bands(Brush brush, SKRect field, string colour, string weave)
    {
        const float band = 20;
        // Spread gives the upper edges, so one band is taken off for the last to end at the
        // field's edge: a height of 220 gives six bands, at 0, 40 and so on to 200.
        Spread(field.Height - band, 2 * band, down =>
        {
            float y = field.Top + down;
            if (weave == "waves") Spread(field.Width - 40, 48, x => Backdrop.Wave(brush, field.Left + x + 2, y + band / 2, 9, 3.5f, colour, 0.45f));
            else brush.Box(field.Left, y, field.Width, band, colour, 0.25f);
            if (weave == "stripes") brush.Box(field.Left, y + band / 2 - 1.5f, field.Width, 3, colour, 0.6f);
        });
        // Where these cross the other bands the two faint layers add up, which makes the checks.
        if (weave == "checks") Spread(field.Width - band, 2 * band, x => brush.Box(field.Left + x, field.Top, band, field.Height, colour, 0.25f));
    }

    static void Lozenges(Brush brush, SKRect field, string cloth, string border)
    {
        // Rows follow from the columns so that cells are nearly square: 168 by 400 gives 2 columns
        // and 5 rows of 84 by 80.
        int columns = Math.Max(1, (int)MathF.Round(field.Width / 84)), rows = Math.Max(1, (int)MathF.Round(field.Height * columns / field.Width));
        float wide = field.Width / columns, high = field.Height / rows, size = Math.Min(wide, high) * 0.44f;
        string pale = Colours.Mix(cloth, border, 0.42f);
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                float x = field.Left + (column + 0.5f) * wide, y = field.Top + (row + 0.5f) * high;
                Lozenge(brush, x, y, size, pale);
                Lozenge(brush, x, y, size - 4, Colours.Mix(cloth, Ink, 0.1f));
                // A size of 2 * x makes Both mirror about x, so the petals lie to the left and
                // right of the centre.
                Both(2 * x, x - size * 0.24f, petal => brush.Oval(petal, y, size * 0.2f, size * 0.13f, pale));
                Both(2 * y, y - size * 0.24f, petal => brush.Oval(x, petal, size * 0.13f, size * 0.2f, pale));
                brush.Oval(x, y, size * 0.1f, size * 0.1f, border);
                if (row > 0) Both(2 * x, x - wide * 0.33f, dot => Lozenge(brush, dot, y - high / 2, 4.5f, pale));
            }
    }

    /// <summary>Paints as if the longer side ran from north to south, from 0, 0; the call gets width and length.</summary>
    static void Lengthwise(Brush brush, SKRect box, Action<float, float> paint)
    {
        brush.Canvas.Save();
        // For a wide box the origin is the lower left corner; after the turn, width runs up and
        // length runs right, so what points north in the plan points west.
        brush.Canvas.Translate(box.Left, box.Width > box.Height ? box.Bottom : box.Top);
        if (box.Width > box.Height) brush.Canvas.RotateDegrees(-90);
        paint(Math.Min(box.Width, box.Height), Math.Max(box.Width, box.Height));
        brush.Canvas.Restore();
    }

    static void Spread(float length, float about, Action<float> call)
    {
        // Calls for both ends too. A length of 130 at about 20 gives 6 gaps of 21.7 and 7 calls.
        int gaps = Math.Max(1, (int)(length / about));
        for (int n = 0; n <= gaps; n++) call(length * n / gaps);
    }

    static void Both(float size, float inward, Action<float> call)
    {
        call(inward);
        call(size - inward);
    }

    static void Lozenge(Brush brush, float x, float y, float size, string colour)
    {
        using var shape = Shapes.Polygon(1, x - size, y, x, y - size, x + size, y, x, y + size);
        brush.Fill(shape, colour);
    }

    static void Inset(Brush brush, float width, float length, float inward, string colour) =>
        brush.Box(inward, inward, width - 2 * inward, length - 2 * inward, colour, round: 4);
}
