using System.Globalization;
using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>The outdoor island map. It knows in which of its numbered sub-areas the player is.</summary>
public sealed class OutsideArea : AreaBase
{
    public const int OUTSIDE_AREA_ID = -1, TILE_SIZE = 64;

    Tilemap m_baseMap = null!, m_sandMap = null!, m_otherMap = null!, m_ladderMap = null!, m_bridgeMap = null!, m_areaMap = null!;
    AreaManager m_areaManager = null!;
    int m_nowAreaID = -1;

    public int nowAreaID
    {
        get
        {
            UpdateAreaID();
            return m_nowAreaID;
        }
    }

    protected override void Awake()
    {
        m_id = OUTSIDE_AREA_ID;
        var island = Maps.Island;
        (m_baseMap, m_sandMap, m_otherMap) = (MakeMap(island, "land"), MakeMap(island, "sand"), MakeMap(island, "other"));
        (m_ladderMap, m_bridgeMap, m_areaMap) = (MakeMap(island, "ladder"), MakeMap(island, "bridge"), MakeMap(island, "areas"));
    }

    public void Init(AreaManager areaManager) => m_areaManager = areaManager;

    public override int GetTileSize() => TILE_SIZE;

    public override TileTag GetAreaTag(float x, float y)
    {
        var at = new Vector2(x, y);
        if (m_bridgeMap.Has(at)) return TileTag.BASE;
        if (m_baseMap.Has(at) || m_otherMap.Has(at)) return TileTag.BASE;
        return m_ladderMap.Has(at) || m_sandMap.Has(at) ? TileTag.SAND : TileTag.SEA;
    }

    public override Vector2 GetAreaPos(float x, float y) => m_baseMap.Centre(new(x, y));

    /// <summary>The sub-area at a place, 0 where there is none.</summary>
    public int GetAreaID(float x, float y) => int.TryParse(m_areaMap.Name(new(x, y)), NumberStyles.None, CultureInfo.InvariantCulture, out int id) ? id : 0;

    public override void _update() => UpdateAreaID();

    public void UpdateAreaID() { }
}
