using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>Makes the places for furniture that a house's drawing marks with "data-slot".</summary>
sealed class FurnitureSlots
{
    readonly RoomThings things;
    readonly GameObject room;
    readonly MapDrawing drawing;

    public FurnitureSlots(RoomThings things, GameObject room, MapDrawing drawing)
    {
        (this.things, this.room, this.drawing) = (things, room, drawing);
        Spaces = [.. UserSystemData.SlotsOfSpace.Select((count, space) => (IReadOnlyList<Furniture>)[.. Enumerable.Range(0, count).Select(slot => Make(space, slot))])];
    }

    public IReadOnlyList<IReadOnlyList<Furniture>> Spaces { get; }

    Furniture Make(int space, int slot)
    {
        var o = new GameObject($"Furniture {space} {slot}", things.Look);
        if (slot == 0 && space < 2) return MakeCover(o, isWall: space == 0);
        var furniture = o.Add<Furniture>();
        foreach (string layer in (string[])["wall", "mats", "things"])
            foreach (var thing in drawing.Things(layer).Where(thing => thing["slot"] == $"{space} {slot}")) Put(furniture, thing, layer);
        return furniture;
    }

    void Put(Furniture furniture, MapThing thing, string layer)
    {
        var image = new GameObject(thing.Kind, furniture.Object) { Local = thing.At }.Add<Image>();
        furniture.m_spriteList.Add(image);
        if (layer != "things")
        {
            image.Order = layer == "wall" ? 3 : 2;      // over the covers of wall and floor
            return;
        }
        float up = thing.Float("up") * drawing.Cell;
        image.Object.Local = thing.Foot() + new Vector2(0, up);
        var sort = image.Object.Add<Sort>();
        (sort.Layer, sort.Foot) = (MapLayer.PLAYER, up > 0 ? -up - 0.5f : 0);
        if (thing["solid"] is { } size) furniture.m_collider = things.Block(thing, size);
    }

    /// <summary>Tiles all over the floor, or on the wall above it.</summary>
    Furniture MakeCover(GameObject o, bool isWall)
    {
        var cells = new CellGrid(drawing.Shapes("floor"), drawing.Cell);
        var low = new Vector2(cells.Left, cells.Low + (isWall ? cells.Height : 0)) * drawing.Cell;
        var image = new GameObject(isWall ? "Wall" : "Floor", o) { Pivot = Vector2.Zero, Local = low, Size = new Vector2(cells.Width, isWall ? InsideArea.WALL_CELLS : cells.Height) * drawing.Cell }.Add<Image>();
        (image.Tiled, image.Order) = (true, 1);
        var cover = o.Add<FurnitureCover>();
        cover.m_spriteList.Add(image);
        return cover;
    }
}
