using Game.Popups.ItemsMap;
using Game.Save;

namespace Game.MainScreen;

// Trips to other islands.
public sealed partial class MainScene
{
    /// <summary>The first visit to an island. It waits as soon as the captain sails.</summary>
    const int FirstIslandEvent = 5011;

    /// <summary>The game was closed during a trip, and nobody has asked the player about it yet.</summary>
    bool IslandRestartFlag;

    static bool IsOnTrip => User.islandData.m_islandState.selectID != UserIslandData.NON_ID;

    static bool IsTrialIslandDue =>
        !User.systemData.IsTrialShipShown && User.eventData.GetEventState(FirstIslandEvent) is not UserEventData.EventState.NOT_OCCURRING;

    public void IslandSelPopOpen() => Open<IslandSelectPop>();

    /// <param name="retry">The player is there already. If he does not stay, he is taken home.</param>
    public void IslandConfirmPopOpen(int islandID, bool retry)
    {
        pops.Get<FishIslandConfirmPop>().SetInitData(islandID, retry, retry ? () => _gameManager.BackPortFromIsland(null) : null);
        Open<FishIslandConfirmPop>();
    }

    /// <summary>The trip is paid. At the port it begins with a scene on the pier.</summary>
    public void IslandSelectClose(int islandID, bool retry)
    {
        Server.SendSaveDataRequest(delay: true);
        SysUtil.SendEvent("FishIsland", islandID);
        Sound.playSE(GAME_DEF.SE_18_OK);
        pops.Get<FishIslandConfirmPop>().CloseToGo();
        pops.Shown<IslandSelectPop>()?.Close();
        if (!retry && _gameManager.ScriptTriggerEventReady(Master.MysteryIslandData.GetIslandData(islandID)!.offEvent)) _gameManager.EventStart(0);
        else _gameManager.Run(_gameManager.StartGoIsland());
    }

    void TrialTicketPopOpen()
    {
        User.systemData.RevivalTicket();
        Open<TrialTicketPop>();
    }

    public void TrialIslandPopOpen()
    {
        User.systemData.ShowTrialShip();
        Open<TrialIslandPop>();
    }

    void IslandRestartPopOpen()
    {
        IslandRestartFlag = false;
        if (IsOnTrip) Open<IslandRestartPop>();
    }
}
