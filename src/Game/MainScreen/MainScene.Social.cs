using Game.Popups.SocialQuest;
using Game.Ui;
using static Game.MasterData.NpcFriendData;

namespace Game.MainScreen;

// Friends among players and islanders.
public sealed partial class MainScene
{
    public void OpenFriendPop() =>
        User.profileData.SetProfileList(pops.Get<FriendPop>().currentTab, () => Open<FriendPop>(), () => Refuse(ERROR_TYPE.VerDiff));

    /// <summary>Fetches the count of invited friends, then opens the invitation window.</summary>
    public void OpenInvitePop() => Server.GetFriendRewardRequest(null, _ => Open<InvitePop>());

    public void CpuPresentPopOpen(int npcID) => Open<CpuPresentPop>().SetInitData(npcID);

    public void CpuPresentPopCansel()
    {
        pops.Get<CpuPresentPop>().Close();
        _gameManager.CpuPresentPopCansel();
    }

    public void CpuPresentStart(int itemID)
    {
        var choice = pops.Get<CpuPresentPop>();
        int before = User.npcFriendData.GetFriendPoint(choice.npcID);
        choice.Close();
        pops.Get<PresentKakuninPop>().Close();
        _gameManager.CpuPresentStart(itemID);
        TellThanks(choice.npcID, itemID, User.npcFriendData.GetFriendPoint(choice.npcID) - before);
    }

    /// <summary>Tells how a present was taken, which is all that the player ever learns of an islander's taste.</summary>
    static void TellThanks(int npcID, int itemID, int gain)
    {
        var (thanks, sound) = Master.npcFriendData.GetNpcFriendParam(npcID)?.GetItemFavRating(itemID) switch
        {
            NpcFriendItemCategory.FAVORITE => ("は、大よろこび！", GAME_DEF.SE_66_FRIEND),
            NpcFriendItemCategory.LIKE => ("は、うれしそう。", GAME_DEF.SE_24_KIRA),
            NpcFriendItemCategory.HATE => ("は、こまっている……。", GAME_DEF.SE_23_SYOBO),
            _ => ("は、受け取ってくれた。", GAME_DEF.SE_69_POP),
        };
        Sound.playSE(sound);
        string points = gain == 0 ? "" : $"\nなかよし <color=#C9453B>{gain:+0;-0}pt</color>";
        PassingNote.Show($"<color=#0874B7>{Master.npcData.GetNpcData(npcID)?.name}</color>{thanks}{points}");
    }
}
