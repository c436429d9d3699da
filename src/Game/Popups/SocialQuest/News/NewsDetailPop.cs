using System.Numerics;
using Engine;
using Game.Server;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>A notice, with what may have come with it. The window is as high as its text; a long one scrolls.</summary>
public sealed class NewsDetailPop : PopBase
{
    public const int BtnDiaGet = 2;

    const string Withdrawn = "このメッセージは利用できなくなりました。";
    const int MostLetters = 42;

    /// <summary>Heights: what the window needs around the text, what a gift adds, and the least and most of the text.</summary>
    const float Room = 344, GiftRoom = 100, LeastText = 180, MostText = 520, TextMargin = 48;

    [Wired] Label timeText, titleText, diaText, msgText;
    [Wired] GameObject present, diaReceivedMessage, sheet, track;
    [Wired] MyInfiniteScroller sc;

    public InfoMessage Message { get; private set; } = null!;

    public void SetMessage(InfoMessage message)
    {
        Message = message;
        (timeText.Text, titleText.Text) = (message.FormattedDateTime, NewsPop.Cut(message.Title, MostLetters));
        diaText.Text = MyUtil.numberFormat(message.Dia);
        present.Active = message.Dia > 0;
        diaReceivedMessage.Active = message.IsReceivedDia;
        buttons[1].Active = present.Active && !message.IsReceivedDia;
        buttons[0].Active = !buttons[1].Active;

        msgText.Text = Text;
        float height = Math.Clamp(msgText.Preferred.Y + TextMargin, LeastText, MostText);
        float more = height - sheet.Size.Y;
        foreach (var part in (ReadOnlySpan<GameObject>)[sheet, sc.Object, track]) part.Size += new Vector2(0, more);
        frame!.Size = frame.Size with { Y = Room + height + (present.Active ? GiftRoom : 0) };
        sc.Reset(1, toTop: true);
    }

    /// <summary>Closes the notice, and marks it as read in the list behind.</summary>
    public void PutAway(Pops pops)
    {
        Message.SaveOpened();
        pops.Get<NewsPop>().RefreshMessageList(toTop: false);
        Close();
    }

    /// <summary>Fetches the notice's gift from the server, which may have withdrawn it meanwhile.</summary>
    public void TakeGift(Pops pops) => ServerAccessManager.Instance.GetInfoDiaRequest(Message, null, result =>
    {
        if (result == ApiResult.DeletedInfoMessage)
        {
            pops.Get<ErrorPop>().SetMessage(Withdrawn);
            pops.Get<ErrorPop>().Open();
        }
        else
        {
            Message.SaveDiaReceived();
            SoundManager.Instance.playSE(GAME_DEF.SE_11_COIN);
            pops.Get<DiaCoinGetPop>().Set(isDia: true, Message.Dia);
            pops.Get<DiaCoinGetPop>().Open();
        }
        PutAway(pops);
        ServerAccessManager.Instance.SendSaveDataRequest(delay: true);
    });

    internal string Text => Label.Plain(Message.Msg.ReplaceLineEndings("\n").Trim());

    protected override void Init() => SetButtons(BtnClose, BtnDiaGet);
}

/// <summary>The text of a notice, as the one row of a list.</summary>
public sealed class NewsDetailNode : Component, INode
{
    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        var label = Object.Get<Label>()!;
        label.Text = Object.Above<NewsDetailPop>()!.Text;
        label.FitHeight();
    }
}
