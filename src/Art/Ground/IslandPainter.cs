using SkiaSharp;

namespace Art;

/// <summary>
/// Paints the ground of an island from its drawing: sea in bands, beach, grass, roads, cliffs, piers. The ground has no
/// ink, so that all that stands on it is clear.
/// </summary>
sealed class IslandPainter(MapCells map, Table regions, Func<string, Picture?> look)
{
    /// <summary>Cells around a square that still show in it: the widest band of the sea.</summary>
    const int Margin = 5;

    const float Cell = Shore.Cell;

    static readonly SKColor Sand = SKColor.Parse("#F8E6B4"), SandEdge = SKColor.Parse("#E6CA88"), Foam = SKColor.Parse("#EAFBFF"), Shallow = SKColor.Parse("#6FD3EE"),
        Grass = SKColor.Parse("#98D873"), GrassEdge = SKColor.Parse("#63B552"), Shadow = SKColor.Parse("#123A3A");

    /// <summary>Bands of the sea from the deep to the shore: width of the line round all land.</summary>
    static readonly (float Width, string Colour)[] Depths = [(580, "#2487C6"), (330, "#2E95D0"), (230, "#3AA7DB"), (140, "#46B7E2"), (60, "#6FD3EE")];

    bool IsLand(int column, int row) => IsGrass(column, row) || map.Has("sand", column, row);
    bool IsGrass(int column, int row) => map.Has("land", column, row) && !map.Has("sand", column, row);
    bool IsCliff(int column, int row) => map.Has("cliff", column, row);

    /// <summary>The lowest row of a cliff is its wall.</summary>
    bool IsTop(int column, int row) => IsCliff(column, row) && IsCliff(column, row + 1);

    /// <summary>The canvas shows these cells from its upper left corner on.</summary>
    public void Paint(SKCanvas canvas, SKRectI cells)
    {
        using var brush = new Brush(canvas);
        canvas.Translate(-cells.Left * Cell, -cells.Top * Cell);
        var around = SKRectI.Inflate(cells, Margin, Margin);
        var (land, coast) = Shore.Trace(IsLand, around);

        canvas.Clear(SKColor.Parse("#1B62A6"));
        foreach (var (width, colour) in Depths) brush.Line(coast, width, SKColor.Parse(colour));
        PaintFoam(brush, coast, 30, 17);
        brush.Line(coast, 7, SandEdge);
        brush.Fill(land, Sand);

        var (grass, bank) = Shore.Trace(IsGrass, around);
        PaintGrass(brush, grass, bank, Grass, GrassEdge);
        foreach (var region in regions.Rows.Where(row => row["grass"] != null)) PaintRegion(brush, region, around, grass);
        PaintRoads(brush, land);
        Scatter(brush, cells);
        foreach (var region in regions.Rows.Prepend(null)) PaintCliffs(brush, around, region);
        PaintPiers(canvas, brush, cells);
    }

    /// <summary>The second picture of the foam, on nothing: it fades in and out over the first, and the waves breathe.</summary>
    public void PaintWaves(SKCanvas canvas, SKRectI cells)
    {
        using var brush = new Brush(canvas);
        canvas.Translate(-cells.Left * Cell, -cells.Top * Cell);
        var around = SKRectI.Inflate(cells, Margin, Margin);
        var (land, coast) = Shore.Trace(IsLand, around);
        PaintFoam(brush, coast, 38, 13);
        PaintRipples(brush, cells);

        // what lies over the foam stays as it is
        brush.Erase = true;
        brush.Line(coast, 7, Sand);
        brush.Fill(land, Sand);
        brush.Fill(land, Sand, down: 5);
        for (int row = cells.Top; row < cells.Bottom; row++)
            for (int column = cells.Left; column < cells.Right; column++)
                if (IsPier(column, row)) brush.Rectangle(column * Cell, row * Cell, Cell, Cell + PierBoard, Sand);
    }

    static void PaintFoam(Brush brush, SKPath coast, float ring, float foam)
    {
        brush.Line(coast, ring + 5, Foam, 0.55f);
        brush.Line(coast, ring - 1, Shallow);
        brush.Line(coast, foam, Foam);
    }

    /// <summary>Small arcs on the open water, in one cell of four.</summary>
    void PaintRipples(Brush brush, SKRectI cells)
    {
        for (int row = cells.Top; row < cells.Bottom; row++)
            for (int column = cells.Left; column < cells.Right; column++)
            {
                if (Shore.Chance(column, row, 7) > 0.25f || Near(IsLand, column, row, 2)) continue;
                float x = column * Cell + Shore.Chance(column, row, 8) * 28, y = row * Cell + 12 + Shore.Chance(column, row, 9) * 40;
                using var arc = Shapes.Curve(new(x, y + 3), new(x + 16, y - 5), new(x + 32, y + 3));
                brush.Line(arc, 3, Foam, 0.55f);
            }
    }

    static void PaintGrass(Brush brush, SKPath grass, SKPath bank, SKColor colour, SKColor edge)
    {
        brush.Line(bank, 6, SandEdge, down: 5);
        brush.Fill(grass, SandEdge, down: 5);
        brush.Line(bank, 5, edge, down: 2.5f);
        brush.Fill(grass, edge, down: 2.5f);
        brush.Fill(grass, colour);
    }

    /// <summary>Snow, autumn, dark woods: some areas have other colours.</summary>
    Table.Row? RegionAt(int column, int row) => regions.Rows.FirstOrDefault(region => region["areas"]!.Split(' ').Any(area => map.Has("area-" + area, column, row)));

    void PaintRegion(Brush brush, Table.Row region, SKRectI around, SKPath grass)
    {
        var (fill, edge) = Shore.Trace((column, row) => RegionAt(column, row) == region, around);
        if (fill.IsEmpty) return;
        brush.Canvas.Save();
        brush.Canvas.ClipPath(grass, antialias: true);
        brush.Line(edge, 5, SKColor.Parse(region["edge"]!));
        brush.Fill(fill, SKColor.Parse(region["grass"]!));
        brush.Canvas.Restore();
    }

    void PaintRoads(Brush brush, SKPath land)
    {
        brush.Canvas.Save();
        brush.Canvas.ClipPath(land, antialias: true);
        brush.Canvas.Scale(Cell);
        brush.Bend = 2;
        foreach (var (wider, colour, opacity) in (ReadOnlySpan<(float, SKColor, float)>)[(9, Shadow, 0.16f), (3, SKColor.Parse("#CF9F67"), 1), (0, SKColor.Parse("#E3C28C"), 1)])
            foreach (var (line, width) in map.Roads) brush.Line(line, width + wider / Cell, colour, opacity);
        brush.Bend = 0;
        brush.Canvas.Restore();
    }

    /// <summary>Raised ground with a wall below it, as high as a cell. Where a region names its stone, the top is bare too.</summary>
    void PaintCliffs(Brush brush, SKRectI around, Table.Row? region)
    {
        bool Top(int column, int row) => IsTop(column, row) && RegionAt(column, row) == region;
        var (top, edge) = Shore.Trace(Top, around);
        if (top.IsEmpty) return;

        var wall = SKColor.Parse(region?["cliff"] ?? "#C9A078");
        SKColor low = Colours.Mix(wall, Shadow, 0.12f), foot = Colours.Mix(wall, Shadow, 0.24f);
        brush.Fill(top, Shadow, 0.15f, down: 62);
        brush.Line(edge, 5, Colours.Mix(wall, Shadow, 0.45f), down: 56);
        brush.Fill(top, foot, down: 56);
        for (float down = 52; down >= 4; down -= 4)
        {
            brush.Line(edge, 2.4f, down > 38 ? low : wall, down: down);
            brush.Fill(top, down > 38 ? low : wall, down: down);
        }
        for (int row = around.Top; row < around.Bottom; row++)
            for (int column = around.Left; column < around.Right; column++)
                if (Top(column, row) && !Top(column, row + 1)) Cracks(brush, column, row + 1, foot);

        var lip = region?["cliff"] != null ? Colours.Mix(wall, SKColors.White, 0.1f) : SKColor.Parse(region?["edge"] ?? "#63B552");
        var ground = region?["cliff"] != null ? wall : SKColor.Parse(region?["grass"] ?? "#98D873");
        ground = Colours.Mix(ground, SKColor.Parse("#FFFFC0"), 0.25f);
        brush.Fill(top, lip, down: 7);
        brush.Fill(top, ground);
        brush.Line(edge, 2, Colours.Mix(ground, lip, 0.3f));
    }

    static void Cracks(Brush brush, int column, int row, SKColor colour)
    {
        for (int crack = 0; crack < 3; crack++)
        {
            float x = column * Cell + 10 + 20 * crack + Shore.Chance(column, row, crack) * 8, y = row * Cell + 16 + Shore.Chance(column, row, crack + 3) * 12;
            using var line = Shapes.Line(new(x, y), new(x + 1, y + 18));
            brush.Line(line, 2.4f, colour);
        }
    }

    /// <summary>Tufts and daisies in the grass, pebbles in the sand, none near an edge.</summary>
    void Scatter(Brush brush, SKRectI cells)
    {
        for (int row = cells.Top - 1; row <= cells.Bottom; row++)
            for (int column = cells.Left - 1; column <= cells.Right; column++)
            {
                float chance = Shore.Chance(column, row, 4), x = column * Cell + 12 + Shore.Chance(column, row, 5) * 36, y = row * Cell + 20 + Shore.Chance(column, row, 6) * 30;
                if (chance > 0.34f || Near(map.IsRoad, column, row, 1)) continue;
                if (IsGrass(column, row) && !Near((c, r) => !IsGrass(c, r), column, row, 1))
                {
                    var region = RegionAt(column, row);
                    if (chance < 0.2f) Tuft(brush, x, y, region?["edge"] is { } edge ? SKColor.Parse(edge) : GrassEdge);
                    else if (region?["grass"] is null) Daisies(brush, x, y);
                }
                else if (map.Has("sand", column, row) && !Near((c, r) => !map.Has("sand", c, r), column, row, 1) && chance < 0.2f) Pebbles(brush, x, y);
            }
    }

    static void Tuft(Brush brush, float x, float y, SKColor colour)
    {
        using var blades = Shapes.Parse(FormattableString.Invariant($"M{x} {y}L{x + 3} {y - 9}L{x + 6} {y}L{x + 10} {y - 11}L{x + 12} {y}L{x + 17} {y - 7}L{x + 17} {y}"));
        brush.Line(blades, 2.4f, colour);
    }

    static void Daisies(Brush brush, float x, float y)
    {
        foreach (var (right, down) in (ReadOnlySpan<(float, float)>)[(0, 0), (14, 7)])
        {
            for (int petal = 0; petal < 5; petal++)
            {
                var (sin, cos) = MathF.SinCos(petal * MathF.Tau / 5);
                brush.Dot(x + right + 3.4f * cos, y + down + 3.4f * sin, 2.4f, SKColors.White);
            }
            brush.Dot(x + right, y + down, 2.2f, SKColor.Parse("#FFD95A"));
        }
    }

    static void Pebbles(Brush brush, float x, float y)
    {
        brush.Dot(x, y, 3, SandEdge);
        brush.Dot(x + 8, y + 3, 2, SandEdge);
    }

    const float PierBoard = 10;

    bool IsPier(int column, int row) => map.Has("other", column, row) || map.Has("ladder", column, row);

    /// <summary>Planks cell by cell, an ink line along the outer sides, a board at the lower end, and piles at every second corner.</summary>
    void PaintPiers(SKCanvas canvas, Brush brush, SKRectI cells)
    {
        Picture plank = look("thing/pier")!, pile = look("thing/pile")!;
        void Put(Picture picture, float x, float y)
        {
            canvas.Save();
            canvas.Translate(x, y);
            picture.Draw(canvas);
            canvas.Restore();
        }

        var piles = new List<SKPoint>();
        for (int row = cells.Top - 1; row <= cells.Bottom; row++)
            for (int column = cells.Left - 1; column <= cells.Right; column++)
            {
                if (!IsPier(column, row)) continue;
                float x = column * Cell, y = row * Cell;
                bool Open(int c, int r) => !IsPier(c, r) && !IsLand(c, r);
                bool left = Open(column - 1, row), right = Open(column + 1, row), above = Open(column, row - 1), below = Open(column, row + 1);
                float height = Cell + (below ? PierBoard : 0);
                if (below) brush.Rectangle(x, y + Cell, Cell, PierBoard, SKColor.Parse("#8A5630"));
                Put(plank, x, y);
                if (left) brush.Rectangle(x - 1, y, 2, height, Colours.Ink);
                if (right) brush.Rectangle(x + Cell - 1, y, 2, height, Colours.Ink);
                if (above) brush.Rectangle(x - 1, y - 1, Cell + 2, 2, Colours.Ink);
                if (below) brush.Rectangle(x - 1, y + height - 1, Cell + 2, 2, Colours.Ink);
                if ((column + row) % 2 != 0) continue;
                if (left || above) piles.Add(new(x, y));
                if (right || below) piles.Add(new(x + Cell, y + Cell));
            }
        foreach (var at in piles.OrderBy(p => p.Y)) Put(pile, at.X - pile.Pivot.X, at.Y + 6 - pile.Pivot.Y);
    }

    static bool Near(Func<int, int, bool> has, int column, int row, int reach)
    {
        for (int r = row - reach; r <= row + reach; r++)
            for (int c = column - reach; c <= column + reach; c++)
                if (has(c, r)) return true;
        return false;
    }
}
