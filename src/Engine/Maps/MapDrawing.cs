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
    /// <summary>Drawings by their files. They never change, so the game and its painters share them.</summary>
    static readonly ConcurrentDictionary<string, Lazy<MapDrawing>> known = new();

    readonly Vector2 origin;
    readonly IReadOnlyDictionary<string, string> data;
    readonly Dictionary<string, Layer> layers = [];

    sealed record Layer(MapShape[] Shapes, MapShape[] Groups, MapThing[] Things);

    /// <summary>Reads all layers at once and keeps nothing of the XML, which takes ten times their memory.</summary>
    MapDrawing(string name, XElement root, float cell, Vector2 origin)
    {
        (Name, Cell, this.origin) = (name, cell, origin);
        var alike = new Attributes();
        data = alike.DataOf(root);
        float[] box = Numbers(root.Attribute("viewBox")?.Value ?? "0 0 0 0");
        View = new(ToWorld(new(box[0], box[1] + box[3])), ToWorld(new(box[0] + box[2], box[1])));
        foreach (var group in root.Descendants().Where(IsLayer)) layers.TryAdd(IdOf(group)!, ReadLayer(group, alike));
    }

    public string Name { get; }

    /// <summary>Side length of a cell in world units.</summary>
    public float Cell { get; }

    /// <summary>The part of the world that the drawing covers.</summary>
    public Rect View { get; }

    /// <summary>A "data-" attribute of the whole drawing.</summary>
    public string? this[string key] => data.GetValueOrDefault(key);

    /// <summary>
    /// The drawing of that name, or null; a picture may serve as a map too. <paramref name="origin"/> is the file's point that lies at (0, 0) in the world.
    /// </summary>
    public static MapDrawing? Load(string name, float cell, Vector2 origin = default) =>
        FileOf(name) is { } file ? new(name, XElement.Load(file), cell, origin) : null;

    /// <summary>A drawing that says itself how large a cell is ("data-cell") and which of its points is the world's middle ("data-origin").</summary>
    public static MapDrawing? Load(string name) => FileOf(name) is not { } file ? null : known.GetOrAdd(file, new Lazy<MapDrawing>(() =>
    {
        var root = XElement.Load(file);
        return new(name, root, Numbers(root.Attribute("data-cell")?.Value ?? "0")[0], ReadPoint(root.Attribute("data-origin")?.Value ?? "0,0"));
    })).Value;

    /// <summary>The layers directly inside a layer, each as one shape, with what the drawing says of them.</summary>
    public IReadOnlyList<MapShape> Groups(string layer) => layers.GetValueOrDefault(layer)?.Groups ?? [];

    /// <summary>The shapes of a layer with those of the layers inside it.</summary>
    public IReadOnlyList<MapShape> Shapes(string layer) => layers.GetValueOrDefault(layer)?.Shapes ?? [];

    /// <summary>The things of a layer, in file order.</summary>
    public IReadOnlyList<MapThing> Things(string layer) => layers.GetValueOrDefault(layer)?.Things ?? [];

    internal static Vector2 ReadPoint(string text)
    {
        string[] parts = text.Split(',', ' ');
        return new(float.Parse(parts[0], CultureInfo.InvariantCulture), float.Parse(parts[1], CultureInfo.InvariantCulture));
    }

    static string? FileOf(string name)
    {
        string? file = Content.File($"maps/{name}.svg") ?? Content.File($"art/{name}.svg");
        if (file is null) Log.Warn($"no map {name}");
        return file;
    }

    static string? IdOf(XElement e) => e.Attribute("id")?.Value;
    static bool IsLayer(XElement e) => e.Name.LocalName == "g" && IdOf(e) is not null;
    static IEnumerable<XElement> PathsIn(XElement layer) => layer.Descendants().Where(e => e.Name.LocalName == "path");

    static float[] Numbers(string text) =>
        Array.ConvertAll(text.Split(['L', ' ', ','], StringSplitOptions.RemoveEmptyEntries), n => float.Parse(n, CultureInfo.InvariantCulture));

    /// <summary>The name of a layer inside another: "area-12" is called "12".</summary>
    static string InnerName(XElement layer) => IdOf(layer)!.Split('-')[^1];

    Layer ReadLayer(XElement layer, Attributes alike)
    {
        return new(
            [.. from path in PathsIn(layer) select new MapShape(NameOf(path), [.. Outlines(path)], alike.DataOf(path))],
            [.. from inner in layer.Elements().Where(IsLayer)
                select new MapShape(InnerName(inner), [.. PathsIn(inner).SelectMany(Outlines)], alike.DataOf(inner))],
            [.. from thing in layer.Elements() where thing.Attribute("data-kind") is not null select ReadThing(thing, alike.DataOf(thing))]);

        string NameOf(XElement path) =>
            path.Parent != layer && IsLayer(path.Parent!) ? InnerName(path.Parent!) : path.Attribute("data-name")?.Value ?? IdOf(layer)!;
    }

    MapThing ReadThing(XElement e, IReadOnlyDictionary<string, string> said)
    {
        float Number(string name) => e.Attribute(name) is { } a ? float.Parse(a.Value, CultureInfo.InvariantCulture) : 0;
        bool round = e.Name.LocalName == "circle";
        var size = round ? new Vector2(Number("r") * 2) : new Vector2(Number("width"), Number("height"));
        var centre = round ? new Vector2(Number("cx"), Number("cy")) : new Vector2(Number("x"), Number("y")) + size / 2;
        return new(said["kind"], ToWorld(centre), size * Cell, round, said);
    }

    Vector2 ToWorld(Vector2 p) => new((p.X - origin.X) * Cell, (origin.Y - p.Y) * Cell);

    IEnumerable<Vector2[]> Outlines(XElement path)
    {
        foreach (string outline in path.Attribute("d")!.Value.Split('M', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            float[] n = Numbers(outline.TrimEnd('Z'));
            yield return [.. Enumerable.Range(0, n.Length / 2).Select(i => ToWorld(new(n[2 * i], n[2 * i + 1])))];
        }
    }

    /// <summary>Reads "data-" attributes. Elements that say the same share one dictionary, as a thousand trees do.</summary>
    sealed class Attributes
    {
        const string Prefix = "data-";

        readonly Dictionary<string, Dictionary<string, string>> read = [];

        public IReadOnlyDictionary<string, string> DataOf(XElement e)
        {
            var said = e.Attributes().Where(a => a.Name.LocalName.StartsWith(Prefix, StringComparison.Ordinal)).ToList();
            string all = string.Join('\n', said.Select(a => $"{a.Name.LocalName}={a.Value}"));
            return read.GetValueOrDefault(all) ?? (read[all] = said.ToDictionary(a => string.Intern(a.Name.LocalName[Prefix.Length..]), a => a.Value));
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
