namespace Game.MainScreen;

// Friends among players and islanders.
public sealed partial class MainScene
{
    public void OpenFriendPop() => GoOnWithout("friends");
    public void OpenInvitePop() => GoOnWithout("invitations");
    public void CpuPresentPopOpen(int npcID) => _gameManager.CpuPresentPopCansel();
}
