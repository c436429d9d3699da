using System.Numerics;
using Engine;
using Game.Battle;
using Game.Popups.GachaShop.Shops;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;

namespace Game.Event;

/// <summary>Which quests go on now and where, for the marks on heads and maps and for the guide line. Of what happens in a house, its door.</summary>
public static class QuestPlaces
{
    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>The quests that have a mark, each with the step at which it goes on; the main quest last, since it stands in front.</summary>
    public static IEnumerable<(QuestParam Quest, EventParam Step)> Marked(GameManager world) =>
        from id in UserData.Instance.questData.GetMapIDList()
        let quest = Master.questData.GetQuestData(id)
        let step = Master.eventData.GetEventData(UserData.Instance.questData.GetInProgressEventID(id))
        where quest is not null && step is not null && step.id != GAME_DEF.EVENT_UPDATE1_ID && !Absences.Rests(step)
        where quest.eventCategory is not EventCategory.LIMITED || quest.seasonID == Master.seasonalEventData.currentEventID
        let isMain = quest.eventCategory is EventCategory.MAIN
        where isMain || CanBeDone(world, step)          // the next step of a main quest opens by itself
        orderby isMain
        select (quest, step);

    /// <summary>Whether a step is open, and the islander whom it needs has nothing else to say first.</summary>
    static bool CanBeDone(GameManager world, EventParam step) =>
        UserData.Instance.eventData.IsUnderWay(step.id) && (step.type is not EventType.NPC || world.GetNPC(step.targetID)?.GetNowEventID() == step.id);

    /// <summary>The place of a quest's step; null: anywhere, or the player is meant to find out.</summary>
    public static Vector2? Of(GameManager world, EventParam step)
    {
        if (step.areaID >= 1) return world.GetInsideAreaPos(step.areaID);
        if (step.pos == default && Sought(world, step) is { } thing)
            return thing.Object.Above<InsideArea>() is { } room ? world.GetInsideAreaPos(room.m_id) : thing.Object.World;
        return world.GetEventPos(step) is var place && place != default ? place : null;
    }

    /// <summary>The spot or find that a step asks for; the table of events has no place for these.</summary>
    static Component? Sought(GameManager world, EventParam step) => step.triggerType switch
    {
        TriggerType.BATTLE =>
            StorySpot(world, spot => Master.fishAreaData.GetAreaFishesData(spot.AreaID)?.AreaFishList.Any(fish => fish.ID == step.targetID) == true),
        TriggerType.AREA_BATTLE => StorySpot(world, spot => world.GetOutsideAreaID(spot.Object.World) == step.targetID)
            ?? StorySpot(world, spot => step.category is EventCategory.MAIN && spot.Object.Above<InsideArea>() is not null),
        TriggerType.SCRIPT when step.category is EventCategory.MAIN && step.count == 0 => StorySpot(world, _ => true),
        TriggerType.GET when step.category is EventCategory.MAIN => (Component?)Lying(world, step.targetID) ?? Mart(world, step.targetID),
        _ => null,
    };

    /// <summary>A fishing spot that the story has opened, and that still has its fish.</summary>
    static FishSpawner? StorySpot(GameManager world, Func<FishSpawner, bool> fits) => world.m_battleManager.Spots
        .Where(spot => spot is { AreaID: > FishSpawner.EVENT_AREA and < FishSpawner.MYSTERY_AREA, SpawnEventState: not SpawnArea.EventState.INACTIVE })
        .FirstOrDefault(fits);

    static TouchEvent? Lying(GameManager world, int item) => (
        from place in Master.lostItemData.Records.Values
        where Master.lostItemBoxData.Records.GetValueOrDefault(place.boxID)?.boxItemList.Any(content => content.id == item) == true
        select world.m_eventManager.GetTouchEvent(EventType.LOST_ITEM, place.id)).FirstOrDefault(thing => thing is { Active: true });

    static TouchEvent? Mart(GameManager world, int item) => (
        from shop in Master.shopData.Records.Values
        where shop.category is ShopData.ShopCategory.TURI && Shelves.Shop(shop).Exists(ware => ware.ItemID == item)
        select world.m_eventManager.GetTouchEvent(EventType.SHOP, shop.id)).FirstOrDefault();
}
