/*
 * Fills the surroundings of a room before the room itself is painted over them. Paint chooses from
 * the entries "garden", "roof" and "back" of the drawing, and falls back on masonry if all three
 * are absent. Blocks, roof tiles, tufts and bushes are numbered from the origin of the map and not
 * from the part, so parts painted separately fit together. Their variation comes from
 * CellShape.Chance with those same numbers.
 */
using Engine;
using SkiaSharp;

namespace Art;

/// <summary>What one sees around a house that is cut open: its roof above the back wall, its garden before the door; else masonry.</summary>
/// <param name="frame">The colour of the room's frame.</param>
sealed class RoomOutside(MapDrawing map, CellGrid floor, string frame)
{
    const float Cell = 68, WallHeight = 3 * Cell, TileWidth = 44, TileHeight = 30, BushEvery = 62;
    const string Ink = "#0F204A", White = "#FFFFFF", Stone = "#E4DCC8";

    static readonly string[] Petals = [White, "#FFD95A", "#F9A8BE"];

    /// <summary>
    /// Paints garden and roof. A room without a garden lies upstairs, and has the roof all round it. One without either lies deep
    /// inside its building.
    /// </summary>
    public void Paint(Brush brush, SKRect part)
    {
        // The grid's Low counts upwards while the canvas runs down, so signs turn: Low 0 and
        // Height 5 put the front at 0 and the top of the back wall at -340 - 204 = -544.
        float top = -(floor.Low + floor.Height) * Cell - WallHeight, bottom = -floor.Low * Cell;
        // The garden fills the whole part, so it has to come before the roof.
        if (map["garden"] is { } grass) PaintGarden(brush, part, grass, bottom);
        // With a garden the roof ends at the top of the back wall. Without one its eaves are put
        // below the part, so that tiles cover all of it.
        if (map["roof"] is { } tiles) PaintRoof(brush, part, tiles, map["garden"] is null ? part.Bottom + TileHeight : top);
        // A drawing with a backdrop gets no masonry, which would hide what is already painted
        // there.
        if ((map["garden"] ?? map["roof"] ?? map["back"]) is null) PaintMasonry(brush, part);
    }

    /// <summary>Large blocks in the shade, darker than any room.</summary>
    void PaintMasonry(Brush brush, SKRect part)
    {
        const float width = 112, height = 58, joint = 4;
        string stone = Colours.Mix(frame, Ink, 0.66f);
        // The darkest tone goes beneath everything and remains visible as the joints.
        brush.Box(part.Left - 1, part.Top - 1, part.Width + 2, part.Height + 2, Colours.Mix(frame, Ink, 0.84f));
        for (int row = (int)MathF.Floor(part.Top / height); row * height < part.Bottom; row++)
            for (int n = (int)MathF.Floor(part.Left / width) - 1; n * width < part.Right; n++)
            {
                // Odd rows move half a block to the right, which is why the columns start one
                // early; otherwise a gap would open at the left edge.
                float x = (n + (row & 1) * 0.5f) * width, y = row * height, luck = CellShape.Chance(n, row, 37);
                brush.Box(x + joint / 2, y + joint / 2, width - joint, height - joint, Colours.Mix(stone, Ink, 0.12f + 0.12f * luck), round: 9);
                brush.Stroke(2.5f, White, 0.07f, x + 13, y + 10, x + 30 + 16 * luck, y + 10);
            }
    }

    static void PaintRoof(Brush brush, SKRect part, string colour, float eaves)
    {
        // Tiles hang at most 18 below the eaves, so a roof that ends more than one row above the
        // part cannot show in it.
        if (eaves < part.Top - TileHeight) return;
        string gap = Colours.Mix(colour, Ink, 0.5f);
        brush.Box(part.Left - 1, part.Top - 1, part.Width + 2, Math.Min(eaves, part.Bottom) - part.Top + 2, gap);
        // Runs from the eaves upwards, because each row has to lap over the one below: rows are 30
        // apart and the tiles 48 long. The other direction would turn the laps round.
        for (int row = (int)MathF.Floor(Math.Min(eaves, part.Bottom + TileHeight) / TileHeight); (row + 2) * TileHeight > part.Top; row--)
            for (int n = (int)MathF.Floor(part.Left / TileWidth) - 1; n * TileWidth < part.Right; n++)
            {
                float x = (n + (row & 1) * 0.5f) * TileWidth, y = (row - 1) * TileHeight;
                brush.Box(x, y, TileWidth, TileHeight + 18, gap, round: 15);
                brush.Box(x + 1.2f, y, TileWidth - 2.4f, TileHeight + 14, Colours.Mix(colour, Ink, 0.1f + 0.09f * CellShape.Chance(n, row, 31)), round: 14);
                brush.Stroke(2.5f, White, 0.16f, x + 9, y + 23, x + 9, y + 32);
            }
    }

    void PaintGarden(Brush brush, SKRect part, string grass, float front)
    {
        string leaves = Colours.Mix(grass, "#1E6B52", 0.45f);
        brush.Box(part.Left - 1, part.Top - 1, part.Width + 2, part.Height + 2, grass);
        var cells = ILand.CellsOf(part, Cell);
        for (int j = cells.Top; j < cells.Bottom; j++)
            for (int i = cells.Left; i < cells.Right; i++)
            {
                // One tuft per cell, between 0.1 and 0.9 of its width and height, so that no grid
                // shows.
                float x = (i + 0.5f + 0.4f * CellShape.Chance(i, j, 32)) * Cell, y = (j + 0.5f + 0.4f * CellShape.Chance(i, j, 33)) * Cell;
                brush.Stroke(2.5f, leaves, 0.6f, x - 6, y - 7, x - 2, y, x, y - 10, x + 2, y, x + 7, y - 6);
            }
        float[] doors = [.. map.Things("mats").Where(thing => thing.Kind == "doorway").Select(door => door.At.X)];
        foreach (float door in doors)
            for (int step = 0; step < 4; step++)
            {
                // Four stepping stones lead from each door, 38 to 179 in front of the room, and
                // get narrower with distance.
                float x = door + 9 * CellShape.Chance(step, 0, 34), y = front + 38 + step * 47;
                brush.Oval(x, y + 4, 47 - step * 3, 19, leaves);
                brush.Oval(x, y, 45 - step * 3, 18, Colours.Mix(Stone, grass, 0.25f));
            }
        // Bushes line the whole width of the floor but keep 90 from the middle of each door. A
        // door at 310 drops bushes 4, 5 and 6, while 3 and 7 are 124 away and stay. Without doors
        // none is dropped.
        for (int n = (int)MathF.Floor(floor.Left * Cell / BushEvery); n * BushEvery <= (floor.Left + floor.Width) * Cell; n++)
            if (Array.TrueForAll(doors, door => Math.Abs(door - n * BushEvery) > 90)) PaintBush(brush, n, front + 48, leaves);
    }

    static void PaintBush(Brush brush, int n, float y, string leaves)
    {
        float x = n * BushEvery, size = 30 + 6 * CellShape.Chance(n, 0, 35);
        brush.Oval(x + 6, y + size * 0.8f, size * 1.5f, size * 0.45f, Ink, 0.16f);
        // Ink, shadow and leaves each paint all three lobes before the next begins; lobe by lobe,
        // outlines would cross the bush. The last layer is smaller and moved up and left, which
        // leaves the shadow at the lower right.
        foreach (var (grow, lift, colour) in (ReadOnlySpan<(float, float, string)>)[(2.5f, 0, Ink), (0, 0, Colours.Mix(leaves, Ink, 0.2f)), (-4, 3, leaves)])
            for (int lobe = -1; lobe <= 1; lobe++)
            {
                // The side lobes are 0.7 as large as the middle one, while the outline adds the
                // same 2.5 to each.
                float radius = size * (lobe == 0 ? 1 : 0.7f) + grow;
                brush.Oval(x + lobe * size * 0.7f - lift, y + Math.Abs(lobe) * size * 0.28f - lift, radius, radius, colour);
            }
        for (int flower = 0; flower < 4; flower++)
        {
            float left = x + (flower - 1.7f) * size * 0.5f, top = y + size * 0.55f * CellShape.Chance(n, flower, 36);
            // All flowers of a bush share a colour. Bushes left of the origin have negative
            // numbers, whose remainder would be no valid index without Abs: -4 gives 1.
            brush.Oval(left, top, 5, 5, Colours.Mix(Petals[Math.Abs(n) % Petals.Length], leaves, 0.15f));
            brush.Oval(left, top, 1.8f, 1.8f, "#E8A31C");
        }
    }
}
