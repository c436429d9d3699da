using Engine;

namespace Game.Server;

/// <summary>
/// Covers the screen while a request runs, so that nothing can be touched. Only after half a second can it be seen:
/// quick answers leave no flicker.
/// </summary>
public sealed class Connecting : Component
{
    const float WaitForFadeIn = 0.5f, FadeDuration = 0.2f;

    [Wired] Group objectGroup;

    Tween? _fade;

    public bool IsShown { get; private set; }

    public void Open(GameObject layer)
    {
        Object.SetParent(layer);
        if (Active) Appear();
        else Active = true;
    }

    public void Close()
    {
        _fade?.Kill();
        if (IsShown) _fade = objectGroup.FadeTo(0, FadeDuration).OnEnd(() => Active = false);
        else Active = false;
    }

    protected override void OnEnable()
    {
        objectGroup.Alpha = 0;
        Appear();
    }

    protected override void OnDisable() => IsShown = false;

    void Appear()
    {
        _fade?.Kill();
        // A spinner that was fading out comes back at once, so that requests in a row do not blink.
        _fade = objectGroup.FadeTo(1, FadeDuration).Delay(IsShown ? 0 : WaitForFadeIn).OnStart(() => IsShown = true);
    }
}
