using Engine;

namespace Game.Shell;

/// <summary>
/// The root of a scene. <see cref="SceneController"/> tells it when it begins and ends; it polls its buttons last in
/// each step, when all who press them have had their turn.
/// </summary>
public abstract class SceneTemplate : Component
{
    [Wired] public GameObject UILayer;
    /// <summary>The layer of the windows.</summary>
    [Wired] public GameObject popLayer;
    /// <summary>The layer over the windows, for what covers everything.</summary>
    [Wired] public GameObject adLayer;

    protected override int StepOrder => 100;

    /// <summary>Called once, behind the cover, when all in the scene has had its Start.</summary>
    public virtual void _start() { }

    /// <summary>Called before the next scene is loaded: removes all listeners and ends all tweens.</summary>
    public virtual void _remove()
    {
        MyClickManager.Instance.removeEventListenerAll();
        Scenes.EndTweens();
    }

    /// <summary>Called when the game comes back from the background.</summary>
    public virtual void _active() { }

    public virtual void _deactive() { }

    protected override void Awake() => SceneController.Instance.currentScene = this;
}
