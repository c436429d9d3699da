using System.Numerics;
using Engine;
using Game.Event;
using Game.World;

namespace Play;

/// <summary>Finds scenery and props that hide a face, by the order of drawing and the outlines of the pictures.</summary>
static class Cover
{
    /// <summary>The alpha from which one does not see through a pixel.</summary>
    const float Opaque = 0.8f;

    /// <summary>No figure is taller.</summary>
    const int Tallest = 160;

    /// <summary>How the names of islanders' pictures begin: some stand on the map as mere pictures.</summary>
    const string PersonPrefix = "npc";

    /// <summary>The foremost of the pictures that together hide most of somebody's face; null when it is free.</summary>
    public static Image? Of(Character who)
    {
        var body = who.Object.All<Image>().First(image => image.Object.Parent!.Name == "Body");
        var before = BackToFront(who.gameManager.Object).SkipWhile(image => image != body).Where(IsThing).ToList();
        var face = FaceOn(body, who.GetPos() - new Vector2(0, MapLayer.SOLES));
        var covers = face.Select(point => before.FindLast(image => IsOpaqueAt(image, point))).OfType<Image>().ToList();
        return covers.Count > face.Length / 2 ? covers[0] : null;
    }

    /// <summary>Nine points around two thirds of a figure's painted height: that suits people, children and the pig.</summary>
    static Vector2[] FaceOn(Image body, Vector2 soles)
    {
        int height = Enumerable.Range(0, Tallest).LastOrDefault(y => IsOpaqueAt(body, soles + new Vector2(0, y)));
        return [.. from x in (int[])[-12, 0, 12] from y in (int[])[-8, 0, 8] select soles + new Vector2(x, height * 2 / 3 + y)];
    }

    static IEnumerable<Image> BackToFront(GameObject scope)
    {
        var entries = new List<DrawOrder.Entry>();
        if (scope.Group is not { Canvas: true }) DrawOrder.Gather(scope, entries);
        return entries.SelectMany(entry => entry.Scope is { } inner ? BackToFront(inner) : entry.Drawn is Image image ? [image] : []);
    }

    /// <summary>A prop, or what stands among the people. People themselves, what they carry, and effects over the map do not count.</summary>
    static bool IsThing(Image image)
    {
        bool stands = image.Object.Get<Prop>() is not null;
        for (var o = image.Object; o is not null; o = o.Parent)
        {
            if (o.Get<Character>() is not null) return false;
            stands |= o.Sort?.Layer == MapLayer.PLAYER;
        }
        return stands && image.Sprite?.Name.StartsWith(PersonPrefix, StringComparison.Ordinal) == false;
    }

    static bool IsOpaqueAt(Image image, Vector2 place) => image.CoverAt(place) * image.Alpha * image.Color.A >= Opaque;
}
