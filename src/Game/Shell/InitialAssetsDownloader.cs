using System.Globalization;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Shell;

/// <summary>
/// Fetches the drawings and sounds that a small build leaves out: asks how much is missing, asks the player, fetches it
/// with a gauge. A build that holds everything is told that nothing is missing.
/// </summary>
public sealed class InitialAssetsDownloader : Singleton<InitialAssetsDownloader>
{
    public const string FailedText = "データのダウンロードに失敗しました。\nネットワーク接続を確認して\nもう一度お試しください。";

    const string LOG_TAG = "[InitialAssetsDownloader]: ";
    const string ConfirmText = "追加データのダウンロードが必要です。\nダウンロードしますか？\n【 {0} 】";

    DownloadProgress? _downloadProgress;
    bool isAsking;

    /// <summary>Where fetched content lies.</summary>
    public static string Folder => Path.Combine(App.DataFolder, "download");

    /// <summary>Lets fetched content fill the gaps of the build's own. It never takes the place of that: it may be of another edition.</summary>
    public static void UseFetched() => Content.AddRoot(Folder);

    /// <summary>Asks the server how much is missing. A second call before the answer is ignored: impatient players press twice.</summary>
    /// <param name="sizeCallback">Told how many bytes there are to fetch; 0 when nothing is missing.</param>
    public void DownloadSizeCheck(Action<long> sizeCallback, Action errorCallback)
    {
        if (!isAsking) Run(SizeCheck(sizeCallback, errorCallback));
    }

    /// <summary>Asks whether to fetch so much. The window closes with either answer.</summary>
    public void ShowConfirmPop(long size, Action okCallback, Action cancelCallback)
    {
        var pop = Content.Make(nameof(DownloadConfirmPop), SceneController.Instance.currentScene?.popLayer)!.Get<DownloadConfirmPop>()!;
        pop.Show(string.Format(CultureInfo.InvariantCulture, ConfirmText, MakeFormattedDownloadSize(size)), okCallback, cancelCallback);
    }

    /// <summary>Fetches all of it, under a gauge that takes all touches. Exactly one of the callbacks comes.</summary>
    /// <param name="error">Gets what went wrong, in the player's words.</param>
    public void Download(Action completion, Action<string> error) => Run(Fetch(completion, error));

    public static string MakeFormattedDownloadSize(long size) => string.Format(CultureInfo.InvariantCulture, "{0:N1} MB", size / 1048576.0);

    IEnumerator<Wait> SizeCheck(Action<long> sizeCallback, Action errorCallback)
    {
        isAsking = true;
        var size = PackageTransfer.Size();
        yield return Wait.For(size);
        isAsking = false;
        if (size.IsCompletedSuccessfully) sizeCallback(size.Result);
        else Fail(size, errorCallback);
    }

    IEnumerator<Wait> Fetch(Action completion, Action<string> error)
    {
        ShowProgress();
        using var transfer = new PackageTransfer(Folder);
        Task<bool> next;
        do
        {
            next = transfer.Next();
            yield return Wait.For(next);
            _downloadProgress.Alive()?.UpdateProgress(transfer.Progress);
        }
        while (next is { IsCompletedSuccessfully: true, Result: true });

        _downloadProgress.Alive()?.Close();
        if (next.IsCompletedSuccessfully)
        {
            UseFetched();
            completion();
        }
        else Fail(next, () => error(transfer.IsStoring && SaveRestore.IsFileTrouble(next.Exception!.InnerException!) ? ErrorPop.NoRoom : FailedText));
    }

    static void Fail(Task task, Action callback)
    {
        Log.Error($"{LOG_TAG}{FailedText.ReplaceLineEndings("")} {task.Exception?.InnerException?.GetBaseException().Message}");
        callback();
    }

    void ShowProgress()
    {
        if (SceneController.Instance.currentScene is not { } scene) return;
        _downloadProgress = _downloadProgress.Alive() ?? Content.Make(nameof(DownloadProgress), scene.adLayer)?.Get<DownloadProgress>();
        _downloadProgress?.Show(1);
    }
}
