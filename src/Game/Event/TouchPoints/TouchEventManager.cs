using Engine;

namespace Game.Event;

/// <summary>All touch points of the scene; it knows in which of them the player stands, and which is nearest.</summary>
public sealed class TouchEventManager : Component
{
    TouchEvent? m_nearTarget;

    public TouchEvent? nearTarget => m_nearTarget;
}
