using Engine;
using SkiaSharp;

namespace Art;

/// <summary>Mats on a room's floor and hangings on its walls. What the player may change is no part of the ground.</summary>
sealed class RoomFlats(MapDrawing map, Series series, Func<string, Picture?> find)
{
    const string Ink = "#0F204A", Light = "#FFF3DC";

    /// <summary>How far a glow lights the floor, in widths of its own.</summary>
    const float GlowReach = 0.9f;

    /// <summary>White in the middle of a circle of 1, fading towards its edge.</summary>
    static readonly SKShader lightOfGlows = SKShader.CreateRadialGradient(default, 1,
        [.. from step in Enumerable.Range(0, 9) select SKColors.White.WithAlpha((byte)(255 * (1 - MathF.Pow(0.111f, MathF.Min(0.72f, 1 - step / 8f)))))],
        SKShaderTileMode.Clamp);

    readonly string words = map["look"] ?? "";
    readonly IReadOnlyList<MapThing> mats = [.. map.Things("mats").Where(thing => thing["slot"] is null)];
    readonly IReadOnlyList<MapThing> hangings = [.. map.Things("wall").Where(thing => thing["slot"] is null)];

    /// <summary>The room's shade falls only on what is painted from now until the result is disposed of.</summary>
    public IDisposable KeepShadeInside(SKCanvas canvas)
    {
        var restore = new SKAutoCanvasRestore(canvas);
        if (map["shade"] is not null) canvas.SaveLayer();
        return restore;
    }

    /// <param name="unshaded">Paints what the shade leaves bright and on which mats may lie.</param>
    public void Paint(Brush brush, SKRect part, Action? unshaded = null)
    {
        part.Inflate(60, 60);
        var all = mats.Concat(hangings);
        if (map["shade"] is not { } shade)
        {
            unshaded?.Invoke();
            Paint(brush, part, all);
            return;
        }
        Paint(brush, part, all.Where(thing => !Shines(thing)));
        Shade(brush, shade);
        unshaded?.Invoke();
        Paint(brush, part, all.Where(Shines));
    }

    static bool Shines(MapThing thing) => thing.Kind is "glow" or "light" or "window" or "sconce" or "torch" or "doorway" || thing["lit"] is not null;

    public static SKRect BoxOf(MapThing thing) => SKRect.Create(thing.At.X - thing.Size.X / 2, -thing.At.Y - thing.Size.Y / 2, thing.Size.X, thing.Size.Y);

    /// <summary>Multiplies all that is painted so far by a colour, less and less towards the middle of each glow.</summary>
    void Shade(Brush brush, string colour)
    {
        using SKPaint multiply = new() { BlendMode = SKBlendMode.Modulate };
        brush.Canvas.SaveLayer(multiply);
        brush.Canvas.DrawColor(SKColor.Parse(colour));
        using SKPaint light = new() { Shader = lightOfGlows };
        foreach (var box in mats.Where(thing => thing.Kind == "glow").Select(BoxOf))
        {
            brush.Canvas.Save();
            brush.Canvas.Translate(box.MidX, box.MidY);
            brush.Canvas.Scale(box.Width * GlowReach, box.Height * GlowReach);
            brush.Canvas.DrawCircle(0, 0, 1, light);
            brush.Canvas.Restore();
        }
        brush.Canvas.Restore();
    }

    void Paint(Brush brush, SKRect part, IEnumerable<MapThing> things)
    {
        foreach (var thing in things)
        {
            var box = BoxOf(thing);
            if (!box.IntersectsWith(part)) continue;
            switch (thing.Kind)
            {
                case "carpet": Carpets.Carpet(brush, box, Colour(thing, "f"), Colour(thing, "g"), thing["weave"]); break;
                case "rug": Carpets.Rug(brush, box, Colour(thing, "f"), Colour(thing, "g")); break;
                case "lane": Carpets.Lane(brush, box, Colour(thing, "f"), Colour(thing, "g")); break;
                case "glow": Glow(brush, box, Colour(thing, "x")); break;
                case "doorway": Doorway(brush, box); break;
                case "ring": Ring(brush, box, Colour(thing, "f"), Colour(thing, "g")); break;
                case "stage": Stage(brush, box, Colour(thing, "w")); break;
                case "partition": Partition(brush, box, Colour(thing, "w")); break;
                case "rails": Rails(brush, box); break;
                case "puddle": Puddle(brush, box, Colour(thing, "f")); break;
                case "light" when mats.Contains(thing): Beam(brush, box); break;
                default: Picture(brush.Canvas, thing, box); break;
            }
        }
    }

    /// <summary>Paints things that are neither mats nor hangings, such as what lies in the rock around a cave.</summary>
    public void PaintPictures(Brush brush, SKRect part, IEnumerable<MapThing> things)
    {
        part.Inflate(60, 60);
        foreach (var thing in things)
            if (BoxOf(thing) is var box && box.IntersectsWith(part)) Picture(brush.Canvas, thing, box);
    }

    /// <summary>Paints a flat thing as wide as the drawing says; curtains repeat once per cell.</summary>
    void Picture(SKCanvas canvas, MapThing thing, SKRect box)
    {
        if (find(thing["picture"] ?? $"thing/{thing.Kind}{(thing["look"] is { } own ? " " + own : "")} | {words}") is not { } picture)
        {
            Log.Warn($"{map.Name}.svg: no picture for {thing.Kind}");
            return;
        }
        int times = thing.Kind == "curtain" ? Math.Max(1, (int)MathF.Round(box.Width / map.Cell)) : 1;
        float width = box.Width / times, scale = width / picture.Width;
        for (int i = 0; i < times; i++)
        {
            canvas.Save();
            canvas.Translate(box.Left + i * width, box.MidY - picture.Height * scale / 2);
            canvas.Scale(scale);
            if (thing["turn"] is not null) canvas.Scale(-1, 1, picture.Width / 2, 0);
            picture.Draw(canvas);
            canvas.Restore();
        }
    }

    /// <summary>A colour of the series by its letter, unless the thing or the room has its own.</summary>
    string Colour(MapThing thing, string letter) => series.Look($"{words} {thing["look"]}")[letter];

    /// <summary>Where a shade is taken away round the lamp, little is left for its light to do.</summary>
    void Glow(Brush brush, SKRect box, string colour) =>
        brush.Glow(box.MidX, box.MidY, box.Width * 0.56f, box.Height * 0.56f, colour, map["shade"] is null ? 0.36f : 0.14f);

    /// <summary>An opening in the southern frame, with light from outside on the floor.</summary>
    static void Doorway(Brush brush, SKRect box)
    {
        brush.Box(box.Left, box.Top - 1, box.Width, 15, Light);
        brush.Box(box.Left - 5, box.Top - 2, 5, 17, Ink);
        brush.Box(box.Right, box.Top - 2, 5, 17, Ink);
        using var light = Shapes.Polygon(1, box.Left, box.Top, box.Right, box.Top, box.Right - 14, box.Top - 46, box.Left + 14, box.Top - 46);
        brush.Fill(light, Light, 0.35f);
    }

    static void Ring(Brush brush, SKRect box, string cloth, string border)
    {
        foreach (var (inward, colour) in (ReadOnlySpan<(float, string)>)[(-1.25f, Ink), (1.25f, cloth), (14.75f, Ink), (17.25f, border), (26, "#F8E6B4")])
            brush.Oval(box.MidX, box.MidY, box.Width / 2 - inward, box.Height / 2 - inward, colour);
    }

    static void Stage(Brush brush, SKRect box, string wood)
    {
        string shade = Colours.Shade(SKColor.Parse(wood)).ToString();
        brush.Box(box.Left - 2.5f, box.Top - 2.5f, box.Width + 5, box.Height + 21, Ink, round: 5);
        brush.Box(box.Left, box.Bottom - 4, box.Width, 20, shade, round: 3);
        brush.Box(box.Left, box.Top, box.Width, box.Height, wood, round: 3);
        for (float board = 17; board < box.Height; board += 17) brush.Box(box.Left, box.Top + board, box.Width, 1.6f, shade);
    }

    /// <summary>An inner wall that runs from north to south, seen from above. It looks like the frame around the room, which it joins.</summary>
    static void Partition(Brush brush, SKRect box, string frame)
    {
        brush.Box(box.Left + 3, box.Top, box.Width + 7, box.Height + 5, Ink, 0.14f);
        brush.Box(box.Left - 2.5f, box.Top - 2.5f, box.Width + 5, box.Height + 5, Ink, round: 4);
        brush.Box(box.Left, box.Top, box.Width, box.Height, frame, round: 2);
        brush.Box(box.Left + 3, box.Top + 3, 3, box.Height - 6, "#FFFFFF", 0.25f, round: 1.5f);
    }

    /// <summary>Paints rails that run from north to south.</summary>
    static void Rails(Brush brush, SKRect box)
    {
        for (float y = box.Top + 8; y < box.Bottom - 12; y += 30) brush.Box(box.Left, y, box.Width, 11, "#8A5630", 0.75f, round: 2);
        foreach (float x in (ReadOnlySpan<float>)[box.Left + 12, box.Right - 12])
        {
            brush.Stroke(7, Ink, 0.6f, x, box.Top, x, box.Bottom);
            brush.Stroke(3.5f, "#B9C0CC", 1, x, box.Top, x, box.Bottom);
        }
    }

    static void Puddle(Brush brush, SKRect box, string colour)
    {
        float wide = box.Width * 0.36f, high = box.Height * 0.36f;
        foreach (var (grow, paint) in (ReadOnlySpan<(float, string)>)[(3, Colours.Shade(SKColor.Parse(colour)).ToString()), (0, colour)])
        {
            brush.Oval(box.Left + wide, box.Top + high, wide + grow, high + grow, paint);
            brush.Oval(box.Right - wide, box.Bottom - high, wide + grow, high + grow, paint);
        }
        brush.Stroke(3, "#FFFFFF", 0.6f, box.Left + wide * 0.5f, box.Top + high * 0.8f, box.Left + wide * 1.1f, box.Top + high * 0.7f);
    }

    static void Beam(Brush brush, SKRect box)
    {
        float narrower = box.Width * 0.2f;
        using var light = Shapes.Polygon(1, box.Left + narrower, box.Top, box.Right - narrower, box.Top, box.Right, box.Bottom, box.Left, box.Bottom);
        brush.Fill(light, "#FFF3A0", 0.32f);
    }
}
