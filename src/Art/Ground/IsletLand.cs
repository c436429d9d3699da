using Engine;
using SkiaSharp;
using static Art.IslandLand;

namespace Art;

/// <summary>The ground of small islands that are reached like rooms, painted as the main island is: sea, beach, grass, a pier.</summary>
sealed class IsletLand : ILand
{
    const string Grass = "grass", Sand = "sand", Pier = "pier", BlueSea = "blue";

    readonly MapDrawing map;
    readonly Part tiles;
    readonly CellGrid floor, sand;
    readonly Region meadow;
    readonly Waters waters;
    readonly string foam;
    readonly RoomFlats flats;

    /// <param name="looks">A table of art/looks by its name.</param>
    public IsletLand(MapDrawing map, Func<string, Table> looks, Series series, Part tiles, Func<string, Picture?> find)
    {
        Area = ILand.AreaOf(map);
        (this.map, this.tiles) = (map, tiles);
        (floor, sand) = (Cells("floor"), Cells("sand"));
        string sea = map["sea"] ?? BlueSea;
        waters = new(Area, map.Cell, looks("waters"), IsLand, (_, _) => sea);
        foam = looks("waters").Rows.First(row => row["name"] == sea)["foam"] ?? Foam;
        string[] Colours(string key, params string[] otherwise) => map[key]?.Split(' ') ?? otherwise;
        string[] grass = Colours("grass", Region.Meadow.Grass, Region.Meadow.Shade), beach = Colours("sand", Region.Meadow.Sand, Region.Meadow.Cliff);
        meadow = Region.Meadow with
        {
            Grass = grass[0], Shade = grass[1], Sand = beach[0], Cliff = beach[1],
            Flowers = map["flowers"] is "none" ? [] : Colours("flowers", Region.Meadow.Flowers),
        };
        flats = new(map, series, find);

        CellGrid Cells(string layer) => new([.. map.Shapes(layer).Select(shape => shape with { Name = shape["look"] ?? Grass })], map.Cell);
    }

    public SKRect Area { get; }

    public void Paint(SKCanvas canvas, SKRect part)
    {
        using var brush = new Brush(canvas);
        var patch = Patch.Of(brush, part);
        waters.Paint(patch);
        var dry = patch.Measure((x, y) => Smooth(IsLand, x, y));
        if (dry.Highest > 0) PaintLand(patch, dry);
        var cells = ILand.CellsOf(part, map.Cell);
        using (var cloth = new TileCloth(tiles, canvas))
            ILand.ForEach(cells, (i, j) =>
            {
                if (floor.NameAt(i, j) is { } look && !Is(Grass, i, j) && !Is(Sand, i, j) && !Is(Pier, i, j)) RoomFloors.Lay(brush, cloth, look, i, j);
            });
        Planks.Paint(brush, cells, map.Cell, IsPier, IsLand);
        flats.Paint(brush, part);
    }

    public bool HasSurf(SKRect part)
    {
        var (cells, hasLand, hasSea) = (ILand.CellsOf(part, map.Cell), false, false);
        ILand.ForEach(cells, (i, j) => (hasLand, hasSea) = (hasLand || IsLand(i, j), hasSea || !IsLand(i, j) && waters.IsOpen(i, j)));
        return hasLand && hasSea;
    }

    public void PaintSurf(SKCanvas canvas, SKRect part)
    {
        using var brush = new Brush(canvas);
        var patch = Patch.Of(brush, part);
        var cells = ILand.CellsOf(part, map.Cell);
        using var wave = patch.Measure((x, y) => Smooth(IsLand, x, y) + 0.05f * Relief.Noise(x, y, 70, 2)).Above(0.1f);
        brush.Line(wave, 5, foam, 0.75f);
        using var piers = new CellShape(IsPier, cells, map.Cell, rough: false);
        brush.Erase(piers, line: Planks.Beside);
        using var inland = new CellShape((i, j) => IsLand(i, j) || !waters.IsOpen(i, j), cells, map.Cell, rough: false);
        brush.Erase(inland, line: 1);
    }

    bool Is(string kind, int i, int j) => floor.NameAt(i, j)?.StartsWith(kind, StringComparison.Ordinal) == true;

    bool IsPier(int i, int j) => Is(Pier, i, j);

    bool IsLand(int i, int j) => (floor.HasAt(i, j) || sand.HasAt(i, j)) && !IsPier(i, j);

    float Smooth(Func<int, int, bool> has, float x, float y) => Relief.Smooth((i, j) => has(i, j) ? 1 : 0, map.Cell, x, y);

    void PaintLand(Patch patch, Relief dry)
    {
        bool IsGrass(int i, int j) => Is(Grass, i, j);
        var green = patch.Measure((x, y) => Frayed(Smooth(IsGrass, x, y), Math.Clamp(5 * (dry.At(x, y) - 0.8f), 0, 1), x, y));
        var coast = patch.Measure((x, y) => MathF.Max(dry.At(x, y), green.At(x, y - Bank)) + 0.04f * Relief.Noise(x, y, 46, 3));
        patch.Fill(coast, 0.2f, foam, 0.3f);
        patch.Fill(patch.Measure((x, y) => coast.At(x, y) * (0.72f + 0.28f * Smooth(waters.IsOpen, x, y))), 0.31f, foam);
        using var grass = green.Above(Edge);
        PaintBank(patch.Brush, grass, meadow.Cliff);
        PaintBeach(patch, meadow, dry, green, chance: map.Name.Sum(c => c) * 31);
        if (green.Highest <= Edge) return;
        PaintLip(patch.Brush, meadow, grass);
        PaintTones(patch, meadow, grass);
        var ways = patch.Measure((_, _) => -Area.Width, step: map.Cell);      // none
        PaintGrowth(patch, green, ways, (_, _) => meadow, []);
    }
}
