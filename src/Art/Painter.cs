using System.Collections.Concurrent;
using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>
/// Answers pictures by name: a finished drawing of that name, or a family that composes it from parts.
/// So any picture can be made special by hand. Pixels are not kept here; whoever shows them does that.
/// </summary>
public sealed class Painter : IPainter
{
    readonly ConcurrentDictionary<string, Picture?> found = new();
    readonly Drawings drawings;

    /// <summary>The composed families, loaded in the background; the game's first pictures are drawings and do not wait for them.</summary>
    readonly Task<IFamily[]> composed;

    /// <param name="roots">Content folders; the one with the tables is the one that people write.</param>
    public Painter(IEnumerable<string> roots)
    {
        string[] all = [.. roots];
        drawings = new(all.Select(root => Path.Combine(root, "art")).Where(Directory.Exists));
        composed = Task.Run(() => Compose(all));
    }

    IFamily[] Compose(string[] roots)
    {
        string written = roots.Last(root => Directory.Exists(Path.Combine(root, "tables"))), art = Path.Combine(written, "art");
        List<Part> parts = [];
        Part Parts(string name)
        {
            parts.Add(Part.Read(Path.Combine(art, "parts", name + ".json")));
            return parts[^1];
        }
        Table Looks(string name) => Table.Read(Path.Combine(art, "looks", name + ".tsv"));

        Part people = Parts("people"), sea = Parts("sea"), items = Parts("items"), things = Parts("things"), furniture = Parts("furniture"),
            ornaments = Parts("ornaments");
        var series = new Series(Looks("series"));
        Table Rows(string name) => Table.Read(Path.Combine(written, "tables", name + ".tsv"));
        var letters = new Lettering(Path.Combine(written, "fonts", "black.ttf"));
        var templates = new Templates(items);
        var icons = new Items(templates, Looks("items"), Look);
        _ = people.Exists;      // the title shows figures, and need not wait until their parts have been read
        IFamily[] families =
        [
            new Collages(Path.Combine(art, "looks", "collages.tsv"), letters, Look),
            new People(new PersonPainter(people, templates), Looks("people"), Looks("outfits")),
            new Animals(new AnimalPainter(Parts("animals"), people), Looks("animals")),
            new SeaLife(new FishPainter(sea), sea["shadows"], Looks("fish"), Look),
            new Rods(Parts("rods"), templates, Looks("rods")),
            new Boats(Parts("boats"), Looks("boats")),
            new Hammers(Parts("hammers"), templates, Looks("hammers")),
            new CoverSamples(drawings.Find),
            icons,
            new Posters(Looks("posters"), Rows("capsules"), letters, Look),
            new Stickers(Rows("achievements"), Looks("stickers"), icons),
            new IslandViews(Rows("islands"), Look),
            new Ponds(Parts("ponds"), icons, Looks("ponds")),
            new Houses(things["house"], ornaments, Looks("houses")),
            new Grounds(map => Land(map, Looks, series, furniture)),
            new Mine(Look),
            new Props(Parts("props"), items, Looks("props")),
            new Snowy(Look),
            new LitWindows(Look),
            new IslandChart(() => Looks("regions")),
            new WallChart(() => Looks("regions"), Look),
            new Things(Parts("rooms"), furniture, things, items, ornaments, series, Looks("things"), drawings.Find),
        ];
        // Nobody waits for the others yet. Read at their first use they would hold up a step.
        Task.Run(() => parts.ForEach(part => _ = part.Exists));
        return families;
    }

    ILand? Land(string map, Func<string, Table> looks, Series series, Part tiles)
    {
        if (map == Grounds.Island) return MapDrawing.Load(map) is { } island ? new IslandLand(island, looks) : null;
        bool second = map.EndsWith(Grounds.Second, StringComparison.Ordinal);
        if (MapDrawing.Load($"rooms/{(second ? map[..^Grounds.Second.Length] : map)}") is not { } room) return null;
        if (room["wall"]?.StartsWith(CaveLand.Wall, StringComparison.Ordinal) == true) return new CaveLand(room, series, Look);
        return room["ground"] == "shore" ? new IsletLand(room, looks, series, tiles, Look) : new RoomLand(room, series, tiles, Look, second);
    }

    /// <summary>Every name that is answered, by family. Finished drawings are "folder/name".</summary>
    public IEnumerable<(string Family, string Name)> Names =>
        from family in composed.Result.Prepend(drawings)
        from name in family.Names
        select (family.Name ?? Path.GetDirectoryName(name) ?? "", name);

    public bool Has(string name) => Look(name) is not null;

    public PictureInfo? Find(string name) => Look(name)?.Info;

    public void LetGo() => found.Clear();

    /// <summary>Paints a picture into a new array, for tools.</summary>
    public byte[] Paint(string name, float scale)
    {
        var (width, height) = Find(name)?.Pixels(scale) ?? default;
        var pixels = new byte[width * height * 4];
        Paint(name, scale, pixels);
        return pixels;
    }

    public void Paint(string name, float scale, byte[] pixels)
    {
        var picture = Look(name) ?? throw new ArgumentException($"no picture {name}");
        var (width, height) = picture.Info.Pixels(scale);
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            // in this order of colours the library paints more than twice as fast
            var format = new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(format, pin.AddrOfPinnedObject(), format.RowBytes);
            surface.Canvas.Scale(scale);
            picture.Draw(surface.Canvas);
            surface.Flush();
        }
        finally
        {
            pin.Free();
        }
        SwapRedAndBlue(MemoryMarshal.Cast<byte, uint>(pixels.AsSpan(0, width * height * 4)));
    }

    static void SwapRedAndBlue(Span<uint> pixels)
    {
        int done = 0;
        for (; done <= pixels.Length - Vector<uint>.Count; done += Vector<uint>.Count)
        {
            var some = new Vector<uint>(pixels[done..]);
            (some & new Vector<uint>(0xFF00FF00) | (some & new Vector<uint>(0xFF)) << 16 | some >> 16 & new Vector<uint>(0xFF)).CopyTo(pixels[done..]);
        }
        for (; done < pixels.Length; done++) pixels[done] = pixels[done] & 0xFF00FF00 | (pixels[done] & 0xFF) << 16 | pixels[done] >> 16 & 0xFF;
    }

    internal Picture? Look(string name) => found.GetOrAdd(name, n => drawings.Find(n) ?? composed.Result.Select(f => f.Find(n)).FirstOrDefault(p => p != null));
}
