using Engine;
using Game.Server;

namespace Game.Popups.Aquarium.Tank;

// Pictures of the tank. Each tells by a button's number when it is done.
public sealed partial class TankPop
{
    const int ThumbWidth = 100, ThumbHeight = 200;

    /// <summary>The tank with its stand, and the parts of it that a photo, the invitation and the small picture show.</summary>
    [Wired] GameObject capArea, capAreaPhoto, capAreaTank, sendImageArea;

    /// <summary>The logo, which shows only in shared pictures.</summary>
    [Wired] GameObject badge;

    public Picture? CapturedImage { get; private set; }

    public void ScreenShotTank() =>
        Capture.Take(tank => (CapturedImage, onButtonFlag) = (tank.Cut(capAreaPhoto), BtnCaptured), only: capArea, show: [badge]);

    /// <summary>Takes a picture for a card that asks others to come and feed.</summary>
    public void CaptureForDeepLink() => Capture.Take(tank =>
        FeedInvitation.Take(tank.Cut(capAreaTank), card => (CapturedImage, onButtonFlag) = (card, BtnCapturedDL)), only: capArea);

    /// <summary>The small picture that goes to the server. Where it can't be written the old one stays, and the player may still leave.</summary>
    public void ScreenShot() => Capture.Take(tank =>
    {
        if (SysUtil.SaveImageFile("TankThumb", tank.Cut(sendImageArea).Fit(ThumbWidth, ThumbHeight))) ServerAccessManager.Instance.SendHouseImageRequest();
        onButtonFlag = BtnSent;
    }, only: capArea);
}
