using Engine;
using Game.Save;
using EventType = Game.MasterData.EventData.EventType;
using HarvestType = Game.Save.UserHarvestData.HarvestType;

namespace Game.Event;

/// <summary>Gives something again and again. It looks ripe while it can be picked.</summary>
public abstract class RipeningEvent(EventType type, HarvestType harvest) : PlainEvent(type)
{
    /// <summary>Shown while it can be picked, and while it cannot.</summary>
    public GameObject? m_ripe, m_bare;

    public override void Init(TouchEventManager manager)
    {
        base.Init(manager);
        Show(IsPick);
    }

    /// <summary>Ripe or bare; the point itself stays.</summary>
    public override void SetActive(bool isActive)
    {
        if (m_ripe?.Active != isActive) Show(isActive);
    }

    protected override void Step()
    {
        if (m_ripe is { Active: false } && IsPick) SetActive(true);
    }

    bool IsPick => UserData.Instance.harvestData.IsPick(id, harvest);

    void Show(bool ripe)
    {
        if (m_ripe is not null) m_ripe.Active = ripe;
        if (m_bare is not null) m_bare.Active = !ripe;
    }
}

public sealed class MoneyTreeEvent() : RipeningEvent(EventType.MONEY_TREE, HarvestType.MONEY_TREE);

public sealed class DiaFountainEvent() : RipeningEvent(EventType.DIA_FOUNTAIN, HarvestType.DIA_FOUNTAIN);

/// <summary>A field or a fruit tree.</summary>
public sealed class HarvestEvent() : RipeningEvent(EventType.HARVEST, HarvestType.HAVEST)
{
    public override void Init(TouchEventManager manager)
    {
        base.Init(manager);
        Active = GameMasterData.Instance.harvestData.GetHarvestData(id) is not null;
    }
}

/// <summary>A treasure box, until it has been opened.</summary>
public sealed class MapBoxEvent() : PlainEvent(EventType.MAP_BOX)
{
    public override void Init(TouchEventManager manager)
    {
        base.Init(manager);
        SetActive(!UserData.Instance.mapBoxData.IsOpen(id));
    }
}

/// <summary>A capsule machine; its id is the list from which it draws.</summary>
public sealed class GachaEvent() : PlainEvent(EventType.GACHA);
