using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>
/// All that stands on an area and never changes: trees, houses, furniture. Only what lies near the camera is there as an
/// object. What stands before the player turns glassy, so that nobody gets lost behind a roof.
/// </summary>
public sealed class Scenery : Component
{
    const float Edge = 512, Glassy = 0.3f, BeforeFight = 0.14f, GlassTime = 0.25f;

    /// <summary>Places on head and chest, from where a figure stands. Whoever has two of them hidden is hard to find.</summary>
    static readonly Vector2[] body = [new(-14, 24), new(14, 24), new(0, 36), new(0, 12), new(0, -12)];

    readonly Dictionary<(int, int), List<Thing>> squares = [];
    readonly Dictionary<Thing, Image> shown = [];
    readonly List<Thing> gone = [];
    (int, int, int, int)? seen;

    /// <summary>The figure that scenery must not hide.</summary>
    public static GameObject? Watched { get; set; }

    /// <summary>Where the angler is, and his line or what he fights: what would hide either of them all but vanishes.</summary>
    public static (Rect Player, Rect Enemy)? Arena { get; set; }

    /// <summary>Puts a picture with its ground line at a place, counted from this object.</summary>
    /// <param name="width">0: as wide as it is.</param>
    /// <param name="up">So high above the ground, because it stands on something.</param>
    /// <param name="isFlat">It lies on the ground, under everybody.</param>
    /// <param name="isHouse">Its windows are lit at night.</param>
    public void Add(string picture, Vector2 at, float width = 0, float up = 0, bool mirrored = false, bool isFlat = false, bool isHouse = false)
    {
        if (Content.Sprite(picture) is not { } sprite) return;
        var size = sprite.Size * (width > 0 ? width / sprite.Size.X : 1);
        var pivot = mirrored ? sprite.Pivot with { X = 1 - sprite.Pivot.X } : sprite.Pivot;
        var corner = at + new Vector2(0, up) - pivot * size;
        var thing = new Thing(sprite, at, size, pivot, up, mirrored, new(corner, corner + size)) { IsFlat = isFlat, IsHouse = isHouse };
        var (left, low, right, high) = Span(thing.Area);
        for (int y = low; y <= high; y++)
            for (int x = left; x <= right; x++)
            {
                if (!squares.TryGetValue((x, y), out var things)) squares[(x, y)] = things = [];
                things.Add(thing);
            }
        seen = null;
    }

    /// <summary>A room that the player has left keeps no objects for its scenery.</summary>
    protected override void OnDisable()
    {
        foreach (var image in shown.Values) image.Object.Destroy();
        shown.Clear();
    }

    protected override void OnEnable()
    {
        if (seen is { } span) Show(span);
    }

    protected override void LateStep()
    {
        var view = MapView.Seen;
        var origin = Object.World;
        var span = Span(new Rect(view.Min - origin, view.Max - origin).Grow(Edge / 2));
        if (span != seen) Show(span);
        seen = span;
        foreach (var thing in shown.Keys) thing.Sprite.Prepare();       // in every step, so that the atlas keeps what is about to come into view
        KeepVisible();
    }

    static (int Left, int Low, int Right, int High) Span(Rect area) =>
        ((int)MathF.Floor(area.Min.X / Edge), (int)MathF.Floor(area.Min.Y / Edge), (int)MathF.Floor(area.Max.X / Edge), (int)MathF.Floor(area.Max.Y / Edge));

    void Show((int Left, int Low, int Right, int High) span)
    {
        var area = new Rect(new Vector2(span.Left, span.Low) * Edge, new Vector2(span.Right + 1, span.High + 1) * Edge);
        gone.Clear();
        foreach (var thing in shown.Keys) if (!thing.Area.Overlaps(area)) gone.Add(thing);
        foreach (var thing in gone)
        {
            shown[thing].Object.Destroy();
            shown.Remove(thing);
        }
        for (int y = span.Low; y <= span.High; y++)
            for (int x = span.Left; x <= span.Right; x++)
                foreach (var thing in squares.GetValueOrDefault((x, y), []))
                    if (!shown.ContainsKey(thing)) shown[thing] = Make(thing);
    }

    Image Make(Thing thing)
    {
        var o = new GameObject(thing.Sprite.Name, Object) { Size = thing.Size, Pivot = thing.Pivot, Local = thing.At + new Vector2(0, thing.Up) };
        var sort = o.Add<Sort>();
        // what stands on something is drawn after it, though both have one ground line
        (sort.Layer, sort.Foot) = (thing.IsFlat ? MapLayer.FISH : MapLayer.PLAYER, thing.Up > 0 ? -thing.Up - 0.5f : 0);
        var image = o.Add<Image>();
        (image.Sprite, image.Mirrored) = (thing.Sprite, thing.Mirrored);
        if (thing.IsHouse) StreetLight.AddToHouse(image);
        else StreetLight.AddTo(image);
        if (!thing.IsFlat) thing.Sprite.PrepareSilhouette();
        return image;
    }

    void KeepVisible()
    {
        foreach (var (thing, image) in shown)
            if (!thing.IsFlat) image.Alpha = Toward(Clearness(image, thing.At.Y + Object.World.Y), image.Alpha);
    }

    /// <summary>How opaque something may be that stands on the map, so that it hides neither the watched figure nor a fight.</summary>
    /// <param name="ground">The height of its ground line.</param>
    internal static float Clearness(Image thing, float ground)
    {
        if (Watched.Alive()?.World is not { } at) return 1;
        bool isBefore = ground < at.Y - MapLayer.SOLES;
        if (!isBefore && Arena is null) return 1;
        var area = thing.Filled;
        if (Arena is var (player, enemy) && (isBefore && area.Overlaps(player) || area.Overlaps(enemy))) return BeforeFight;
        if (!isBefore || !area.Contains(at)) return 1;
        // In a scene others stand beside him, and none of them may be hidden.
        return Camera.Main.Hides.Contains(GameManager.SignLayer) || Hides(thing, at) ? Glassy : 1;
    }

    static bool Hides(Image thing, Vector2 figure) => body.Count(part => thing.CoverAt(figure + part) > 0.5f) > 1;

    /// <summary>The next step from one alpha to another.</summary>
    internal static float Toward(float wanted, float now) =>
        wanted > now ? Math.Min(wanted, now + Clock.Delta / GlassTime) : Math.Max(wanted, now - Clock.Delta / GlassTime);

    sealed class Thing(Sprite sprite, Vector2 at, Vector2 size, Vector2 pivot, float up, bool mirrored, Rect area)
    {
        public Sprite Sprite => sprite;
        public Vector2 At => at;
        public Vector2 Size => size;
        public Vector2 Pivot => pivot;
        public float Up => up;
        public bool Mirrored => mirrored;
        public Rect Area => area;
        public bool IsFlat { get; init; }
        public bool IsHouse { get; init; }
    }
}
