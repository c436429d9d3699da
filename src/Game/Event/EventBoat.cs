using Engine;

namespace Game.Event;

/// <summary>The great boat of the story, under way or moored, with a door.</summary>
public sealed class EventBoat : Component
{
    [Wired] GameObject m_moveObj, m_stopObj, m_doorObj;

    public void IsMove(bool isMove) => (m_moveObj.Active, m_stopObj.Active) = (isMove, !isMove);
    public void SetDoorActive(bool isActive) => m_doorObj.Active = isActive;
}

/// <summary>A ship that scenes exchange for another one.</summary>
public sealed class EventShip : Component
{
    [Wired] Image shipSprite;

    /// <summary>Shows another ship; an unknown name changes nothing.</summary>
    public void SetSprite(string name) => shipSprite.Sprite = Content.Sprite(name) ?? shipSprite.Sprite;
}
