using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>Other players: those whom this one follows, those who follow him, and more to find.</summary>
public sealed class FriendPop : PopBase
{
    public const int BtnFollow = 2, BtnFollower = 3, BtnRecommend = 4, BtnInvite = 5, BtnCopy = 6, BtnSearch = 7, BtnCard = 9, BtnHome = 10;

    static readonly string[] NoText = ["フォローしてる釣り人はいません", "フォローされている釣り人はいません", "釣りともコードを入力して釣り人を探しましょう"];

    /// <summary>By tab: its picture, and what stands above its list.</summary>
    [Wired] List<Image> btnImage;
    [Wired] List<GameObject> tagObj;

    [Wired] MyInfiniteScroller sc;
    [Wired] TextField codeText;
    [Wired] Button searchButton;
    [Wired] Label friendHash, friendNum, noText;
    [Wired] GameObject noFriend;

    /// <summary>The chosen tab, which stays between openings.</summary>
    public LIST_TYPE currentTab { get; private set; }

    /// <summary>Whose island the player stands on, while he looks at the cards of others.</summary>
    public UserProfile? houseProfile { get; private set; }

    /// <summary>The rows as they show, whatever has been fetched since.</summary>
    public IReadOnlyList<UserProfile> Rows { get; private set; } = [];

    static UserProfileData Profiles => UserData.Instance.profileData;

    public string GetInputCode() => codeText.Text;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        houseProfile = Profiles.GetUserProfile();
        friendHash.Text = ServerAccessManager.Instance.FriendHash ?? "";
        UpdateSc();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Fetches a tab's list; the old tab stays until it has come.</summary>
    public void SetTab(LIST_TYPE tab) => Profiles.SetProfileList(tab, () =>
    {
        currentTab = tab;
        UpdateSc();
        sc.Percent = 0;
    });

    public void UpdateSc()
    {
        Rows = Profiles.GetUserProfileList(currentTab);
        sc.Reset(Rows.Count, toTop: false);
        noFriend.Active = Rows.Count == 0;
        noText.Text = NoText[(int)currentTab];
        friendNum.Text = GAME_DEF.GetFractionText(Rows.Count, GAME_DEF.FOLLOW_MAX_NUM);
        btnImage.ShowChosen((int)currentTab);
        foreach (var (tab, head) in tagObj.Index()) head.Active = tab == (int)currentTab;
        codeText.Text = "";
        ShowWhetherValid();
    }

    /// <summary>Renews the list, and the profile of the visited friend, after the player has followed or unfollowed somebody.</summary>
    public void TakeOver(UserProfile? fresh)
    {
        if (fresh?.FriendHash == houseProfile?.FriendHash) houseProfile = fresh;
        UpdateSc();
    }

    protected override void Init()
    {
        SetButtons(BtnClose, BtnFollow, BtnFollower, BtnRecommend, BtnInvite, BtnCopy, BtnSearch);
        codeText.Accept = char.IsAsciiLetterOrDigit;
        codeText.Changed += ShowWhetherValid;
    }

    void ShowWhetherValid() => searchButton.IsDead = !FriendCode.IsValid(codeText.Text);
}

/// <summary>A player in the list, with what his favourite fish gives to those who feed it.</summary>
public sealed class FriendNode : Component, INode
{
    [Wired] FriendPop friendPop;
    [Wired] Angler angler;
    [Wired] ItemIcon presentImage;
    [Wired] Label lvText, playerName, introText;
    [Wired] GameObject cardButton, homeButton, ableMark;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        var profile = friendPop.Rows[index];
        angler.Show(profile);
        presentImage.SetItem(GameMasterData.Instance.FishPresentData.GetPresentID(profile.FavoriteFish, true, false));
        lvText.Text = $"{GAME_DEF.LV}{profile.Lv}";
        (playerName.Text, introText.Text) = (Label.Plain(profile.PlayerName), Label.Plain(profile.Comment));
        ableMark.Active = UserData.Instance.tankData.CanFeeding(profile.FriendHash);
        RowTap.Presses(cardButton, FriendPop.BtnCard, index);
        RowTap.Presses(homeButton, FriendPop.BtnHome, index);
    }
}
