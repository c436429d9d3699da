using Engine;
using Game.Save;
using static Game.MasterData.ItemData;

namespace Game.World;

// Items that the player uses on the shore and in fights.
public sealed partial class GameManager
{
    public bool IsOnigiriEffect => m_battleManager.OnigiriEffect >= 0;
    public bool IsDrinkEffect => m_battleManager.DrinkEffect > 1;
    public bool IsMusicEffect => m_battleManager.MusicEffect < 1;
    public bool IsSprinkleEffect => m_battleManager.IsSprinkleEffect;
    public bool IsRadarEffect => m_battleManager.IsRadarEffect;

    /// <summary>Whether an item can call a deep fish to where the line would end.</summary>
    public bool IsDeepSpawnItem => m_player.IsCast && m_battleManager.IsDeepSpawnItem() && IsOutSide;

    /// <summary>Uses one of an item. False: not now, and it stays in the bag.</summary>
    public bool UseItem(int itemID)
    {
        var (battle, effects) = (m_battleManager, UserData.Instance.effectData);
        return GetTypeFromID(itemID) switch
        {
            FishingItemType.Pomu => Use(!IsOnigiriEffect, battle.UseOnigiri, AchieveType.POMUSUBI),
            FishingItemType.Tea => Use(!IsDrinkEffect, battle.UseDrink),
            FishingItemType.Music => Use(!IsMusicEffect, battle.UseMusic),
            FishingItemType.GroundBait or FishingItemType.SeasonGroundBait => Use(effects.IsUseSprinkle(itemID), battle.UseSprinkle),
            FishingItemType.Radar => Use(!effects.IsRadar(), battle.UseRader),
            FishingItemType.Whistle => Use(IsDeepSpawnItem, battle.UseDeepFishSpawn),
            FishingItemType.Bromide => Use(IsDeepSpawnItem, battle.UseRainbowFishSpawn),
            FishingItemType.FishingBait => Begin(battle.UseBait),       // each catch takes one
            _ => UseOther(itemID),
        };

        bool Use(bool isPossible, Func<int, IEnumerator<Wait>> effect, AchieveType? counter = null)
        {
            if (!isPossible || !UserData.Instance.itemData.RemoveItem(itemID, 1)) return false;
            if (counter is { } type) UserData.Instance.achieveData.AddAchieveCount(type, 1);
            return Begin(effect);
        }

        bool Begin(Func<int, IEnumerator<Wait>> effect)
        {
            battle.Run(effect(itemID));
            return true;
        }
    }

    /// <summary>Starts the effect of an item that others give the player. False: there is no such effect.</summary>
    public bool SetEffect(int itemID)
    {
        var effect = itemID switch
        {
            101 => m_battleManager.UseStamina(101),
            102 => m_battleManager.UseSprinkle(214),
            104 => m_battleManager.UseSprinkle(211),
            _ => null,
        };
        if (effect is not null) m_battleManager.Run(effect);
        return effect is not null || itemID == 103;
    }

    /// <summary>Eats food if HP is missing; other items have no use here.</summary>
    bool UseOther(int itemID)
    {
        var (user, item) = (UserData.Instance, GameMasterData.Instance.itemData.GetItemData(itemID));
        if (item?.category is not ItemCategory.EAT) return item is not null;
        if (user.mainData.GetHP() >= user.mainData.GetMaxHP() || !user.itemData.RemoveItem(itemID, 1)) return false;
        if (UserAchieveData.DESSERT_ID_LIST.Contains(itemID)) user.achieveData.AddAchieveCount(AchieveType.DESSERT, 1);
        m_battleManager.Run(m_battleManager.UseEat(itemID));
        SetActionsSwitchStatus();
        return true;
    }
}
