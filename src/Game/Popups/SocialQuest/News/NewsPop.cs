using Engine;
using Game.MainScreen;
using Game.Server;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>Posters of what goes on, and the notices that have come from the server. The title shows the notices alone.</summary>
public sealed class NewsPop : PopBase
{
    public enum TAG { NEWS, MAIL }

    public const int BtnNews = 2, BtnMail = 3, BtnNode = 4;

    /// <summary>The page of each tab.</summary>
    [Wired] List<GameObject> objs;
    [Wired] List<Image> btnImages;

    [Wired] MyInfiniteScroller newsSc, mailSc;
    [Wired] GameObject noNews, titleLine;
    [Wired] NoticeIcon unread;

    /// <summary>The chosen tab, which stays between openings.</summary>
    TAG tagCount;

    internal static List<InfoMessage> Messages => ServerAccessManager.Instance.InfoMessages;

    /// <summary>Where the poster that was touched last leads.</summary>
    public BANNER_TYPE type { get; private set; }

    /// <summary>The notice that was touched last, if it was one.</summary>
    public InfoMessage? message { get; private set; }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        SetTagObj(tagCount);
    }

    public void SetTagObj(TAG tag)
    {
        bool hasPosters = SceneController.Instance.currentScene is MainScene;
        tagCount = hasPosters ? tag : TAG.MAIL;
        titleLine.Active = !hasPosters;
        for (int i = 0; i < objs.Count; i++)
        {
            objs[i].Active = i == (int)tagCount;
            btnImages[i].Active = hasPosters;
        }
        btnImages.ShowChosen((int)tagCount);
        RefreshMessageList();
        ServerAccessManager.Instance.GetInfoRequest(null, result =>
        {
            if (IsAlive && Active && result != ApiResult.NoUpdate) RefreshMessageList();
        });
    }

    /// <param name="toTop">False keeps the list where it is scrolled.</param>
    public void RefreshMessageList(bool toTop = true)
    {
        Messages.ForEach(message => message.RefreshStatus());
        if (tagCount is TAG.NEWS) newsSc.Reset(1, toTop);
        else mailSc.Reset(Messages.Count, toTop);
        noNews.Active = Messages.Count == 0;
        unread.SetNotice(Messages.Count(message => !message.IsOpened));
    }

    internal void SetNodeNum(BANNER_TYPE touched, InfoMessage? notice = null) => (onButtonFlag, type, message) = (BtnNode, touched, notice);

    /// <summary>Shortens a title to so many letters.</summary>
    internal static string Cut(string title, int most) => Label.Plain(title.Length > most ? title[..(most - 1)] + "…" : title);

    protected override void Init() => SetButtons(BtnClose, BtnNews, BtnMail);
}

/// <summary>A notice in the list, and the newest one above the posters.</summary>
public sealed class NewsNode : Component, INode
{
    const int MostLetters = 21;

    /// <summary>Opacity of a notice that has been read.</summary>
    const float Read = 0.5f;

    [Wired] Image frameImage, sign;
    [Wired] Label titleText, timeText;
    [Wired] GameObject newMark, presentObj;

    InfoMessage? _message;

    public void OnUpdateData(int index, int range)
    {
        var message = NewsPop.Messages.ElementAtOrDefault(index);
        Active = message is not null;
        if (message is null) return;
        if (_message is null) RowTap.Listen(Object, () => Object.Above<NewsPop>()!.SetNodeNum(BANNER_TYPE.MAIL, _message));
        _message = message;

        frameImage.Alpha = sign.Alpha = message.IsOpened ? Read : 1;
        (titleText.Text, timeText.Text) = (NewsPop.Cut(message.Title, MostLetters), message.FormattedDateTime);
        newMark.Active = !message.IsOpened;
        presentObj.Active = message is { Dia: > 0, IsReceivedDia: false };
    }
}
