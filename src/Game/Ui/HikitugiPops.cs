namespace Game.Ui;

/// <summary>
/// The older way to move an account, by a contact number and a transfer id. Nothing opens its three windows:
/// <see cref="Title.DataRestoreScene"/> does the work.
/// </summary>
public sealed class HikitugiPop : PopBase
{
    public const int BtnPublish = 2, BtnInput = 3;

    protected override void Init() => SetButtons(BtnClose, BtnPublish, BtnInput);
}

/// <summary>Asks whether a transfer id is to be issued.</summary>
public sealed class HikitugiPublishPop : PopBase
{
    public const int BtnSend = 2;

    protected override void Init() => SetButtons(BtnClose, BtnSend);
}

/// <summary>The contact number and the transfer id, each to be typed or pasted.</summary>
public sealed class HikitugiIdInputPop : PopBase
{
    public const int BtnContNo = 2, BtnTakeOverID = 3, BtnContPaste = 4, BtnTakePaste = 5;

    protected override void Init() => SetButtons(BtnClose, BtnContNo, BtnTakeOverID, BtnContPaste, BtnTakePaste);
}
