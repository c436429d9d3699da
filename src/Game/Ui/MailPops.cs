using Engine;
using Game.Server;

namespace Game.Ui;

/// <summary>What an inquiry is about, by the server's numbers.</summary>
public enum InquiryCategory { Other = 1, Purchase, DataRestore, BugReport, Request }

/// <summary>The contact menu: the common questions, and a line for each kind of inquiry.</summary>
public sealed class MailPop : PopBase
{
    public const int BtnFAQ = 2, BtnPurchaseInquiry = 3, BtnDataRestoreInquiry = 4, BtnBugReport = 5, BtnRequest = 6, BtnOtherInquiry = 7;

    public static readonly (int Button, InquiryCategory Category)[] Categories =
    [
        (BtnPurchaseInquiry, InquiryCategory.Purchase), (BtnDataRestoreInquiry, InquiryCategory.DataRestore),
        (BtnBugReport, InquiryCategory.BugReport), (BtnRequest, InquiryCategory.Request), (BtnOtherInquiry, InquiryCategory.Other),
    ];

    protected override void Init() => SetButtons([BtnClose, BtnFAQ, .. Categories.Select(line => line.Button)]);
}

/// <summary>Tells what to know before writing an inquiry.</summary>
public sealed class MailAttentionPop : PopBase
{
    public const int BtnOk = 2;

    public InquiryCategory inputCategory { get; set; }

    protected override void Init() => SetButtons(BtnClose, BtnOk);
}

/// <summary>The letter is written here. It stays until it is sent or another kind of inquiry is chosen.</summary>
public sealed class MailInputPop : PopBase
{
    public const int BtnSend = 2, TEXT_LIMIT = 400;

    [Wired] TextField inputField;

    public InquiryCategory SelectedCategory { get; private set; }

    public string InputtedText => inputField.Text;

    public void SetSelectedInquiryCategory(InquiryCategory category)
    {
        if (category == SelectedCategory) return;
        SelectedCategory = category;
        inputField.Text = category switch
        {
            InquiryCategory.Other => "○その他のお問い合わせ\n",
            InquiryCategory.Purchase => "○購入・決済に関する問い合わせ\n\n購入日時:\n\n購入商品:\n\n購入時の通信状況(4G、5G、Wi-Fiなど):\n\n具体的なお問い合わせ内容:\n",
            InquiryCategory.DataRestore => "○データ復元・引継ぎに関する問い合わせ\n\n具体的なお問い合わせ内容:\n",
            InquiryCategory.BugReport => "○アプリの不具合に関する問い合わせ\n\n不具合の発生日時:\n\n不具合の具体的な内容:\n",
            InquiryCategory.Request => "○ご意見・ご要望\n",
            _ => "",
        };
    }

    public void ClearInputText() => inputField.Text = "";

    protected override void Init()
    {
        SetButtons(BtnClose, BtnSend);
        (inputField.Limit, inputField.Accept) = (TEXT_LIMIT, letter => !char.IsSurrogate(letter));
    }

    protected override void Opened()
    {
        base.Opened();
        inputField.Focus();
    }
}

/// <summary>Shows all that will be sent: the letter, and what the game adds about the computer.</summary>
public sealed class MailConfirmPop : PopBase, ILongText
{
    public const int BtnSend = 2;

    [Wired] MyInfiniteScroller sc;

    public InquiryCategory Category { get; private set; }
    public string Message { get; private set; } = "";
    public string DeviceInfo { get; private set; } = "";

    public string DisplayText => $"{Message}\n\n------- 端末情報(自動挿入) -------\n{DeviceInfo}";

    string ILongText.CurText => Label.Plain(DisplayText);

    public void SetInputtedText(InquiryCategory category, string text)
    {
        (Category, Message, DeviceInfo) = (category, text, ServerAccessManager.Instance.DeviceInfo);
        sc.Reset(1, toTop: true);
    }

    protected override void Init() => SetButtons(BtnClose, BtnSend);
}

/// <summary>The letter has arrived. Two kinds of inquiry may expect an answer.</summary>
public sealed class MailCompletePop : PopBase
{
    [Wired] GameObject responsePanel, nonResponsePanel;

    public void SetCategory(InquiryCategory category)
    {
        responsePanel.Active = category is InquiryCategory.Purchase or InquiryCategory.DataRestore;
        nonResponsePanel.Active = !responsePanel.Active;
    }
}
