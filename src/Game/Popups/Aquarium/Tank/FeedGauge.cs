/*
 * Turns the friends' bait counts into a corrected point total and shows it as text, colour and
 * bar. IsFull compares the total stored by the last UpdateGage, so refresh before reading it.
 */
using Engine;
using Game.Save;
using Game.Server;

namespace Game.Popups.Aquarium.Tank;

/// <summary>How much friends have fed since the last presents.</summary>
public sealed class FeedGauge : Component
{
    const float RiseDelay = 1, RiseSeconds = 1.5f;

    static readonly Color underWay = Color.Parse("#72CEF2"), full = Color.Parse("#FFEB4D");

    [Wired] Image gageImage;
    [Wired] Label gageText;

    Tween? gageSeq;

    public int currentPoint { get; private set; }

    public bool IsFull => currentPoint >= UserTankData.FEED_POINT_MAX;

    /// <param name="rises">The bar fills up from empty, after a moment.</param>
    public void UpdateGage(bool rises = false)
    {
        currentPoint = UserData.Instance.tankData.GetCorrectedPoint(ServerAccessManager.Instance.BaitCountList);
        float part = (float)currentPoint / UserTankData.FEED_POINT_MAX;
        gageText.Text = GAME_DEF.GetFractionText(currentPoint, UserTankData.FEED_POINT_MAX);
        gageImage.Color = IsFull ? full : underWay;
        gageImage.Fill = rises ? 0 : part;
        // An earlier rise that is still running would go on overwriting the fill set above.
        gageSeq?.Kill();
        // Time scales with the part, so the speed stays the same: half full takes 0.75 seconds,
        // after the delay.
        if (rises) gageSeq = gageImage.FillTo(part, part * RiseSeconds).Delay(RiseDelay);
    }
}
