using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The player's code to hand out, and the rewards for those who come by it. Who was invited himself first gets his own.</summary>
public sealed class InvitePop : PopBase
{
    public const int BtnInvited = 2, BtnCopy = 3, BtnShare = 4, BtnReceive = 5;

    /// <summary>The window's two faces: for a player who was invited, and for one who invites.</summary>
    [Wired] List<GameObject> showObjs;
    [Wired] Label inviteID, giftText, countText;
    [Wired] MyInfiniteScroller sc;

    List<int> rewardIDs = [];

    static UserSystemData Own => UserData.Instance.systemData;
    static ServerAccessManager Server => ServerAccessManager.Instance;

    public static string shareString =>
        $"【釣りトモ募集！】\nこの釣りトモコードを入力して『なみのこ島+』を始めるとダイヤがもらえるよ!\n#なみのこ を始めるなら今！\n▼釣りトモコード\n{Server.FriendHash}\nアプリ → {MyUtil.DownloadLink}\n#なみのこ島";

    /// <summary>Whether a reward can be taken; its id is the number of friends that it needs.</summary>
    public static bool IsDue(int id) => Server.FriendRewardCount >= id && !Own.GetReceivedFlag(id);

    public int GetRewardID(int index) => rewardIDs[index];

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        inviteID.Text = Server.FriendHash ?? "";
        giftText.Text = MyUtil.numberFormat(DiaAdd.InviteRewardTo.FreeDia());
        countText.Text = $"{Server.FriendRewardCount}人";
        UpdateList();
        SetInviteObj(Server.IsInvite && !Own.GetReceivedFlag());
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Receives the diamonds for having been invited.</summary>
    public void ReceiveOwn() => UserData.Instance.mainData.AddDia(DiaAdd.InviteRewardTo, "1", () =>
    {
        Own.SetReceivedFlag();
        SetInviteObj(false);
    });

    /// <summary>Receives the reward of the row that was pressed.</summary>
    public void ReceiveAction()
    {
        if (GetRewardID(onButtonNo) is var id && IsDue(id)) Own.SetReceiveListData(id, UpdateList);
    }

    protected override void Init() => SetButtons(BtnClose, BtnInvited, BtnCopy, BtnShare);

    void SetInviteObj(bool isReceive) => (showObjs[0].Active, showObjs[1].Active) = (isReceive, !isReceive);

    void UpdateList()
    {
        rewardIDs = [.. GameMasterData.Instance.InviteRewardData.GetRewardIDs().OrderBy(id => Own.GetReceivedFlag(id)).ThenBy(id => id)];
        sc.Reset(rewardIDs.Count, toTop: true);
    }
}

public sealed class InviteNode : Component, INode
{
    [Wired] InvitePop pop;
    [Wired] ItemIcon itemImage;
    [Wired] Label countText, itemName, restText;
    [Wired] GameObject closeButton, receivedObj, waitingObj;

    public void OnUpdateData(int index, int range)
    {
        var master = GameMasterData.Instance;
        var reward = index < range ? master.InviteRewardData.GetInviteRewardParam(pop.GetRewardID(index)) : null;
        Active = reward is not null;
        if (reward is null) return;
        itemImage.SetItem(reward.itemID);
        countText.Text = $"{reward.id}人招待！";
        itemName.Text = reward.name != "" ? reward.name : $"{master.itemData.GetItemData(reward.itemID)?.name}×{reward.num}";
        closeButton.Active = InvitePop.IsDue(reward.id);
        receivedObj.Active = UserData.Instance.systemData.GetReceivedFlag(reward.id);
        waitingObj.Active = !closeButton.Active && !receivedObj.Active;
        restText.Text = $"あと{reward.id - ServerAccessManager.Instance.FriendRewardCount}人";
        RowTap.Presses(closeButton, InvitePop.BtnReceive, index);
    }
}
