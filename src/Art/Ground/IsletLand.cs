using Engine;
using SkiaSharp;

namespace Art;

/// <summary>The ground of small islands that are reached like rooms: a beach, grass, paths, and surf like the island's.</summary>
sealed class IsletLand : ILand
{
    const string Grass = "grass", Sand = "sand", Pier = "pier";

    readonly MapDrawing map;
    readonly Part tiles;
    readonly CellGrid floor, sand;
    readonly Shore shore;
    readonly Region meadow;
    readonly RoomFlats flats;

    public IsletLand(MapDrawing map, Series series, Part tiles, Func<string, Picture?> find)
    {
        Area = ILand.AreaOf(map);
        (this.map, this.tiles) = (map, tiles);
        (floor, sand) = (Cells("floor"), Cells("sand"));
        string[] Colours(string key, string[] otherwise) => map[key]?.Split(' ') ?? otherwise;
        shore = new((i, j) => (Has(floor, i, j) || Has(sand, i, j)) && !Is(Pier, i, j), map.Cell, Colours("sea", Shore.BlueSea), Colours("sand", Shore.YellowSand));
        string[] grass = Colours("grass", [Region.Meadow.Grass, Region.Meadow.Shade]);
        meadow = Region.Meadow with { Grass = grass[0], Shade = grass[1] };
        flats = new(map, series, find);

        CellGrid Cells(string layer) => new([.. map.Shapes(layer).Select(shape => shape with { Name = shape["look"] ?? Grass })], map.Cell);
    }

    public SKRect Area { get; }

    public void Paint(SKCanvas canvas, SKRect part)
    {
        using var brush = new Brush(canvas);
        var cells = CellsOf(part);
        brush.Box(part.Left, part.Top, part.Width, part.Height, shore.Sea[0]);
        using (var coast = shore.Trace(cells)) shore.Paint(brush, coast);
        using (var grass = new CellShape((i, j) => Is(Grass, i, j), cells, map.Cell))
        {
            brush.Line(grass.Edge, 6, shore.Sand[1], lower: 5);
            brush.Fill(grass.Fill, shore.Sand[1], lower: 5);
            meadow.PaintGrass(brush, grass);
        }
        using (var cloth = new TileCloth(tiles, canvas))
            for (int j = cells.Top; j < cells.Bottom; j++)
                for (int i = cells.Left; i < cells.Right; i++) PaintCell(brush, cloth, i, j);
        flats.Paint(brush, part);
    }

    public bool HasSurf(SKRect part) => shore.HasCoast(CellsOf(part));

    public void PaintSurf(SKCanvas canvas, SKRect part)
    {
        using var coast = shore.Trace(SKRectI.Inflate(CellsOf(part), -1, -1));
        using var brush = new Brush(canvas);
        shore.PaintWideFoam(brush, coast);
        using var piers = new CellShape((i, j) => Is(Pier, i, j), CellsOf(part), map.Cell, rough: false);
        brush.Erase(piers, line: 4);
    }

    SKRectI CellsOf(SKRect part) =>
        new((int)MathF.Floor(part.Left / map.Cell) - 1, (int)MathF.Floor(part.Top / map.Cell) - 1, (int)MathF.Ceiling(part.Right / map.Cell) + 1, (int)MathF.Ceiling(part.Bottom / map.Cell) + 1);

    static bool Has(CellGrid grid, int i, int j) => grid.Has(i, -1 - j);

    bool Is(string kind, int i, int j) => floor.Name(i, -1 - j)?.StartsWith(kind, StringComparison.Ordinal) == true;

    void PaintCell(Brush brush, TileCloth cloth, int i, int j)
    {
        if (floor.Name(i, -1 - j) is not { } look || look.StartsWith(Sand, StringComparison.Ordinal)) return;
        float chance = CellShape.Chance(i, j, 3);
        if (look.StartsWith(Pier, StringComparison.Ordinal)) Planks.Board(brush, i, j, map.Cell, across: false);
        else if (!look.StartsWith(Grass, StringComparison.Ordinal)) cloth.Lay("floors", look, i * map.Cell, j * map.Cell);
        else if (MathF.Abs(chance) > 0.62f) Growth.Tuft(brush, i, j, map.Cell, meadow.Shade);
    }
}
