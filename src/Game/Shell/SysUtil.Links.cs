using Engine;
using Game.Server;

namespace Game.Shell;

// Pages about the game, in the player's browser.
public static partial class SysUtil
{
    /// <summary>Opens the page that has the newest version.</summary>
    public static void OpenAppStore() => Open("hl-reelo");

    public static void OpenPrivacyPolicy() => Open("app_p/privacy.html");

    public static void OpenReview() => Open($"api_v1/review.php?app_id={Device.AppId}");

    public static void OpenLineFriend() => Open($"hl-friend?{Device.AppId}-banner");

    /// <summary>Opens a page; without a browser the player is shown its address.</summary>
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
