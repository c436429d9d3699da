using Game.Popups.Aquarium.Tank;
using Game.Popups.SocialQuest;
using Game.Save;
using Game.Server;
using Game.Ui;
using static Game.MainScreen.PopButton;

namespace Game.MainScreen;

/// <summary>Friends feed each other's fish, leave a greeting, and get presents for it.</summary>
static class FeedingButtons
{
    const int NormalBait = 0, SpecialBait = 1;

    public static readonly PopButton[] Table =
    [
        Opens<TankPop, FeedSelectPop>(TankPop.BtnFeed),
        Opens<TankPop, FriendProfilePop>(TankPop.BtnProf),
        On<TankPop>(TankPop.BtnLog, (main, _) => main.FeedLogPopOpen()),
        On<TankPop>(TankPop.BtnReceive, (main, tank) =>
        {
            main.Open<FeedingRewardPop>().SetRewards(User.ReceiveFeedReward());
            tank.UpdateGage();
        }),
        Closes<FeedingRewardPop>(sound: GAME_DEF.SE_18_OK),

        Closes<FeedSelectPop>(),
        On<FeedSelectPop>(FeedSelectPop.BtnNormal, (main, choice) => Feed(main, choice, NormalBait)),
        On<FeedSelectPop>(FeedSelectPop.BtnSpecial, (main, choice) => Feed(main, choice, SpecialBait)),
        On<FeedSelectPop>(FeedSelectPop.BtnChange, (main, choice) => main.Open<ChatPop>().SetTextID(choice.page)),
        On<FeedSelectPop>(FeedSelectPop.BtnLeft, (_, choice) => choice.AddPage(-1)),
        On<FeedSelectPop>(FeedSelectPop.BtnRight, (_, choice) => choice.AddPage(1)),
        Closes<FeedingPop>(),

        // Words that were chosen stay either way, and would be sent: so they show either way.
        On<ChatPop>(ChatPop.BtnClose, (main, chat) => EndChat(main, chat, main.pops.Get<FeedSelectPop>().page), GAME_DEF.SE_19_CANSEL),
        On<ChatPop>(ChatPop.BtnOk, (main, chat) =>
        {
            chat.SaveTextData();
            EndChat(main, chat, chat.textID);
        }),
        On<ChatPop>(ChatPop.BtnTextLeft, (_, chat) => chat.AddTextID(-1)),
        On<ChatPop>(ChatPop.BtnTextRight, (_, chat) => chat.AddTextID(1)),
        On<ChatPop>(ChatPop.BtnReset, (_, chat) => chat.SetSelectWordID(WordData.SPACE_ID)),
        On<ChatPop>(ChatPop.BtnCategory, (_, chat) => chat.SetCategory((WORD_CATEGORY)chat.onButtonNo)),
        On<ChatPop>(ChatPop.BtnText, (_, chat) => chat.SetSelectWord(chat.onButtonNo)),
        On<ChatPop>(ChatPop.BtnWord, (_, chat) => chat.SetSelectWordID(chat.onButtonNo)),

        On<FeedLogPop>(FeedLogPop.BtnClose, (main, log) =>
        {
            main.pops.Shown<TankPop>()?.ResetProfile();
            log.Close();
        }, GAME_DEF.SE_19_CANSEL),
        On<FeedLogPop>(FeedLogPop.BtnHouse, ReturnVisit),

        Closes<TankNoticePop>(),
        On<TankNoticePop>(TankNoticePop.BtnJump, (main, notice) =>
        {
            notice.Close();
            main.Run(main.StartWarpFromMap(default));       // before the front door
        }),
    ];

    static UserData User => UserData.Instance;

    /// <summary>Feeds a friend's fish. Nothing is spent or given before the server has counted it.</summary>
    static void Feed(MainScene main, FeedSelectPop choice, int bait)
    {
        var tank = main.pops.Get<TankPop>();
        if (tank.friendProfile is not { } friend) return;
        ServerAccessManager.Instance.FeedingTankRequest(friend.FriendHash, bait, choice.WordIDs, null, _ =>
        {
            User.achieveData.AddAchieveCount(AchieveType.GiveFeed, 1);
            main.StopBgm(0);
            choice.Close();
            int present = User.FeedingReward(friend, bait);
            tank.StartAnim(bait, () =>
            {
                SoundManager.Instance.playSE(GAME_DEF.SE_78_DEN);
                main.Open<FeedingPop>().SetFriendProfile(friend, present, bait: 1);        // it thanks for any bait as for the special one
                tank.SetFriendUI();
                main.RePlayBgm(0);
            });
        }, _ => choice.Close());
    }

    static void EndChat(MainScene main, ChatPop chat, int greeting)
    {
        chat.Close();
        main.pops.Get<FeedSelectPop>().SetTextID(greeting);
    }

    static void ReturnVisit(MainScene main, FeedLogPop log)
    {
        if (log.GetProfile() is not { } visit) return;
        var host = User.profileData.GetUserProfile();
        User.profileData.FoundUser(visit.FriendHash, () => main.GoFriendHome(host),
            failure: result => main.TellNotFound(result, ERROR_TYPE.DisableFriend), verDiff: () => main.Refuse(ERROR_TYPE.VerDiff));
    }
}
