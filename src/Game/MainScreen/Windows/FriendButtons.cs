using Engine;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.Server;
using Game.Ui;
using static Game.MainScreen.PopButton;
using static Game.MasterData.ItemData;

namespace Game.MainScreen;

/// <summary>Friends, invitations and presents.</summary>
static class FriendButtons
{
    public static readonly PopButton[] Table =
    [
        Closes<FriendCodeInputPop>(),
        Closes<FriendConfirmPop>(),
        On<FriendPop>(FriendPop.BtnClose, (_, list) =>
        {
            Profiles.SetProfile(list.houseProfile);
            list.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<FriendPop>(FriendPop.BtnFollow, (_, list) => list.SetTab(LIST_TYPE.FOLLOW)),
        On<FriendPop>(FriendPop.BtnFollower, (_, list) => list.SetTab(LIST_TYPE.FOLLOWER)),
        On<FriendPop>(FriendPop.BtnRecommend, (_, list) => list.SetTab(LIST_TYPE.RECOMMEND)),
        On<FriendPop>(FriendPop.BtnInvite, (main, _) => main.OpenInvitePop()),
        On<FriendPop>(FriendPop.BtnCopy, (_, _) => CopyCode()),
        On<FriendPop>(FriendPop.BtnSearch, (main, list) => Profiles.FoundUser(list.GetInputCode(), () => main.Open<FriendProfilePop>(),
            failure: result => main.TellNotFound(result, ERROR_TYPE.NoHash), match: () => main.Refuse(ERROR_TYPE.MyHash),
                verDiff: () => main.Refuse(ERROR_TYPE.VerDiff)), sound: ""),
        On<FriendPop>(FriendPop.BtnCard, (main, list) =>
        {
            Profiles.SetProfile(list.Rows[list.onButtonNo]);
            main.Open<FriendProfilePop>();
        }),
        On<FriendPop>(FriendPop.BtnHome, (main, list) =>
        {
            Profiles.SetProfile(list.Rows[list.onButtonNo]);
            main.GoFriendHome(list.houseProfile);
        }),

        On<FriendProfilePop>(FriendProfilePop.BtnGoHome, (main, card) =>
        {
            if (main.GoFriendHome(Profiles.GetUserProfile())) TellFollow(main, card);
        }),
        On<FriendProfilePop>(FriendProfilePop.BtnFollow, (main, card) =>
        {
            if (!card.ToggleFollow()) main.Refuse(ERROR_TYPE.FollowLimit);
        }),
        On<FriendProfilePop>(FriendProfilePop.BtnClose, (main, card) =>
        {
            TellFollow(main, card);
            card.Close();
        }, GAME_DEF.SE_19_CANSEL),

        On<NpcFriendPop>(NpcFriendPop.BtnNodeFriend, (main, list) => main.Open<NpcInfoPop>().SetNpcID(list.onButtonNo)),
        On<NpcFriendPop>(NpcFriendPop.BtnClose, (main, list) =>
        {
            main.UpdateSumapoNotice(SumapoPop.IconNpc);
            list.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<NpcInfoPop>(NpcInfoPop.BtnMap, (main, _) => main.MapPopOpen()),
        On<NpcInfoPop>(NpcInfoPop.BtnClose, (main, page) =>
        {
            page.Close();
            main.pops.Get<NpcFriendPop>().UpdateSc();
        }, GAME_DEF.SE_19_CANSEL),

        On<CpuPresentPop>(CpuPresentPop.BtnClose, (main, _) => main.CpuPresentPopCansel(), GAME_DEF.SE_19_CANSEL),
        On<CpuPresentPop>(CpuPresentPop.BtnPresent, (main, choice) => main.Open<PresentKakuninPop>().SetInitData(choice.selID, choice.npcID)),
        On<CpuPresentPop>(CpuPresentPop.BtnCook, (_, choice) => choice.SetTagData(ItemCategory.EAT)),
        On<CpuPresentPop>(CpuPresentPop.BtnMat, (_, choice) => choice.SetTagData(ItemCategory.MATERIAL)),
        On<PresentKakuninPop>(PresentKakuninPop.BtnPass, (main, question) => main.CpuPresentStart(question.itemId)),
        Closes<PresentKakuninPop>(),

        Closes<InvitePop>(),
        On<InvitePop>(InvitePop.BtnInvited, (_, invitation) => invitation.ReceiveOwn(), GAME_DEF.SE_11_COIN),
        On<InvitePop>(InvitePop.BtnCopy, (_, _) => CopyCode()),
        On<InvitePop>(InvitePop.BtnShare, (main, _) => main.CaptureImage(ShareType.INVITE, InvitePop.shareString, SharePop.GetShareImage())),
        On<InvitePop>(InvitePop.BtnReceive, (_, invitation) => invitation.ReceiveAction(), GAME_DEF.SE_11_COIN),
    ];

    static UserProfileData Profiles => UserData.Instance.profileData;

    static void CopyCode()
    {
        App.Clipboard = ServerAccessManager.Instance.FriendHash ?? "";
        PassingNote.Show("釣りトモコードを\nコピーしました。");
    }

    /// <summary>Only when the card closes does the server hear whether the player follows.</summary>
    static void TellFollow(MainScene main, FriendProfilePop card) => Profiles.FollowUser(card.isFollow, main.pops.Get<FriendPop>().currentTab, () =>
    {
        // From the list it may have been anybody's card; else it was that of the host.
        if (main.pops.Shown<FriendPop>() is { } list) list.TakeOver(Profiles.GetUserProfile());
        else if (main.gameManager.IsFriendHome) main.UpdateProfUI();
    });
}
