using Engine;
using Game.World;

namespace Game.Event;

/// <summary>The staging toolbox of the main scene: ready-made effects over the whole view, for the story and the world.</summary>
public sealed partial class DirectionManager : Component
{
    GameManager m_gameManager = null!;

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        InitWeather();
    }
}
