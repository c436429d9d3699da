using Game.MasterData;

namespace ContentTool;

/// <summary>A number that names a row of another table names one that exists.</summary>
sealed class References : IContentRule
{
    public string About => "tables name only rows that exist";

    public IEnumerable<Problem> Check() => TablesLoad.Data is { } data ? All(data).SelectMany(broken => broken) : [];

    static IEnumerable<IEnumerable<Problem>> All(GameMasterData data)
    {
        Target items = new("item", data.itemData.Records.ContainsKey);
        Target fish = new("fish", data.fishData.Records.ContainsKey);
        Target spots = new("fishing spot", data.fishAreaData.Records.ContainsKey);
        Target areas = new("area", data.areaData.Records.ContainsKey);
        Target rocks = new("rock", data.stoneData.Records.ContainsKey);
        Target events = new("event", data.eventData.Records.ContainsKey);
        Target quests = new("quest", data.questData.Records.ContainsKey);
        Target texts = new("conversation", data.textData.Records.ContainsKey);
        Target people = new("islander", id => id == NpcData.PLAYER_ID || data.npcData.Records.ContainsKey(id));
        Target gachas = new("gacha", data.gachaData.Records.ContainsKey);
        Target seasons = new("seasonal event", data.seasonalEventData.Records.ContainsKey);
        Target families = new("family of seasonal events", id => data.seasonalEventData.GetSeasonalDataFromParentId(id) is not null);
        Target boxes = new("box of lost items", data.lostItemBoxData.Records.ContainsKey);

        yield return From(data.shopData, items, shop => shop.itemIDList);
        yield return From(data.tradeShopData, items, shop => shop.tradeItem.SelectMany(offer => offer.passItemList.Select(price => price.id).Append(offer.id)));
        yield return From(data.RodCoinTradeData, items, trade => trade.itemIDs);
        yield return From(data.FanShopData, items, good => [good.ItemID]);
        yield return From(data.gachaData, items, gacha => gacha.gachaItem.Select(prize => prize.id));
        yield return From(data.GachaDateData, gachas, period => [period.gachaID]);
        yield return From(data.GachaEventData, gachas, period => period.GachaIDList);

        yield return From(data.mapBoxData, items, box => box.mapBoxItem.Select(item => item.id));
        yield return From(data.harvestData, items, point => point.harvestItem.Select(item => item.id));
        yield return From(data.lostItemBoxData, items, box => box.boxItemList.Select(item => item.id));
        yield return From(data.lostItemData, boxes, place => [place.boxID]);
        yield return From(data.stoneData, items, rock => [rock.itemID]);
        yield return From(data.miningAreaData, rocks, area => area.areaStones.Select(rock => rock.id));

        yield return From(data.fishAreaData, fish, spot => spot.AreaFishList.Select(entry => entry.ID));
        yield return From(data.FishPresentData, items, present => [present.itemID, present.rareID]);

        yield return From(data.eventData, events, happening => [.. happening.premiseEventIDs, .. happening.deletEventIDs], -1);
        yield return From(data.eventData, areas, happening => Unless(happening.areaID, 0, -1));
        yield return From(data.eventData, people, happening => happening.triggerType == EventData.TriggerType.CHECK_NPC ? [happening.targetID] : []);
        yield return From(data.eventData, items, happening => happening.triggerType == EventData.TriggerType.GET ? [happening.targetID] : []);
        yield return From(data.eventData, texts, happening => Talks(happening) ? [happening.id] : []);
        yield return From(data.EventTimeData, events, period => [period.StartEventID, period.EndEventID]);
        yield return From(data.absenceData, events, absence => [absence.From, absence.Until], -1);
        yield return From(data.absenceData, people, absence => [absence.Person]);
        yield return From(data.questData, events, quest => quest.eventIDList);
        yield return From(data.questData, seasons, quest => Unless(quest.seasonID, -1));
        yield return From(data.textData, people, group => group.states.Select(line => line.charaID), 0);

        yield return From(data.npcData, areas, npc => Unless(npc.areaID, -1));
        yield return From(data.npcFriendData, people, npc => [npc.id]);
        yield return From(data.npcFriendData, items, npc => [.. npc.favoriteItemList, .. npc.likeItemList, .. npc.hateItemList], 0);
        yield return From(data.npcPersonalData, people, npc => [npc.id]);
        yield return From(data.tipsData, items, tip => [tip.itemID]);

        yield return From(data.seasonalEventData, events, season =>
            [season.startID, season.endID, season.finishID, .. season.eventIDs, .. Unless(season.showObjID, -1), .. Unless(season.weatherEvent, -1)], 0);
        yield return From(data.seasonalEventData, quests, season => season.questIDs);
        yield return From(data.seasonalEventData, gachas, season => season.gachaIDs);
        yield return From(data.seasonalRewardData, seasons, season => [season.id]);
        yield return From(data.seasonalRewardData, items, season => season.rewards.Select(reward => reward.id));
        yield return From(data.SeasonalFishData, seasons, season => [season.id]);
        yield return From(data.SeasonalFishData, fish, season => season.fishStates.Keys);
        yield return From(data.SeasonalFishData, items, season => [season.sprinkleID, .. season.rodIDs]);
        yield return From(data.SeasonalFishData, spots, season => [season.spawnerID]);
        yield return From(data.SeasonalFishData, events, season => [season.fishingAbleID]);

        yield return From(data.HouseData, items, house => [.. house.itemIDs, house.receip], 0);
        yield return From(data.MysteryIslandData, areas, island => [island.areaID]);
        yield return From(data.MysteryIslandData, spots, island => [island.spawnerID]);
        yield return From(data.MysteryIslandData, events, island => [island.offEvent]);
        yield return From(data.MysteryIslandData, items, island => [island.ticketID]);
        yield return From(data.MysteryIslandData, families, island => island.terms == TERM_TYPE.SEASON ? [island.seasonParentID] : []);
        yield return From(data.InviteRewardData, items, reward => [reward.itemID]);
    }

    /// <summary>Whether an event must have a conversation; those that only a script sets off may be silent.</summary>
    static bool Talks(EventParam happening) => happening.triggerType != EventData.TriggerType.SCRIPT && happening.type
        is EventData.EventType.MESSAGE or EventData.EventType.NPC or EventData.EventType.AREA
        or EventData.EventType.SHOP or EventData.EventType.TRADE or EventData.EventType.SELL;

    static int[] Unless(int id, params ReadOnlySpan<int> none) => none.Contains(id) ? [] : [id];

    /// <param name="none">A number that stands for nothing.</param>
    static IEnumerable<Problem> From<T>(Table<T> table, Target target, Func<T, IEnumerable<int>> ids, int? none = null) where T : class =>
        from record in table.Records
        from id in ids(record.Value)
        where id != none && !target.Exists(id)
        select table.At(record.Key, $"names {target.Name} {id}, which does not exist");

    sealed record Target(string Name, Func<int, bool> Exists);
}
