using Game.Save;
using Game.World;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Event;

/// <summary>A spot that events of the story aim at. The event engine shows it while one of them waits there.</summary>
public class EventArea : TouchEvent
{
    /// <summary>Tells which cells belong to it, for outlines that are no rectangle.</summary>
    public Func<int, int, bool>? HasCell;

    bool isInside;
    (int X, int Y)? cell;

    public override void Init(TouchEventManager manager)
    {
        base.Init(manager);
        Active = false;
        m_eventType = EventType.AREA;
    }

    protected override void Step()
    {
        if (HasCell is null || m_touchEventManager?.eventManager.gameManager is not { IsOutSide: true } world) return;
        var at = OutsideArea.CellOf(world.player.GetPos());
        if (at == cell) return;
        cell = at;
        Tell(HasCell(at.X, at.Y));
    }

    protected override void OnDisable()
    {
        cell = null;
        Tell(false);
    }

    void Tell(bool inside)
    {
        if (inside == isInside) return;
        isInside = inside;
        if (inside) m_touchEventManager!.AddTarget(this);
        else m_touchEventManager!.RemoveTarget(this);
    }
}

/// <summary>A bell at a door; every ring counts.</summary>
public sealed class EventAreaPinpon : EventArea
{
    public override void EventEnd() => UserData.Instance.achieveData.AddAchieveCount(AchieveType.SioPinpon, 1);
}
