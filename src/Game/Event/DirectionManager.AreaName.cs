using Engine;

namespace Game.Event;

// The name of the place that the player enters.
public sealed partial class DirectionManager
{
    /// <summary>Not in the step that enters the place: entering is saved in it, and new letters take time as well.</summary>
    const float Pause = 0.1f;

    /// <summary>Shows a place's name as soon as the player can walk on.</summary>
    public void StartAreaNameAnime(string name) => Run(TellAreaName(name));

    IEnumerator<Wait> TellAreaName(string name)
    {
        yield return Wait.Until(() => m_gameManager.IsOperation);
        yield return Pause;
        m_gameManager.mainScene.areaNameBanner.Show(name);
    }
}
