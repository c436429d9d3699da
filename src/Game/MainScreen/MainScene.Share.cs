using Engine;
using Game.Popups.SocialQuest;
using Game.Ui;

namespace Game.MainScreen;

// Pictures for friends.
public sealed partial class MainScene
{
    [Wired] GameObject capArea, donateObj;

    /// <summary>Lays out a card and shows it. An invitation brings its whole text; all others get the game's address and tags.</summary>
    public void CaptureImage(ShareType type, string str, Sprite? img, Sprite? bg = null) => CaptureObject.CaptureImage(type, img, bg, card =>
    {
        if (type is ShareType.INVITE) Open<SharePop>().SetShareImageDataNoChange(card, str);
        else SharePicture(card, str);
    });

    /// <summary>The card for the new year is its own preview, so it is shared at once.</summary>
    public static void CaptureCard() => CaptureObject.CaptureNewYear(card => SysUtil.OpenShare(NewYearPop.GetShareText(), card));

    public void SharePicture(Picture picture, string text) => Open<SharePop>().SetShareImageData(picture, text);

    /// <summary>The island as one sees it, without the buttons and windows over it.</summary>
    void TakePicture() =>
        Capture.Take(picture => SharePicture(picture.Cut(capArea), GAME_DEF.SHARE_STR[0]), hide: [UILayer, popLayer, adLayer], show: [donateObj]);
}
