using Game.World;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Event;

/// <summary>Points whose kind alone decides what happens there.</summary>
public abstract class PlainEvent(EventType type) : TouchEvent
{
    public override void Init(TouchEventManager manager)
    {
        base.Init(manager);
        m_eventType = type;
    }
}

/// <summary>A counter: there is nobody behind it before the story has opened it.</summary>
public abstract class CounterEvent(EventType type) : PlainEvent(type)
{
    public override void Init(TouchEventManager manager)
    {
        base.Init(manager);
        Active = false;
    }
}

public sealed class ShopEvent() : CounterEvent(EventType.SHOP);

public sealed class TradeEvent() : CounterEvent(EventType.TRADE);

public sealed class SellEvent() : CounterEvent(EventType.SELL);

public sealed class JumpEvent() : PlainEvent(EventType.JUMP_STONE);

/// <summary>A point with a meaning of its own: its start acts at once.</summary>
public abstract class CustomEvent() : PlainEvent(EventType.CUSTOM)
{
    /// <summary>Caption of the action button.</summary>
    public string m_eventName = "";

    protected GameManager World => m_touchEventManager!.eventManager.gameManager;

    public abstract override bool EventStart();
}
