using System.Globalization;
using System.Xml.Linq;
using SkiaSharp;

namespace Art;

/// <summary>The layers of a map's drawing as cells: a cell belongs to a layer when its centre lies inside one of the layer's shapes.</summary>
sealed class MapCells
{
    readonly SKRegion roads = new();
    readonly Dictionary<string, SKRegion> layers = [];

    public MapCells(string file)
    {
        var root = XDocument.Load(file).Root!;
        var box = root.Attribute("viewBox")!.Value.Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        Area = SKRectI.Create((int)MathF.Floor(box[0]), (int)MathF.Floor(box[1]), (int)MathF.Ceiling(box[2]), (int)MathF.Ceiling(box[3]));
        foreach (var layer in root.Descendants().Where(e => e.Name.LocalName == "g" && e.Attribute("id") != null)) layers[layer.Attribute("id")!.Value] = Cells(layer);
        Roads =
        [
            .. from path in root.Descendants()
               where path.Attribute("data-width") != null
               select (Shapes.Parse(path.Attribute("d")!.Value), float.Parse(path.Attribute("data-width")!.Value, CultureInfo.InvariantCulture)),
        ];
        foreach (var (line, width) in Roads)
        {
            using var stroke = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width };
            using var shape = stroke.GetFillPath(line);
            Add(roads, shape);
        }
    }

    /// <summary>The drawn part, in cells.</summary>
    public SKRectI Area { get; }

    public bool Has(string layer, int column, int row) => layers.TryGetValue(layer, out var cells) && cells.Contains(column, row);

    public bool IsRoad(int column, int row) => roads.Contains(column, row);

    /// <summary>The roads: lines with a width, in cells.</summary>
    public IReadOnlyList<(SKPath Line, float Width)> Roads { get; }

    SKRegion Cells(XElement layer)
    {
        // an edge may run through the middles of cells: those count as on the map
        var nudge = SKMatrix.CreateTranslation(-0.002f, 0);
        var cells = new SKRegion();
        foreach (var element in layer.Elements().Where(e => e.Name.LocalName == "path" && e.Attribute("data-width") == null))
        {
            using var outline = Shapes.Parse(element.Attribute("d")!.Value);
            using var shape = Shapes.Moved(outline, nudge);
            shape.FillType = SKPathFillType.EvenOdd;
            Add(cells, shape);
        }
        return cells;
    }

    void Add(SKRegion cells, SKPath shape)
    {
        using SKRegion everything = new(Area), inside = new();
        inside.SetPath(shape, everything);
        cells.Op(inside, SKRegionOperation.Union);
    }
}
