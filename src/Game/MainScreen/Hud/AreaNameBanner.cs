using Engine;

namespace Game.MainScreen;

/// <summary>Tells the name of the place that the player enters. It comes when it is shown, and goes by itself.</summary>
public sealed class AreaNameBanner : Component
{
    [Wired] Label label;
    [Wired] Clip clip;

    /// <summary>Shows a place's name, unless another one still shows.</summary>
    public void Show(string name)
    {
        if (name == "" || clip.IsPlaying) return;
        label.Text = name;
        Active = false;
        Active = true;
    }
}
