using Game.Save;
using Game.World;
using static Game.MasterData.ItemData;

namespace Game.Popups.ItemsMap;

/// <summary>What the bag offers to do with an item.</summary>
/// <param name="Word">On its button; empty: it has none.</param>
/// <param name="Hint">In the button's place: why not now.</param>
public readonly record struct ItemUse(string Word = "", bool IsEnabled = false, string Hint = "")
{
    /// <summary>The tank polish, which only a scene of the story uses.</summary>
    const int TankPolish = 22;

    const string InFights = "バトル用", OnTheShore = "釣るまえに", NotHungry = "HP満タン", Running = "効果中", NeedsRadar = "たんちきがない";

    public static bool IsUsedOnRequest(int id) => id == TankPolish;

    /// <summary>Whether an item is of the kind for which the bag was opened.</summary>
    public static bool Suits(ItemParam item, ItemTiming timing) => (timing, item.category) is
        (ItemTiming.Main, ItemCategory.FISHING) or (ItemTiming.Main or ItemTiming.Heal, ItemCategory.EAT) or (ItemTiming.Fishing, ItemCategory.FOOD);

    /// <summary>Only what is asked for has a button, and that is grey while there are too few.</summary>
    public static ItemUse ForPass(int id, int asked, int count) => id != asked ? new("")
        : new(IsUsedOnRequest(id) ? GAME_DEF.ITEM_BUTTON_USE : GAME_DEF.ITEM_BUTTON_PASS, UserData.Instance.itemData.GetItemCount(id) >= count);

    public static ItemUse At(ItemTiming timing, ItemParam item, GameManager world)
    {
        if (!Suits(item, timing))
            return new(Hint: item.category switch
            {
                ItemCategory.FOOD => InFights,
                ItemCategory.FISHING or ItemCategory.EAT when timing is ItemTiming.Fishing => OnTheShore,
                _ => "",
            });

        var user = UserData.Instance;
        return GetTypeFromID(item.id) switch
        {
            FishingItemType.Pomu => Unless(world.IsOnigiriEffect, GAME_DEF.ITEM_BUTTON_EAT),
            FishingItemType.Tea => Unless(world.IsDrinkEffect, GAME_DEF.ITEM_BUTTON_DRINK),
            FishingItemType.Music => Unless(world.IsMusicEffect),
            FishingItemType.Radar => Unless(user.effectData.IsRadar()),
            FishingItemType.GroundBait or FishingItemType.SeasonGroundBait => Unless(!user.effectData.IsUseSprinkle(item.id)),
            FishingItemType.FishingBait => new(GAME_DEF.ITEM_BUTTON_SET, true),
            FishingItemType.Battery => new(Hint: NeedsRadar),
            _ => Unless(item.category is ItemCategory.EAT && user.mainData.GetHP() >= user.mainData.GetMaxHP(), why: NotHungry),
        };

        static ItemUse Unless(bool isPointless, string word = GAME_DEF.ITEM_BUTTON_USE, string why = Running) => isPointless ? new(Hint: why) : new(word, true);
    }
}
