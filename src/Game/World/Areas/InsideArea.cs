using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>
/// A room. All rooms lie at the same place; only the one in which the player is shows. Its touch points are there from
/// the start, since others look for them; what stands in it is put up when it first shows.
/// </summary>
public class InsideArea : AreaBase
{
    public const int TILE_SIZE = 68;

    /// <summary>Height of the wall behind a floor.</summary>
    public const int WallCells = 3;

    Tilemap? floor;
    Rect? frame;
    bool isInPlace, isFurnished;

    protected MapDrawing Drawing => Maps.Room(m_id);

    protected Tilemap m_floorMap => floor ??= MakeMap(Drawing, "floor");

    /// <summary>The name of the drawing from which the room's ground is painted.</summary>
    protected virtual string GroundName => $"{m_id}";

    public override void Init()
    {
        Object.World = AreaManager.INSIDE_POS;
        Active = false;
        isInPlace = true;
    }

    public override int GetTileSize() => TILE_SIZE;

    /// <summary>The room with its walls; null for islets and decks, which have none.</summary>
    public override Rect? Frame => Drawing["ground"] is null && (Drawing["back"] is null || Drawing["wall"] != "none") ? frame ??= MeasureFrame() : null;

    public override TileTag GetAreaTag(float x, float y) => m_floorMap.Has(new(x, y)) ? TileTag.BASE : TileTag.SEA;

    public override Vector2 GetAreaPos(float x, float y) => m_floorMap.Centre(new(x, y));

    Rect MeasureFrame()
    {
        var cells = new CellGrid([.. Drawing.Shapes("floor"), .. Drawing.Shapes("water"), .. Drawing.Shapes("sand")], TILE_SIZE);
        var low = AreaManager.INSIDE_POS - new Vector2(0, MapLayer.SOLES) + new Vector2(cells.Left, cells.Low) * TILE_SIZE;
        return new(low, low + new Vector2(cells.Width, cells.Height + WallCells) * TILE_SIZE);
    }

    protected override void OnEnable()
    {
        if (!isInPlace || isFurnished) return;
        isFurnished = true;
        Furnish();
    }

    /// <summary>Puts up the room's things when it shows for the first time.</summary>
    protected virtual void Furnish() => MakeThings().PutAll();

    internal RoomThings MakeThings() => new(Object, Drawing, GroundName);
}
