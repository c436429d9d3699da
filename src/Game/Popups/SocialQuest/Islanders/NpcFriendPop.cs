using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The islanders with whom the story has made the player friends.</summary>
public sealed class NpcFriendPop : PopBase
{
    /// <summary>An islander's button; <see cref="PopBase.onButtonNo"/> says whose.</summary>
    public const int BtnNodeFriend = 99;

    [Wired] Label friendNum;
    [Wired] MyInfiniteScroller npcSc;

    List<int> friendList = [];

    public int GetNpcID(int i) => friendList[i];

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        UpdateSc();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void UpdateSc()
    {
        var profiles = GameMasterData.Instance.npcPersonalData;
        friendList =
        [
            .. UserData.Instance.npcFriendData.GetNpcFriendIDList().Select(profiles.GetNpcPersonalData).OfType<NpcPersonalParam>()
                .OrderBy(friend => friend.sortNum).Select(friend => friend.id),
        ];
        friendNum.Text = GAME_DEF.GetFractionText(friendList.Count, profiles.GetNpcPersonalDataCount());
        npcSc.Reset(friendList.Count, toTop: false);
    }
}

public sealed class NpcFriendNode : Component, INode
{
    [Wired] NpcFriendPop npcPop;
    [Wired] IslanderPicture picture;
    [Wired] Label npcName, npcPlace;
    [Wired] Friendship friendship;
    [Wired] GameObject notice;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        var master = GameMasterData.Instance;
        int id = npcPop.GetNpcID(index);
        picture.Show(id);
        npcName.Text = master.npcData.GetNpcData(id)?.name ?? "";
        npcPlace.Text = GameUtils.ReplaceText(master.npcPersonalData.GetNpcPersonalData(id)!.npcPlace);
        friendship.Show(id);
        notice.Active = UserData.Instance.npcFriendData.GetNoticeFlag(id) is NOTICE_FLAG.READY;
        RowTap.Presses(Object, NpcFriendPop.BtnNodeFriend, id);
    }
}

/// <summary>All about one islander.</summary>
public sealed class NpcInfoPop : PopBase
{
    public const int BtnMap = 2;

    [Wired] Image npcImage, npcColor;
    [Wired] Label npcName, aliasText, personality, place, npcText;
    [Wired] Friendship friendship;

    int npcID = -1;

    public void SetNpcID(int id)
    {
        var master = GameMasterData.Instance;
        var profile = master.npcPersonalData.GetNpcPersonalData(id)!;
        npcID = id;
        (npcImage.Sprite, npcColor.Color) = (master.npcData.GetSkinSprite(id), IslanderPicture.ColorOf(id));
        npcName.Text = master.npcData.GetNpcData(id)?.name ?? "";
        (aliasText.Text, personality.Text) = (profile.otherName, profile.character);
        (place.Text, npcText.Text) = (GameUtils.ReplaceText(profile.npcPlace), GameUtils.ReplaceText(profile.npcText));
        friendship.Show(id);
    }

    public override void Close()
    {
        UserData.Instance.npcFriendData.ConfirmNotice(npcID);
        base.Close();
    }

    protected override void Init() => SetButtons(BtnClose, BtnMap);
}
