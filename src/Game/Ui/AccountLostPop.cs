namespace Game.Ui;

/// <summary>The server doesn't know the player any more. What the player has is in the save: a new account takes it on.</summary>
public sealed class AccountLostPop : PopBase
{
    public const int BtnRegister = 2;

    protected override void Init() => SetButtons(BtnClose, BtnRegister);
}
