using Engine;

namespace Game.Event;

/// <summary>The great boat of the story, under way or moored, with a door.</summary>
public sealed class EventBoat : Component
{
    /// <summary>Seconds for a stroke of the oars, and how far the rowers lean.</summary>
    const float Stroke = 1.3f, Lean = 7;

    [Wired] GameObject m_moveObj, m_stopObj, m_doorObj, m_rowers;

    public void IsMove(bool isMove) => (m_moveObj.Active, m_stopObj.Active) = (isMove, !isMove);
    public void SetDoorActive(bool isActive) => m_doorObj.Active = isActive;

    protected override void Step() => m_rowers.X = Lean * MathF.Sin((float)(Clock.Now / Stroke % 1) * MathF.Tau);
}

/// <summary>A ship that scenes exchange for another one.</summary>
public sealed class EventShip : Component
{
    [Wired] Image shipSprite;

    /// <summary>Shows another ship; an unknown name changes nothing.</summary>
    public void SetSprite(string name) => shipSprite.Sprite = Content.Sprite(name) ?? shipSprite.Sprite;
}
