using System.Globalization;
using SkiaSharp;

namespace Art;

/// <summary>
/// Pictures put together from others, and second names for them: the rows of looks/collages.tsv.
/// A row has a name, a size (or none: that of its first layer) and its layers from back to front. A layer is
/// <c>picture</c> or <c>"text"</c>, then in any order <c>#RRGGBB</c> (tint, colour of a text), <c>x1.5</c> (scale, or size of
/// a text), <c>@10,20</c> (its centre; else that of the picture), <c>=60,40</c> (stretched to this size), <c>&lt;</c> (mirrored), <c>o8</c> (ink outline of
/// a text).
/// </summary>
sealed class Collages : IFamily
{
    readonly Dictionary<string, string[]> rows;
    readonly Func<string, Picture?> look;
    readonly Lettering letters;

    public Collages(string file, Lettering letters, Func<string, Picture?> look)
    {
        (this.look, this.letters) = (look, letters);
        rows = Table.Read(file).By(row => row["name"]!, row => row.Cells);
    }

    public string Name => "collages";
    public IEnumerable<string> Names => rows.Keys;

    public Picture? Find(string name)
    {
        if (!rows.TryGetValue(name, out var cells)) return null;
        var layers = cells.Skip(2).Where(cell => cell != "").Select(Layer.Parse).ToList();
        var size = cells[1] == "" ? null : Pair(cells[1]) as SKPoint?;
        if (layers is [{ IsPlain: true } only] && look(only.What) is { } piece) return size is { } s ? piece.Stretched(s.X, s.Y) : piece;
        if (size is null && look(layers[0].What) is { } first) size = new(first.Width, first.Height);
        if (size is not { } area) return null;
        return new(area.X, area.Y, canvas =>
        {
            foreach (var layer in layers) Draw(canvas, layer, area);
        });
    }

    /// <summary>Two numbers, "460,138".</summary>
    public static SKPoint Pair(string text)
    {
        var numbers = text.Split(',');
        return new(float.Parse(numbers[0], CultureInfo.InvariantCulture), float.Parse(numbers[1], CultureInfo.InvariantCulture));
    }

    void Draw(SKCanvas canvas, Layer layer, SKPoint area)
    {
        var centre = layer.Centre ?? new(area.X / 2, area.Y / 2);
        if (layer.IsText)
        {
            letters.Draw(canvas, layer.What, centre.X, centre.Y, layer.Scale, layer.Colour ?? Colours.Ink, layer.Outline, width: area.X - layer.Outline);
            return;
        }
        var picture = look(layer.What) ?? throw new FormatException($"no picture {layer.What} for a collage");
        if (layer.Size is { } size) picture = picture.Stretched(size.X, size.Y);
        using var tint = new SKPaint();
        if (layer.Colour is { } colour) tint.ColorFilter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.Modulate);
        int before = canvas.SaveCount;
        canvas.SaveLayer(tint);
        float across = layer.IsMirrored ? -layer.Scale : layer.Scale;
        canvas.Translate(centre.X - picture.Width / 2 * across, centre.Y - picture.Height / 2 * layer.Scale);
        canvas.Scale(across, layer.Scale);
        picture.Draw(canvas);
        canvas.RestoreToCount(before);
    }

    sealed record Layer(string What, bool IsText, SKColor? Colour, float Scale, SKPoint? Centre, SKPoint? Size, float Outline = 0, bool IsMirrored = false)
    {
        public bool IsPlain => !IsText && Colour is null && Scale == 1 && Centre is null && Size is null && !IsMirrored;

        public static Layer Parse(string cell)
        {
            bool text = cell[0] == '"';
            int end = text ? cell.IndexOf('"', 1) : cell.IndexOf(' ');
            var layer = new Layer(end < 0 ? cell : cell[(text ? 1 : 0)..end], text, null, text ? 28 : 1, null, null);
            if (end < 0) return layer;
            foreach (var word in cell[(end + 1)..].Split(' ', StringSplitOptions.RemoveEmptyEntries))
                layer = word[0] switch
                {
                    _ when word.IndexOf('=') > 0 => layer with { What = $"{layer.What} {word}" },
                    '#' => layer with { Colour = SKColor.Parse(word) },
                    'x' => layer with { Scale = float.Parse(word[1..], CultureInfo.InvariantCulture) },
                    '@' => layer with { Centre = Pair(word[1..]) },
                    'o' => layer with { Outline = float.Parse(word[1..], CultureInfo.InvariantCulture) },
                    '=' => layer with { Size = Pair(word[1..]) },
                    '<' => layer with { IsMirrored = true },
                    _ => throw new FormatException($"cannot read {word} in the layer {cell}"),
                };
            return layer;
        }
    }
}
