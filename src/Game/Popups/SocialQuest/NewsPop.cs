/*
 * Lists the server's notices, shows one in full with its gift button, and tells single news in one
 * sentence. The list is drawn at once from the notices already held, then again when the server's
 * answer brings a change. Rows read the same shared list by index, and a tap leaves the row's
 * index in the window's button fields, from which the touched notice is looked up.
 */
using System.Globalization;
using Engine;
using Game.Server;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The notices that have come from the server.</summary>
public sealed class NewsPop : PopBase
{
    public const int BtnNode = 4;

    [Wired] MyInfiniteScroller mailSc;
    [Wired] GameObject noNews;

    internal static List<InfoMessage> Messages => ServerAccessManager.Instance.InfoMessages;

    /// <summary>The notice that was touched.</summary>
    public InfoMessage message => Messages[onButtonNo];

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        RefreshMessageList();
        ServerAccessManager.Instance.GetInfoRequest(null, result =>
        {
            // The answer may come after the window has closed or gone, so both are checked.
            // NoUpdate leaves the list alone, because a refresh would scroll it back to the top.
            if (IsAlive && Active && result != ApiResult.NoUpdate) RefreshMessageList();
        });
    }

    public void RefreshMessageList()
    {
        Messages.ForEach(message => message.RefreshStatus());
        mailSc.Reset(Messages.Count, toTop: true);
        noNews.Active = Messages.Count == 0;
    }
}

public sealed class NewsNode : Component, INode
{
    [Wired] NewsPop pop;
    [Wired] Label title, date;
    [Wired] GameObject newMark, gift;

    int index = -1;

    public void OnUpdateData(int index, int range)
    {
        // The index is negative only before the first call, so a reused row listens once. The
        // handler reads the field when tapped and so reports the notice shown now.
        if (this.index < 0) RowTap.Listen(Object, () => (pop.onButtonFlag, pop.onButtonNo) = (NewsPop.BtnNode, this.index));
        this.index = index;
        Active = index < range && index < NewsPop.Messages.Count;
        if (!Active) return;
        var message = NewsPop.Messages[index];
        (title.Text, date.Text) = (message.Title, message.FormattedDateTime);
        newMark.Active = !message.IsOpened;
        gift.Active = message is { Dia: > 0, IsReceivedDia: false };
    }
}

/// <summary>A notice, with what may have come with it.</summary>
public sealed class NewsDetailPop : PopBase
{
    public const int BtnDiaGet = 2;

    [Wired] Label msgText, diaText;

    public InfoMessage Message { get; private set; } = null!;

    public void SetMessage(InfoMessage message)
    {
        Message = message;
        msgText.Text = $"{message.Title}\n\n{message.Msg.ReplaceLineEndings("\n").Trim()}";
        // The invariant culture fixes the comma as separator: 1200 gives "1,200個もらう".
        diaText.Text = $"{message.Dia.ToString("#,0", CultureInfo.InvariantCulture)}個もらう";
        buttons[1].Active = message is { Dia: > 0, IsReceivedDia: false };
    }

    protected override void Init() => SetButtons(BtnClose, BtnDiaGet);
}

/// <summary>Something new, told once: one sentence and one button.</summary>
public sealed class AnnouncePop : PopBase
{
    [Wired] Label messageText;

    public void SetMessage(string message) => messageText.Text = message;
}
