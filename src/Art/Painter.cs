using System.Collections.Concurrent;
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

    /// <param name="roots">Content folders, each with a folder art/ or without.</param>
    public Painter(IEnumerable<string> roots)
    {
        var all = roots.ToList();
        var folders = all.Select(root => Path.Combine(root, "art")).Where(Directory.Exists).ToList();
        string art = folders[^1];
        Part Parts(string name) => Part.Read(Path.Combine(art, "parts", name + ".json"));
        Table Looks(string name) => Table.Read(Path.Combine(art, "looks", name + ".tsv"));
        var templates = new Templates(Parts("items"));
        Part people = Parts("people"), sea = Parts("sea"), gear = Parts("gear");
        var animals = new AnimalPainter(Parts("animals"), people["hats"]);
        var fish = new FishPainter(sea);
        Families =
        [
            new Drawings(folders),
            new Collages(Path.Combine(art, "looks", "collages.tsv"), Path.Combine(all[^1], "fonts", "black.ttf"), Look),
            new People(new PersonPainter(people, templates), Looks("people"), Looks("outfits")),
            new Animals(animals, Looks("animals")),
            new Rods(gear, templates, Looks("rods")),
            new Boats(gear["boats"], templates, Looks("boats")),
            new Hammers(gear["hammers"], Looks("hammers")),
            new SeaLife(fish, sea["shadows"], Looks("fish"), Look),
        ];
    }

    internal IReadOnlyList<IFamily> Families { get; }

    /// <summary>Every name that is answered, by family. Finished drawings are "folder/name".</summary>
    public IEnumerable<(string Family, string Name)> Names =>
        from family in Families
        from name in family.Names
        select (family.Name ?? Path.GetDirectoryName(name) ?? "", name);

    public PictureInfo? Find(string name) => Look(name)?.Info;

    public byte[] Paint(string name, float scale)
    {
        var picture = Look(name) ?? throw new ArgumentException($"no picture {name}");
        var (width, height) = picture.Info.Pixels(scale);
        var pixels = new byte[width * height * 4];
        var pin = GCHandle.Alloc(pixels, GCHandleType.Pinned);
        try
        {
            var format = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(format, pin.AddrOfPinnedObject(), format.RowBytes);
            surface.Canvas.Scale(scale);
            picture.Draw(surface.Canvas);
            surface.Flush();
        }
        finally
        {
            pin.Free();
        }
        return pixels;
    }

    internal Picture? Look(string name) => found.GetOrAdd(name, n => Families.Select(f => f.Find(n)).FirstOrDefault(p => p != null));
}
