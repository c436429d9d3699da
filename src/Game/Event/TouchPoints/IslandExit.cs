namespace Game.Event;

/// <summary>The ship that waits at an island. Whoever goes home without a catch keeps his trip for another time.</summary>
public sealed class IslandExit : CustomEvent
{
    public override bool EventStart()
    {
        World.BackPortEvent();
        return true;
    }
}
