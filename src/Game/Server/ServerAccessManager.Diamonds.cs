using System.Text.Json;
using Engine;
using Game.Save;

namespace Game.Server;

// Diamonds are counted on the server; the game keeps the balances of its last answer.
public sealed partial class ServerAccessManager
{
    /// <summary>Spends the diamonds for some units of a thing.</summary>
    public void UseDiaRequest(DiaUse item, int num, Action? startCallback = null,
        Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null)
    {
        if (!DiaUseUtil.IsAllowMultipleUseDia(item, num))
        {
            startCallback?.Invoke();
            failureCallback?.Invoke(ApiResult.InvalidParams);
            return;
        }
        Request(Api.UseDia, startCallback, successCallback, failureCallback, [$"{item.Id()}", $"{num}", $"{(long)item.Dia() * num}"], enableErrorPop: true);
    }

    /// <param name="subKey">Which occurrence it is, where each is granted once.</param>
    public void AddDiaRequest(DiaAdd item, string? subKey, Action? startCallback = null,
        Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null) =>
        Request(Api.AddDia, startCallback, successCallback, failureCallback, [$"{item.Id()}", subKey is "" ? null : subKey], enableErrorPop: true);

    /// <summary>The paid and the free balance of an answer.</summary>
    public static (int Paid, int Free) ParsePayDiaAndFreeDia(JsonElement answer)
    {
        if (!answer.TryGetProperty("daiya_yuryo", out _) || !answer.TryGetProperty("daiya_muryo", out _))
        {
            Log.Error($"{LOG_TAG} ParsePayDiaAndFreeDia() @ 有償ダイヤか無償ダイヤの値を取得できなかった。");
            throw new FormatException("サーバーから受信したデータにダイヤの情報が含まれていなかった。");
        }
        return (answer.Int("daiya_yuryo"), answer.Int("daiya_muryo"));
    }

    void UseDiaProcess(JsonElement answer)
    {
        StoreDiamonds(answer);
        MySqlLiteManager.so.flush();
        SendSaveDataRequest(delay: true);
    }

    void AddDiaProcess(JsonElement answer)
    {
        UpdateApiKey(answer);
        StoreDiamonds(answer);
        MySqlLiteManager.so.flush();
    }

    static (int Paid, int Free) StoreDiamonds(JsonElement answer)
    {
        var balances = ParsePayDiaAndFreeDia(answer);
        (So["MainState.PayDia"], So["MainState.FreeDia"]) = (balances.Paid, balances.Free);
        return balances;
    }
}
