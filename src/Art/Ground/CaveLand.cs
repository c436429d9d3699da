/*
 * Paints a cave room from the texts and shapes of its map. The constructor reads colours, builds
 * the grids of floor and pools and measures how far each cell lies from the hollow; Paint then
 * works from back to front: mountain, wall, earth, rim, flats with pools, buried things and
 * growth. What a cell looks like comes from Luck, which depends on column, row, seed and a number
 * for the purpose. A part painted alone therefore matches its neighbours, as long as those numbers
 * stay the same.
 */
using Engine;
using SkiaSharp;
using static Art.Colours;

namespace Art;

/// <summary>
/// A room that is cut into rock: trodden earth, rough walls with veins of ore, pools, and the mountain around it, with what lies in it.
/// Small things of the room's own kind grow on its rim, lie about on its floor and hang from its roof.
/// </summary>
sealed class CaveLand : ILand
{
    /// <summary>Rooms whose wall is of this kind are caves.</summary>
    public const string Wall = "rock";

    const float Cell = 68;
    /// <summary>
    /// A cell is wall if floor or pool lies one to three cells below it.
    /// </summary>
    const int WallCells = 3;

    /// <summary>So many cells of the mountain show before it is too dark.</summary>
    const int Visible = 4;
    const string Ink = "#0F204A", Torchlight = "#FFE28A";

    readonly MapDrawing map;
    readonly CellGrid floor, pools;
    readonly RoomFlats flats;
    readonly IReadOnlyList<MapThing> buried;
    readonly string wall, wallShade, earth, earthShade, ore;

    /// <summary>How many cells it is from a cell to the nearest hollow one, by column and row from <see cref="corner"/>.</summary>
    readonly byte[,] depths;
    /// <summary>
    /// The cell that depths[0, 0] stands for. Depth subtracts it before indexing.
    /// </summary>
    readonly SKPointI corner;

    /// <summary>A pool's bank, its surface and the light on it, then with a fourth colour the light that it gives.</summary>
    readonly string[] liquid;

    /// <summary>What hangs from the roof: a word and a colour.</summary>
    readonly string[] hanging;

    /// <summary>
    /// Looked up at first use, so a name without a picture throws while painting, not in the
    /// constructor.
    /// </summary>
    readonly Lazy<Piece[]> growth, litter, afloat;

    /// <summary>Differs from room to room, so that rooms of one plan do not have the same pebbles.</summary>
    readonly int seed;

    /// <summary>
    /// MeasureDepths has to come last, as it needs Area and asks the floor and pool grids through
    /// IsOpen.
    /// </summary>
    public CaveLand(MapDrawing map, Series series, Func<string, Picture?> find)
    {
        (this.map, Area, seed) = (map, ILand.AreaOf(map), int.Parse(map["room"]!, System.Globalization.CultureInfo.InvariantCulture) * 40);
        (floor, pools) = (new(map.Shapes("floor"), map.Cell), new(map.Shapes("pools"), map.Cell));
        flats = new(map, series, find);
        buried = map.Things("rock");
        // The wall needs at least four words and the floor three; the first of each is skipped
        // here. Without a pool text there are three colours and so no light. A missing hanging
        // text becomes a single empty word, which PaintHanging turns away.
        string[] walls = map["wall"]!.Split(' '), floors = map["floor"]!.Split(' ');
        (wall, wallShade, ore, earth, earthShade) = (walls[1], walls[2], walls[3], floors[1], floors[2]);
        (liquid, hanging) = ((map["pool"] ?? $"{wallShade} {wall} {ore}").Split(' '), (map["hanging"] ?? "").Split(' '));
        (growth, litter) = (new(() => Pieces(map["growth"], find)), new(() => Pieces(map["litter"], find)));
        afloat = new(() => Pieces(map["afloat"], find));
        (corner, depths) = MeasureDepths();
    }

    /// <summary>A small picture that the painter puts in many places.</summary>
    /// <param name="Foot">The point by which it stands.</param>
    sealed record Piece(SKPicture Drawing, SKPoint Foot);

    public SKRect Area { get; }

    public void Paint(SKCanvas canvas, SKRect part)
    {
        using var brush = new Brush(canvas);
        // Cells up to two beyond the part are painted as well, because lumps, growth and wide edge
        // lines reach out of their own cells.
        var cells = ILand.CellsOf(SKRect.Inflate(part, 2 * Cell, 2 * Cell), Cell);
        using CellShape hollow = new(IsHollow, cells, Cell), ground = new(IsOpen, cells, Cell), pool = new(pools.HasAt, cells, Cell);

        PaintMountain(brush, cells);
        using (flats.KeepShadeInside(canvas))
        {
            // This colour shows in the gaps between the slabs.
            brush.Fill(hollow.Fill, wallShade);
            Within(brush, hollow, () =>
            {
                Each(cells, (i, j) => PaintWall(brush, i, j));
                // A pass of its own, or the slabs of later cells would cover what hangs here.
                Each(cells, (i, j) => PaintHanging(brush, i, j));
            });
            // Drawn outside the clip, which would cut off the outer half of the line.
            brush.Line(hollow.Edge, 5, Ink);

            // The lighter line covers the middle of the ink and leaves 2.5 of it along the outer
            // side; the fill then hides the inner half.
            brush.Line(ground.Edge, 21, Ink);
            brush.Line(ground.Edge, 16, Mix(earthShade, earth, 0.3f));
            brush.Fill(ground.Fill, earth);
            Within(brush, ground, () =>
            {
                Each(cells, (i, j) => PaintEarth(brush, i, j));
                // The clip keeps the inner half, a band 15 wide. The faint wide line is moved down
                // by 8, so its shade reaches 46 in from an upper edge and 30 from a lower one.
                // Litter follows so that neither covers it.
                brush.Line(ground.Edge, 30, Mix(earthShade, earth, 0.3f));
                brush.Line(ground.Edge, 76, earthShade, 0.25f, lower: 8);
                Each(cells, (i, j) => PaintLitter(brush, i, j));
            });
            Each(cells, (i, j) => PaintRim(brush, i, j));
            // The map's y grows upward, so it is negated; the light sits 14 above the torch's
            // point.
            foreach (var torch in map.Things("wall").Where(thing => thing.Kind == "torch")) PaintGlow(brush, torch.At.X, -torch.At.Y - 14);
            // Pools are handed over as a callback, so flats chooses the moment at which they are
            // painted.
            flats.Paint(brush, part, () =>
            {
                if (!pool.IsEmpty) PaintPools(brush, pool, cells);
            });
        }
        flats.PaintPictures(brush, part, buried);
        Each(cells, (i, j) => PaintGrowth(brush, i, j));
    }

    bool IsOpen(int i, int j) => floor.HasAt(i, j) || pools.HasAt(i, j);

    /// <summary>Whether a cell is floor or pool, or the wall that stands behind them.</summary>
    bool IsHollow(int i, int j) => Depth(i, j) == 0;

    /// <summary>
    /// As an unsigned number a negative index becomes huge, so one comparison tests both ends.
    /// Cells outside the array count as too deep to show.
    /// </summary>
    int Depth(int i, int j) =>
        (uint)(i - corner.X) < depths.GetLength(0) && (uint)(j - corner.Y) < depths.GetLength(1) ? depths[i - corner.X, j - corner.Y] : Visible + 1;

    (SKPointI Corner, byte[,] Depths) MeasureDepths()
    {
        // Widened by the visible depth, so that the rock around the room is measured too.
        var all = ILand.CellsOf(SKRect.Inflate(Area, Visible * Cell, Visible * Cell), Cell);
        var found = new byte[all.Width, all.Height];
        // Hollow cells start at 0 and the rest at 5, which means not reached. Floor in row 10
        // makes rows 7 to 10 of its column hollow.
        for (int i = 0; i < all.Width; i++)
            for (int j = 0; j < all.Height; j++)
                found[i, j] = Enumerable.Range(0, WallCells + 1).Any(below => IsOpen(all.Left + i, all.Top + j + below)) ? (byte)0 : (byte)(Visible + 1);
        // Each pass marks cells beside one of a lower depth. Cells marked in the same pass equal
        // the depth and so do not spread it further: 0 5 5 5 5 5 ends as 0 1 2 3 4 5. Diagonal
        // neighbours do not count. The outermost cells are left out, as they lack a neighbour to
        // look at.
        for (int depth = 1; depth <= Visible; depth++)
            for (int i = 1; i < all.Width - 1; i++)
                for (int j = 1; j < all.Height - 1; j++)
                    if (found[i, j] > depth && (found[i - 1, j] < depth || found[i + 1, j] < depth || found[i, j - 1] < depth || found[i, j + 1] < depth))
                        found[i, j] = (byte)depth;
        return (new(all.Left, all.Top), found);
    }

    /// <summary>Whether something buried shows at a cell, or right beside it.</summary>
    bool IsTaken(int i, int j)
    {
        // Cell 2, 3 has its middle at 170, 238. The margin of 20 also takes in cells whose middle
        // lies just outside the box.
        SKPoint middle = new((i + 0.5f) * Cell, (j + 0.5f) * Cell);
        return buried.Any(thing => SKRect.Inflate(RoomFlats.BoxOf(thing), 20, 20).Contains(middle));
    }

    /// <summary>
    /// Null or empty text gives an empty array, which the painters take to mean that there is
    /// nothing to put.
    /// </summary>
    static Piece[] Pieces(string? names, Func<string, Picture?> find) =>
    [
        .. from name in (names ?? "").Split(',', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            let picture = find("thing/" + name) ?? throw new InvalidDataException($"no picture for {name}")
            select new Piece(Record(picture), picture.Pivot),
    ];

    /// <summary>
    /// Recorded once, then replayed at each place instead of running the picture's own painting
    /// again.
    /// </summary>
    static SKPicture Record(Picture picture)
    {
        using var recorder = new SKPictureRecorder();
        picture.Draw(recorder.BeginRecording(new(0, 0, picture.Width, picture.Height)));
        return recorder.EndRecording();
    }

    /// <summary>
    /// A chance of 0.5 gives 750, which among four pieces picks number 2. The array must not be
    /// empty, as its length is the divisor; callers test that first.
    /// </summary>
    Piece Any(Piece[] pieces, int i, int j, int what) => pieces[(int)((Luck(i, j, what) + 1) * 500) % pieces.Length];

    /// <summary>
    /// The transforms act on the picture in reverse order: its foot goes to 0, 0, then it is scaled
    /// or mirrored, then moved. The foot thus stays at x, y even when turned.
    /// </summary>
    static void Put(Brush brush, Piece piece, float x, float y, float scale, bool turned)
    {
        brush.Canvas.Save();
        brush.Canvas.Translate(x, y);
        brush.Canvas.Scale(turned ? -scale : scale, scale);
        brush.Canvas.Translate(-piece.Foot.X, -piece.Foot.Y);
        brush.Canvas.DrawPicture(piece.Drawing);
        brush.Canvas.Restore();
    }

    /// <summary>
    /// The same cell and number give the same value again, so decisions that should not go together
    /// need different numbers.
    /// </summary>
    float Luck(int i, int j, int what) => CellShape.Chance(i, j, seed + what);

    /// <summary>Paints the rock around the cave, darker with every cell, until it is the night behind all rooms.</summary>
    void PaintMountain(Brush brush, SKRectI cells)
    {
        // The squares close the gaps between the lumps, and overlap by 1 so that no seams show.
        // They need a pass of their own, or they would cover lumps of earlier cells.
        Each(cells, (i, j) =>
        {
            if (Depth(i, j) is not (> 0 and <= Visible)) return;
            // The share of ink rises from 0.71 beside the hollow to 0.98 at depth 4.
            brush.Box(i * Cell - 1, j * Cell - 1, Cell + 2, Cell + 2, Mix(wallShade, Ink, 0.62f + 0.09f * Depth(i, j)));
        });
        Each(cells, (i, j) =>
        {
            if (Depth(i, j) is var depth && depth is 0 or > Visible) return;
            // Odd rows are shifted by half a cell, as in brickwork, so that the lumps do not form
            // a grid.
            float x = (i + (j % 2 == 0 ? 0.25f : 0.75f) + 0.16f * Luck(i, j, 3)) * Cell, y = (j + 0.5f + 0.16f * Luck(i, j, 4)) * Cell;
            float radius = 40 + 11 * Luck(i, j, 0);
            using var lump = Lump(i, j, 1, x, y, radius, 0.78f);
            brush.Fill(lump, Mix(wallShade, Ink, 0.8f), lower: 6);
            brush.Fill(lump, Mix(wallShade, Ink, 0.2f + 0.15f * depth + 0.08f * Luck(i, j, 2)));
            if (depth == Visible) return;
            brush.Stroke(3, "#FFFFFF", 0.14f / depth, x - radius * 0.6f, y - radius * 0.2f, x - radius * 0.3f, y - radius * 0.5f, x + 4, y - radius * 0.56f);
        });
        // Comes after the lumps, which would otherwise cover it. Depth 1 is left out here;
        // PaintGrowth deals with the cells right beside the floor.
        Each(cells, (i, j) =>
        {
            // things at the side of the cave are painted with its rim
            if (growth.Value is { Length: > 0 } pieces && Depth(i, j) is 2 or 3 && Luck(i, j, 5) > 0.72f && !IsTaken(i, j))
                Put(brush, Any(pieces, i, j, 6), (i + 0.5f) * Cell, (j + 0.75f) * Cell, 0.8f, Luck(i, j, 7) > 0);
        });
    }

    /// <summary>Slabs, darker toward the roof, and here and there something that glitters.</summary>
    void PaintWall(Brush brush, int i, int j)
    {
        if (!IsHollow(i, j) || IsOpen(i, j)) return;
        // 1 just above the floor, 3 under the roof. First finds a cell here, because a hollow cell
        // that is not open has an open one at most three below.
        int height = Enumerable.Range(1, WallCells).First(below => IsOpen(i, j + below));
        float x = (i + 0.5f + 0.16f * Luck(i, j, 9)) * Cell, y = (j + 0.5f + 0.16f * Luck(i, j, 10)) * Cell;
        // Before luck is added, the share of shade is 0.14, 0.38 and 0.62 for heights 1, 2 and 3.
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

    /// <summary>Dripstones or ice, roots with leaves, or drops, along the roof.</summary>
    void PaintHanging(Brush brush, int i, int j)
    {
        // Needs exactly two words, and a hollow cell with rock above it.
        if (hanging is not [var kind, var colour] || !IsHollow(i, j) || IsHollow(i, j - 1)) return;
        for (int n = 0; n < 3; n++)
        {
            // The top lies 12 above the cell, where the clip hides it, so the thing seems to come
            // out of the roof.
            float x = (i + 0.17f + 0.33f * n + 0.06f * Luck(i, j, 50 + n)) * Cell, top = j * Cell - 12;
            float length = 46 + 26 * Luck(i, j, 53 + n), half = 8 + length / 9, low = top + length;
            if (kind == "roots")
            {
                brush.Stroke(4, colour, 1, x, top, x + 3, top + length * 0.6f, x - 2, low + 12);
                // Steps of 13 from 22 give 22, 35, 48: even and odd in turn, which puts the leaves
                // on alternate sides.
                for (float leaf = 22; leaf < length + 12; leaf += 13)
                    brush.Oval(x + (leaf % 2 == 0 ? 6 : -5), top + leaf, 7, 4.5f, Mix(colour, "#FFFFFF", 0.12f));
                continue;
            }
            float neck = top + length * 0.5f;
            using var drop = kind == "drops"
                ? Shapes.Polygon(1, x - half, top, x + half, top, x + 6, neck, x + 7, low, x, low + 7, x - 7, low, x - 6, neck)
                : Shapes.Polygon(1, x - half, top, x + half, top, x + 1, low + 10);
            brush.Fill(drop, colour);
            brush.Line(drop, 2.5f, Ink);
            brush.Stroke(3, "#FFFFFF", 0.4f, x - half * 0.4f, top + 14, x - half * 0.2f, neck);
        }
    }

    /// <summary>Pools lie a little below the floor. They are not shaded, as the light plays on them.</summary>
    void PaintPools(Brush brush, CellShape pool, SKRectI cells)
    {
        // With a fourth colour, three faint lines lie on one another, so the light is strongest at
        // the edge. The bank and the fill painted next cover its middle.
        if (liquid is [_, _, _, var light])
            foreach (float width in (ReadOnlySpan<float>)[150, 100, 56]) brush.Line(pool.Edge, width, light, 0.1f);
        brush.Line(pool.Edge, 19, Ink);
        brush.Line(pool.Edge, 14, Mix(earth, earthShade, 0.5f));
        brush.Fill(pool.Fill, liquid[0]);
        Within(brush, pool, () =>
        {
            // The surface is moved down by 17 within the clip, so a strip of the bank's colour
            // stays along the upper edges and the pool looks sunken.
            brush.Fill(pool.Fill, liquid[1], lower: 17);
            brush.Line(pool.Edge, 26, Mix(liquid[1], liquid[2], 0.35f), lower: 17);
            brush.Line(pool.Edge, 4, liquid[2], 0.8f, lower: 17);
            Each(cells, (i, j) =>
            {
                if (!pools.HasAt(i, j)) return;
                float x = (i + 0.5f + 0.2f * Luck(i, j, 60)) * Cell, y = (j + 0.6f + 0.2f * Luck(i, j, 61)) * Cell, wide = 16 + 6 * Luck(i, j, 62);
                brush.Stroke(3.5f, liquid[2], 0.75f, x - wide, y, x - wide * 0.3f, y - 3, x + wide * 0.5f, y);
                brush.Stroke(3, liquid[2], 0.5f, x, y + 13, x + wide, y + 12);
            });
        });
        brush.Line(pool.Edge, 2.5f, Ink);
        Each(cells, (i, j) =>
        {
            // Takes one cell in five of a row, shifted by two columns from row to row: in room 3,
            // row 0 has columns 2, 7 and 12. The cell above must be pool too, which keeps things
            // off the upper bank.
            if (afloat.Value is not { Length: > 0 } pieces || !pools.HasAt(i, j) || !pools.HasAt(i, j - 1) || (i + 2 * j + seed / 40) % 5 != 0) return;
            Put(brush, Any(pieces, i, j, 64), (i + 0.5f) * Cell, (j + 0.45f) * Cell, 1, Luck(i, j, 65) > 0);
        });
    }

    void PaintEarth(Brush brush, int i, int j)
    {
        float luck = Luck(i, j, 1);
        // Middling luck leaves the earth bare; high luck makes a darker patch and low luck a paler
        // one.
        if (Math.Abs(luck) < 0.5f) return;
        using var patch = Lump(i, j, 2, (i + 0.5f) * Cell, (j + 0.5f) * Cell, 44 + 16 * Luck(i, j, 9), 0.62f);
        string colour = luck > 0 ? Mix(earth, earthShade, 0.24f) : Mix(earth, "#FFFFFF", 0.1f);
        brush.Fill(patch, colour);
        // A wide line in the same colour rounds the corners and adds 9 all round.
        brush.Line(patch, 18, colour);
    }

    /// <summary>Grit and cracks. All of it is flat, so that nobody takes it for a stone to break.</summary>
    void PaintLitter(Brush brush, int i, int j)
    {
        float x = (i + 0.5f + 0.3f * Luck(i, j, 10)) * Cell, y = (j + 0.5f + 0.3f * Luck(i, j, 11)) * Cell, turn = Luck(i, j, 12);
        // The first chance is shared by blocks of three by three cells, so litter gathers in
        // groups. Division rounds toward zero, which would make the block around 0 too wide;
        // adding 20 avoids this down to cell -20.
        if (litter.Value is { Length: > 0 } pieces && floor.HasAt(i, j) && Luck((i + 20) / 3, (j + 20) / 3, 17) + Luck(i, j, 14) > 0.35f)
        {
            Put(brush, Any(pieces, i, j, 15), x, y, 0.85f + 0.2f * Luck(i, j, 16), turn > 0);
            return;
        }
        // Between -0.66 and 0.45 the floor stays empty. The case below -0.75 must stand before the
        // one below -0.66, which would take its values.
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
        // Which side the open cell is on; the left one wins if both are open.
        int side = IsOpen(i - 1, j) ? -1 : IsOpen(i + 1, j) ? 1 : 0;
        if (IsOpen(i, j) || side == 0) return;
        for (int n = 0; n < 2; n++)
        {
            // Whatever the radius, the stone's even outline ends 32 from the cell's middle toward
            // the floor, 2 short of the border.
            float radius = 19 + 6 * Luck(i, j, 28 + n), x = (i + 0.5f) * Cell + side * (32 - radius), y = (j + 0.28f + 0.48f * n) * Cell;
            using var boulder = Lump(i, j, 30 + n, x, y, radius, 0.9f);
            brush.Fill(boulder, Mix(wall, wallShade, 0.6f + 0.3f * Luck(i, j, 38 + n)));
            brush.Line(boulder, 2.5f, Ink);
            brush.Oval(x - radius * 0.3f, y - radius * 0.35f, radius * 0.3f, radius * 0.16f, "#FFFFFF", 0.25f);
        }
    }

    /// <summary>What grows on the boulders. It is not shaded either, so it shines out of the dark.</summary>
    void PaintGrowth(Brush brush, int i, int j)
    {
        if (growth.Value is not { Length: > 0 } pieces || IsOpen(i, j) || Luck(i, j, 70) < 0.1f) return;
        int side = IsOpen(i - 1, j) ? -1 : IsOpen(i + 1, j) ? 1 : 0;
        // Cells with floor or pool directly above or below are left out, so growth keeps to the
        // sides.
        if (side == 0 || IsOpen(i, j + 1) || IsOpen(i, j - 1) || IsTaken(i, j)) return;
        float x = (i + 0.5f + 0.12f * side) * Cell, y = (j + 0.8f + 0.12f * Luck(i, j, 72)) * Cell;
        Put(brush, Any(pieces, i, j, 71), x, y, 0.95f + 0.25f * Luck(i, j, 73), side > 0);
    }

    static void PaintGlow(Brush brush, float x, float y) => brush.Glow(x, y, 96, 96, Torchlight, 0.36f);

    /// <summary>A stone's shape with seven uneven corners.</summary>
    SKPath Lump(int i, int j, int what, float x, float y, float radius, float flat)
    {
        const int corners = 7;
        var points = new float[corners * 2];
        for (int n = 0; n < corners; n++)
        {
            // One chance turns the whole stone, and another for each corner changes its reach by
            // up to 16 percent if chances stay within -1 and 1. A flat below 1 presses the stone
            // down.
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

    /// <summary>
    /// Goes row by row from the top, so things in lower rows overlap those behind them. The right
    /// and bottom bounds are not included.
    /// </summary>
    static void Each(SKRectI cells, Action<int, int> paint)
    {
        for (int j = cells.Top; j < cells.Bottom; j++)
            for (int i = cells.Left; i < cells.Right; i++) paint(i, j);
    }
}
