using System.Globalization;
using Engine;
using Vantrex;

namespace Game.Server;

/// <summary>Registers this device with the maker's push server: when its token has changed, and once a week.</summary>
public sealed class MyPushNotifications : Singleton<MyPushNotifications>
{
    const string LOG_TAG = "[MyPushNotifications]:";
    const string TokenKey = "FCMToken", SentAtKey = "FCMTokenSentAt";
    const int TokenResendDays = 7, TriesMost = 3;

    public void Initialize()
    {
        Log.Debug($"{LOG_TAG} Initialize() @ 初期化開始...");
        Platform.LoadResemaraDetectionIdentifier(TokenUpdateCheck);
    }

    /// <summary>Whether the player still has to be asked.</summary>
    public bool IsAuthorisationRequired() => false;

    internal void TokenUpdateCheck(string newToken)
    {
        string oldToken = Settings.Get(TokenKey, "");
        DateTime.TryParse(Settings.Get(SentAtKey, ""), CultureInfo.InvariantCulture, out var sentAt);
        if (newToken == oldToken && (Device.Now - sentAt).Days < TokenResendDays) Log.Debug($"{LOG_TAG} TokenUpdateCheck() @ トークン送信スキップ");
        else if (newToken != "") SendToken(newToken, oldToken);
    }

    void SendToken(string newToken, string oldToken)
    {
        Log.Debug($"{LOG_TAG} sendToken() @ トークン送信");
        string old = oldToken == "" || oldToken == newToken ? "" : $"&old_token={Uri.EscapeDataString(oldToken)}";
#if DEBUG
        const string env = "development";
#else
        const string env = "production";
#endif
        var sending = new GameObject("Token", Object).Add<ApiHelper>();
        sending.SetLogTag("MyPushNotifications");
        sending.SuccessHandler += (_, _) =>
        {
            // Kept only now: a token that never arrived is tried again at the next start.
            Settings.Set(TokenKey, newToken);
            Settings.Set(SentAtKey, Device.Now.ToString(CultureInfo.InvariantCulture));
            Settings.Save();
            sending.Object.Destroy();
        };
        sending.ErrorHandler += (result, status, retryCount) =>
        {
            if (retryCount < TriesMost - 1) return;
            Log.Error($"{LOG_TAG} サーバー登録失敗。Result: {result}, StatusCode: {status}");
            sending.Object.Destroy();
        };
        sending.SetUrl(new Uri(ServerAddresses.Push, $"api/v1/firebase_token?app_id={Device.AppId}&os=android&env={env}"
            + $"&token={Uri.EscapeDataString(newToken)}{old}").AbsoluteUri, "POST", retry: true, timeoutSec: 10, retryDelaySec: 10);
        sending.SendRequest(resetRetryCount: true);
    }
}
