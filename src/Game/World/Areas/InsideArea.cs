using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>A room. All rooms lie at the same place; only the one in which the player is shows.</summary>
public class InsideArea : AreaBase
{
    public const int TILE_SIZE = 68;

    protected Tilemap m_floorMap { get; private set; } = null!;

    protected MapDrawing Drawing => Maps.Room(m_id);

    public override void Init()
    {
        m_floorMap = MakeMap(Drawing, "floor");
        Object.World = AreaManager.INSIDE_POS;
        Object.Active = false;
    }

    public override int GetTileSize() => TILE_SIZE;

    public override TileTag GetAreaTag(float x, float y) => m_floorMap.Has(new(x, y)) ? TileTag.BASE : TileTag.SEA;

    public override Vector2 GetAreaPos(float x, float y) => m_floorMap.Centre(new(x, y));
}
