using System.Numerics;
using Game.Save;

namespace Game.World;

/// <summary>A room of the mine. It serves for one floor or for several.</summary>
public sealed class CaveArea : InsideArea
{
    /// <summary>Where a stone may lie.</summary>
    public IReadOnlyList<Vector2> StoneCells => field ??= [.. MakeMap(Drawing, "stones").Cells()];

    /// <summary>Who arrives on a master's floor sees all of him below the quest's strip.</summary>
    public override float LookUp => m_id % 5 == 0 ? 115 : 0;

    /// <summary>Where the number of the floor stands.</summary>
    public Vector2 SignPos => Object.World + Drawing.Things("points").First(point => point.Kind == "floor sign").Foot();
}

/// <summary>The mine: which floor one is on, and what was found during this visit.</summary>
public sealed class CaveManager
{
    public const int CAVE_ID = 1999, MINING_AREA_ID = 2000, MINING_AREA_ID_MAX = 10000, MINING_WARP_ID = 20001, LastFloor = 100;

    const int FirstArea = 2001;

    readonly Dictionary<int, CaveArea> m_areaList;
    CaveArea? m_nowArea;
    int m_floorNum = 1;
    Dictionary<int, int> m_getItemList = [];

    public CaveManager(IEnumerable<CaveArea> areas)
    {
        m_areaList = areas.ToDictionary(area => area.m_id);
        m_nowArea = GetCaveArea(1);
    }

    public CaveArea? nowArea => m_nowArea;
    public int floorNum => m_floorNum;
    public IReadOnlyDictionary<int, int> getItemList => m_getItemList;

    public static bool IsMining(int areaID) => areaID is >= MINING_AREA_ID and < MINING_AREA_ID_MAX;

    public CaveArea? GetArea(int areaID) => m_areaList.GetValueOrDefault(areaID);

    /// <summary>Every fifth floor has an area of its own; the others take turns with the three of their ten.</summary>
    public CaveArea? GetCaveArea(int floorNum) =>
        GetArea(floorNum > LastFloor ? FirstArea
            : floorNum % 5 == 0 ? MINING_AREA_ID + floorNum
            : MINING_AREA_ID + floorNum / 10 % 10 * 10 + floorNum % 10 % 3 + 1);

    /// <summary>Makes the next change into the mine lead to this floor.</summary>
    public void StartMining(int floorNum)
    {
        m_floorNum = floorNum - 1;
        m_nowArea = GetCaveArea(m_floorNum);
        m_getItemList = [];
    }

    public void NextArea()
    {
        if (m_nowArea is not null) m_nowArea.Active = false;
        UserData.Instance.mainData.SetMiningMaxFloor(++m_floorNum);
        m_nowArea = GetCaveArea(m_floorNum);
        if (m_nowArea is not null) m_nowArea.Active = true;
    }

    public void AddResultItem(int itemID, int count) => m_getItemList[itemID] = m_getItemList.GetValueOrDefault(itemID) + count;
}
