using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>Who has fed the player's fish, and what they said. A press on one of them returns the visit.</summary>
public sealed class FeedLogPop : PopBase
{
    public const int BtnHouse = 2;

    const int LogMax = 100;

    [Wired] MyInfiniteScroller sc;
    [Wired] GameObject noLogObj;

    List<FeedPlayerProfile> logList = [];

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        logList = ServerAccessManager.Instance.FeedPlayerList;
        noLogObj.Active = logList.Count == 0;
        sc.Reset(Math.Min(logList.Count, LogMax), toTop: true);
        UserData.Instance.tankData.SetCheckLogNum();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public FeedPlayerProfile? GetProfile(int index) => logList.ElementAtOrDefault(index);

    /// <summary>The visitor in the row that was pressed.</summary>
    public FeedPlayerProfile? GetProfile() => GetProfile(onButtonNo);
}

/// <summary>One visit in the log.</summary>
public sealed class FeedLogNode : Component, INode
{
    const string Silence = "…………";
    const int LineLetters = 12;

    [Wired] FeedLogPop pop;
    [Wired] Fitted playerImage, itemImage;
    [Wired] Label playerName, chatText;

    /// <summary>The mark for a visitor whose own fish can be fed.</summary>
    [Wired] GameObject ableMark;

    public void OnUpdateData(int index, int range)
    {
        var visit = index < range ? pop.GetProfile(index) : null;
        Active = visit is not null;
        if (visit is null) return;
        var (user, master) = (UserData.Instance, GameMasterData.Instance);
        ableMark.Active = user.tankData.CanFeeding(visit.FriendHash);
        playerName.Text = Label.Plain(visit.Name);
        playerImage.Show(master.itemData.GetItemSprite(visit.BodyID));
        itemImage.Show(master.itemData.GetItemSprite(master.itemData.GetItemIDFromBaitID(visit.BaitID)));
        chatText.Text = Sentence([.. visit.MsgIDs.Select(master.WordData.GetText).Where(word => word != "")]);
        RowTap.Presses(Object, FeedLogPop.BtnHouse, index);
    }

    /// <summary>A long greeting takes two lines; no word is torn apart.</summary>
    static string Sentence(string[] words) => words.Length == 0 ? Silence
        : string.Join(words.Sum(word => word.Length) > LineLetters ? '\n' : ' ', words.Chunk(2).Select(pair => string.Join(' ', pair)));
}
