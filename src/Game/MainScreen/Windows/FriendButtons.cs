namespace Game.MainScreen;

/// <summary>Friends, invitations and presents.</summary>
static class FriendButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
