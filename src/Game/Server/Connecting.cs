using Engine;

namespace Game.Server;

/// <summary>
/// Covers the screen while a request runs, so that nothing can be touched. Only after half a second does it show a
/// turning ring: quick answers leave no flicker.
/// </summary>
public sealed class Connecting : Component
{
    const float WaitForFadeIn = 0.5f, FadeDuration = 0.2f, DotSeconds = 0.1f;
    const float FullTurn = 360, DotAngle = 30;

    [Wired] GameObject objectGroup;
    [Wired] GameObject dotCircle;

    Tween? _fade;
    Tween? _turning;

    /// <summary>Whether the ring can be seen.</summary>
    public bool IsShown { get; private set; }

    public void Open(GameObject layer)
    {
        Object.SetParent(layer);
        Active = true;
    }

    public void Close()
    {
        _fade?.Kill();
        if (IsShown) _fade = objectGroup.FadeTo(0, FadeDuration).OnEnd(() => Active = false);
        else Active = false;
    }

    protected override void OnEnable()
    {
        _fade?.Kill();
        objectGroup.Get<Group>()!.Alpha = 0;
        dotCircle.Angle = FullTurn;
        _fade = objectGroup.FadeTo(1, FadeDuration).Delay(WaitForFadeIn).OnStart(() => IsShown = true);
        _turning = After(DotSeconds, Turn).Loop();
    }

    protected override void OnDisable()
    {
        IsShown = false;
        _turning?.Kill();
    }

    void Turn() => dotCircle.Angle = dotCircle.Angle - DotAngle < DotAngle ? FullTurn : dotCircle.Angle - DotAngle;
}
