using Engine;
using Game.Battle;
using Game.Popups.SocialQuest;

namespace Game.MainScreen;

// The buttons of the screen. A press leaves its number; what it does is done once a step, when the world has moved.
public sealed partial class MainScene
{
    const int
        BtnShare = 1, BtnMenu = 2, BtnQuestT = 4, BtnQuest = 5, BtnIkesu = 6, BtnItem = 7, BtnMap = 8, BtnCapsule = 9, BtnSumapo = 10,
        BtnFishing = 11, BtnHp = 12, BtnTarget = 13, BtnItemUI = 14, BtnBanner = 16, BtnEvent = 17, BtnInvite = 18, BtnFriend = 19,
        BtnRand = 20, BtnHome = 21, BtnProfile = 22, BtnFeed = 23;

    /// <summary>Steps between two looks at what is new.</summary>
    const int NoticeInterval = 30;

    readonly Dictionary<int, ScreenButton> buttons = [];
    int uiCount;

    /// <summary>Number of the button that was pressed in this step; 0: none.</summary>
    public int onButtonFlag { get; set; }

    readonly record struct ScreenButton(int Number, IPlaced Place, string Sound, Action Act);

    IEnumerable<ScreenButton> Buttons =>
    [
        new(BtnShare, option, GAME_DEF.SE_18_OK, TakePicture),
        new(BtnMenu, menu, GAME_DEF.SE_18_OK, OpenMenu),
        new(BtnQuestT, quest_t.guideButton, GAME_DEF.SE_18_OK, () => SetGuideVisible(quest_t.GetVisible())),
        new(BtnQuest, quest, GAME_DEF.SE_18_OK, () => Open<QuestPop>()),
        new(BtnIkesu, ikesu, GAME_DEF.SE_18_OK, IkesuPopOpen),
        new(BtnItem, item, GAME_DEF.SE_18_OK, OpenBag),
        new(BtnMap, map.button, GAME_DEF.SE_20_PAGE, MapPopOpen),
        new(BtnCapsule, capsule, GAME_DEF.SE_18_OK, PreGachaPopOpen),
        new(BtnSumapo, sumapo, GAME_DEF.SE_18_OK, () => SumapoPopOpen()),
        new(BtnFishing, fishing, "", StartFishing),
        new(BtnHp, hpPlus, "", Rest),
        new(BtnTarget, target, "", _gameManager.TargetEventStart),
        new(BtnItemUI, itemUI.closeButton, GAME_DEF.SE_19_CANSEL, TakeOffBait),
        new(BtnBanner, banner, GAME_DEF.SE_18_OK, FollowBanner),
        new(BtnEvent, seasonalUI, GAME_DEF.SE_18_OK, () => Open<SeasonalPop>()),
        new(BtnInvite, inviteUI, GAME_DEF.SE_18_OK, OpenInvitePop),
        new(BtnFriend, friendUI, GAME_DEF.SE_18_OK, OpenFriendPop),
        new(BtnRand, randUI, GAME_DEF.SE_18_OK, GoSomewhere),
        new(BtnHome, homeUI, GAME_DEF.SE_18_OK, _gameManager.OutFriendHome),
        new(BtnProfile, profUI, GAME_DEF.SE_18_OK, () => Open<FriendProfilePop>()),
        new(BtnFeed, feedLogUI, GAME_DEF.SE_18_OK, FeedLogPopOpen),
    ];

    void ListenToButtons()
    {
        foreach (var button in Buttons)
        {
            buttons[button.Number] = button;
            if (button.Place is BannerUI pages) pages.Init(Press);
            else MyClickManager.Instance.addEventListener(button.Place.Object, _ => Press());

            void Press() => onButtonFlag = button.Number;
        }
        IPlaced[] parts = [ikesu, item, map, capsule, sumapo, action, seasonalUI, inviteUI, quest, quest_t, itemUI,
            controller, banner, homeUI, randUI, friendUI, feedLogUI, profUI];
        _uiList.AddRange(parts.Select(part => new UI(part.Object)));
        SetUIAble(false);
    }

    /// <summary>Handles the screen's buttons. A press is lost while a window blocks them, and in the moment in which a scene begins.</summary>
    void MainUI()
    {
        if (uiCount++ % NoticeInterval == 0)
        {
            UpdateSeasonalNotice();
            ikesu.SetData(User.fishItemData.GetNoticeCount());
        }
        if (_gameManager.IsCalledAway || !buttons.TryGetValue(onButtonFlag, out var pressed)) return;
        if (pressed.Sound != "") Sound.playSE(pressed.Sound);
        pressed.Act();
    }

    void FollowBanner()
    {
        switch (banner.Shown)
        {
            case BannerUI.Topic.Capsules: PreGachaPopOpen(); break;
            case BannerUI.Topic.Book: ZukanPopOpen(); break;
            case BannerUI.Topic.Official: MyUtil.OpenOfficialTwitter(); break;
        }
    }

    void Rest()
    {
        Sound.playSE(GAME_DEF.SE_18_OK);
        if (User.mainData.GetHP() == User.mainData.GetMaxHP()) PassingNote.Show("HPは、満タンです。");
        else HpPopOpen();
    }

    /// <summary>Starts fishing, unless the ponds are full. A player without a pond gets his first.</summary>
    void StartFishing()
    {
        if (User.aquaData.GetAquaData(0) is null) User.aquaData.AddAqua();
        if (!_gameManager.IsMining && User.aquaData.GetAquaFishMax()) Open<TuriMaxPop>();
        else StartBattle();
    }
}
