using Engine;
using SkiaSharp;

namespace Art;

/// <summary>A room without what stands in it: frame, floor, basins, walls with their hangings, patches of sun, mats.</summary>
sealed class RoomLand : ILand
{
    const float Cell = 68;
    const int WallCells = 3;
    const string Ink = "#0F204A", Foam = "#EAFBFF", Water = "#3FB2E0";

    readonly MapDrawing map;
    readonly Series series;
    readonly Part tiles;
    readonly string frame, wall, plainFloor;
    readonly CellGrid floor, water, sand;
    readonly RoomFlats flats;

    /// <param name="second">With the wall and the floor that the room gets later.</param>
    public RoomLand(MapDrawing map, Series series, Part tiles, Func<string, Picture?> find, bool second)
    {
        Area = ILand.AreaOf(map);
        (this.map, this.series, this.tiles) = (map, series, tiles);
        var look = series.Look(map["look"] ?? "");
        (frame, wall, plainFloor) = (look["w"], map["wall"] ?? look["wall"], map["floor"] ?? look["floor"]);
        if (second && map["second"]?.Split(", ") is [var laterWall, var laterFloor]) (wall, plainFloor) = (laterWall, laterFloor);
        (floor, water, sand) = (Cells("floor"), map["open"] is null ? Cells("water") : CellGrid.Empty, Cells("sand"));
        flats = new(map, series, find);

        // cells are named after the look that their shape has of its own
        CellGrid Cells(string layer) => new([.. map.Shapes(layer).Select(shape => shape with { Name = shape["look"] ?? "" })], map.Cell);
    }

    public SKRect Area { get; }

    public void Paint(SKCanvas canvas, SKRect part)
    {
        using var brush = new Brush(canvas);
        var cells = ILand.CellsOf(part, Cell);
        if (map["back"] is { } back) Backdrop.Paint(brush, back, map.View, part);
        var faces = map["wall"] == "none" ? [] : Faces(cells);
        PaintFrame(brush, cells, faces);
        using (var cloth = new TileCloth(tiles, canvas))
        {
            Each(cells, floor, (i, j, own) => cloth.Lay("floors", FloorOf(own), i * Cell, j * Cell));
            Each(cells, sand, (i, j, _) => brush.Box(i * Cell, j * Cell, Cell + 0.4f, Cell + 0.4f, Shore.YellowSand[0]));
            PaintBasins(brush, cells);
            foreach (var ((i, j), height) in faces) PaintWall(brush, cloth, i, j, height);
        }
        if (map["dark"] is null) PaintSun(brush, cells);
        flats.Paint(brush, part);
    }

    /// <summary>A part of the floor may have a look of its own: a kind with its colours, or a series.</summary>
    string FloorOf(string own) => own == "" ? plainFloor : own.Contains(' ') ? own : series.Look(own)["floor"];

    bool IsInside(int i, int j) => floor.HasAt(i, j) || water.HasAt(i, j) || sand.HasAt(i, j);

    static void Each(SKRectI cells, CellGrid grid, Action<int, int, string> call)
    {
        for (int j = cells.Top; j < cells.Bottom; j++)
            for (int i = cells.Left; i < cells.Right; i++)
                if (grid.NameAt(i, j) is { } name) call(i, j, name);
    }

    /// <summary>Cells with a wall above their northern edge, and how many cells high it is: lower where another floor begins.</summary>
    List<((int I, int J) At, int Height)> Faces(SKRectI cells)
    {
        var faces = new List<((int, int), int)>();
        for (int j = cells.Top; j < cells.Bottom + WallCells; j++)
            for (int i = cells.Left; i < cells.Right; i++)
                if (IsInside(i, j) && !IsInside(i, j - 1)) faces.Add(((i, j), IsInside(i, j - 2) ? 1 : IsInside(i, j - 3) ? 2 : WallCells));
        return faces;
    }

    void PaintFrame(Brush brush, SKRectI cells, List<((int I, int J) At, int Height)> faces)
    {
        List<SKRect> covered = [.. faces.Select(face => SKRect.Create(face.At.I * Cell, (face.At.J - face.Height) * Cell, Cell, face.Height * Cell))];
        for (int j = cells.Top; j < cells.Bottom; j++)
            for (int i = cells.Left; i < cells.Right; i++)
                if (IsInside(i, j)) covered.Add(SKRect.Create(i * Cell, j * Cell, Cell, Cell));
        PaintAround(brush, covered, 6, (14.5f, Ink), (12, frame));
    }

    /// <summary>One shape for all boxes, so that its edge is even.</summary>
    static void PaintAround(Brush brush, IReadOnlyList<SKRect> boxes, float round, params ReadOnlySpan<(float Grow, string Colour)> rings)
    {
        foreach (var (grow, colour) in rings)
        {
            using var builder = new SKPathBuilder();
            foreach (var box in boxes) builder.AddRoundRect(new SKRoundRect(SKRect.Inflate(box, grow, grow), round));
            using var path = builder.Detach();
            brush.Fill(path, colour);
        }
    }

    void PaintBasins(Brush brush, SKRectI cells)
    {
        string rim = map["rim"] ?? "#FFF9EA";
        List<SKRect> basins = [];
        Each(cells, water, (i, j, _) => basins.Add(SKRect.Create(i * Cell, j * Cell, Cell, Cell)));
        PaintAround(brush, basins, 5, (12, Ink), (9.5f, rim), (1.5f, Ink), (0, Water));
        Each(cells, water, (i, j, own) => brush.Box(i * Cell, j * Cell, Cell + 0.4f, Cell + 0.4f, own == "" ? Water : own.Split(' ')[0]));
        Each(cells, water, (i, j, _) =>
        {
            if (!water.HasAt(i, j - 1))
            {
                brush.Box(i * Cell, j * Cell, Cell + 0.4f, 20, Colours.Mix(SKColor.Parse(rim), Colours.Ink, 0.25f).ToString());
                brush.Box(i * Cell, j * Cell + 20, Cell + 0.4f, 6, Foam, 0.6f);
            }
            if (CellShape.Chance(i, j, 4) > 0.4f && water.HasAt(i + 1, j)) Backdrop.Wave(brush, i * Cell + 12 + 12 * (1 + CellShape.Chance(i, j, 6)), j * Cell + 40, 8, 3, Foam, 0.55f);
        });
    }

    void PaintWall(Brush brush, TileCloth cloth, int i, int j, int height)
    {
        float x = i * Cell, foot = j * Cell, high = height * Cell;
        brush.Canvas.Save();
        brush.Canvas.ClipRect(new(x, foot - high, x + Cell, foot));
        cloth.Lay("walls", wall, x, foot - WallCells * Cell);
        brush.Canvas.Restore();
        if (floor.HasAt(i, j)) brush.Box(x, foot, Cell, 12, Ink, 0.12f);
        if (!floor.HasAt(i, j - height - 1)) return;
        brush.Box(x, foot - high - 2, Cell, 14, Ink);                   // the edge of the floor above
        brush.Box(x, foot - high + 0.5f, Cell, 9, frame);
    }

    /// <summary>Light falls through each window, on the floor only.</summary>
    void PaintSun(Brush brush, SKRectI cells)
    {
        using var lit = new SKPathBuilder();
        Each(cells, floor, (i, j, _) => lit.AddRect(new(i * Cell, j * Cell, i * Cell + Cell + 0.4f, j * Cell + Cell + 0.4f)));
        using var where = lit.Detach();
        brush.Canvas.Save();
        brush.Canvas.ClipPath(where);
        foreach (var window in map.Things("wall").Where(t => t.Kind is "window" or "windowBig"))
        {
            float x = (window.At.X - window.Size.X / 2) / Cell, width = window.Size.X / Cell;
            int column = (int)MathF.Floor(window.At.X / Cell), row = (int)MathF.Floor((-window.At.Y + window.Size.Y / 2) / Cell);
            for (int tries = 0; tries < 6 && !floor.HasAt(column, row); tries++) row++;
            using var patch = Shapes.Polygon(Cell, x + 0.5f, row + 0.55f, x + width + 0.1f, row + 0.55f, x + width + 0.75f, row + 2.3f, x + 0.95f, row + 2.3f);
            brush.Fill(patch, "#FFF6C8", 0.3f);
        }
        brush.Canvas.Restore();
    }
}
