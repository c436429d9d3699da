using Engine;
using Game.Popups.Aquarium.Tank;
using Game.Save;
using Game.Ui;

namespace Game.MainScreen;

// The tank at home, and those of friends.
public sealed partial class MainScene
{
    /// <summary>The card of the friend whom the player visits.</summary>
    [Wired] TankProfileUI profUI;

    /// <summary>Friends have fed the player's fish, and nobody has told him yet.</summary>
    bool TankNoticeFlag;

    /// <summary>Whether this version can show all visitors; those who play a newer one may wear and say what it can't.</summary>
    public static bool CheckVerFromFeedList() => Server.FeedPlayerList.TrueForAll(visit => UserProfileData.CheckVersion(visit.AppVer));

    /// <summary>Opens a tank. For the player's own the server is first asked who has fed; it opens even if that fails.</summary>
    public void TankPopOpen(int type)
    {
        if ((TANK_TYPE)type is TANK_TYPE.OWN) Server.GetFeedingListRequest(null, _ => OpenTank(), _ => OpenTank());
        else OpenTank();

        void OpenTank()
        {
            pops.Get<TankPop>().tankType = (TANK_TYPE)type;
            Open<TankPop>();
        }
    }

    /// <summary>Opens the list of those who have fed the player's fish. The server is asked first; it opens even if that fails.</summary>
    public void FeedLogPopOpen()
    {
        Server.GetFeedingListRequest(null, _ => OpenLog(), _ => OpenLog());

        void OpenLog()
        {
            if (CheckVerFromFeedList()) Open<FeedLogPop>();
            else Refuse(ERROR_TYPE.VerDiff);
        }
    }

    public void UpdateProfUI() => profUI.SetUI(TANK_TYPE.FRIEND);

    /// <summary>Called at the start, when the server has told who has fed the tank meanwhile.</summary>
    void OnFeedingsKnown()
    {
        var (tank, fed) = (User.tankData, Server.BaitCountList);
        User.achieveData.UpdateAchieveMaxCount(AchieveType.GetFed, fed.Sum(), true);
        TankNoticeFlag = tank.GetFavoriteFishID() != UserTankData.NoFish
            && (tank.GetCheckVisitorNum() < fed.Sum() || tank.GetCorrectedPoint(fed) == UserTankData.FEED_POINT_MAX);
    }
}
