using Engine;
using Game.Server;

namespace Game.Shell;

// Pages about the game, in the player's browser.
public static partial class SysUtil
{
    /// <summary>Where the newest version is to be had.</summary>
    public static void OpenAppStore() => Open("hl-reelo");

    public static void OpenPrivacyPolicy() => Open("app_p/privacy.html");

    public static void OpenReview() => Open($"api_v1/review.php?app_id={Device.AppId}");

    public static void OpenLineFriend() => Open($"hl-friend?{Device.AppId}-banner");

    /// <summary>Without a browser the player gets the address.</summary>
    internal static void Open(string page)
    {
        string address = new Uri(ServerAddresses.Service, page).AbsoluteUri;
        App.Open(address, failed: () =>
        {
            App.Clipboard = address;
            PassingNote.Show("ブラウザをひらけませんでした。\nページのアドレスを\nコピーしてあります。");
        });
    }
}
