using System.Globalization;
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>
/// Pictures put together from others, and second names for them: the rows of looks/collages.tsv.
/// A row has a name, a size (or none: that of its first layer) and its layers from back to front. A layer is
/// <c>picture</c> or <c>"text"</c>, then in any order <c>#RRGGBB</c> (tint, colour of a text), <c>x1.5</c> (scale, or size of
/// a text), <c>@10,20</c> (its centre; else that of the picture), <c>=60,40</c> (stretched to this size).
/// </summary>
sealed class Collages : IFamily
{
    readonly Dictionary<string, string[]> rows;
    readonly Func<string, Picture?> look;
    readonly Lazy<SKTypeface> letters;

    public Collages(string file, string font, Func<string, Picture?> look)
    {
        this.look = look;
        rows = File.ReadAllLines(file).Skip(1).Where(line => line != "").Select(line => line.Split('\t')).ToDictionary(cells => cells[0]);
        letters = new(() => SKTypeface.FromFile(font));
    }

    public string Name => "collages";
    public IEnumerable<string> Names => rows.Keys;

    public Picture? Find(string name)
    {
        if (!rows.TryGetValue(name, out var cells)) return null;
        var layers = cells.Skip(2).Where(cell => cell != "").Select(Layer.Parse).ToList();
        var size = cells[1] == "" ? null : Layer.Pair(cells[1]) as SKPoint?;
        if (layers is [{ IsPlain: true } only] && look(only.What) is { } piece) return size is { } s ? piece.Stretched(s.X, s.Y) : piece;
        if (size is null && look(layers[0].What) is { } first) size = new(first.Width, first.Height);
        if (size is not { } area) return null;
        return new(area.X, area.Y, canvas =>
        {
            foreach (var layer in layers) Draw(canvas, layer, area);
        });
    }

    void Draw(SKCanvas canvas, Layer layer, SKPoint area)
    {
        var centre = layer.Centre ?? new(area.X / 2, area.Y / 2);
        if (layer.IsText)
        {
            using var font = new SKFont(letters.Value, layer.Scale);
            using var paint = new SKPaint { IsAntialias = true, Color = layer.Colour ?? Colours.Ink };
            canvas.DrawText(layer.What, centre.X, centre.Y + 0.365f * layer.Scale, SKTextAlign.Center, font, paint);
            return;
        }
        var picture = look(layer.What) ?? throw new FormatException($"no picture {layer.What} for a collage");
        if (layer.Size is { } size) picture = picture.Stretched(size.X, size.Y);
        using var tint = new SKPaint();
        if (layer.Colour is { } colour) tint.ColorFilter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.Modulate);
        int before = canvas.SaveCount;
        canvas.SaveLayer(tint);
        canvas.Translate(centre.X - picture.Width / 2 * layer.Scale, centre.Y - picture.Height / 2 * layer.Scale);
        canvas.Scale(layer.Scale);
        picture.Draw(canvas);
        canvas.RestoreToCount(before);
    }

    sealed record Layer(string What, bool IsText, SKColor? Colour, float Scale, SKPoint? Centre, SKPoint? Size)
    {
        public bool IsPlain => !IsText && Colour is null && Scale == 1 && Centre is null && Size is null;

        public static SKPoint Pair(string text)
        {
            var numbers = text.Split(',', 'x', ' ');
            return new(float.Parse(numbers[0], CultureInfo.InvariantCulture), float.Parse(numbers[1], CultureInfo.InvariantCulture));
        }

        public static Layer Parse(string cell)
        {
            bool text = cell[0] == '"';
            int end = text ? cell.IndexOf('"', 1) : cell.IndexOf(' ');
            var layer = new Layer(end < 0 ? cell : cell[(text ? 1 : 0)..end], text, null, text ? 28 : 1, null, null);
            if (end < 0) return layer;
            foreach (var word in cell[(end + 1)..].Split(' ', StringSplitOptions.RemoveEmptyEntries))
                layer = word[0] switch
                {
                    '#' => layer with { Colour = SKColor.Parse(word) },
                    'x' => layer with { Scale = float.Parse(word[1..], CultureInfo.InvariantCulture) },
                    '@' => layer with { Centre = Pair(word[1..]) },
                    '=' => layer with { Size = Pair(word[1..]) },
                    _ => throw new FormatException($"cannot read {word} in the layer {cell}"),
                };
            return layer;
        }
    }
}
