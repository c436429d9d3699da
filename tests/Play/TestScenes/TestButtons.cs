/*
 * Binds each button to one service of the shell, such as ads, sharing or downloads, and writes the
 * outcome on the sign. Most answers arrive later through callbacks; a download goes from the size
 * check through Ask to Fetch.
 */
using Engine;
using Game.Ads;
using Game.Shell;

namespace Play.TestScenes;

/// <summary>A scene with nothing but buttons, one for each thing that the shell does for others.</summary>
sealed class TestButtons : SceneTemplate
{
    /// <summary>
    /// Static, so the count goes on when "Again" loads the scene anew.
    /// </summary>
    static int entered;

    [Wired] Label sign = null!;

    public override void _start()
    {
        base._start();
        SoundManager.Instance.playFadeBGM(GAME_DEF.BGM_5_SEA, 1);
        sign.Text = $"entered {++entered}";
        On("Notice", () => AdManager.Instance.PlayRewardedAd("Play", result => sign.Text = $"notice {result}"));
        On("Share", () => Capture.Take(picture => SysUtil.OpenShare("なみのこ島より", picture)));
        On("Download", () => InitialAssetsDownloader.Instance.DownloadSizeCheck(Ask, () => sign.Text = "no answer"));
        On("Again", () => SceneController.Instance.toScene(nameof(TestButtons)));
    }

    void Ask(long size)
    {
        // Zero bytes leave nothing to fetch, so nobody is asked.
        if (size == 0) sign.Text = "all here";
        else InitialAssetsDownloader.Instance.ShowConfirmPop(size, Fetch, () => sign.Text = "later");
    }

    void Fetch() => InitialAssetsDownloader.Instance.Download(() => sign.Text = "fetched", _ => sign.Text = "broken off");

    /// <summary>
    /// The button must be found in the UI layer by this very name.
    /// </summary>
    void On(string button, Action call) => MyClickManager.Instance.addEventListener(UILayer.Find(button)!, _ => call());
}
