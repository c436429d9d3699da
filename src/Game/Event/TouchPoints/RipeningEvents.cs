using Engine;
using Game.Save;
using Game.World;
using EventType = Game.MasterData.EventData.EventType;
using HarvestType = Game.Save.UserHarvestData.HarvestType;

namespace Game.Event;

/// <summary>Gives something again and again. It looks ripe while it can be picked.</summary>
public abstract class RipeningEvent(EventType type, HarvestType harvest) : PlainEvent(type)
{
    /// <summary>The pictures for when the thing can be picked, and for when it cannot.</summary>
    public GameObject? m_ripe, m_bare;

    public override void Init(TouchEventManager manager)
    {
        base.Init(manager);
        Show(IsPick);
    }

    /// <summary>Switches between ripe and bare; the point itself stays.</summary>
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

    /// <summary>Column by column the plants jump out of the ground, or the fruits fall from their tree. Then all fly to the player.</summary>
    public IEnumerator<Wait> PlayAnim()
    {
        const float popTime = 0.3f, popHeight = 45, fallHeight = 100, fallGap = 0.2f, flyTime = 0.5f;
        var harvest = GameMasterData.Instance.harvestData.GetHarvestData(id)!;
        bool isTree = harvest.category is HarvestData.HarvestCategory.TREE;
        var things = isTree ? Fruits(harvest.harvestItem[0]) : m_ripe!.Children;
        var homes = things.Select(thing => thing.Anchored).ToList();

        var pops = new Sequence(this);
        for (int i = 0; i < things.Count; i++)
        {
            if (isTree) pops.Insert(i * fallGap, things[i].MoveYBy(-fallHeight, popTime).Ease(Ease.InCubic));
            else pops.Insert(i % harvest.harvestItem[0].rangeX * popTime, things[i].Hop(popHeight, popTime));
        }
        yield return pops;

        var player = m_touchEventManager!.eventManager.gameManager.player;
        var flight = new Sequence(this);
        foreach (var thing in things) flight.Insert(0, thing.MoveTo(player.GetPos(), flyTime, Space.World));
        yield return flight;

        for (int i = 0; i < things.Count; i++)
        {
            if (isTree) things[i].Destroy();
            else things[i].Anchored = homes[i];
        }
        SetActive(false);
    }

    /// <summary>The fruits that hang in the tree's crown.</summary>
    List<GameObject> Fruits(HarvestItemParam item)
    {
        var fruits = new List<GameObject>();
        for (int i = 0; i < item.count; i++)
        {
            var fruit = new GameObject("Fruit", m_ripe) { Anchored = new((i - (item.count - 1) / 2f) * 34, 110 - i % 2 * 14), Scale = new(0.4f) };
            fruit.Add<Image>().Sprite = GameMasterData.Instance.itemData.GetItemSprite(item.id);
            fruit.Add<Sort>().Layer = MapLayer.FRONT;
            fruits.Add(fruit);
        }
        return fruits;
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
