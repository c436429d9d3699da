using Engine;

namespace Game.Shell;

/// <summary>A screen that shows how far something is.</summary>
public class BaseLoading : Component
{
    public bool IsShown { get; private set; }

    /// <summary>The opacity of the screen with all that lies on it.</summary>
    protected Group CanvasGroup => Object.GetOrAdd<Group>();

    public virtual void Show(float alpha)
    {
        Active = true;
        SetAlpha(alpha);
        IsShown = true;
    }

    public virtual void Close()
    {
        Active = false;
        IsShown = false;
    }

    /// <param name="progress">0 to 1.</param>
    public virtual void UpdateProgress(float progress) { }

    public void SetAlpha(float alpha) => CanvasGroup.Alpha = alpha;
}
