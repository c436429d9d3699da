using Engine;
using Game.Save;

namespace Game.Ui;

/// <summary>Asks how the player likes the island. It has no way out but its three answers.</summary>
public sealed class ReviewSelPop : PopBase
{
    public const int BtnFun = 1, BtnUnknown = 2, BtnBoring = 3;

    protected override void Init() => SetButtons(BtnFun, BtnUnknown, BtnBoring);
}

/// <summary>Asks a player who likes it to say so on the review page.</summary>
public sealed class ReviewPop : PopBase
{
    public const int BtnOk = 2;

    [Wired] Label playerName;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        playerName.Text = $"<color=#0874B7>{Label.Plain(UserData.Instance.systemData.GetPlayerName())}</color>は「たのしい」と言った。";
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init() => SetButtons(BtnClose, BtnOk);
}

/// <summary>Thanks the player, whatever the answer was.</summary>
public sealed class ReviewFinPop : PopBase;

/// <summary>Invites the player to the page on which the island tells its news.</summary>
public sealed class LinePop : PopBase
{
    public const int BtnFriend = 2;

    protected override void Init() => SetButtons(BtnClose, BtnFriend);
}
