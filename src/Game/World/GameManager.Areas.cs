using System.Numerics;
using Engine;
using Game.Event;
using Game.Save;

namespace Game.World;

/// <summary>Warps and changes of area.</summary>
public sealed partial class GameManager : Component
{
    /// <summary>The quay at which the trip boats lie.</summary>
    static readonly Vector2 port = new(-4885.3f, -5292.3f);

    [Wired] public AreaManager m_areaManager;

    /// <summary>Where the player stood before the visit to a friend.</summary>
    public Vector2 m_lastPlayerPos;
    public int m_lastPlayerArea = OutsideArea.OUTSIDE_AREA_ID;

    int m_lastIslandID = -1;

    /// <summary>Changes the area at once, with all that the player and the fights need for it.</summary>
    public void ChangeArea(int areaID)
    {
        if (IsOutSide && areaID != OutsideArea.OUTSIDE_AREA_ID) m_eventManager.touchEventManager.lostItems.CheckLostItem();
        bool wasMining = IsMining;
        m_areaManager.ChangeArea(areaID);
        m_player.SetMiningMode(IsMining);
        if (m_areaManager.GetNowArea() is CaveArea floor) m_battleManager.MineFloor.FloorInit(floor, caveFloorNum);
        else if (wasMining) m_battleManager.MineFloor.MiningExit();
        if (wasMining == IsMining) return;
        SetActionsSwitchStatus();
        mainScene.SetFriendHomeUIActive(IsFriendHome, false);       // there is no phone down there
    }

    /// <summary>A warp outside of events. It leaves event mode alone when an event has begun meanwhile.</summary>
    public IEnumerator<Wait> StartWarp(Vector2 targetPos, int areaID, Direction direction, Action? warpAction = null)
    {
        while (IsEvent || IsReadyEvent()) yield return Wait.Step;
        SetEventMode(true);
        yield return Run(Warp(targetPos, areaID, direction, warpAction));
        if (!IsEvent && !IsReadyEvent()) SetEventMode(false);
    }

    /// <summary>A warp that is an event of its own.</summary>
    public IEnumerator<Wait> StartWarpEvent(Vector2 targetPos, int areaID, Direction direction, Action? warpAction = null)
    {
        yield return Run(Warp(targetPos, areaID, direction, warpAction));
        Run(EventEnd());
    }

    IEnumerator<Wait> Warp(Vector2 targetPos, int areaID, Direction direction, Action? warpAction)
    {
        yield return FadeOut(FADE_FRONT, 0.5f);
        Arrive(m_player, targetPos, direction);
        if (!pig.isNpcMode) Arrive(pig, targetPos, direction);
        int from = nowAreaID;
        ChangeArea(areaID);
        m_player.MoveAnime(true);
        m_player.MoveAnime(false);
        if (areaID == OutsideArea.OUTSIDE_AREA_ID && from is not (AreaManager.FRIEND_ISLAND or AreaManager.FRIEND_HOUSE))
            UserData.Instance.systemData.SetStartPos(targetPos.X, targetPos.Y);
        warpAction?.Invoke();
        mainScene.SetFriendHomeUIActive(IsFriendHome, false);
        yield return Run(CaretaPreviousStateOff(m_virtualCamera));
        yield return 0.2f;
        yield return Content.Painted;
        yield return FadeIn(FADE_FRONT, 0.5f);
        SetActionsSwitchStatus();
    }

    static void Arrive(Character who, Vector2 at, Direction direction)
    {
        who.SetPos(at);
        who.SetDirection(direction);
    }

    public void GoFriendHome()
    {
        if (!IsFriendHome) (m_lastPlayerPos, m_lastPlayerArea) = (m_player.GetPos(), nowAreaID);
        Run(StartWarp(AreaManager.INSIDE_POS - new Vector2(0, 200), AreaManager.FRIEND_ISLAND, Direction.UP, m_areaManager.FriendHouseReset));
    }

    public void OutFriendHome() => Run(StartWarp(m_lastPlayerPos, m_lastPlayerArea, Direction.DOWN));

    public Vector2 GetLastPlayerPos() => m_lastPlayerPos;
    public int GetLastPlayerArea() => m_lastPlayerArea;
    public int GetLastIslandID() => m_lastIslandID;

    public void BackPortFromIsland(Action? act) => Run(StartWarp(port, OutsideArea.OUTSIDE_AREA_ID, Direction.RIGHT, act));

    /// <summary>Takes the player back to the port, as an event of its own.</summary>
    public void BackPortEvent() => Run(StartWarpEvent(port, OutsideArea.OUTSIDE_AREA_ID, Direction.RIGHT));

    /// <summary>A trip without its scene on the pier. Nobody walks meanwhile.</summary>
    public IEnumerator<Wait> StartGoIsland()
    {
        while (IsEvent || IsReadyEvent()) yield return Wait.Step;
        SetEventMode(true);
        yield return Run(GoIsland());
        SetEventMode(false);
    }

    /// <summary>To the island that the player has selected; part of the event or window that asks for it.</summary>
    public IEnumerator<Wait> GoIsland()
    {
        yield return FadeOut(FADE_FRONT, 1);
        m_player.SetActive(true);
        pig.SetActive(true);
        if (GameMasterData.Instance.MysteryIslandData.GetIslandData(UserData.Instance.islandData.m_islandState.selectID) is { } island)
        {
            m_lastIslandID = island.id;
            ChangeArea(island.areaID);
            FishIslandSpawnerReset();
        }
        SetDefaultEventPosition(AreaManager.INSIDE_POS - new Vector2(0, 350), Direction.UP, 0, 68);
        m_virtualCamera.Snap();
        m_eventCameraNear.Snap();
        yield return 1f;
        yield return Content.Painted;
        yield return FadeIn(FADE_FRONT, 1);
    }

    public bool IsMysteryIsland() => m_areaManager.IsMysteryIsland();

    /// <summary>Shows the house as it is furnished now; whoever stands in it finds himself at the door.</summary>
    public void PlayerHouseReset()
    {
        m_areaManager.PlayerHouseReset();
        if (m_areaManager.IsPlayerHouse && m_eventManager.GetWarpEvent(PlayerHouse.FrontDoor + 1) is { area: not null } door)
            Run(StartWarp(door.GetPos(), door.areaID, Direction.DOWN));
    }

    public void PlayAreaBGM(float fadeSec) => m_areaManager.PlayAreaBGM(fadeSec);
    public int GetOutsideAreaID(Vector2 pos) => m_areaManager.GetOutsideAreaID(pos.X, pos.Y);
    public Vector2 GetInsideAreaPos(int areaID) => m_areaManager.GetInsideAreaPos(areaID);
    public void AddNPC(int areaID, IPlaced npc) => m_areaManager.AddNPC(areaID, npc);
    public TileTag GetAreaTileTag(float x, float y) => m_areaManager.GetAreaTileTag(x, y);
    public Vector2 GetAreaTilePos(float x, float y) => m_areaManager.GetAreaTilePos(x, y);
    public void MoveableBridgeSetActive(bool isActive) => m_areaManager.MoveableBridgeSetActive(isActive);
    public void ChangeFishAreaJudge(bool flag) => m_areaManager.ChangeFishAreaJudge(flag);
    public void UpdateTankIcon() => m_areaManager.GetNowArea()?.Object.All<TankSight>().FirstOrDefault()?.UpdateIcon();
    public void SetHouseExterior() => m_areaManager.SetExterior();
}
