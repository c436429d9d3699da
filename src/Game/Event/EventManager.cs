using Engine;
using Game.World;

namespace Game.Event;

/// <summary>The spine of the story: which events are open, which one runs, and what starts them.</summary>
public sealed partial class EventManager : Component
{
    GameManager m_gameManager;
    [Wired] TouchEventManager m_touchEventManager;

    public TouchEventManager touchEventManager => m_touchEventManager;

    public GameManager gameManager => m_gameManager;

    public void Init(GameManager gameManager) => m_gameManager = gameManager;

    public void _update() { }

    /// <summary>The player has entered an area of the story. True: an event begins there.</summary>
    public bool AreaEventStart(int pointID) => false;

    /// <summary>Starts what a point of the map does by itself.</summary>
    public void TouchEventStart(TouchEvent point) { }
}
