/*
 * Reports the installation until the server has once accepted it, and from the next day on sends
 * at most one successful activity report a day. Query decides from the settings which report is
 * due, and OnDone alone changes those settings, so a failed report stays due for the next call of
 * install.
 */
using System.Globalization;
using Engine;

namespace Game.Server;

/// <summary>Tells the maker once of a new installation, and then once a day that it is in use.</summary>
public sealed class MyDB : Component
{
    /// <summary>
    /// MyAnalytics reads this key too, to add the installation date to its events.
    /// </summary>
    internal const string InstallDateKey = "install_date_label";

    const string InstallKey = "install", ActiveKey = "active_label";
    const int TimeoutSec = 30;

    /// <summary>
    /// Doubles as the busy mark: while it is set, install returns at once, and End clears it.
    /// </summary>
    ApiHelper? sending;

    public void install()
    {
        Log.Debug("インストールアクティブ処理開始reelo");
        if (sending is not null)
        {
            Log.Debug("現在インストール通知中です。");
            return;
        }
        if (Query() is not { } query)
        {
            Log.Debug("★★★★★★★★★インストールorアクティブ通知しません");
            return;
        }
        Log.Debug("インストールorアクティブ通知します");
        sending = new GameObject("Install", Object).Add<ApiHelper>();
        sending.SuccessHandler += (_, _) => OnDone();
        sending.ErrorHandler += (_, _, _) =>
        {
            Log.Warn("★★★★★★★★★インストール通知失敗しました");
            End();
        };
        sending.SetUrl(new Uri(ServerAddresses.Service, $"install/reelo_install.php?ram={Chance.Int(1, 99999)}&os=2&lang={Device.Language}{query}").AbsoluteUri,
            retry: false, TimeoutSec);
        sending.SendRequest(resetRetryCount: true);
    }

    /// <summary>The query of the report that is due; null when none is.</summary>
    static string? Query()
    {
        if (Settings.Get(InstallKey, 0) != 1) return $"&mode=ini&app_id={Device.AppId}";
        string installed = Settings.Get(InstallDateKey, "");
        // The first report also sets ActiveKey, so an activity report is not due before the
        // following day.
        if (Settings.Get(ActiveKey, "") == Today || installed == "") return null;
        return $"&mode=act&app_id={Device.AppId}&install_date={installed}";
    }

    void OnDone()
    {
        Log.Debug("★★登録完了");
        End();
        // Read once, so that both keys get the same day even around midnight.
        string today = Today;
        if (Settings.Get(InstallKey, 0) != 1)
        {
            Settings.Set(InstallKey, 1);
            Settings.Set(InstallDateKey, today);
        }
        Settings.Set(ActiveKey, today);
        Settings.Save();
    }

    void End()
    {
        sending?.Object.Destroy();
        sending = null;
    }

    /// <summary>
    /// The text is compared and sent as it is, so the invariant culture keeps a device's own
    /// calendar from changing the year.
    /// </summary>
    static string Today => Device.Now.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}
