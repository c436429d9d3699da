/*
 * Fetches notices and collects their diamonds, sends letters and supplies the list of forbidden
 * words. _infoData keeps the notices: its last numbers go out with GetInfoRequest, and
 * GetInfoProcess merges the answer into it. A gift runs from GetInfoDiaRequest to
 * GetInfoDiaProcess, which stores the new balances or drops a notice that the server has deleted.
 * The word list is the exception, as it is filled without asking the server.
 */
using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using System.Text.Json;
using Engine;
using Game.Save;
using Vantrex;

namespace Game.Server;

// Notices and their gifts, letters to the maker, words that no text may hold.
public sealed partial class ServerAccessManager
{
    static readonly string[] forbidden =
        ["死ね", "氏ね", "しね", "シネ", "ｼﾈ", "4ね", "４ね", "タヒね", "ﾀﾋね", "殺す", "ころす", "コロス", "ｺﾛｽ", "56す", "５６す"];

    readonly InfoData _infoData = new();

    public List<InfoMessage> InfoMessages => _infoData.Messages;
    public int UnopenedMessageNum => _infoData.UnopenedMessageNum;

    /// <summary>Words that no text of a player may hold.</summary>
    public List<string> NgWords { get; private set; } = [];

    /// <summary>What a letter to the maker says of the machine.</summary>
    public string DeviceInfo => $"""
        AppVer: {MainEngine.AppVersion} 
        OS: {RuntimeInformation.OSDescription} 
        Device: {RuntimeInformation.ProcessArchitecture} 
        FreeMemory: {Math.Round(Platform.GetFreeMemory()):#,0} / {Platform.GetTotalMemory():#,0} KB 
        FreeDisk: {Platform.GetDiskFreeSpace():#,0} / {Platform.GetDiskTotalSpace():#,0} KB
        """;

    /// <summary>
    /// Has three outcomes: without an install date it returns and calls none of the callbacks,
    /// within the interval it reports NoUpdate, and otherwise it asks the server for notices,
    /// sending the last numbers held.
    /// </summary>
    public void GetInfoRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null)
    {
        if (!Settings.HasKey(MyDB.InstallDateKey))
        {
            Log.Debug($"{LOG_TAG} install_date_label が未登録のためお知らせ受信をスキップ");
            return;
        }
        if (IsFresh(Api.GetInfo)) successCallback?.Invoke(ApiResult.NoUpdate);
        else Request(Api.GetInfo, startCallback, successCallback, failureCallback,
            [$"{_infoData.InfoAllLastNo}", $"{_infoData.InfoOnlyLastNo}", Settings.Get(MyDB.InstallDateKey, "")], enableErrorPop: false);
    }

    /// <summary>Receives the diamonds that come with a notice.</summary>
    public void GetInfoDiaRequest(InfoMessage info, Action? startCallback = null, Action<ApiResult>? successCallback = null,
        Action<ApiResult>? failureCallback = null) =>
        Request(Api.GetInfoDia, startCallback, successCallback, failureCallback, [$"{info.No}", info.Div, info.Date], enableErrorPop: true);

    public void RefreshInfo() => _infoData.Initialize(MySqlLiteManager.so);

    /// <summary>Sends a letter to the maker.</summary>
    public void SendMessageRequest(int category, string message, string? deviceInfo, Action? startCallback = null,
        Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null)
    {
        // The text travels in the form body, while the category and _dev_hash go into the query. A
        // null deviceInfo leaves its field out altogether.
        var form = new Dictionary<string, string> { ["message"] = message };
        if (deviceInfo is not null) form["device_info"] = deviceInfo;
        Request(Api.SendMessage, startCallback, successCallback, failureCallback, [$"{category}", _dev_hash],
            enableErrorPop: true, http => http.SetPostFormData(form));
    }

    [SuppressMessage("Style", "IDE0060", Justification = "Every request takes the same three callbacks.")]
    public void GetNgWordListRequest(Action? startCallback = null, Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null)
    {
        // A fresh copy, so changing NgWords leaves the constant words untouched. Initialize
        // empties the list, so this has to be called again after it.
        NgWords = [.. forbidden];
        Log.Debug("GetNgWordListProcess() @ NG ワードリストを更新しました。");
        successCallback?.Invoke(ApiResult.Success);
    }

    void GetInfoProcess(JsonElement answer)
    {
        // Caught here so that a bad answer still ends in the success callback; passed on, it would
        // become a RebootRequest failure.
        try { _infoData.UpdateFromJson(answer); }
        catch (Exception e) { Log.Error($"{LOG_TAG} GetInfoProcess() @ お知らせの受信でエラーが発生した。{e}"); }
        Log.Debug($"[お知らせ] ({InfoMessages.Count}件)");
        // Reached after a caught error too, so an unreadable answer is not asked for again for 10
        // seconds.
        Rest(Api.GetInfo, GetInfoInterval);
    }

    void GetInfoDiaProcess(JsonElement answer, ServerAccessRequest request)
    {
        // A deleted notice arrives as a success with this result. Its number is the first value
        // that GetInfoDiaRequest sent; the balances and the key stay untouched.
        if (request.ApiResult == ApiResult.DeletedInfoMessage)
        {
            _infoData.DeleteMessage(int.Parse(request.ExParams[0]!));
            return;
        }
        UpdateApiKey(answer);
        var (paid, free) = StoreDiamonds(answer);
        // Passes the whole balance, not the gain: 30 paid and 120 free give 150. Without a Player
        // the step is skipped.
        Player?.RaiseTotalDia(paid + free);
        UserData.SaveSoon();
    }
}
