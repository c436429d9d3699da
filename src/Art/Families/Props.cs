/*
 * Splits a name into a prop and the words that dress it, then builds its sketch twice: once in
 * Find to measure the picture, and again whenever it is drawn. SketchOf serves both, so the
 * measured box and the drawing follow the same pieces.
 */
using SkiaSharp;

namespace Art;

/// <summary>
/// What dresses the island: "prop/bench", drawn round the point on which it stands. Colours may follow, and the items that it
/// shows: "prop/stall a=#F4695B sign=apple ware=melon". The rows of looks/props.tsv give such pictures names of their own.
/// </summary>
sealed class Props(Part props, Part items, Table named) : IFamily
{
    const string Prefix = "prop/", Sign = "sign", Ware = "ware";
    const float Margin = 4;

    /// <summary>
    /// Here the table is the constructor's parameter; in the methods the same name means this
    /// dictionary.
    /// </summary>
    readonly Dictionary<string, string> named = named.By(row => row["name"]!, row => row["picture"]!);

    public string Name => "props";
    public IEnumerable<string> Names => props.Names.Union(named.Keys).Select(name => Prefix + name);

    public Picture? Find(string name)
    {
        if (!name.StartsWith(Prefix, StringComparison.Ordinal)) return null;
        // A row's name is tried before a prop's own, against everything after the prefix, and only
        // once: a row cannot point to another row.
        string[] words = named.GetValueOrDefault(name[Prefix.Length..], name[Prefix.Length..]).Split(' ');
        if (props[words[0]] is not { Exists: true } prop) return null;
        if (words.Any(word => word.Split('=') is [Sign or Ware, var item] && !items[item].Exists)) return null;
        using var measured = SketchOf(prop, words[1..], onlyMeasures: true);
        // The box is relative to the standing point, so Left and Top are usually negative. Bounds
        // starting at -20.3, -50.5 give -25, -55, and hence a pivot of 25, 55.
        var box = SKRectI.Ceiling(SKRect.Inflate(measured.Bounds, Margin, Margin), outwards: true);
        return new(box.Width, box.Height, canvas =>
        {
            canvas.Translate(-box.Left, -box.Top);
            using var sketch = SketchOf(prop, words[1..]);
            sketch.Draw(canvas);
        })
        { Pivot = new(-box.Left, -box.Top) };
    }

    Sketch SketchOf(Part prop, string[] look, bool onlyMeasures = false)
    {
        var sketch = new Sketch { OnlyMeasures = onlyMeasures };
        var colours = new Colours();
        foreach (string name in prop["colours"].Names) colours.Set(name, prop["colours"][name].Text);
        colours = colours.With(look);
        foreach (var piece in prop["pieces"].Pieces)
        {
            // A Use piece gives the middle of an item and its scale, hence the shift by half the
            // scaled square. Without exactly three numbers, or with no item given for its place,
            // it is left out.
            if (piece.Kind != PieceKind.Use) sketch.Add(piece, colours, SKMatrix.Identity);
            else if (piece.At is [var x, var y, var scale] && Item(piece.Colour) is { } item)
                Templates.Add(sketch, items[item], [], Shapes.Place(x - scale * Templates.Size / 2, y - scale * Templates.Size / 2, scale));
        }
        return sketch;

        // With only "sign=apple", the ware shows the apple too.
        string? Item(string place) => place switch { Sign => Given(Sign), Ware => Given(Ware) ?? Given(Sign), _ => place };
        string? Given(string place) => look.Select(word => word.Split('=')).FirstOrDefault(pair => pair[0] == place)?[1];
    }
}
