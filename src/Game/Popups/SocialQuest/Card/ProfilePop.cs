using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.SocialQuest;

/// <summary>The player's card, as friends see it. Name and introduction are written right on it.</summary>
public sealed class ProfilePop : PopBase
{
    public const int BtnCard = 2, BtnName = 4, BtnIntro = 5, BtnAvator = 6, BtnZisseki = 7, BtnPower = 8, BtnShare = 9;

    /// <summary>A number without a button: the window sets it when a typed text was refused.</summary>
    public const int BtnRefused = 11;

    const int LastLevel = 999;

    [Wired] CardFace card;
    [Wired] TextField nameInput, introInput;
    [Wired] Label tecLv, tecExp, hpText, powerText, fishNum, startDay;
    [Wired] Image turiExp;
    [Wired] ItemIcon turitecRod;
    [Wired] GameObject atoObj;

    (int Body, int Rod, int Pig, int Boat) shown;

    static UserData User => UserData.Instance;
    static UserSystemData Own => User.systemData;
    static (int, int, int, int) Worn => (Own.GetBodySkinID(), Own.GetRodSkinID(), Own.GetPigSkinID(), Own.GetBoatSkinID());

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        (nameInput.Text, introInput.Text) = (Own.GetPlayerName(), Own.GetIntroText());
        card.SetDesign(Own.GetCardDesign());
        SetPlayerImages();
        SetExpBar();
        SetPlayerData();
        UpdateSticker();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void UpdateSticker() => card.SetStickers(Own.m_stickerList, showsPlaces: true);

    public void ChangeCard()
    {
        Own.SetCardDesign((Own.GetCardDesign() + 1) % CardFace.Types);
        card.SetDesign(Own.GetCardDesign());
    }

    public void ChangePlayerName() => nameInput.Focus();
    public void ChangeIntroText() => introInput.Focus();

    /// <summary>Takes a picture of the card alone, without what only its owner needs.</summary>
    public void CaptureProfileCard(Action<Picture> done) => Capture.Take(done, only: card.Object,
        hide: [.. buttons, .. card.stickers.Where((_, place) => Own.GetStickerID(place) == 0).Select(sticker => sticker.Object)]);

    protected override void Init()
    {
        SetButtons(BtnClose, BtnCard, BtnAvator, BtnShare, BtnName, BtnIntro, BtnPower, BtnZisseki);
        (nameInput.Limit, introInput.Limit) = (UserSystemData.PLAYER_NAME_MAX, UserSystemData.INTRO_TEXT_MAX);
        nameInput.Ended += () => nameInput.Text = Own.SetPlayerName(nameInput.Text, false, Refuse);
        introInput.Ended += () => introInput.Text = Own.SetIntroText(introInput.Text, Refuse);

        void Refuse() => onButtonFlag = BtnRefused;
    }

    /// <summary>Follows the player's look, which a window over this one can change.</summary>
    protected override void Step()
    {
        if (shown != Worn) SetPlayerImages();
    }

    void SetPlayerImages()
    {
        shown = Worn;
        card.angler.ShowPlayer();
        turitecRod.SetItem(shown.Rod);
    }

    void SetExpBar()
    {
        var (lv, exp) = (User.mainData.GetLv(), User.mainData.GetExp());
        tecLv.Text = $"{GAME_DEF.LV}{lv}";
        turiExp.Fill = User.mainData.GetLvProgress();
        atoObj.Active = lv < LastLevel;
        tecExp.Text = atoObj.Active ? $"{MyUtil.numberFormat(UserMainData.CalcTotalExp(lv) - exp)}EXP" : "<color=#F42867>MAX</color>";
    }

    void SetPlayerData()
    {
        hpText.Text = GAME_DEF.GetFractionText(User.mainData.GetHP(), User.mainData.GetMaxHP());
        powerText.Text = $"{User.mainData.GetPower()}";
        fishNum.Text = GAME_DEF.GetFishCountUnit(User.fishData.GetZukanNum());
        startDay.Text = Own.GetStartDate() is > 0 and var day ? "はじめた日 " + GameUtils.DateText(new DateTime(day), "yyyy/MM/d") : "";
    }
}
