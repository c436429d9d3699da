using Engine;
using static Game.Save.UserHarvestData;

namespace Game.Save;

// What changes several stores at once: catches, sales, crafting, harvests, the house. False: refused, and nothing has changed.
public sealed partial class UserData
{
    /// <summary>The snack that a watched notice gives: it makes the fish of a pond grow for half a day.</summary>
    const int RewardFood = 303;

    /// <summary>The harvest spot that gives only one of its things, by chance; and the one that counts for the cookie achievement.</summary>
    const int LuckyHarvest = 2001, CookieHarvest = 2003;

    /// <summary>The mine's treasure stone, which gives a box and no ore.</summary>
    const int TreasureStone = 101;

    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>Books a caught fish. False when no pond has room for it.</summary>
    public bool SetFishingData(int fishID, float fishSize)
    {
        if (Master.fishData.GetFishData(fishID) is not { } fish) return false;
        mainData.AddExp(WithLevelBonus(fish.exp, fish.lv));
        fishData.SetFishState(Master.fishData.GetEventFish(fish)?.id ?? fishID, fishSize);
        achieveData.AddAchieveCount(AchieveType.FISH_WIN, 1);
        return Master.fishData.IsBoss(fishID) || aquaData.AddAquaState(fishItemData.AddFishItem(fishID, fishSize), -1);
    }

    public bool SetMiningData(int stoneID, int floorNum, int stoneCount)
    {
        achieveData.AddAchieveCount(AchieveType.MINING, 1);
        if (Master.stoneData.GetStoneData(stoneID) is not { } stone) return false;
        long exp = WithLevelBonus(stone.exp, Master.stoneData.GetStoneLv(stoneID, floorNum));
        if (stoneID != TreasureStone) itemData.AddItem(stone.itemID, stoneCount);
        mainData.AddMiningExp(exp);
        return true;
    }

    /// <summary>Experience with the bonus for an enemy above the player's level: at most twice as much.</summary>
    long WithLevelBonus(int exp, int lv)
    {
        int gap = lv - mainData.GetLv();
        return gap < 1 ? exp : gap < 10 ? exp + (int)(exp * gap * 0.1f) : 2L * exp;
    }

    /// <summary>Replaces a fish in the ponds by the kind that the table pairs it with.</summary>
    public bool ChangeEventFish(int fishID) =>
        Master.fishData.GetFishData(fishID) is { } fish && Master.fishData.GetEventFish(fish) is { } other && other.id != fishID
            && ChangeFish(fishID, other.id);

    public bool ChangeFish(int oldID, int nextID)
    {
        int uid = fishItemData.GetFishUID(oldID);
        if (fishItemData.GetFishItem(uid) is not { } fish || !RemoveFish(uid)) return false;
        int next = fishItemData.AddFishItem(nextID, fish.m_size);
        fishItemData.LockFishItem(next, fish.m_isLock == 1);
        return aquaData.AddAquaState(next, -1);
    }

    /// <summary>Lets a fish go.</summary>
    public bool RemoveFish(int uid)
    {
        if (!fishItemData.RemoveFishItem(uid)) return false;
        aquaData.RemoveAquaState(uid);
        return true;
    }

    public bool SellFish(int uid)
    {
        if (fishItemData.GetFishItem(uid) is not { } fish || Master.fishData.GetFishData(fish.m_id) is null) return false;
        int value = Master.fishData.CheckFishValue(fish.m_id, fish.m_size);
        if (!RemoveFish(uid)) return false;
        mainData.AddMoney(value);
        return true;
    }

    public bool SellItem(int id, int num)
    {
        if (num < 1 || Master.itemData.GetItemData(id) is not { } item || !itemData.RemoveItem(id, num)) return false;
        mainData.AddMoney((int)Math.Min((long)item.sell * num, int.MaxValue));
        return true;
    }

    /// <summary>Crafts or exchanges: pays the ingredients and gives the item.</summary>
    public bool TradeItem(int id, int count, IReadOnlyList<PassItemParam> passItemList)
    {
        if (count < 1 || passItemList.Count == 0) return false;
        var needed = passItemList.GroupBy(pass => pass.id, pass => (long)pass.count * count).ToDictionary(pass => pass.Key, pass => pass.Sum());
        if (needed.Any(pass => itemData.GetItemCount(pass.Key) < pass.Value)) return false;
        foreach (var (item, num) in needed) itemData.RemoveItem(item, (int)num);
        itemData.AddItem(id, count);
        if (Master.itemData.GetItemData(id)?.category == ItemData.ItemCategory.EAT) achieveData.AddAchieveCount(AchieveType.COOKING, count);
        return true;
    }

    /// <summary>Harvests a spot and answers its items; none while it grows.</summary>
    public List<int> PickupHarvest(int harvestID)
    {
        if (Master.harvestData.GetHarvestData(harvestID) is not { harvestItem: { Count: > 0 } all } || !harvestData.Pickup(harvestID, HarvestType.HAVEST))
            return [];
        var picked = harvestID == LuckyHarvest ? [all[Chance.Int(0, all.Count - 1)]] : all;
        foreach (var item in picked) itemData.AddItem(item.id, item.count);
        if (harvestID == CookieHarvest) achieveData.AddAchieveCount(AchieveType.COOKIE_STRAIGHT, 1);
        return [.. picked.Select(item => item.id)];
    }

    public bool RebuildHouse(int id)
    {
        if (Master.HouseData.GetHouseData(id) is not { } design) return false;
        // Materials stand in front, so as many count as there are.
        var materials = design.itemIDs.Zip(design.itemCounts).Take(design.itemCounts.Count(count => count > 0)).ToList();
        if (materials.Exists(material => itemData.GetItemCount(material.First) < material.Second) || !mainData.UseMoney(design.coin)) return false;
        foreach (var (item, count) in materials) itemData.RemoveItem(item, count);
        systemData.SetHouseExteriorID(id);
        if (id != 1) eventData.AddCount(10458, 1);
        achieveData.AddAchieveCount(AchieveType.RebuildCount, 1);
        return true;
    }

    /// <summary>Pays for the way into an area.</summary>
    public bool UnlockArea(int id)
    {
        if (areaUnlockData.IsUnlock(id) || Master.areaUnlockData.GetAreaUnlockData(id) is not { } area || !mainData.UseMoney(area.price)) return false;
        areaUnlockData.SetUnlock(id);
        SysUtil.SendEventUnique(area.isMain ? "UnlockMain" : "UnlockSub", area.no, 3);
        return true;
    }

    /// <summary>Gives a pond a snack from the bag.</summary>
    public bool UseFood(int itemID, int aquaIdx)
    {
        if (!itemData.IsExistItem(itemID) || !aquaData.SetFoodData(aquaIdx, itemID, 1800)) return false;
        itemData.RemoveItem(itemID, 1);
        achieveData.AddAchieveCount(AchieveType.OYATU, 1);
        return true;
    }

    public bool SetRewardFood(int aquaIdx)
    {
        achieveData.AddAchieveCount(AchieveType.OYATU, 1);
        return aquaData.SetFoodData(aquaIdx, RewardFood, 43200);
    }

    /// <summary>A counter has changed: clears the achievements that it has reached.</summary>
    public void UpdateAchieve(AchieveType type, int count)
    {
        foreach (int id in Master.achieveData.GetTypeAchieveDataList(type))
            achieveData.SetAchieveState(id, count >= Master.achieveData.GetAchieveData(id)!.value);
        if (type != AchieveType.ACHIEVE) achieveData.UpdateTotalData();
    }
}
