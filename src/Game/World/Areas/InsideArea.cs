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

    Tilemap? floor;
    bool isInPlace, isFurnished;

    protected MapDrawing Drawing => Maps.Room(m_id);

    protected Tilemap m_floorMap => floor ??= MakeMap(Drawing, "floor");

    /// <summary>What its ground is painted from.</summary>
    protected virtual string GroundName => $"{m_id}";

    public override void Init()
    {
        Object.World = AreaManager.INSIDE_POS;
        Active = false;
        isInPlace = true;
    }

    public override int GetTileSize() => TILE_SIZE;

    public override TileTag GetAreaTag(float x, float y) => m_floorMap.Has(new(x, y)) ? TileTag.BASE : TileTag.SEA;

    public override Vector2 GetAreaPos(float x, float y) => m_floorMap.Centre(new(x, y));

    protected override void OnEnable()
    {
        if (!isInPlace || isFurnished) return;
        isFurnished = true;
        Furnish();
    }

    /// <summary>When it shows for the first time.</summary>
    protected virtual void Furnish() => MakeThings().PutAll();

    internal RoomThings MakeThings() => new(Object, Drawing, GroundName);
}
