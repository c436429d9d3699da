using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// A map as people draw it: content/maps/NAME.svg. A group with an id is a layer of cells or of things; outlines
/// are straight pieces with absolute numbers. The file counts in cells with y down, all that is answered here in
/// world units with y up.
/// </summary>
public sealed class MapDrawing
{
    readonly XElement root;
    readonly Vector2 origin;
    readonly ConcurrentDictionary<string, IReadOnlyList<MapThing>> things = new();
    readonly ConcurrentDictionary<string, IReadOnlyList<MapShape>> shapes = new();

    MapDrawing(string name, XElement root, float cell, Vector2 origin)
    {
        Name = name;
        Cell = cell;
        this.root = root;
        this.origin = origin;
    }

    public string Name { get; }

    /// <summary>Side length of a cell in world units.</summary>
    public float Cell { get; }

    /// <summary>A "data-" attribute of the whole drawing.</summary>
    public string? this[string key] => root.Attribute("data-" + key)?.Value;

    /// <summary>Names of the drawing's layers, nested ones too.</summary>
    public IEnumerable<string> Layers => root.Descendants().Where(e => e.Name.LocalName == "g").Select(g => g.Attribute("id")?.Value).OfType<string>();

    /// <summary>
    /// The drawing of that name, or null; a picture may serve as a map too. <paramref name="origin"/> is the file's point that lies at (0, 0) in the world.
    /// </summary>
    public static MapDrawing? Load(string name, float cell, Vector2 origin = default)
    {
        if ((Content.File($"maps/{name}.svg") ?? Content.File($"art/{name}.svg")) is { } file)
            return new(name, XDocument.Load(file, LoadOptions.SetLineInfo).Root!, cell, origin);
        Log.Warn($"no map {name}");
        return null;
    }

    /// <summary>A drawing that says itself how large a cell is ("data-cell") and which of its points is the world's middle ("data-origin").</summary>
    public static MapDrawing? Load(string name)
    {
        if (Load(name, 1) is not { } map) return null;
        float[] Numbers(string key) => [.. (map[key] ?? "0,0").Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
        return new(name, map.root, Numbers("cell")[0], new(Numbers("origin")));
    }

    /// <summary>The part of the world that the drawing covers.</summary>
    public Rect View
    {
        get
        {
            float[] n = [.. root.Attribute("viewBox")!.Value.Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
            return new(ToWorld(new(n[0], n[1] + n[3])), ToWorld(new(n[0] + n[2], n[1])));
        }
    }

    /// <summary>The layers directly inside a layer, each as one shape, with what the drawing says of them.</summary>
    public IReadOnlyList<MapShape> Groups(string layer) =>
    [
        .. from inner in Layer(layer)?.Elements() ?? []
           where inner.Attribute("id") is not null
           let id = inner.Attribute("id")!.Value
           select new MapShape(id[(id.LastIndexOf('-') + 1)..], [.. inner.Elements().SelectMany(path => Outlines(path.Attribute("d")!.Value))], DataOf(inner)),
    ];

    /// <summary>The shapes of a layer with those of the layers inside it.</summary>
    public IReadOnlyList<MapShape> Shapes(string layer) => shapes.GetOrAdd(layer, name => Layer(name) is not { } top ? [] :
    [
        .. from path in top.Descendants()
           where path.Name.LocalName == "path"
           select new MapShape(NameOf(path, top, name), [.. Outlines(path.Attribute("d")!.Value)], DataOf(path)),
    ]);

    /// <summary>The things of a layer, in file order.</summary>
    public IReadOnlyList<MapThing> Things(string layer) => things.GetOrAdd(layer, name =>
    [
        .. from thing in Layer(name)?.Elements() ?? []
           where thing.Attribute("data-kind") is not null
           select Read(thing),
    ]);

    internal static Vector2 ReadPoint(string text)
    {
        string[] parts = text.Split(',', ' ');
        return new(float.Parse(parts[0], CultureInfo.InvariantCulture), float.Parse(parts[1], CultureInfo.InvariantCulture));
    }

    XElement? Layer(string id) => root.Descendants().FirstOrDefault(e => e.Attribute("id")?.Value == id);

    /// <summary>A path's own name, else that of the layer inside the asked one: "area-12" is called "12".</summary>
    static string NameOf(XElement path, XElement top, string layer)
    {
        if (path.Parent != top && path.Parent?.Attribute("id")?.Value is { } inner) return inner[(inner.LastIndexOf('-') + 1)..];
        return path.Attribute("data-name")?.Value ?? layer;
    }

    MapThing Read(XElement e)
    {
        float Number(string name) => e.Attribute(name) is { } a ? float.Parse(a.Value, CultureInfo.InvariantCulture) : 0;
        bool round = e.Name.LocalName == "circle";
        var size = round ? new Vector2(Number("r") * 2) : new Vector2(Number("width"), Number("height"));
        var centre = round ? new Vector2(Number("cx"), Number("cy")) : new Vector2(Number("x"), Number("y")) + size / 2;
        return new(e.Attribute("data-kind")!.Value, ToWorld(centre), size * Cell, round, DataOf(e));
    }

    static Dictionary<string, string> DataOf(XElement e) =>
        e.Attributes().Where(a => a.Name.LocalName.StartsWith("data-", StringComparison.Ordinal)).ToDictionary(a => a.Name.LocalName[5..], a => a.Value);

    Vector2 ToWorld(Vector2 p) => new((p.X - origin.X) * Cell, (origin.Y - p.Y) * Cell);

    IEnumerable<Vector2[]> Outlines(string path)
    {
        foreach (string outline in path.Split('M', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            float[] n = [.. outline.TrimEnd('Z').Split(['L', ' ', ','], StringSplitOptions.RemoveEmptyEntries)
                .Select(s => float.Parse(s, CultureInfo.InvariantCulture))];
            yield return [.. Enumerable.Range(0, n.Length / 2).Select(i => ToWorld(new(n[2 * i], n[2 * i + 1])))];
        }
    }
}

/// <summary>One shape of a layer: its outlines, of which the inner ones are holes, and all that the drawing says of it.</summary>
public sealed record MapShape(string Name, IReadOnlyList<Vector2[]> Outlines, IReadOnlyDictionary<string, string> Data)
{
    /// <summary>The value of the attribute "data-" + key.</summary>
    public string? this[string key] => Data.GetValueOrDefault(key);

    /// <summary>The value of an attribute that is written as "x,y".</summary>
    public Vector2 Point(string key) => MapDrawing.ReadPoint(this[key]!);
}

/// <summary>Something that stands on the map: what it is, its middle, its size, and all that the drawing says of it.</summary>
public sealed record MapThing(string Kind, Vector2 At, Vector2 Size, bool IsRound, IReadOnlyDictionary<string, string> Data)
{
    /// <summary>The value of the attribute "data-" + key.</summary>
    public string? this[string key] => Data.GetValueOrDefault(key);

    public int Int(string key, int otherwise = 0) =>
        int.TryParse(this[key], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int n) ? n : otherwise;

    public float Float(string key) => this[key] is { } number ? float.Parse(number, CultureInfo.InvariantCulture) : 0;

    /// <summary>The value of an attribute that is written as "x,y".</summary>
    public Vector2 Point(string key) => MapDrawing.ReadPoint(this[key]!);
}
