using Engine;

namespace Game.Shell;

/// <summary>What clips of a layout can call.</summary>
public sealed class AnimationEventTrigger : Component
{
    public void OnAnimationPlay() => Object.Get<Clip>()?.Play();
    public void OnSoundPlay(string name) => SoundManager.Instance.playSE(name);
    public void OnDestroySelf() => Object.Destroy();
}
