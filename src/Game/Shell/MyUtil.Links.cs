using Game.Server;

namespace Game.Shell;

/// <summary>Texts that players share, with links into the game, and pages about it.</summary>
public static partial class MyUtil
{
    const string Scheme = "hl-reelo";

    public static string DownloadLink => ServerAddresses.Service + Scheme;

    public static string getShareText() => $"なみのこ島＋\nアプリ → {DownloadLink}\n";

    /// <param name="additionalParams">Such as "&amp;friend=…"; taken as it is.</param>
    public static string GetDeepLinkText(string host, string additionalParams = "") =>
        $"{ServerAddresses.Service}launch?scheme={Scheme}&host={host}{additionalParams}\n";

    public static string GetFeedingDeepLinkText() =>
        "エサやりをする → " + GetDeepLinkText("feeding", $"&friend={ServerAccessManager.Instance.FriendHash}");

    public static void OpenOfficialTwitter() => SysUtil.Open("official");

    public static void OpenFuwamonTwitter() => SysUtil.Open("hl-fuwamo");
}
