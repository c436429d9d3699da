/*
 * Paints the ground of a room, for whatever part of it is asked for. The constructor settles the
 * looks and turns the drawing's layers into grids of cells; Paint then works from back to front,
 * and each step relies on covering what the one before left too large. Floor, water and sand
 * together make up the inside of the room, and Faces derives from it where walls stand, for the
 * frame and the walls alike. RoomOutside paints what lies around the room, RoomFloors the floor of
 * each cell, and RoomFlats the shade, mats and hangings.
 */
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>A room without what stands in it: frame, floor, basins, walls with their hangings, patches of sun, mats.</summary>
sealed class RoomLand : ILand
{
    const float Cell = 68, Rim = 19;
    /// <summary>
    /// DeepestCell is both how far the search for a basin's rim goes and the greatest depth it
    /// gives. It has to stay above the last of the depth steps, or the darkest water would not
    /// appear.
    /// </summary>
    const int WallCells = 3, DeepestCell = 4;
    const string Ink = "#0F204A", Foam = "#EAFBFF", Water = "#4FC0E8", Deep = "#1B62A6";

    /// <summary>In cells from the rim: where the water of a basin gets darker.</summary>
    static readonly float[] DepthSteps = [0.95f, 1.5f, 2.3f, 3.2f];

    readonly MapDrawing map;
    readonly Series series;
    readonly Part tiles;
    readonly string frame, wall, plainFloor;
    readonly CellGrid floor, water, sand;
    readonly RoomFlats flats;
    readonly RoomOutside outside;

    /// <param name="second">With the wall and the floor that the room gets later.</param>
    public RoomLand(MapDrawing map, Series series, Part tiles, Func<string, Picture?> find, bool second)
    {
        Area = ILand.AreaOf(map);
        (this.map, this.series, this.tiles) = (map, series, tiles);
        // The frame's colour comes from the series only, while the drawing may name a wall and a
        // floor of its own.
        var look = series.Look(map["look"] ?? "");
        (frame, wall, plainFloor) = (look["w"], map["wall"] ?? look["wall"], map["floor"] ?? look["floor"]);
        // Takes effect only if the entry splits into exactly two looks. The separator has a comma
        // because a look itself contains spaces.
        if (second && map["second"]?.Split(", ") is [var laterWall, var laterFloor]) (wall, plainFloor) = (laterWall, laterFloor);
        (floor, water, sand) = (Cells("floor"), map["open"] is null ? Cells("water") : CellGrid.Empty, Cells("sand"));
        (flats, outside) = (new(map, series, find), new(map, floor, frame));

        // cells are named after the look that their shape has of its own
        CellGrid Cells(string layer) => new([.. map.Shapes(layer).Select(shape => shape with { Name = shape["look"] ?? "" })], map.Cell);
    }

    public SKRect Area { get; }

    public void Paint(SKCanvas canvas, SKRect part)
    {
        using var brush = new Brush(canvas);
        var cells = ILand.CellsOf(part, Cell);
        if (map["back"] is { } back) Backdrop.Paint(brush, back, map.View, part);
        outside.Paint(brush, part);
        // Has to stand after the surroundings and before the frame: a shade then multiplies the
        // room's own layer and leaves the outside as it is. The layer is merged when the method
        // ends, after the flats.
        using var shaded = flats.KeepShadeInside(canvas);
        // Without walls the list is empty, and the frame runs round the floor alone.
        var faces = map["wall"] == "none" ? [] : Faces(cells);
        PaintFrame(brush, cells, faces);
        using (var cloth = new TileCloth(tiles, canvas))
        {
            Each(cells, floor, (i, j, own) => RoomFloors.Lay(brush, cloth, FloorOf(own), i, j));
            Each(cells, sand, (i, j, _) => brush.Box(i * Cell, j * Cell, Cell + 0.4f, Cell + 0.4f, Shore.YellowSand[0]));
            PaintBasins(brush, cells, part);
            // Walls follow the basins, whose rims reach 21.5 beyond the water and would otherwise
            // lie over the foot of a wall.
            foreach (var ((i, j), height) in faces) PaintWall(brush, cloth, i, j, height);
        }
        if (map["dark"] is null) PaintSun(brush, cells);
        // Comes after the sun, so that patches of light darken towards the walls as the floor
        // does.
        if (map["wall"] != "none") Each(cells, floor, (i, j, _) => PaintShade(brush, i, j));
        flats.Paint(brush, part);
    }

    /// <summary>A part of the floor may have a look of its own: a kind with its colours, or a series.</summary>
    string FloorOf(string own) => own == "" ? plainFloor : own.Contains(' ') ? own : series.Look(own)["floor"];

    /// <summary>
    /// Where the drawing is marked "open" the water grid is empty, so water cells count as outside
    /// unless they are floor or sand too.
    /// </summary>
    bool IsInside(int i, int j) => floor.HasAt(i, j) || water.HasAt(i, j) || sand.HasAt(i, j);

    /// <summary>
    /// Goes row by row from the north, without the right and bottom borders of the range. A cell
    /// with an empty name is still called for; only null means that there is none.
    /// </summary>
    static void Each(SKRectI cells, CellGrid grid, Action<int, int, string> call)
    {
        for (int j = cells.Top; j < cells.Bottom; j++)
            for (int i = cells.Left; i < cells.Right; i++)
                if (grid.NameAt(i, j) is { } name) call(i, j, name);
    }

    /// <summary>Cells with a wall above their northern edge, and how many cells high it is: lower where another floor begins.</summary>
    List<((int I, int J) At, int Height)> Faces(SKRectI cells)
    {
        // The height is the number of outside cells to the north, up to three, so a wall never
        // covers a cell of the room: with one solid cell between two floors it is 1.
        var faces = new List<((int, int), int)>();
        // Looks three rows further south, since a wall rises from its cell into the rows above: if
        // the part ends before row 10, the wall of row 12 still covers rows 9 to 11.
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
        // The frame's colour covers all but the outer 2.5 of the ink, which remains as an outline.
        // Floor and walls later hide the middle.
        PaintAround(brush, covered, 6, (14.5f, Ink), (12, frame));
    }

    /// <summary>One shape for all boxes, so that its edge is even.</summary>
    static void PaintAround(Brush brush, IReadOnlyList<SKRect> boxes, float round, params ReadOnlySpan<(float Grow, string Colour)> rings)
    {
        // Rings must come from the largest to the smallest, as each is filled whole and covers the
        // last.
        foreach (var (grow, colour) in rings)
        {
            using var builder = new SKPathBuilder();
            // Grow must not be less than round. Neighbouring boxes then overlap far enough to fill
            // each other's rounded corners; otherwise notches would show along a straight edge at
            // each joint.
            foreach (var box in boxes) builder.AddRoundRect(new SKRoundRect(SKRect.Inflate(box, grow, grow), round));
            using var path = builder.Detach();
            brush.Fill(path, colour);
        }
    }

    void PaintBasins(Brush brush, SKRectI cells, SKRect part)
    {
        string rim = map["rim"] ?? "#FFF9EA";
        List<SKRect> basins = [];
        Each(cells, water, (i, j, _) => basins.Add(SKRect.Create(i * Cell, j * Cell, Cell, Cell)));
        if (basins.Count == 0) return;
        PaintAround(brush, basins, 9, (Rim + 2.5f, Ink), (Rim, Colours.Mix(rim, Ink, 0.2f)), (Rim - 3, rim));
        foreach (var basin in basins)
        {
            brush.Box(basin.Left - 1, basin.Top - Rim, 2, Cell + 2 * Rim, Colours.Mix(rim, Ink, 0.25f));      // joints of the rim; the water covers the rest
            brush.Box(basin.Left - Rim, basin.Top - 1, Cell + 2 * Rim, 2, Colours.Mix(rim, Ink, 0.25f));
        }
        // Leaves a line of ink, 2 wide, between rim and water, and cuts off the joints there.
        PaintAround(brush, basins, 2, (2, Ink));
        // Remembers each cell's distance during this call, because finding it means looking at 81
        // cells and the relief asks for many points per cell.
        var fromRim = new Dictionary<(int, int), float>();
        // The noise multiplies instead of adding, so the outlines waver but a depth of 0 stays 0.
        var depth = new Relief(part, Cell / 4, (x, y) => Relief.Smooth(Known, Cell, x, y) * (0.85f + 0.3f * Relief.Noise(x, y, 110, 7)));
        // Outlines are made once for the whole part and shared by all cells, so they may be
        // disposed of only after the last cell is painted.
        SKPath[] depths = [.. DepthSteps.Select(depth.Above)];
        Each(cells, water, (i, j, own) => PaintWater(brush, i, j, own == "" ? Water : own.Split(' ')[0], rim, depths));
        foreach (var path in depths) path.Dispose();

        float Known(int i, int j) => fromRim.TryGetValue((i, j), out float known) ? known : fromRim[(i, j)] = CellsFromRim(i, j);
    }

    float CellsFromRim(int i, int j)
    {
        if (!water.HasAt(i, j)) return 0;
        // Distance to the nearest cell without water, from 1 beside the rim to 4 in the open. A
        // dry cell two across and one up gives the root of 5, about 2.24.
        float nearest = DeepestCell;
        for (int y = -DeepestCell; y <= DeepestCell; y++)
            for (int x = -DeepestCell; x <= DeepestCell; x++)
                if (!water.HasAt(i + x, j + y)) nearest = Math.Min(nearest, MathF.Sqrt(x * x + y * y));
        return nearest;
    }

    /// <summary>Darker within each of the outlines of depth; in the north one sees the basin's wall.</summary>
    void PaintWater(Brush brush, int i, int j, string colour, string rim, SKPath[] depths)
    {
        var cell = SKRect.Create(i * Cell, j * Cell, Cell + 0.4f, Cell + 0.4f);
        brush.Canvas.Save();
        brush.Canvas.ClipRect(cell);
        brush.Box(cell.Left - 2, cell.Top - 2, Cell + 4, Cell + 4, colour);
        // The share of deep blue grows from 0.15 to 0.6. Later steps lie further in, so they have
        // to be painted over the earlier ones.
        for (int step = 0; step < depths.Length; step++) brush.Fill(depths[step], Colours.Mix(colour, Deep, 0.15f * (step + 1)));
        // Boxes of the dry neighbours, 7 larger on each side, leave a strip of foam along the
        // shore. The diagonal ones add the corners, and the clip removes the rest.
        for (int y = j - 1; y <= j + 1; y++)
            for (int x = i - 1; x <= i + 1; x++)
                if (!water.HasAt(x, y)) brush.Box(x * Cell - 7, y * Cell - 7, Cell + 14, Cell + 14, Colours.Mix(colour, Foam, 0.5f));
        RoomFloors.Glitter(brush, i, j, Foam, 0.14f);
        if (!water.HasAt(i, j - 1))
        {
            brush.Box(cell.Left - 2, cell.Top, Cell + 4, 26, Colours.Mix(rim, Ink, 0.38f));
            brush.Box(cell.MidX - 1, cell.Top, 2, 26, Ink, 0.25f);
            brush.Box(cell.Left - 2, cell.Top + 24, Cell + 4, 5, Foam, 0.8f);
        }
        else if (CellShape.Chance(i, j, 4) > 0.45f) Backdrop.Wave(brush, cell.Left + 18 + 10 * CellShape.Chance(i, j, 6), cell.Top + 34, 8, 3, Foam, 0.7f);
        brush.Canvas.Restore();
    }

    /// <summary>The floor darkens in steps towards the walls, most under the northern one.</summary>
    void PaintShade(Brush brush, int i, int j)
    {
        float x = i * Cell, y = j * Cell;
        // All three strips start at the wall and add up: the first 9 are darkened three times, up
        // to 22 twice, up to 40 once. The west gets 0.8 of that width, the east 0.4, the south
        // none.
        foreach (float reach in (ReadOnlySpan<float>)[9, 22, 40])
        {
            if (!IsInside(i, j - 1)) brush.Box(x, y, Cell, reach, Ink, 0.07f);
            if (!IsInside(i - 1, j)) brush.Box(x, y, reach * 0.8f, Cell, Ink, 0.055f);
            if (!IsInside(i + 1, j)) brush.Box(x + Cell - reach * 0.4f, y, reach * 0.4f, Cell, Ink, 0.045f);
        }
    }

    void PaintWall(Brush brush, TileCloth cloth, int i, int j, int height)
    {
        float x = i * Cell, foot = j * Cell, high = height * Cell;
        brush.Canvas.Save();
        brush.Canvas.ClipRect(new(x, foot - high, x + Cell, foot));
        // Always laid three cells above the foot, so that a lower wall keeps its base and loses
        // its top to the clip.
        cloth.Lay("walls", wall, x, foot - WallCells * Cell);
        brush.Canvas.Restore();
        // Only a floor cell directly above the wall's top gets an edge; water and sand do not.
        if (!floor.HasAt(i, j - height - 1)) return;
        brush.Box(x, foot - high - 2, Cell, 14, Ink);                   // the edge of the floor above
        brush.Box(x, foot - high + 0.5f, Cell, 9, frame);
    }

    /// <summary>Light falls through each window, on the floor only.</summary>
    void PaintSun(Brush brush, SKRectI cells)
    {
        // The floor cells become a clip, since patches are placed by the window alone and may
        // reach over water or walls.
        using var lit = new SKPathBuilder();
        Each(cells, floor, (i, j, _) => lit.AddRect(new(i * Cell, j * Cell, i * Cell + Cell + 0.4f, j * Cell + Cell + 0.4f)));
        using var where = lit.Detach();
        brush.Canvas.Save();
        brush.Canvas.ClipPath(where);
        foreach (var window in map.Things("wall").Where(t => t.Kind == "window"))
        {
            float x = (window.At.X - window.Size.X / 2) / Cell, width = window.Size.X / Cell;
            // The drawing's y points up and rows count down, hence the minus. A window centred at
            // 150 and 60 high ends at -120, which is row -2.
            int column = (int)MathF.Floor(window.At.X / Cell), row = (int)MathF.Floor((-window.At.Y + window.Size.Y / 2) / Cell);
            // Steps down from the window to the first floor cell, six rows at most. If there is
            // none, the patches are still painted and the clip decides what shows.
            for (int tries = 0; tries < 6 && !floor.HasAt(column, row); tries++) row++;
            for (int pane = 0; pane < 4; pane++)
            {
                // Works in cells: the remainder picks the left or right pane, the quotient the
                // upper or lower. For a window 2 wide each pane is 0.8, and the last starts at x +
                // 1.66 and row + 1.57. The lower pair is set off by 0.34 to follow the slant.
                float wide = width / 2 - 0.2f, left = x + 0.4f + pane % 2 * (wide + 0.12f) + pane / 2 * 0.34f, top = row + 0.55f + pane / 2 * 1.02f;
                using var patch = Shapes.Polygon(Cell, left, top, left + wide, top, left + wide + 0.3f, top + 0.9f, left + 0.3f, top + 0.9f);
                brush.Fill(patch, "#FFF6C8", 0.36f);
            }
        }
        brush.Canvas.Restore();
    }
}
