using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using Game.Save;

namespace Game.World;

// A visit to the mine: down floor by floor, what follows a broken stone, and out again.
public sealed partial class GameManager
{
    /// <summary>The mark at which one arrives on every floor.</summary>
    const int FloorArrival = 20012;

    /// <summary>How far the player steps back from the way out when he decides to stay.</summary>
    static readonly Vector2 awayFromExit = new(0, 60);

    public int caveFloorNum => m_areaManager.GetCaveFloorNum();

    CaveBox_2 m_caveBox => m_battleManager.MineFloor.m_caveBox;

    public void StartMining(int floorNum)
    {
        m_areaManager.StartMining(floorNum);
        m_player.SetHammerSkin();
        EnterNextFloor();
    }

    /// <summary>Leads one floor down, and ends the event that has led there.</summary>
    public void EnterNextFloor() => WarpInMine(FloorArrival, CaveManager.MINING_AREA_ID, Direction.UP);

    /// <summary>Puts the player on a floor at once, for scenes.</summary>
    public void ChangeMiningArea(int floorNum)
    {
        ChangeArea(CaveManager.CAVE_ID);
        m_areaManager.StartMining(floorNum);
        ChangeArea(CaveManager.MINING_AREA_ID);
    }

    public void AddCaveResultItem(int itemID, int count) => m_areaManager.AddCaveResultItem(itemID, count);

    /// <summary>A stone is broken and booked. The player sees its ore, then what is in the box, and last how much stronger he is.</summary>
    /// <param name="add">By so much his HP has grown.</param>
    public void MiningClear(StoneKind kind, int itemID, int count, int add)
    {
        bool hasBox = kind is not StoneKind.Ordinary && m_caveBox.isBoxSet;
        if (hasBox)
        {
            m_caveBox.Unlock(add);
            m_eventManager.AddTouchEvent(m_caveBox);
        }
        if (kind is StoneKind.Treasure)
        {
            GoOn();
            return;
        }
        AddCaveResultItem(itemID, count);
        m_messageControl.OpenItemGetWindowBattle(itemID, count);
        SetEventCallBack(GoOn);

        void GoOn()
        {
            if (add > 0 && !hasBox) mainScene.MiningHpUpPopOpen(UserData.Instance.mainData.GetMaxHP(), add);
            else EndMiningBattle();
        }
    }

    /// <summary>Goes on after the window for more HP, which follows the box or the fight itself.</summary>
    public void MiningHpUpPopClose()
    {
        if (IsEvent) Run(EventEnd());
        else EndMiningBattle();
    }

    public void MiningRetryPopSuccess() => m_battleManager.MiningRetry();

    // The way out

    public IEnumerator<Wait> MiningQuitPopCancel()
    {
        const float sec = 0.35f;
        var back = m_player.GetPos() + awayFromExit;
        m_player.StartMoveAnime(back.X, back.Y, sec);
        yield return sec;
        Run(EventEnd());
    }

    /// <summary>Leaves the mine; the finds are shown only if there are any.</summary>
    public void MiningQuitPopSuccess()
    {
        if (m_areaManager.GetCaveResultItem().Count == 0) MiningResultPopClose();
        else MiningResultPopOpen();
    }

    /// <summary>Leaves the mine after a lost fight that the player gives up.</summary>
    public IEnumerator<Wait> MiningQuit2Success()
    {
        yield return m_battleManager.Run(m_battleManager.CancelBattle(false));
        SetEventMode(true);
        MiningResultPopOpen();
    }

    public void MiningResultPopClose() => WarpInMine(CaveManager.MINING_WARP_ID, CaveManager.CAVE_ID, Direction.DOWN);

    void MiningResultPopOpen() => mainScene.MiningResultPopOpen(m_areaManager.GetCaveResultItem());

    void EndMiningBattle()
    {
        ResetCameraFocus();
        EndBattle(true, false);
    }

    void WarpInMine(int mark, int areaID, Direction direction)
    {
        SetEventMode(true);
        Run(StartWarpEvent(m_eventManager.GetWarpEvent(mark)!.GetPos(), areaID, direction));
    }
}
