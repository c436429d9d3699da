using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>
/// Shows the painted ground of a map where the camera looks: squares that other threads paint ahead of the walker. Over
/// them the surf fades in and out, so that the waves breathe.
/// </summary>
public sealed class Ground : Component
{
    const float Ahead = 320, SurfTime = 2.4f;

    /// <summary>Part of the usual size at which the whole map is painted first: it shows where the camera jumps to.</summary>
    const float Coarse = 1 / 16f;

    const int CoarseAtOnce = 4;

    readonly Dictionary<(int X, int Y), Square> squares = [];
    readonly List<(int, int)> left = [];
    GameObject ground = null!, surf = null!;
    string map = "";
    float edge;                         // of a square
    Rect area;
    Span? lastWanted;
    Queue<(int X, int Y)>? coarse;

    /// <param name="map">Its name in content/maps.</param>
    /// <param name="area">Where there is ground, from this object.</param>
    public void Init(string map, Rect area)
    {
        (this.map, this.area) = (map, area);
        edge = Content.Sprite($"ground/{map}/0,0")?.Size.X ?? 0;
        Enabled = edge > 0;             // nobody paints
        (ground, surf) = (new("Ground", Object), new("Surf", Object));
    }

    /// <summary>Has the ground around a place painted before anybody looks there.</summary>
    public static void Prepare(string map, Vector2 place)
    {
        float edge = Content.Sprite($"ground/{map}/0,0")?.Size.X ?? 0;
        if (edge == 0) return;
        var (low, high) = ((place - CameraTarget.View) / edge, (place + CameraTarget.View) / edge);
        for (int y = (int)MathF.Floor(low.Y); y <= high.Y; y++)
            for (int x = (int)MathF.Floor(low.X); x <= high.X; x++)
                foreach (string layer in (string[])["", "/surf"])
                    if (Content.Sprite($"ground/{map}/{x},{y}{layer}") is { Size.X: > 0 } square) square.Prepare();
    }

    /// <summary>A room that the player has left keeps no squares, and paints its coarse ground again at the next visit.</summary>
    protected override void OnDisable()
    {
        foreach (var square in squares.Values) square.Drop();
        squares.Clear();
        coarse = null;
    }

    protected override void OnEnable()
    {
        if (lastWanted is not { } last) return;
        for (int y = last.Low; y <= last.High; y++)
            for (int x = last.Left; x <= last.Right; x++) squares[(x, y)] = new(this, x, y);
    }

    protected override void LateStep()
    {
        PaintCoarse();
        float surfAlpha = 0.5f - 0.5f * MathF.Cos((float)(Clock.Now / SurfTime % 1) * MathF.Tau);
        var seen = MapView.Seen;
        var wanted = Common(seen.Grow(Ahead));
        var shown = Common(seen);
        lastWanted = wanted;
        for (int y = wanted.Low; y <= wanted.High; y++)
            for (int x = wanted.Left; x <= wanted.Right; x++)
            {
                if (!squares.TryGetValue((x, y), out var square)) squares[(x, y)] = square = new(this, x, y);
                if (!shown.Has(x, y)) square.Prepare();
                square.Fade(surfAlpha);
            }
        left.Clear();
        foreach (var at in squares.Keys) if (!wanted.Has(at.X, at.Y)) left.Add(at);
        foreach (var at in left)
        {
            squares[at].Drop();
            squares.Remove(at);
        }
    }

    /// <summary>Paints the coarse ground, a few squares in each step and the nearest first. That of the island is kept for good.</summary>
    void PaintCoarse()
    {
        if (coarse is null)
        {
            var (all, here) = (Common(new(Object.World + area.Min, Object.World + area.Max)), (MapView.Seen.Centre - Object.World) / edge);
            coarse = new(from y in Enumerable.Range(all.Low, all.High - all.Low + 1)
                         from x in Enumerable.Range(all.Left, all.Right - all.Left + 1)
                         orderby Vector2.DistanceSquared(new(x, y), here)
                         select (x, y));
        }
        for (int i = 0; i < CoarseAtOnce && coarse.TryDequeue(out var at); i++)
        {
            var square = Content.Sprite($"ground/{map}/{at.X},{at.Y}");
            if (map == Maps.IslandName) square?.KeepStandIn(Coarse);
            else square?.Prepare(Coarse);
        }
    }

    /// <summary>The squares of the map in a part of the world.</summary>
    Span Common(Rect part)
    {
        var origin = Object.World;
        Vector2 low = Vector2.Max(part.Min - origin, area.Min) / edge, high = Vector2.Min(part.Max - origin, area.Max) / edge;
        return new((int)MathF.Floor(low.X), (int)MathF.Floor(low.Y), (int)MathF.Ceiling(high.X) - 1, (int)MathF.Ceiling(high.Y) - 1);
    }

    readonly record struct Span(int Left, int Low, int Right, int High)
    {
        public bool Has(int x, int y) => x >= Left && x <= Right && y >= Low && y <= High;
    }

    sealed class Square
    {
        readonly Image ground;
        readonly Image? surf;

        public Square(Ground of, int x, int y)
        {
            ground = Make(of.ground, $"ground/{of.map}/{x},{y}", x, y)!;
            surf = Make(of.surf, $"ground/{of.map}/{x},{y}/surf", x, y);
        }

        /// <summary>Orders the picture of a square that is about to come into view.</summary>
        public void Prepare()
        {
            ground.Sprite?.Prepare();
            surf?.Sprite?.Prepare();
        }

        /// <summary>Fades the surf square by square: fading it as one group would cost as much as all the rest of the frame.</summary>
        public void Fade(float surfAlpha)
        {
            if (surf is not null) surf.Alpha = surfAlpha;
        }

        public void Drop()
        {
            ground.Object.Destroy();
            surf?.Object.Destroy();
        }

        static Image? Make(GameObject parent, string picture, int x, int y)
        {
            if (Content.Sprite(picture) is not { } sprite || sprite.Size == Vector2.Zero) return null;
            var image = new GameObject("", parent) { Pivot = Vector2.Zero, Size = sprite.Size, Local = new Vector2(x, y) * sprite.Size }.Add<Image>();
            image.Sprite = sprite;
            return image;
        }
    }
}
