using System.Text.Json;
using Engine;
using Game.Save;
using Protocol;

namespace Game.Server;

// Diamonds are counted on the server; the game keeps the balances of its last answer.
public sealed partial class ServerAccessManager
{
    /// <summary>Spends the diamonds for some units of a thing.</summary>
    /// <param name="goods">What the next login hands out if the answer never comes and the diamonds are gone.</param>
    /// <param name="counts">The counters of achievements that it then raises.</param>
    public void UseDiaRequest(DiaUse item, int num, Action? startCallback = null,
        Action<ApiResult>? successCallback = null, Action<ApiResult>? failureCallback = null,
        IReadOnlyList<(int Item, int Count)>? goods = null, IReadOnlyList<(AchieveType Counter, int By)>? counts = null)
    {
        if (!DiaUseUtil.IsAllowMultipleUseDia(item, num))
        {
            startCallback?.Invoke();
            failureCallback?.Invoke(ApiResult.InvalidParams);
            return;
        }
        string query = NewQuery(Api.UseDia, [$"{item.Id()}", $"{num}", $"{(long)item.Dia() * num}"]);
        Pay(query, () =>
        {
            new OpenPurchase(item, num, query, Balance, Today, goods ?? [], counts ?? []).Keep();
            startCallback?.Invoke();
        }, successCallback, failureCallback);
    }

    /// <summary>Goods of an unanswered purchase have been put into the bag, and the player has not heard of it.</summary>
    public bool IsLateDeliveryDue { get; set; }

    internal static int Today => DateOnly.FromDateTime(ServerClock.Now).DayNumber;

    static int Balance => So.Get("MainState.PayDia", 0) + So.Get("MainState.FreeDia", 0);

    void Pay(string query, Action? startCallback, Action<ApiResult>? successCallback, Action<ApiResult>? failureCallback) =>
        Request(Api.UseDia, startCallback, successCallback, result =>
        {
            if (result is ApiResult.NotEnoughDia or ApiResult.MismatchConsumeDia) OpenPurchase.Forget();
            failureCallback?.Invoke(result);
        }, [], enableErrorPop: true, query: query);

    /// <summary>
    /// Settles an unanswered purchase after a login. An unchanged balance means that it never arrived. Else it is sent again: the
    /// server knows it and takes nothing twice.
    /// </summary>
    void SettlePurchase(Action then, Action<ApiResult>? failureCallback)
    {
        if (OpenPurchase.Saved is not { } open)
        {
            then();
            return;
        }
        if (open.Balance == Balance || open.Reason is DiaUse.None)
        {
            OpenPurchase.Forget();
            then();
            return;
        }
        Pay(open.Query, null, _ =>
        {
            Player?.Deliver(open);
            IsLateDeliveryDue = true;
            then();
        }, result =>
        {
            // A request that the server will never take must not bar the way at every login.
            if (result is ApiResult.InvalidParams or ApiResult.UserNotExists) OpenPurchase.Forget();
            failureCallback?.Invoke(result);
        });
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
        OpenPurchase.Forget();
        SendSaveDataRequest(delay: true);
    }

    void AddDiaProcess(JsonElement answer)
    {
        UpdateApiKey(answer);
        StoreDiamonds(answer);
        UserData.SaveSoon();
    }

    static (int Paid, int Free) StoreDiamonds(JsonElement answer)
    {
        var balances = ParsePayDiaAndFreeDia(answer);
        (So["MainState.PayDia"], So["MainState.FreeDia"]) = (balances.Paid, balances.Free);
        return balances;
    }
}
