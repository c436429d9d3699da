using System.Numerics;
using Engine;
using Game.Event;
using Game.Save;
using Game.World;
using EventCategory = Game.MasterData.EventData.EventCategory;
using EventType = Game.MasterData.EventData.EventType;
using HarvestType = Game.Save.UserHarvestData.HarvestType;

namespace Game.MainScreen;

/// <summary>Something that a map marks.</summary>
/// <param name="At">In the world.</param>
/// <param name="Size">Its longer edge, in units of the map.</param>
/// <param name="Left">What still has to grow, 0 to 1.</param>
/// <param name="Label">Stands under it, on a map that has room for it.</param>
/// <param name="Quest">The quest that goes on there.</param>
public readonly record struct MapPlace(Sprite? Picture, Vector2 At, float Size, float Left = 0, Sprite? Label = null, QuestParam? Quest = null);

/// <summary>What both the mini-map and the world map mark.</summary>
static class MapPlaces
{
    /// <summary>From the counter of a shop to where its mark stands.</summary>
    public static readonly Vector2 ShopRoof = new(0, 230);

    /// <summary>The harvests of cows, sheep and hens, and the events that give their places.</summary>
    static readonly (int Harvest, int Event)[] dairy = [(2001, 82), (2002, 85), (2003, 196)];

    static GameMasterData Master => GameMasterData.Instance;
    static UserData User => UserData.Instance;

    public static IEnumerable<MapPlace> Fields(GameManager world, float size) =>
        from id in world.GetEventIDList(EventType.HARVEST) select Harvest(id, world.GetTouchEventPos(EventType.HARVEST, id), size);

    public static IEnumerable<MapPlace> Dairy(GameManager world, float size) =>
        from animal in dairy
        let stable = Master.eventData.GetEventData(animal.Event)
        where stable is not null
        select Harvest(animal.Harvest, QuestPlaces.Of(world, stable) ?? default, size);

    /// <summary>Money trees and diamond fountains. The gauge of a fountain moves in its last hour only.</summary>
    public static IEnumerable<MapPlace> Trees(GameManager world, float size) =>
    [
        .. from id in world.GetEventIDList(EventType.MONEY_TREE)
           select new MapPlace(Content.Sprite("thing-coin"), world.GetTouchEventPos(EventType.MONEY_TREE, id), size,
               Left(id, HarvestType.MONEY_TREE, GAME_DEF.Instance.HARVEST_RESPAWN_MIN)),
        .. from id in world.GetEventIDList(EventType.DIA_FOUNTAIN)
           select new MapPlace(Content.Sprite("thing-dia"), world.GetTouchEventPos(EventType.DIA_FOUNTAIN, id), size, Left(id, HarvestType.DIA_FOUNTAIN, 60)),
    ];

    /// <summary>Where the quests that are under way go on; the main quest in front.</summary>
    public static IEnumerable<MapPlace> Quests(GameManager world, float size) =>
        from marked in QuestPlaces.Marked(world)
        let place = QuestPlaces.Of(world, marked.Step)
        where place is not null
        let category = marked.Quest.eventCategory
        let kind = "全体マップ_" + GAME_DEF.EVENT_CATEGORY[(int)category]
        select new MapPlace(Content.Sprite(kind + "_マーク"), place.Value, size,
            Label: category is EventCategory.SUB ? null : Content.Sprite(kind + "_文字"), Quest: marked.Quest);

    static MapPlace Harvest(int id, Vector2 at, float size) => new(
        Master.harvestData.GetHarvestData(id) is { harvestItem: [var first, ..] } ? Master.itemData.GetItemSprite(first.id) : null,
        at, size, Left(id, HarvestType.HAVEST, GAME_DEF.Instance.HARVEST_RESPAWN_MIN));

    /// <summary>The part of the time that is left until it can be picked again.</summary>
    static float Left(int id, HarvestType type, long minutes) => Math.Min(1, User.harvestData.GetPickupTime(id, type) / (minutes * 60));
}
