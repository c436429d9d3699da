using System.Diagnostics.CodeAnalysis;
using Engine;

namespace Game.Shell;

/// <summary>Every change of scene goes through here: behind a cover, one at a time.</summary>
public sealed class SceneController : Singleton<SceneController>
{
    const string LOG_TAG = "[SceneController]: ";
    const float FadeSeconds = 0.5f;

    /// <summary>The root of the scene that shows; null before the first one.</summary>
    public SceneTemplate? currentScene
    {
        get => field.Alive();
        internal set;
    }

    /// <summary>True from <see cref="toScene"/> until the cover is gone. Meanwhile no other change begins.</summary>
    public bool IsSceneChanging { get; private set; }

    public void toScene(string nextScene)
    {
        if (IsSceneChanging)
        {
            Log.Debug($"{LOG_TAG}toScene() @ シーン呼び出し中: {nextScene}");
            return;
        }
        IsSceneChanging = true;
        if (currentScene is { } old) Try(old._remove);
        Run(Change(nextScene));
    }

    /// <summary>Marks a break in the game. Nothing is shown there: the callback runs at once.</summary>
    [SuppressMessage("Style", "IDE0060", Justification = "The name tells the reader which moment it is.")]
    public void ShowInterNow(string eventName, Action? closedCallback = null) => closedCallback?.Invoke();

    IEnumerator<Wait> Change(string nextScene)
    {
        var cover = FadeManager.Instance;
        bool isFirst = Scenes.Current == "";
        var load = Scenes.Load(nextScene);
        yield return cover.FadeOut(isFirst ? 0 : FadeSeconds);
        SoundManager.Instance.volumeBGM.gain = 1;           // a scene's silence ends with it
        yield return Run(Enter(load));
        if (load.Error is not null && nextScene != MainEngine.TitleSceneName)
        {
            Log.Error($"{LOG_TAG}{nextScene} cannot be entered, back to the title: {load.Error}");
            yield return Run(Enter(Scenes.Load(MainEngine.TitleSceneName)));
        }
        if (currentScene is { } root) Try(root._start);
        yield return Content.Painted;
        if (!isFirst) Memory.GiveBack();
        yield return cover.FadeIn(FadeSeconds);
        IsSceneChanging = false;
    }

    static IEnumerator<Wait> Enter(SceneLoad load)
    {
        load.Allowed = true;
        while (!load.IsOver)
        {
            FadeManager.Instance.UpdateProgress(load.Progress);
            yield return Wait.Step;
        }
        FadeManager.Instance.UpdateProgress(1);
    }

    /// <summary>Runs a scene's hook and logs its failure, so that the cover does not stay up for ever.</summary>
    static void Try(Action hook)
    {
        try { hook(); }
        catch (Exception e) { Log.Error($"{LOG_TAG}{e}"); }
    }
}
