using System.Numerics;
using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Popups.Aquarium.Tank;

/// <summary>The player's own tank, that of the friend whom he visits, or his own while he is shown how to fill it.</summary>
public enum TANK_TYPE { OWN, FRIEND, TUTORIAL }

/// <summary>The display tank. At home the player fills and decorates it and collects presents; at a friend's he feeds.</summary>
public sealed partial class TankPop : PopBase
{
    public const int BtnUI = 2, BtnList = 3, BtnDesign = 4, BtnReceive = 5, BtnShare = 6, BtnLog = 7, BtnFeed = 8, BtnProf = 9, BtnDeepLink = 10,
        BtnCapturedDL = 98, BtnCaptured = 99, BtnSent = 100;

    const float SeeThrough = 0.3f;

    [Wired] TankShoal shoal;
    [Wired] Image backImage, floorImage, themeImage;
    [Wired] ThemeList themes;
    [Wired] AcceListObj acceList;
    [Wired] Group nearFish;
    [Wired] FeedingAnim feedAnim;

    /// <summary>All that lies over the tank, and the part of it that the player can switch off.</summary>
    [Wired] GameObject controls, uis;
    [Wired] Image uiImage;
    [Wired] Label uiText;
    [Wired] TankProfileUI profileUI;

    [Wired] GameObject myUI, tutorialObj, tutorialClose;
    [Wired] MainFishCard gageObj;
    [Wired] FeedGauge gauge;
    [Wired] Button receiveButton;

    [Wired] GameObject followerUI, cardButton, feedObj;
    [Wired] MainFishCard friendsFish;
    [Wired] Countdown blockObj;

    public TANK_TYPE tankType { get; set; }

    /// <summary>Whose tank shows; null for the player's own.</summary>
    public UserProfile? friendProfile { get; private set; }

    static UserTankData Own => UserData.Instance.tankData;

    UserProfileTank Tank => friendProfile?.Tank ?? Own.ToProfile();

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        friendProfile = IsFriend() ? UserData.Instance.profileData.GetUserProfile() : null;
        ReUpdateData();
        TankVisualUpdate();
        SwitchTankTypeUI();
        SetFooterVisible(true);
        ShowUI(true);
        base.Open(willCloseCallback, didCloseCallback);
    }

    public bool IsTutorial() => tankType is TANK_TYPE.TUTORIAL;
    public bool IsFriend() => tankType is TANK_TYPE.FRIEND;

    /// <summary>The player has chosen his first fish. All that is left to show him is the way out.</summary>
    public void SetTutorialFlag()
    {
        if (!IsTutorial()) return;
        tankType = TANK_TYPE.OWN;
        tutorialClose.Active = true;
    }

    /// <summary>Shows the tank anew after its fish have changed.</summary>
    public void ReUpdateData()
    {
        int mainID = friendProfile?.FavoriteFish ?? Own.GetFavoriteFishID();
        shoal.ReUpdateData(Tank.Fishes, mainID);
        (IsFriend() ? friendsFish : gageObj).SetFish(mainID);
        UpdateGage();
        ResetProfile();
    }

    public void TankVisualUpdate()
    {
        var (tank, items) = (Tank, GameMasterData.Instance.itemData);
        backImage.Sprite = items.GetItemSprite(tank.Back);
        floorImage.Sprite = items.GetItemSprite(tank.Floor);
        themeImage.Sprite = items.GetItemSprite(tank.Theme);
        themes.SetThemeActive(tank.Theme);
        SetAcceState(AcceState.None);
        acceList.Show(
            [.. tank.Accessories.Select(one => items.GetItemData(one.Id)?.category is ItemData.ItemCategory.IKESU_ACCESSORY ? one.Id : -1)],
            [.. tank.Accessories.Select(one => new Vector2(one.X, one.Y))]);
    }

    /// <summary>Starts or ends arranging accessories; meanwhile the near fish are see-through.</summary>
    public void SetAcceState(AcceState state)
    {
        acceList.State = state;
        nearFish.Alpha = state is AcceState.None ? 1 : SeeThrough;
    }

    /// <summary>Keeps what the player has dragged or tapped away.</summary>
    public void SaveAcce()
    {
        Own.SetAcceList(acceList.Positions);
        Own.RemoveAcce(acceList.Removed);
        TankVisualUpdate();
    }

    public void UpdateGage()
    {
        gauge.UpdateGage(rises: true);
        receiveButton.IsDead = !gauge.IsFull;
    }

    public void ResetProfile() => profileUI.SetUI(tankType);

    /// <summary>Shows the button to feed with, or the time until the friend's fish can be fed again.</summary>
    public void SetFriendUI()
    {
        if (friendProfile is not { FriendHash: var hash }) return;
        feedObj.Active = Own.CanFeeding(hash);
        blockObj.Active = !feedObj.Active;
        blockObj.CountTo(Own.GetNextTime(hash), SetFriendUI);
    }

    public void SwitchUI() => ShowUI(!uis.Active);

    /// <summary>Hides the tank's buttons while it is redecorated, or shows them again.</summary>
    public void SetFooterVisible(bool flag) => controls.Active = flag;

    /// <param name="cnt">The kind of bait.</param>
    public void StartAnim(int cnt, Action endAct) => feedAnim.StartAnim(friendProfile!.FavoriteFish, cnt, endAct);

    protected override void Init()
    {
        expositionY = 0;
        SetButtons(BtnProf, BtnReceive, BtnList, BtnDesign, BtnLog, BtnDeepLink, BtnShare, BtnFeed, BtnUI, BtnClose);
    }

    protected override void Step()
    {
        if (onButtonFlag is BtnList) tutorialObj.Active = false;
    }

    void SwitchTankTypeUI()
    {
        followerUI.Active = cardButton.Active = IsFriend();
        myUI.Active = !IsFriend();
        (tutorialObj.Active, tutorialClose.Active) = (IsTutorial(), false);
        if (IsFriend()) SetFriendUI();
        else ServerAccessManager.Instance.GetFeedingListRequest(null, _ => UpdateGage());
    }

    void ShowUI(bool flag)
    {
        uis.Active = flag;
        uiImage.Sprite = Content.Sprite(flag ? "いけすUI非表示ボタン" : "いけすUI表示ボタン");
        uiText.Text = flag ? GAME_DEF.UI_OFF_TEXT : GAME_DEF.UI_ON_TEXT;
    }
}
