using Engine;
using Game.Save;

namespace Game.Ui;

/// <summary>A window in which a friend's code is typed. Its second button is dead until that is well formed.</summary>
public abstract class CodeInputPop : PopBase
{
    public const int BtnOk = 2;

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
        SetButtons(BtnClose, BtnOk);
        codeText.Accept = char.IsAsciiLetterOrDigit;
        codeText.Changed += ShowWhetherValid;
    }

    void ShowWhetherValid() => okButton.IsDead = !FriendCode.IsValid(codeText.Text);
}

/// <summary>Greets a new player, who may tell who has invited him. A third button leads to restoring a backup.</summary>
public sealed class InviteCodeInputPop : CodeInputPop
{
    public const int BtnRestore = 3;

    [Wired] GameObject restoreButton;
    [Wired] Button skipButton;

    protected override void Init()
    {
        base.Init();
        Join(restoreButton, BtnRestore);
    }

    /// <summary>Enter begins without a code, but never throws away one that is half typed.</summary>
    protected override void Step() => skipButton.OtherKey = GetInputString() == "" ? Key.Enter : Key.None;
}

/// <summary>Asks for the code of somebody to look for.</summary>
public sealed class FriendCodeInputPop : CodeInputPop;

/// <summary>Says that somebody is a friend now.</summary>
public sealed class FriendConfirmPop : PopBase;

/// <summary>Tells that the invitation code was right.</summary>
public sealed class InviteInputCompletePop : PopBase;

/// <summary>Tells that nobody has this invitation code.</summary>
public sealed class InviteInputErrorPop : PopBase;
