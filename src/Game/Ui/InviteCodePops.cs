using Engine;
using Game.Save;

namespace Game.Ui;

/// <summary>A new player may tell who has invited them.</summary>
public sealed class InviteCodeInputPop : PopBase
{
    public const int BtnOk = 2;

    [Wired] TextField codeText;
    [Wired] Image btnImage;

    public string GetInputString() => codeText.Text;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        codeText.Text = "";
        ShowWhetherValid();
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init()
    {
        SetButtons(BtnClose);
        MyClickManager.Instance.addEventListener(buttons[1], _ => { if (IsValid) onButtonFlag = BtnOk; });
        codeText.Accept = char.IsAsciiLetterOrDigit;
        codeText.Changed += ShowWhetherValid;
    }

    bool IsValid => FriendCode.IsValid(codeText.Text);

    void ShowWhetherValid() => btnImage.Sprite = Content.Sprite(IsValid ? "button-main" : "button-dead");
}

/// <summary>The code was right.</summary>
public sealed class InviteInputCompletePop : PopBase;

/// <summary>Nobody has this code.</summary>
public sealed class InviteInputErrorPop : PopBase;
