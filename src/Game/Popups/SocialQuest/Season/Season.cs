using Engine;

namespace Game.Popups.SocialQuest;

/// <summary>What belongs to one event of the seasons, gathered from all tables for the windows that tell of it.</summary>
public sealed class Season(SeasonalEventParam param)
{
    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>The season that is on; null between seasons.</summary>
    public static Season? Current => Master.seasonalEventData.GetCurrentSeasonalData() is { } param ? new(param) : null;

    public int Id => param.id;

    public IReadOnlyList<SeasonalFishState> Fish => Fishing?.fishStates.Values ?? (IReadOnlyList<SeasonalFishState>)[];
    public IReadOnlyList<int> Rods => Fishing?.rodIDs ?? [];
    public IReadOnlyList<RewardItemParam> Rewards => Master.seasonalRewardData.GetRewardData(Id)?.rewards ?? [];
    public GachaParam? Gacha => param.gachaIDs is [var first, ..] ? Master.gachaData.GetGachaData(first) : null;

    /// <summary>The ground bait that brings out the season's rarest fish.</summary>
    public ItemParam? Sprinkle => Master.itemData.GetItemData(Master.SeasonalFishData.GetSeasonSprID(Id));

    /// <summary>The present that the season's fish sometimes leave in the display tank.</summary>
    public ItemParam? Present => Fish is [var first, ..] ? Master.itemData.GetItemData(Master.FishPresentData.GetPresentID(first.fishID, true, false)) : null;

    /// <summary>The house that is built from <see cref="Present"/>.</summary>
    public HouseParam? House => Present is { } present ? Master.HouseData.GetHouseData(Master.HouseData.GetHouseIDFromPresentID(present.id)) : null;

    /// <summary>The first outfit among its rewards, or else among what rod coins buy.</summary>
    public ItemParam? Avatar => Rewards.Select(reward => reward.id).Concat(Master.RodCoinTradeData.GetTradeParam(Id).itemIDs)
        .Select(Master.itemData.GetItemData).FirstOrDefault(item => item?.category is ItemData.ItemCategory.SKIN);

    public IEnumerable<Sprite?> FishPictures => Fish.Select(fish => Master.fishData.GetFishSprite(fish.fishID));

    SeasonalFishingParam? Fishing => Master.SeasonalFishData.GetSeasonFishingData(Id);

    /// <param name="isNormal">True: the island that costs one ticket; false: the dearer one.</param>
    public MysteryIslandParam? Island(bool isNormal) => Master.MysteryIslandData.GetSeasonIslandID(param.parentId, isNormal);

    public Sprite? Picture(SeasonSpriteType type) => Master.seasonalEventData.GetSeasonSprite(type, Id);

    /// <summary>Rewards can be taken a few days longer than points can be won.</summary>
    public string RewardsUntil => GameUtils.DateText(param.LastMinute, "M/d H:mm");

    /// <summary>"Until …", with the end in this format.</summary>
    public string Period(string format) => GAME_DEF.SEASON_EVENT_PERIOD.Replace("TIME", GameUtils.DateText(param.endDate, format));
}
