using SkiaSharp;

namespace Art;

/// <summary>
/// All that stands on the map and in rooms: "thing/bench". A look may follow: single colours, "thing/treeRound l=#E8943C",
/// or for furniture a series, "thing/sofa 12 f=#F4695B". After " | " comes the look of the room, which furniture takes
/// over and all else ignores. The rows of looks/things.tsv give such pictures names of their own.
/// A kind with a folder is a finished drawing: "thing/room/gondola".
/// </summary>
sealed class Things : IFamily
{
    const string Prefix = "thing/";

    /// <summary>Height of the ground line above the lower edge, by which a thing is placed.</summary>
    static readonly Dictionary<string, float> Grounds = new() { ["table"] = 16, ["bed"] = 18, ["tank"] = 14, ["shelf"] = 14, ["sofa"] = 14, ["closet"] = 14 };
    const float FurnitureGround = 12, ThingGround = 14, ItemGround = 8;

    /// <summary>The kinds that lie flat, and are placed by their middle.</summary>
    static readonly HashSet<string> Flat = ["matL", "matS", "pier", "stairs", "stairsDown"];

    readonly Part rooms, furniture, things, items, ornaments;
    readonly Series series;
    readonly Func<string, Picture?> drawing;
    readonly Dictionary<string, Table.Row> named;

    public Things(Part rooms, Part furniture, Part things, Part items, Part ornaments, Series series, Table named, Func<string, Picture?> drawing)
    {
        (this.rooms, this.furniture, this.things, this.items, this.ornaments) = (rooms, furniture["pictures"], things["pictures"], items, ornaments);
        (this.series, this.drawing) = (series, drawing);
        this.named = named.By(row => row["name"]!);
    }

    public string Name => "things";

    public IEnumerable<string> Names =>
    [
        .. named.Keys,
        .. from kind in rooms.Names.Concat(furniture.Names.Select(n => n.Split('.')[0])).Concat(things.Names).Concat(items.Names).Distinct()
            select Prefix + kind,
    ];

    public Picture? Find(string name)
    {
        if (named.TryGetValue(name, out var row)) return Find(Prefix + row["picture"])?.Scaled(row.Number("scale", 1));
        if (!name.StartsWith(Prefix, StringComparison.Ordinal)) return null;
        string[] halves = name[Prefix.Length..].Split(" | "), words = halves[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        string kind = words[0];
        string[] own = words[1..], room = halves.Length > 1 ? halves[1].Split(' ', StringSplitOptions.RemoveEmptyEntries) : [];

        if (kind.Contains('/')) return drawing(kind);
        if (rooms[kind] is { Exists: true } added) return Furniture(kind, added, [.. room, .. own], ThingGround);
        string shape = series.Look([.. room, .. own])["shape"];
        if (furniture[$"{kind}.{shape}"] is { Exists: true } piece)
            return Furniture(kind, piece, [.. room, .. own], Grounds.GetValueOrDefault(kind, FurnitureGround));
        if (things[kind] is { Exists: true } thing) return Simple(kind, thing, own, ThingGround);
        return items[kind] is { Exists: true } item ? Simple(kind, item, own, ItemGround) : null;
    }

    /// <summary>A thing that has colours of its own.</summary>
    Picture Simple(string kind, Part thing, string[] look, float ground) =>
        Standing(kind, thing, ground, sketch => Templates.Add(sketch, thing, look, SKMatrix.Identity));

    /// <summary>A piece of furniture, which takes its colours and motif from a series.</summary>
    Picture Furniture(string kind, Part piece, string[] words, float ground) => Standing(kind, piece, ground, sketch =>
    {
        var look = series.Look(words);
        var colours = new Colours();
        foreach (var (name, value) in look)
            if (value.StartsWith('#')) colours.Set(name, value);
        foreach (var name in piece["colours"].Names) colours.Set(name, piece["colours"][name].Text);
        AddPieces(sketch, piece, colours, look.GetValueOrDefault("motif"));
    });

    Picture Standing(string kind, Part thing, float ground, Action<Sketch> add)
    {
        var size = thing["size"].Exists ? thing["size"].Point : new(Templates.Size, Templates.Size);
        return new Picture(size.X, size.Y, canvas =>
        {
            using var sketch = new Sketch();
            add(sketch);
            sketch.Draw(canvas);
        })
        { Pivot = new(size.X / 2, Flat.Contains(kind) ? size.Y / 2 : size.Y - ground) };
    }

    void AddPieces(Sketch sketch, Part thing, Colours colours, string? motif)
    {
        foreach (var piece in thing["pieces"].Pieces)
        {
            if (piece.Kind != PieceKind.Use) sketch.Add(piece, colours, SKMatrix.Identity);
            else if (motif != null && piece.At is [var x, var y, var scale])
            {
                var ornament = colours.With();
                ornament["a"] = colours["x"];
                ornament["b"] = colours["g"];
                sketch.Add(ornaments[motif], ornament, Shapes.Place(x, y, scale));
            }
        }
    }
}
