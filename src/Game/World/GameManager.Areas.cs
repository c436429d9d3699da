using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>Warps and changes of area.</summary>
public sealed partial class GameManager : Component
{
    [Wired] public AreaManager m_areaManager;

    /// <summary>Where the player stood before the visit to a friend.</summary>
    public Vector2 m_lastPlayerPos;
    public int m_lastPlayerArea = OutsideArea.OUTSIDE_AREA_ID;

    readonly int m_lastIslandID = -1;

    /// <summary>Changes the area at once, with all that the player and the fights need for it.</summary>
    public void ChangeArea(int areaID)
    {
        m_areaManager.ChangeArea(areaID);
        m_player.SetMiningMode(IsMining);
    }

    public Vector2 GetLastPlayerPos() => m_lastPlayerPos;
    public int GetLastPlayerArea() => m_lastPlayerArea;
    public int GetLastIslandID() => m_lastIslandID;

    public bool IsMysteryIsland() => m_areaManager.IsMysteryIsland();

    public void PlayAreaBGM(float fadeSec) => m_areaManager.PlayAreaBGM(fadeSec);
    public int GetOutsideAreaID(Vector2 pos) => m_areaManager.GetOutsideAreaID(pos.X, pos.Y);
    public Vector2 GetInsideAreaPos(int areaID) => m_areaManager.GetInsideAreaPos(areaID);
    public void AddNPC(int areaID, IPlaced npc) => m_areaManager.AddNPC(areaID, npc);
    public TileTag GetAreaTileTag(float x, float y) => m_areaManager.GetAreaTileTag(x, y);
    public Vector2 GetAreaTilePos(float x, float y) => m_areaManager.GetAreaTilePos(x, y);
    public void MoveableBridgeSetActive(bool isActive) => m_areaManager.MoveableBridgeSetActive(isActive);
    public void ChangeFishAreaJudge(bool flag) => m_areaManager.ChangeFishAreaJudge(flag);
    public void SetHouseExterior() => m_areaManager.SetExterior();
}
