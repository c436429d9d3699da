using System.Globalization;
using Game.Save;

namespace Game.Server;

// The backup: the whole save file, sent after changes and fetched on another device.
public sealed partial class ServerAccessManager
{
    readonly DeferredUpload _saveUpload;
    byte[]? _saveDataRaw;

    /// <summary>Sends the save now, or some seconds after the last of many changes.</summary>
    public void SendSaveDataRequest(bool delay, Action? startCallback = null,
        Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null, bool enableErrorPop = false)
    {
        So["AppServer.SavedAt"] = ServerTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        UserData.SaveSoon();
        if (delay)
        {
            startCallback?.Invoke();
            _saveUpload.Ask();
            successCallback?.Invoke(ApiResult.Success);
        }
        else
        {
            UserData.SaveNow();
            SendSaveData("manual", startCallback, successCallback, failureCallback, enableErrorPop);
        }
    }

    /// <summary>Uploads a waiting backup when it is due; when forced, at once.</summary>
    public void SendSaveDataCheck(bool force)
    {
        if (HasUserHash && !IsRunning(Api.SendSaveData)) _saveUpload.Check(force);
    }

    /// <summary>Fetches the backup of a transfer id; the success callback gets the file.</summary>
    public void GetSaveDataRequest(string systemHash, string password, Action? startCallback,
        Action<ApiResult, byte[]>? successCallback, Action<ApiResult>? failureCallback, bool enableErrorPop)
    {
        _saveDataRaw = null;
        Request(Api.GetSaveData, startCallback, result => successCallback?.Invoke(result, _saveDataRaw!), failureCallback,
            [systemHash, TravellingPassword(password)], enableErrorPop);
    }

    /// <summary>Tells the server that the backup of a transfer id has found its new place.</summary>
    public void UseSaveDataRequest(string systemHash, Action? startCallback,
        Action<ApiResult>? successCallback, Action<ApiResult>? failureCallback, bool enableErrorPop) =>
        Request(Api.UseSaveData, startCallback, successCallback, failureCallback, [systemHash], enableErrorPop);

    /// <summary>Uploads a waiting backup when the game is closed, so that the player's other machines find it.</summary>
    Task SendLastSave()
    {
        if (!HasUserHash || !_saveUpload.IsNeeded) return Task.CompletedTask;
        var http = Object.Add<ApiHelper>();
        http.SetUrl(Operation.All[Api.SendSaveData].Url(MainEngine.AppVersion, UserHash!, _apiKey, ["auto"]), "POST",
            retry: false, timeoutSec: 0, retryDelaySec: 0);
        http.SetPostBinary(MySqlLiteManager.ReadDBFile());
        return http.SendLast();
    }

    // Requests run between two save cycles, so the file is whole when it is read.
    void SendSaveData(string type, Action? startCallback, Action<ApiResult>? successCallback, Action<ApiResult>? failureCallback, bool enableErrorPop)
    {
        byte[] file = MySqlLiteManager.ReadDBFile();
        Request(Api.SendSaveData, startCallback, successCallback, failureCallback, [type], enableErrorPop, http => http.SetPostBinary(file),
            isWaitedFor: type == "manual");
    }
}
