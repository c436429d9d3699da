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
        shore = new((i, j) => (floor.HasAt(i, j) || sand.HasAt(i, j)) && !Is(Pier, i, j), map.Cell, Colours("sea", Shore.BlueSea),
            Colours("sand", Shore.YellowSand));
        string[] grass = Colours("grass", [Region.Meadow.Grass, Region.Meadow.Shade]);
        meadow = Region.Meadow with { Grass = grass[0], Shade = grass[1] };
        flats = new(map, series, find);

        CellGrid Cells(string layer) => new([.. map.Shapes(layer).Select(shape => shape with { Name = shape["look"] ?? Grass })], map.Cell);
    }

    public SKRect Area { get; }

    public void Paint(SKCanvas canvas, SKRect part)
    {
        using var brush = new Brush(canvas);
        var cells = ILand.CellsOf(part, map.Cell);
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

    public bool HasSurf(SKRect part) => shore.HasCoast(ILand.CellsOf(part, map.Cell));

    public void PaintSurf(SKCanvas canvas, SKRect part)
    {
        using var coast = shore.Trace(SKRectI.Inflate(ILand.CellsOf(part, map.Cell), -1, -1));
        using var brush = new Brush(canvas);
        shore.PaintWideFoam(brush, coast);
        using var piers = new CellShape((i, j) => Is(Pier, i, j), ILand.CellsOf(part, map.Cell), map.Cell, rough: false);
        brush.Erase(piers, line: 4);
    }

    bool Is(string kind, int i, int j) => floor.NameAt(i, j)?.StartsWith(kind, StringComparison.Ordinal) == true;

    void PaintCell(Brush brush, TileCloth cloth, int i, int j)
    {
        if (floor.NameAt(i, j) is not { } look || look.StartsWith(Sand, StringComparison.Ordinal)) return;
        float chance = CellShape.Chance(i, j, 3);
        if (look.StartsWith(Pier, StringComparison.Ordinal)) Planks.Board(brush, i, j, map.Cell, across: false);
        else if (!look.StartsWith(Grass, StringComparison.Ordinal)) RoomFloors.Lay(brush, cloth, look, i, j);
        else if (MathF.Abs(chance) > 0.62f) Growth.Tuft(brush, i, j, map.Cell, meadow.Shade);
    }
}
