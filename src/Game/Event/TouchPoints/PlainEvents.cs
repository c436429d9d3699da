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

public sealed class ShopEvent() : PlainEvent(EventType.SHOP);

public sealed class TradeEvent() : PlainEvent(EventType.TRADE);

public sealed class SellEvent() : PlainEvent(EventType.SELL);

public sealed class JumpEvent() : PlainEvent(EventType.JUMP_STONE);

/// <summary>A point with a meaning of its own: its start acts at once.</summary>
public abstract class CustomEvent() : PlainEvent(EventType.CUSTOM)
{
    /// <summary>Caption of the action button.</summary>
    public string m_eventName = "";

    public abstract override bool EventStart();
}
