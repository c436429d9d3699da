using Engine;
using SkiaSharp;
using static Art.Colours;

namespace Art;

/// <summary>A room that is cut into rock: trodden earth, rough walls with veins of ore, and the mountain around it.</summary>
sealed class CaveLand : ILand
{
    /// <summary>Rooms whose wall is of this kind are caves.</summary>
    public const string Wall = "rock";

    const float Cell = 68;
    const int WallCells = 3;
    const string Ink = "#0F204A", Torchlight = "#FFE28A";

    readonly MapDrawing map;
    readonly CellGrid floor;
    readonly RoomFlats flats;
    readonly string wall, wallShade, earth, earthShade, ore;

    /// <summary>Differs from room to room, so that rooms of one plan do not have the same pebbles.</summary>
    readonly int seed;

    public CaveLand(MapDrawing map, Series series, Func<string, Picture?> find)
    {
        (this.map, Area, seed) = (map, ILand.AreaOf(map), int.Parse(map["room"]!, System.Globalization.CultureInfo.InvariantCulture) * 40);
        floor = new(map.Shapes("floor"), map.Cell);
        flats = new(map, series, find);
        string[] walls = map["wall"]!.Split(' '), floors = map["floor"]!.Split(' ');
        (wall, wallShade, ore, earth, earthShade) = (walls[1], walls[2], walls[3], floors[1], floors[2]);
    }

    public SKRect Area { get; }

    public void Paint(SKCanvas canvas, SKRect part)
    {
        using var brush = new Brush(canvas);
        var cells = ILand.CellsOf(SKRect.Inflate(part, 2 * Cell, 2 * Cell), Cell);
        using CellShape hollow = new(IsHollow, cells, Cell), ground = new(floor.HasAt, cells, Cell);

        PaintMountain(brush, hollow, cells);
        using var shaded = flats.KeepShadeInside(canvas);
        brush.Fill(hollow.Fill, wallShade);
        Within(brush, hollow, () => Each(cells, (i, j) => PaintWall(brush, i, j)));
        brush.Line(hollow.Edge, 5, Ink);

        brush.Line(ground.Edge, 21, Ink);
        brush.Line(ground.Edge, 16, Mix(earthShade, earth, 0.3f));
        brush.Fill(ground.Fill, earth);
        Within(brush, ground, () =>
        {
            Each(cells, (i, j) => PaintEarth(brush, i, j));
            brush.Line(ground.Edge, 30, Mix(earthShade, earth, 0.3f));
            brush.Line(ground.Edge, 76, earthShade, 0.25f, lower: 8);
            Each(cells, (i, j) => PaintLitter(brush, i, j));
        });
        Each(cells, (i, j) => PaintRim(brush, i, j));
        foreach (var torch in map.Things("wall").Where(thing => thing.Kind == "torch")) PaintGlow(brush, torch.At.X, -torch.At.Y - 14);
        flats.Paint(brush, part);
    }

    /// <summary>Whether a cell is floor, or the wall that stands behind the floor.</summary>
    bool IsHollow(int i, int j) => Enumerable.Range(0, WallCells + 1).Any(below => floor.HasAt(i, j + below));

    float Luck(int i, int j, int what) => CellShape.Chance(i, j, seed + what);

    /// <summary>Paints the rock around the cave, darker with every ring, until it is the night behind all rooms.</summary>
    void PaintMountain(Brush brush, CellShape hollow, SKRectI cells)
    {
        foreach (var (width, dark) in (ReadOnlySpan<(float, float)>)[(230, 0.88f), (150, 0.74f), (70, 0.56f)])
            brush.Line(hollow.Edge, width, Mix(wallShade, Ink, dark));
        Each(cells, (i, j) =>
        {
            if (IsHollow(i, j) || !(IsHollow(i - 1, j) || IsHollow(i + 1, j) || IsHollow(i, j - 1) || IsHollow(i, j + 1))) return;
            using var lump = Lump(i, j, 1, (i + 0.5f) * Cell, (j + 0.5f) * Cell, 20 + 7 * Luck(i, j, 0), 0.8f);
            brush.Fill(lump, Mix(wallShade, Ink, 0.8f), lower: 5);
            brush.Fill(lump, Mix(wallShade, Ink, 0.48f + 0.08f * Luck(i, j, 2)));
        });
    }

    /// <summary>Slabs, darker toward the roof, and here and there something that glitters.</summary>
    void PaintWall(Brush brush, int i, int j)
    {
        if (!IsHollow(i, j) || floor.HasAt(i, j)) return;
        int height = Enumerable.Range(1, WallCells).First(below => floor.HasAt(i, j + below));
        float x = (i + 0.5f + 0.16f * Luck(i, j, 9)) * Cell, y = (j + 0.5f + 0.16f * Luck(i, j, 10)) * Cell;
        string colour = Mix(wall, wallShade, 0.24f * height - 0.1f + 0.14f * Luck(i, j, 11));
        using var slab = Lump(i, j, 12, x, y, 46, 0.85f);
        brush.Fill(slab, Ink, 0.2f, lower: 7);
        brush.Fill(slab, colour);
        brush.Line(slab, 1.5f, Ink, 0.3f);
        brush.Stroke(3, "#FFFFFF", 0.16f, x - 24, y - 12, x - 12, y - 24, x + 4, y - 26);
        if (Luck(i, j, 20) < 0.55f) return;
        for (int n = 0; n < 3; n++)
        {
            float left = x - 16 + n * 14, top = y - 6 + 11 * Luck(i, j, 21 + n), size = 6 + 2 * Luck(i, j, 24 + n);
            using var grain = Shapes.Polygon(1, left, top - size * 1.3f, left + size, top, left, top + size * 1.3f, left - size, top);
            brush.Fill(grain, ore);
            brush.Line(grain, 1.5f, Ink, 0.7f);
        }
    }

    void PaintEarth(Brush brush, int i, int j)
    {
        float luck = Luck(i, j, 1);
        if (Math.Abs(luck) < 0.5f) return;
        using var patch = Lump(i, j, 2, (i + 0.5f) * Cell, (j + 0.5f) * Cell, 44 + 16 * Luck(i, j, 9), 0.62f);
        string colour = luck > 0 ? Mix(earth, earthShade, 0.24f) : Mix(earth, "#FFFFFF", 0.1f);
        brush.Fill(patch, colour);
        brush.Line(patch, 18, colour);
    }

    /// <summary>Grit and cracks. All of it is flat, so that nobody takes it for a stone to break.</summary>
    void PaintLitter(Brush brush, int i, int j)
    {
        float x = (i + 0.5f + 0.3f * Luck(i, j, 10)) * Cell, y = (j + 0.5f + 0.3f * Luck(i, j, 11)) * Cell, turn = Luck(i, j, 12);
        switch (Luck(i, j, 13))
        {
            case > 0.45f:
                brush.Oval(x, y, 6, 4, earthShade);
                brush.Oval(x - 1, y - 1.5f, 4.5f, 2.6f, Mix(earth, "#FFFFFF", 0.25f));
                brush.Oval(x + 14 * turn, y + 9, 3, 2, earthShade);
                break;
            case < -0.75f:
                brush.Stroke(2, earthShade, 1, x - 22, y + 6 * turn, x - 8, y - 3, x + 2, y + 4, x + 20, y - 8 * turn);
                brush.Stroke(2, earthShade, 1, x + 2, y + 4, x + 5, y + 14);
                break;
            case < -0.66f:
                brush.Oval(x, y, 3, 2.2f, ore);
                brush.Oval(x + 9, y + 5 * turn, 2, 1.5f, ore);
                break;
        }
    }

    /// <summary>Boulders lie along the sides, just beyond where one can walk.</summary>
    void PaintRim(Brush brush, int i, int j)
    {
        int side = floor.HasAt(i - 1, j) ? -1 : floor.HasAt(i + 1, j) ? 1 : 0;
        if (floor.HasAt(i, j) || side == 0) return;
        for (int n = 0; n < 2; n++)
        {
            float radius = 19 + 6 * Luck(i, j, 28 + n), x = (i + 0.5f) * Cell + side * (32 - radius), y = (j + 0.28f + 0.48f * n) * Cell;
            using var boulder = Lump(i, j, 30 + n, x, y, radius, 0.9f);
            brush.Fill(boulder, Mix(wall, wallShade, 0.6f + 0.3f * Luck(i, j, 38 + n)));
            brush.Line(boulder, 2.5f, Ink);
            brush.Oval(x - radius * 0.3f, y - radius * 0.35f, radius * 0.3f, radius * 0.16f, "#FFFFFF", 0.25f);
        }
    }

    static void PaintGlow(Brush brush, float x, float y)
    {
        foreach (float radius in (ReadOnlySpan<float>)[84, 58, 34]) brush.Oval(x, y, radius, radius, Torchlight, 0.11f);
    }

    /// <summary>A stone's shape with seven uneven corners.</summary>
    SKPath Lump(int i, int j, int what, float x, float y, float radius, float flat)
    {
        const int corners = 7;
        var points = new float[corners * 2];
        for (int n = 0; n < corners; n++)
        {
            float angle = (n + Luck(i, j, what)) * MathF.Tau / corners, reach = radius * (1 + 0.16f * Luck(i + n * 31, j, what));
            (points[2 * n], points[2 * n + 1]) = (x + reach * MathF.Cos(angle), y + reach * flat * MathF.Sin(angle));
        }
        return Shapes.Polygon(1, points);
    }

    static void Within(Brush brush, CellShape shape, Action paint)
    {
        brush.Canvas.Save();
        brush.Canvas.ClipPath(shape.Fill, antialias: true);
        paint();
        brush.Canvas.Restore();
    }

    static void Each(SKRectI cells, Action<int, int> paint)
    {
        for (int j = cells.Top; j < cells.Bottom; j++)
            for (int i = cells.Left; i < cells.Right; i++) paint(i, j);
    }
}
