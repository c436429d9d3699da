using Engine;
using Game.Server;
using static Game.MasterData.ItemData;

namespace Game.Save;

public enum ShopPayCase { Coin, Dia, Ticket, PreTicket, TuriCoin, Island1, Island2, FanShop }

/// <summary>Whether something can be bought; NONE: nothing is against it.</summary>
public enum ShopBuyState { ITEM_NOT_FIND, NOT_BUY_ITEM, INSUFFCIENT, PURCHASED, DEEP_FISH_ITEM_LV, NO_RADER, NONE }

// Shops, rewards, feeding and islands. False: refused, and nothing has changed.
public sealed partial class UserData
{
    /// <summary>With so many fish a player is recommended to others.</summary>
    const int FISHING_BORDER = 50;

    /// <summary>The most presents for one look at the tank.</summary>
    const int PresentMax = 20;

    int useTicketID, useTicketNum;

    // Shops

    public ShopBuyState GetShopBuyState(int itemID, int num, ShopPayCase pay, DiaUse diaUse = DiaUse.None)
    {
        if (num < 1 || Master.itemData.GetItemData(itemID) is not { } item || item.category > ItemCategory.OTHER) return ShopBuyState.ITEM_NOT_FIND;
        if (itemID is GAME_DEF.RAG_BATTERY or GAME_DEF.GOOD_BATTERY && !itemData.IsExistItem(GAME_DEF.RADER_BODY)) return ShopBuyState.NO_RADER;
        if (itemID == 217 && mainData.GetLv() < GAME_DEF.DEEP_FISH_ITEM_LV) return ShopBuyState.DEEP_FISH_ITEM_LV;

        bool isSoldOut = item.category == ItemCategory.IKESU_ACCESSORY
            ? itemData.GetAvailableCount(itemID) < num
            : !UserItemData.IsHeldInQuantity(item.category) && (num > 1 || itemData.IsGetItem(itemID));
        if (isSoldOut) return ShopBuyState.PURCHASED;

        if (pay == ShopPayCase.FanShop) return ShopBuyState.NONE;
        var (price, held) = (GetPrice(item, pay, diaUse), GetHolding(pay));
        if (price < 1) return ShopBuyState.NOT_BUY_ITEM;
        return held < (long)price * num ? ShopBuyState.INSUFFCIENT : ShopBuyState.NONE;
    }

    /// <summary>The price of one piece; 0: it cannot be bought in that currency.</summary>
    public static int GetPrice(ItemParam item, ShopPayCase pay, DiaUse diaUse = DiaUse.None) => pay switch
    {
        ShopPayCase.Coin => item.coinPrice,
        ShopPayCase.Dia when diaUse != DiaUse.None => diaUse.Dia(),
        ShopPayCase.Island1 => item.islandPrice1,
        ShopPayCase.Island2 => item.islandPrice2,
        ShopPayCase.Ticket => item.normalTicket,
        ShopPayCase.PreTicket => item.premiumTicket,
        ShopPayCase.TuriCoin => item.rodCoin,
        _ => 0,
    };

    /// <summary>How much of a currency the player has.</summary>
    public int GetHolding(ShopPayCase pay) => pay switch
    {
        ShopPayCase.Dia or ShopPayCase.FanShop => mainData.GetDia(),
        ShopPayCase.Ticket => itemData.GetItemCount(NORMAL_TICKET),
        ShopPayCase.PreTicket => itemData.GetItemCount(PRE_TICKET),
        ShopPayCase.TuriCoin => itemData.GetItemCount(ROD_COIN),
        _ => mainData.GetMoney(),
    };

    /// <summary>Buys, or asks the server to take the diamonds for it; then the item comes with its answer.</summary>
    /// <param name="act">Called when the item is there.</param>
    public bool BuyItem(int id, int num, ShopPayCase pay, DiaUse diaUse = DiaUse.None, Action? act = null)
    {
        if (pay == ShopPayCase.FanShop || GetShopBuyState(id, num, pay, diaUse) != ShopBuyState.NONE) return false;
        if (pay == ShopPayCase.Dia)
        {
            mainData.UseDia(diaUse, num, Take, goods: [(id, num)], counts: [(AchieveType.SHOP_COUNT, 1)]);
            return true;
        }

        int price = GetPrice(Master.itemData.GetItemData(id)!, pay) * num;
        bool isPaid = pay switch
        {
            ShopPayCase.Ticket => itemData.RemoveItem(NORMAL_TICKET, price),
            ShopPayCase.PreTicket => itemData.RemoveItem(PRE_TICKET, price),
            ShopPayCase.TuriCoin => itemData.RemoveItem(ROD_COIN, price),
            _ => mainData.UseMoney(price),
        };
        if (isPaid) Take();
        return isPaid;

        void Take()
        {
            itemData.AddItem(id, num);
            achieveData.AddAchieveCount(AchieveType.SHOP_COUNT, 1);
            if (pay == ShopPayCase.TuriCoin) SysUtil.SendEventUnique($"rodCoinTrade_{id}");
            act?.Invoke();
        }
    }

    /// <summary>Hands out a purchase whose answer was lost.</summary>
    public void Deliver(OpenPurchase purchase)
    {
        foreach (var (item, count) in purchase.Goods) itemData.AddItem(item, count);
        achieveData.AddAchieveCount(AchieveType.USE_DIA, purchase.Reason.Dia() * purchase.Count);
        foreach (var (counter, by) in purchase.Counts) achieveData.AddAchieveCount(counter, by);
        if (purchase.Day == ServerAccessManager.Today) islandData.SetTicketFlag(UserIslandData.DailyOfferFor(purchase.Reason));
        // Many offers share a price, and so a reason.
        foreach (var offer in Master.FanShopData.GetIDList().Select(id => Master.FanShopData.GetFanShopParam(id)!))
            if (offer.DiaUse == purchase.Reason && purchase.Goods.Any(good => good.Item == offer.ItemID)) FanShopData.SetFanShopState(offer.ID, purchase.Count);
    }

    /// <summary>Whether an offer of the fan shop is used up.</summary>
    public bool GetFanShopCompFlag(int id) => Master.FanShopData.GetFanShopParam(id) is { } offer && FanShopData.GetBuyCount(id) >= offer.Num;

    // Quests

    /// <summary>Asks the server for the diamonds of a cleared quest. It is complete when they are there.</summary>
    public bool SetQuestComplete(int questId, Action? successCallback = null)
    {
        if (Master.questData.GetQuestData(questId) is not { } quest) return false;
        if (!questData.CheckQuestState(questId, UserQuestData.QuestState.CLEAR))
        {
            Log.Warn($"[UserData] SetQuestComplete() @ クリア状態じゃないのにクエスト完了にしようとしている。QuestId: {questId}");
            return false;
        }
        if (RewardOf(quest) is { } dia) mainData.AddDia(dia, $"{questId}", () =>
        {
            questData.SetQuestComplete(questId);
            ServerAccessManager.Instance.SendSaveDataRequest(delay: true);
            successCallback?.Invoke();
        });
        return true;
    }

    /// <summary>The diamonds that a quest pays; null for none.</summary>
    public static DiaAdd? RewardOf(QuestParam quest) => quest.eventCategory switch
    {
        EventData.EventCategory.MAIN => quest.id == GAME_DEF.ZUKAN_QUEST_ID ? DiaAdd.ZukanCompReward : DiaAdd.ScenarioReward,
        EventData.EventCategory.SUB => DiaAdd.SubQuestReward,
        EventData.EventCategory.LIMITED => DiaAdd.EventQuestReward,
        _ => null,
    };

    // Feeding

    /// <summary>Feeds a friend's tank with one bait. The present that comes back; 0 when it was refused.</summary>
    /// <param name="bait">0 the ordinary one, 1 the special one.</param>
    public int FeedingReward(UserProfile profile, int bait)
    {
        int baitID = Master.itemData.GetItemIDFromBaitID(bait);
        if (!itemData.IsExistItem(baitID) || !tankData.Feeding(profile.FriendHash)) return 0;
        itemData.RemoveItem(baitID, 1);
        int present = Master.FishPresentData.GetPresentID(profile.FavoriteFish, false, bait != 0);
        itemData.AddItem(present, 1);
        return present;
    }

    /// <summary>The presents for what friends have fed since the last time, by item. Special baits count first.</summary>
    public Dictionary<int, int> ReceiveFeedReward()
    {
        Dictionary<int, int> presents = [];
        var kinds = tankData.GetCurrentBaitNumList(ServerAccessManager.Instance.BaitCountList).Index().Reverse();
        foreach (var (kind, _) in kinds.SelectMany(fed => Enumerable.Repeat(fed, fed.Item)).Take(PresentMax))
        {
            int present = Master.FishPresentData.GetPresentID(tankData.GetFavoriteFishID(), false, kind != 0);
            itemData.AddItem(present, 1);
            presents[present] = presents.GetValueOrDefault(present) + 1;
        }
        tankData.UpdateFeedPoint();
        return presents;
    }

    // Islands

    /// <summary>Whether a trip can be paid, and remembers with what.</summary>
    /// <param name="targetTicket">The ticket to pay with; -1 for the island's own or, when those are too few, rainbow tickets.</param>
    public bool GetIslandTicketEnough(int id, int targetTicket)
    {
        (useTicketID, useTicketNum) = (0, 0);
        if (Master.MysteryIslandData.GetIslandData(id) is not { } island) return false;
        if ((targetTicket == -1 || targetTicket == island.ticketID) && Choose(island.ticketID, island.ticketNum)) return true;
        return targetTicket is -1 or RaindowIslandTicket && Master.MysteryIslandData.GetRainbowNum(id) is not -1 and var rainbow
            && Choose(RaindowIslandTicket, rainbow);

        bool Choose(int ticket, int num)
        {
            if (itemData.GetItemCount(ticket) < num) return false;
            (useTicketID, useTicketNum) = (ticket, num);
            return true;
        }
    }

    /// <summary>Chooses an island and pays the trip. The one that is chosen already costs nothing.</summary>
    public bool SelectIsland(int islandID, int targetTicket)
    {
        if (islandData.GetSelectIslandState().selectID == islandID) return true;
        return GetIslandTicketEnough(islandID, targetTicket) && islandData.SelectIsland(islandID) && itemData.RemoveItem(useTicketID, useTicketNum);
    }

    // Seasons and times

    /// <summary>Percent of further points that a rod brings in the running event.</summary>
    public float GetPointBonusFromID(int id)
    {
        if (!Master.SeasonalFishData.GetCurrentEventRod().Contains(id)) return 0;
        return Master.itemData.GetItemData(id)?.rarity switch { Rarity.SR => 20, Rarity.UR => 40, _ => 10 };
    }

    /// <summary>The factor for points with all rods that the player has.</summary>
    public float GetPointBonus() => (100 + Master.SeasonalFishData.GetCurrentEventRod().Where(itemData.IsExistItem).Sum(GetPointBonusFromID)) / 100;

    /// <summary>Whether a time-limited event has to begin or end now.</summary>
    public bool CheckTimeEventState()
    {
        var now = ServerClock.Now;
        return Master.EventTimeData.GetAllEventTimeParams().Exists(row => TimeEventData.GetTimeEventState(row.ID).State switch
        {
            TimeEventState.NONE => now >= row.StartTime || now >= row.EndTime,
            TimeEventState.START => now >= row.EndTime,
            _ => false,
        });
    }

    /// <summary>Whether other players may be told of this one.</summary>
    public bool CheckRecommend() =>
        eventData.IsOver(10451) && achieveData.GetAchieveCount(AchieveType.FISH_WIN) >= FISHING_BORDER;
}
