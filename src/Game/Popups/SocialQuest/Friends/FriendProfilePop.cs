using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The card of the player whose profile is the current one. Whether to follow him is told to the server when it closes.</summary>
public sealed class FriendProfilePop : PopBase
{
    public const int BtnFollow = 2, BtnGoHome = 3;

    [Wired] CardFace card;
    [Wired] Label topPlayerNameText, playerNameText, userIdText, introText, zukanText, startDayText, btnText;
    [Wired] Image btnImage;

    bool startFollow;

    public bool isFollow { get; private set; }

    static UserProfileData Profiles => UserData.Instance.profileData;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        if (Profiles.GetUserProfile() is not { } profile) return;
        topPlayerNameText.Text = playerNameText.Text = Label.Plain(profile.PlayerName);
        userIdText.Text = "ユーザーID：" + Label.Plain(profile.FriendHash);
        introText.Text = Label.Plain(profile.Comment);
        zukanText.Text = GAME_DEF.GetFishCountUnit(profile.ZukanCount);
        startDayText.Text = GameUtils.DateText(profile.StartDate, "yyyy/MM/dd");
        card.angler.Show(profile);
        card.SetDesign(profile.CardDesign);
        card.SetStickers(profile.CardStickers, showsPlaces: false);
        isFollow = startFollow = profile.IsFollow;
        ShowFollow();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Follows or unfollows the player shown. False: the limit of follows is reached.</summary>
    public bool ToggleFollow()
    {
        if (!startFollow && Profiles.GetUserProfileList(LIST_TYPE.FOLLOW).Count >= GAME_DEF.FOLLOW_MAX_NUM) return false;
        isFollow = !isFollow;
        ShowFollow();
        return true;
    }

    protected override void Init() => SetButtons(BtnClose, BtnFollow, BtnGoHome);

    void ShowFollow()
    {
        btnImage.Sprite = Content.Sprite(isFollow ? "button-second" : "button-main");
        btnText.Text = isFollow ? "フォロー解除" : "フォロー";
    }
}
