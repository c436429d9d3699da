using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>All places of the world. One is current; outdoors the player is also in one of the map's sub-areas.</summary>
public sealed partial class AreaManager : Component
{
    public const int PLAYER_HOUSE = 1001, FRIEND_ISLAND = 1002, FRIEND_HOUSE = 1003, INSIDE_ID = 1001, MYSTERY_OUTSIDE = 10000, MYSTERY_ISLAND = 10001;

    /// <summary>Where every room, islet and cave floor is laid out.</summary>
    public static readonly Vector2 INSIDE_POS = new(0, -20000);

    /// <summary>Far off the map: here scripts park who must not be seen.</summary>
    public static readonly Vector2 ANOTHER_POS = new(0, 30000);

    public static readonly IReadOnlyList<int> INSIDE_FISHING_IDS =
        [10001, 1104, 1117, 1410, 1420, 1421, 1422, 1423, 1424, 1475, 1476, 1477, 1478, 1481, 1482, 1483, 1613, 1704];

    readonly Dictionary<int, AreaBase> m_areaList = [];
    GameManager m_gameManager = null!;
    OutsideArea m_outsideArea = null!;
    int m_nowArea = OutsideArea.OUTSIDE_AREA_ID, m_oldArea = OutsideArea.OUTSIDE_AREA_ID;

    public GameManager gameManager => m_gameManager;

    /// <summary>As it was passed to <see cref="ChangeArea"/>.</summary>
    public int nowAreaID => m_nowArea;
    public int oldAreaID => m_oldArea;
    public bool IsOutSide => m_nowArea == OutsideArea.OUTSIDE_AREA_ID;
    public bool IsPlayerHouse => m_nowArea == PLAYER_HOUSE;
    public bool IsMining => m_nowArea is >= 2000 and < 10000;
    public bool IsFriendHouse => m_nowArea is FRIEND_ISLAND or FRIEND_HOUSE;

    protected override void Awake()
    {
        m_outsideArea = new GameObject("Outside", Object).Add<OutsideArea>();
        foreach (int id in Maps.RoomIDs)
        {
            var room = new GameObject($"Room {id}", Object).Add<InsideArea>();
            room.m_id = id;
            m_areaList[id] = room;
        }
        m_areaList[OutsideArea.OUTSIDE_AREA_ID] = m_outsideArea;
    }

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        m_outsideArea.Init(this);
        foreach (var area in m_areaList.Values) area.Init();
    }

    public AreaBase? GetNowArea() => m_areaList.GetValueOrDefault(m_nowArea);

    public AreaBase? GetArea(int areaID) => m_areaList.GetValueOrDefault(areaID < INSIDE_ID ? OutsideArea.OUTSIDE_AREA_ID : areaID);

    /// <summary>The current area; outdoors the sub-area in which the player is.</summary>
    public int GetNowAreaID() => IsOutSide ? m_outsideArea.nowAreaID : m_nowArea;

    public int GetOutsideAreaID(float x, float y) => m_outsideArea.GetAreaID(x, y);

    public void ChangeArea(int id)
    {
        if (id == 0 || GetNowArea() is not { } old || GetArea(id) is not { } next) return;
        m_oldArea = old.m_id;
        if (!IsOutSide) old.Active = false;
        m_nowArea = id;
        next.Active = true;
    }

    public void AddNPC(int areaID, IPlaced npc) => GetArea(areaID)?.AddNpc(npc);

    public void ChangeFishAreaJudge(bool flag) => GetNowArea()?.ChangeFishAreaJudge(flag);

    public void _update() => GetNowArea()?._update();

    public int GetTileSize() => GetNowArea()?.GetTileSize() ?? 16;

    public TileTag GetAreaTileTag(float x, float y) => GetNowArea()?.GetAreaTag(x, y) ?? TileTag.SEA;

    public Vector2 GetAreaTilePos(float x, float y) => GetNowArea()?.GetAreaPos(x, y) ?? default;

    public bool GetInsideFishingFlag(int id) => INSIDE_FISHING_IDS.Contains(id) || IsMysteryIsland();

    public bool IsMysteryIsland() => GameMasterData.Instance.MysteryIslandData.Records.Values.Any(island => island.areaID == m_nowArea);
}
