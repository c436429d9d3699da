using System.Globalization;
using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>Puts up a room from its drawing: the painted ground, what stands on it, and what blocks the way.</summary>
sealed class RoomThings
{
    /// <summary>Kinds of furniture that join sideways, and repeat once for each cell.</summary>
    static readonly HashSet<string> joined =
        ["kitchen", "sink", "counter", "showcase", "benchSoft", "locker", "curtain", "fenceWood", "fenceRope", "fenceStone", "hedge"];

    /// <summary>So much of what lies round a room shows at most, when it is smaller than the view.</summary>
    const float AroundRoom = 7 * InsideArea.TILE_SIZE;

    readonly GameObject room;
    readonly MapDrawing drawing;

    /// <param name="ground">The name under which its ground is painted.</param>
    public RoomThings(GameObject room, MapDrawing drawing, string ground)
    {
        (this.room, this.drawing) = (room, drawing);
        Look = new("Look", room) { Local = new(0, -MapLayer.SOLES) };
        bool isIslet = drawing["ground"] == "shore", isOpen = isIslet || drawing["back"] is not null;
        var seen = drawing.View.Grow(isOpen ? OutsideArea.SeaAround : AroundRoom);
        Look.Add<Ground>().Init(ground, seen);
        CellGrid floor = new(drawing.Shapes("floor"), drawing.Cell), sand = new(drawing.Shapes("sand"), drawing.Cell);
        if (isIslet) Look.Add<Ripples>().IsOpen = at => seen.Contains(at) && !Has(floor, at) && !Has(sand, at);
        if (drawing["bath"] is not null)
            Wade([.. drawing.Shapes("floor").Where(shape => shape["look"]?.StartsWith("bath", StringComparison.Ordinal) == true)], "waded");
        else if (!isOpen) Wade(drawing.Shapes("water"), "waded-in-a-basin");      // nobody walks there, but who follows the player cuts corners
        Scenery = Look.Add<Scenery>();
    }

    void Wade(IReadOnlyList<MapShape> waters, string surface)
    {
        if (waters.Count == 0) return;
        CellGrid water = new(waters, drawing.Cell);
        var wading = Look.Add<Wading>();
        (wading.IsWater, wading.Surface) = (at => Has(water, at), surface);
    }

    bool Has(CellGrid cells, Vector2 at) => cells.Has((int)MathF.Floor(at.X / drawing.Cell), (int)MathF.Floor(at.Y / drawing.Cell));

    /// <summary>The parent of all that is seen of the room.</summary>
    public GameObject Look { get; }

    public Scenery Scenery { get; }

    /// <summary>Things and solids. What the player chooses has a slot, and is left to the house.</summary>
    public void PutAll(Func<MapThing, bool>? except = null)
    {
        foreach (var thing in drawing.Things("things"))
        {
            if (thing["slot"] is not null || except?.Invoke(thing) == true) continue;
            Stand(thing);
            if (thing["solid"] is { } size) Block(thing, size);
        }
        foreach (var builtIn in drawing.Things("wall"))
            if (builtIn["solid"] is { } size) Block(builtIn, size);
    }

    /// <summary>The part of a thing that blocks: in the middle of its width, along its lower edge.</summary>
    public GameObject Block(MapThing thing, string size)
    {
        float[] cells = [.. size.Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];
        var solid = new Vector2(cells[0], cells[1]) * drawing.Cell;
        var o = new GameObject(thing.Kind, room) { Size = solid, Pivot = new(0.5f, 0), Local = thing.Foot() };
        o.Add<Box>();
        return o;
    }

    public string PictureOf(string kind, string? look) => $"thing/{kind}{(look is null ? "" : " " + look)} | {drawing["look"]}";

    /// <summary>A row of swells, as wide as the drawing has it.</summary>
    public GameObject AddWave(string id)
    {
        var thing = drawing.Things("points").First(point => point.Kind == "wave" && point["id"] == id);
        var wave = new GameObject("Wave", Look);
        for (float x = 0, row = 0; x < thing.Size.X; x += 260, row++)
        {
            var crest = new GameObject("Crest", wave) { Local = new(x, thing.At.Y + (row % 3 - 1) * 60) }.Add<Image>();
            (crest.Sprite, crest.Order) = (Content.Sprite("swell"), 1);
        }
        return wave;
    }

    void Stand(MapThing thing)
    {
        int times = joined.Contains(thing.Kind) ? Math.Max(1, (int)MathF.Round(thing.Size.X / drawing.Cell)) : 1;
        float width = thing.Size.X / times, up = thing.Float("up") * drawing.Cell;
        for (int i = 0; i < times; i++)
            Scenery.Add(PictureOf(thing.Kind, thing["look"]), thing.Foot() + new Vector2((i + 0.5f) * width - thing.Size.X / 2, 0),
                width, up, thing["turn"] is not null, isFlat: thing.Kind == "cushion" && up == 0);     // one sits on it
    }
}
