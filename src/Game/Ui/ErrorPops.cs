using Engine;
using Game.Server;

namespace Game.Ui;

/// <summary>Something went wrong, or can't be done: one sentence and one button.</summary>
public sealed class ErrorPop : PopBase
{
    const string NetworkError = "通信エラーが発生しました。\nネットワーク接続を確認して\nもう一度お試しください。";
    internal const string NoRoom = "ゲームのデータを書きこめません。\nディスクの空きを作ってから、\nもう一度ためしてください。";

    [Wired] Label messageText;

    public void SetMessage(string message) => messageText.Text = message;

    /// <summary>Says that the server did not answer, or why the built-in one cannot.</summary>
    public void SetNetworkErrorMessage() => SetMessage(BuiltInServer.CannotWrite() ? NoRoom : NetworkError);
}

/// <summary>Tells that the save cannot be written. It can open over any scene, so it handles its own button.</summary>
public sealed class CannotSavePop : PopBase
{
    bool isRead;

    /// <summary>Shows the window as soon as there is a scene for it, and again in the next one if that takes it away unread.</summary>
    /// <param name="isStillSo">It need not be told any more.</param>
    public static IEnumerator<Wait> Tell(Func<bool> isStillSo)
    {
        for (CannotSavePop? pop = null; pop is not { isRead: true } && isStillSo();)
        {
            yield return Wait.Until(() => SceneController.Instance is { IsSceneChanging: false, currentScene: not null });
            pop = Content.Make(nameof(CannotSavePop), SceneController.Instance.currentScene!.popLayer)?.Get<CannotSavePop>();
            if (pop is null) yield break;
            pop.Open();
            yield return Wait.Until(() => pop.isRead || pop.Alive() is null);
        }
    }

    protected override void Init() => MyClickManager.Instance.addEventListener(buttons[0], _ =>
    {
        isRead = true;
        Close();
    });
}

/// <summary>The server did not answer as it should. The server client opens it and hears of its buttons.</summary>
public sealed class ServerErrorPop : PopBase, IServerErrorPop
{
    const string Reboot = "データが更新されました。\nアプリを一度終了して再起動して\nください。";
    const string Retry = "通信エラーが発生しました。\nリトライしますか？";
    const string ToTitle = "通信エラーが発生しました。\nタイトル画面に戻ります。";

    [Wired] Label message;

    ServerAccessRequest? _request;
    Action<IServerErrorPop, ServerAccessRequest?>? _closeCallback, _retryCallback;

    public void SetCallbacks(Action<IServerErrorPop, ServerAccessRequest?> closeCallback, Action<IServerErrorPop, ServerAccessRequest?> retryCallback) =>
        (_closeCallback, _retryCallback) = (closeCallback, retryCallback);

    public void SetRequest(ServerAccessRequest? request, string? debugMessage)
    {
        _request = request;
        bool canRetry = request?.ApiResult == ApiResult.NetworkError;
        message.Text = BuiltInServer.CannotWrite() ? ErrorPop.NoRoom : canRetry ? Retry : request?.ApiResult == ApiResult.RebootRequest ? Reboot : ToTitle;
        buttons[0].Active = !canRetry;
        buttons[1].Active = buttons[2].Active = canRetry;
        if (request is not null) Log.Debug($"[ServerErrorPop]: {debugMessage} {request.Api} => {request.ApiResult}");
    }

    protected override void Init()
    {
        var clicks = MyClickManager.Instance;
        clicks.addEventListener(buttons[0], _ => _closeCallback?.Invoke(this, _request));
        clicks.addEventListener(buttons[1], _ => _closeCallback?.Invoke(this, _request));
        clicks.addEventListener(buttons[2], _ => _retryCallback?.Invoke(this, _request));
    }
}

/// <summary>There is a newer version: the player has to get it, or may do so later.</summary>
public sealed class AppUpdatePop : PopBase, IAppUpdatePop
{
    const string Forced = "新しいバージョンがあります。\nアップデートしてください。";
    const string Optional = "新しいバージョンがあります。\nアップデートしますか？";

    [Wired] Label message;

    Action<ApiResult>? _updateLaterCallback;

    public void SetForceOrOptional(bool isForce)
    {
        message.Text = isForce ? Forced : Optional;
        buttons[0].Active = !isForce;
    }

    public void SetUpdateLaterCallback(Action<ApiResult>? callback) => _updateLaterCallback = callback;

    public override void Close()
    {
        _updateLaterCallback = null;
        base.Close();
    }

    protected override void Init()
    {
        var clicks = MyClickManager.Instance;
        clicks.addEventListener(buttons[0], _ => Later());
        clicks.addEventListener(buttons[1], _ => Update());
    }

    void Update()
    {
        Close();
        SceneController.Instance.toScene(MainEngine.TitleSceneName);
        SysUtil.OpenAppStore();
    }

    void Later()
    {
        var told = _updateLaterCallback;
        Close();
        told?.Invoke(ApiResult.Success);
    }
}

/// <summary>A notice for a reward could not be shown. In a fight the player may pay for another try.</summary>
public sealed class AdErrorPop : PopBase
{
    public enum AdState { None, Fishing, Mining }

    public enum BtnState { Close = 1, Dia, Tokusho }

    /// <summary>What is said and offered: without a fight, and in one.</summary>
    [Wired] List<GameObject> displayObj;

    public AdState CurrentAdState { get; private set; }

    public void SetInitData(AdState state)
    {
        CurrentAdState = state;
        displayObj[0].Active = state is AdState.None;
        displayObj[1].Active = buttons[3].Active = state is not AdState.None;
    }

    protected override void Init() => SetButtons((int)BtnState.Close, (int)BtnState.Close, (int)BtnState.Dia, (int)BtnState.Tokusho);
}

/// <summary>Why something was refused.</summary>
public enum ERROR_TYPE { NoHash, MyHash, FollowLimit, NGWord, DisableFriend, VerDiff, Limitation, ZukanLost, Scenario67, Scenario68 }

public sealed class ActionErrorPop : PopBase
{
    [Wired] Label message;

    public void SetError(ERROR_TYPE error) => message.Text = error switch
    {
        ERROR_TYPE.NoHash => "その釣りトモコードの人は\n見つかりませんでした。",
        ERROR_TYPE.MyHash => "それは自分の\n釣りトモコードです。",
        ERROR_TYPE.FollowLimit => "これ以上\nフォローできません。",
        ERROR_TYPE.NGWord => "使えないことばが\n入っています。",
        ERROR_TYPE.DisableFriend => "いまは会いに行けません。\nるすのようです。",
        ERROR_TYPE.VerDiff => "ゲームの版がちがうので\n会いに行けません。",
        ERROR_TYPE.Limitation => "いまは、ここを\nはなれられません。",
        ERROR_TYPE.ZukanLost => "生き物図鑑が\n見つかりません……。",
        ERROR_TYPE.Scenario67 => "いまは、それどころでは\nありません。",
        _ => "いまは、できません。",
    };
}
