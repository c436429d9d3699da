using Engine;
using Game.Save;

namespace Game.Ui;

/// <summary>A new player may tell who has invited them. One who has played before goes for his backup from here.</summary>
public sealed class InviteCodeInputPop : PopBase
{
    public const int BtnOk = 2, BtnRestore = 3;

    [Wired] TextField codeText;
    [Wired] Button okButton;

    public string GetInputString() => codeText.Text;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        codeText.Text = "";
        ShowWhetherValid();
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init()
    {
        SetButtons(BtnClose, BtnOk, BtnRestore);
        codeText.Accept = char.IsAsciiLetterOrDigit;
        codeText.Changed += ShowWhetherValid;
    }

    void ShowWhetherValid() => okButton.IsDead = !FriendCode.IsValid(codeText.Text);
}

/// <summary>The code was right.</summary>
public sealed class InviteInputCompletePop : PopBase;

/// <summary>Nobody has this code.</summary>
public sealed class InviteInputErrorPop : PopBase;
