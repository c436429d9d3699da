using System.Text.RegularExpressions;
using Game.MasterData;
using Game.Save;
using Game.Shell;
using static Game.MasterData.EventData;
using static Game.MasterData.ItemData;

namespace ContentTool.Collecting;

/// <summary>What the story gives, and what everybody gets who plays.</summary>
static partial class Tale
{
    static GameMasterData Data => GameMasterData.Instance;

    public static IEnumerable<Source> All() => [.. Events(), .. Scenes(), .. Seasons(), .. Beginning(), .. Services()];

    /// <summary>An event can come to its end when all before it have, and what it waits for can be caught or held.</summary>
    static IEnumerable<Source> Events() =>
        from e in Data.eventData.Records.Values
        let before = e.premiseEventIDs.Where(id => id != -1).Select(Thing.Event)
        let waitsFor = e.triggerType switch
        {
            TriggerType.GET => Thing.Item(e.targetID),
            TriggerType.BATTLE or TriggerType.MIN_BATTLE or TriggerType.MAX_BATTLE or TriggerType.FISH_SELL => Thing.Fish(e.targetID),
            _ => (Thing?)null,
        }
        select new Source(Thing.Event(e.id), "the story") { Needs = [.. before, .. waitsFor is { } thing ? [thing] : (Thing[])[]] };

    static IEnumerable<Source> Scenes()
    {
        var overtaken = Overtaken();
        return
            from scene in Data.textData.Records.Values
            let e = Data.eventData.GetEventData(scene.id)
            where e is not null
            from line in scene.states
            let gift = Received().Match(line.eventState)
            where gift.Success
            select new Source(Thing.Item(int.Parse(gift.Groups[1].Value)), $"scene {scene.id}", How.EVENT)
            {
                Count = int.Parse(gift.Groups[2].Value),
                Needs = [Thing.Event(scene.id)],
                IsOnce = !e.loopFlg,
                IsPassing = overtaken.Contains(scene.id),
            };
    }

    /// <summary>The events that others may end before the player has come to them. Those of a season end with it.</summary>
    static HashSet<int> Overtaken()
    {
        Dictionary<int, HashSet<int>> before = [];
        return
        [
            .. from e in Data.eventData.Records.Values
               where e.category is not EventCategory.LIMITED
               from ended in e.deletEventIDs
               where ended != e.id && !Before(e.id).Contains(ended)
               select ended,
        ];

        HashSet<int> Before(int id)
        {
            if (before.TryGetValue(id, out var known)) return known;
            var premises = Data.eventData.GetEventData(id)?.premiseEventIDs ?? [];
            return before[id] = [.. premises, .. premises.SelectMany(Before)];
        }
    }

    static IEnumerable<Source> Seasons() =>
        from season in Data.seasonalRewardData.Records.Values
        from reward in season.rewards
        select new Source(Thing.Item(reward.id), $"the rewards of season {season.id}", How.SEASON)
        {
            Count = reward.count,
            IsOnce = reward.loopNum == 0,
        };

    static IEnumerable<Source> Beginning() =>
        from held in UserData.Instance.itemData.GetItemList()
        select new Source(Thing.Item(held.m_id), "the beginning", How.EVENT) { Count = held.m_count, IsOnce = true };

    static IEnumerable<Source> Services() =>
    [
        new(Thing.Item(ADSKIP_TRIAL), "the news") { IsOnce = true },
        new(Thing.Item(FishPresentData.NormalBaitID), "the tank"),
        new(Thing.Item(RaindowIslandTicket), "the shop for trips"),
        new(Thing.Item(RED_ISLAND_TICKET), "the shop for trips") { Price = [(DIA_ID, DiaUse.RedShipTicket.Dia())] },
        new(Thing.Item(GREEN_ISLAND_TICKET), "the shop for trips") { Price = [(DIA_ID, DiaUse.GreenShipTicket.Dia())] },
        new(Thing.Item(GAME_DEF.RADER_50), "the radar") { Price = [(GAME_DEF.RAG_BATTERY, 1)], Needs = [Thing.Item(GAME_DEF.RADER_BODY)] },
        new(Thing.Item(GAME_DEF.RADER_100), "the radar") { Price = [(GAME_DEF.GOOD_BATTERY, 1)], Needs = [Thing.Item(GAME_DEF.RADER_BODY)] },
        // The ticket for the first draw brings all ten prizes of a machine of its own.
        .. Data.gachaData.GetGachaData(GAME_DEF.TUTORIAL_GACHA_ID)!.gachaItem.Select(prize =>
            new Source(Thing.Item(prize.id), "the first draw", How.PREMIUM) { Needs = [Thing.Item(GAME_DEF.GACHA_TICKET)], IsOnce = true }),
    ];

    [GeneratedRegex("itemGet_([0-9]+)_([0-9]+)")] private static partial Regex Received();
}
