using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>The places for furniture that a house's drawing marks with "data-slot": seven spaces, each with its slots.</summary>
public sealed class FurnitureSlots
{
    readonly GameObject look;
    readonly MapDrawing drawing;
    readonly Func<MapThing, string, GameObject>? block;
    readonly Furniture[][] spaces;

    /// <param name="look">They stand below it, as the drawing has them.</param>
    /// <param name="block">Makes the solid of a piece; none in a house that is only looked at.</param>
    public FurnitureSlots(GameObject look, MapDrawing drawing, Func<MapThing, string, GameObject>? block = null)
    {
        (this.look, this.drawing, this.block) = (look, drawing, block);
        spaces = [.. UserSystemData.SlotsOfSpace.Select((count, space) => Enumerable.Range(0, count).Select(slot => Make(space, slot)).ToArray())];
        foreach (var furniture in spaces.SelectMany(space => space)) furniture.Init();
    }

    public Furniture this[int space, int slot] => spaces[space][slot];

    /// <param name="itemOf">Asked for each space and slot, in their order.</param>
    public void ShowAll(Func<int, int, int> itemOf)
    {
        foreach (var (space, slot) in All) this[space, slot].SetItem(itemOf(space, slot));
    }

    /// <summary>Stores what is shown as the player's own furniture.</summary>
    public void SaveItem()
    {
        var user = UserData.Instance;
        int changes = All.Count(at => user.systemData.SetHousingItemID(at.Space, at.Slot, this[at.Space, at.Slot].itemID));
        if (changes > 0) user.achieveData.AddAchieveCount(AchieveType.HOUSE_MOYOUGAE, 1);
    }

    IEnumerable<(int Space, int Slot)> All => spaces.SelectMany((slots, space) => slots.Select((_, slot) => (space, slot)));

    Furniture Make(int space, int slot)
    {
        var o = new GameObject($"Furniture {space} {slot}", look);
        if (slot == 0 && space < 2) return MakeCover(o, isWall: space == 0);
        var furniture = o.Add<Furniture>();
        foreach (string layer in (string[])["wall", "mats", "things"])
            foreach (var thing in drawing.Things(layer).Where(thing => thing["slot"] == $"{space} {slot}")) Put(furniture, thing, layer);
        return furniture;
    }

    void Put(Furniture furniture, MapThing thing, string layer)
    {
        var image = new GameObject(thing.Kind, furniture.Object) { Local = layer == "mats" ? thing.At : thing.Foot() }.Add<Image>();
        furniture.m_spriteList.Add(image);
        if (layer != "things")
        {
            image.Order = layer == "wall" ? 3 : 2;      // over the covers of wall and floor
            return;
        }
        furniture.Stands = true;
        float up = thing.Float("up") * drawing.Cell;
        image.Object.Local = thing.Foot() + new Vector2(0, up);
        var sort = image.Object.Add<Sort>();
        (sort.Layer, sort.Foot) = (MapLayer.PLAYER, up > 0 ? -up - 0.5f : 0);
        if (thing["solid"] is { } size) furniture.m_collider = block?.Invoke(thing, size);
    }

    /// <summary>Tiles all over the floor, or on the wall above it.</summary>
    Furniture MakeCover(GameObject o, bool isWall)
    {
        var cells = new CellGrid(drawing.Shapes("floor"), drawing.Cell);
        var low = new Vector2(cells.Left, cells.Low + (isWall ? cells.Height : 0)) * drawing.Cell;
        var size = new Vector2(cells.Width, isWall ? InsideArea.WallCells : cells.Height) * drawing.Cell;
        var image = new GameObject(isWall ? "Wall" : "Floor", o) { Pivot = Vector2.Zero, Local = low, Size = size }.Add<Image>();
        (image.Tiled, image.Order) = (true, 1);
        var cover = o.Add<FurnitureCover>();
        cover.m_spriteList.Add(image);
        return cover;
    }
}
