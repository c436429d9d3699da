using Engine;

namespace Game.Shell;

/// <summary>The loading cover that hides a change of scene. It outlives the scenes, and takes all touches while it is up.</summary>
public sealed class FadeManager : Singleton<FadeManager>
{
    const string Layout = "LoadingForFadeManager";

    BaseLoading Loading => field ??= Content.Make(Layout, Object)?.Get<BaseLoading>() ?? new GameObject(Layout, Object).Add<BaseLoading>();

    /// <summary>Covers the scene.</summary>
    public Wait FadeOut(float duration)
    {
        Loading.Show(0);
        Loading.UpdateProgress(0);
        return Loading.FadeTo(1, duration).Ease(Ease.Linear);
    }

    /// <summary>Uncovers the next scene.</summary>
    public Wait FadeIn(float duration) => Loading.FadeTo(0, duration).Ease(Ease.Linear).Finally(Loading.Close);

    public void UpdateProgress(float progress) => Loading.UpdateProgress(progress);

    protected override void Awake() => Object.Add<Group>().Canvas = true;
}
