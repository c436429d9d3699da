using Engine;
using Game.Event;
using Game.Save;

namespace Game.Battle;

/// <summary>The fish that was drawn, and what one sees of it from above.</summary>
public readonly record struct SpawnFishState(int ID, bool DeepFlag = false, bool RareFlag = false, bool RainbowFlag = false);

// Which fish comes: a draw by weight. Ground bait makes rare ones likelier; seasons and the story add others.
public partial class FishSpawner
{
    /// <summary>Lists of fish that may come anywhere in the sea.</summary>
    public const int DEEP_AREA = 999, RainbowArea = 900;

    const int NoFish = -1;

    /// <summary>The event after which deep fish come, and the quest after which rainbow fish do.</summary>
    const int DeepEvent = 10015, RainbowQuest = 10;

    /// <summary>Weights of seasonal, deep and rainbow fish, as shares of the spot's own fish.</summary>
    const float SeasonPart = 0.24f, DeepPart = 0.035f, RainbowPart = 0.01f;

    /// <summary>With the season's own ground bait every other fish is one of the season.</summary>
    const float BaitedSeasonPart = 1;

    /// <summary>Ground baits that help all but the most common fish, and only the rarer ones.</summary>
    const int PlainGroundBait = 210, GoodGroundBait = 211;

    /// <summary>Shares up to which a fish is helped, from the plain ground bait to the best.</summary>
    const float PlainHelps = 0.15f, GoodHelps = 0.10f, BestHelps = 0.05f, SeasonHelps = 0.1f;

    sealed record Swimmer(int ID, float Weight, bool RareFlag = false);

    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;
    static FishAreaData Spots => Master.fishAreaData;

    /// <summary>The season that is fished for now.</summary>
    static SeasonalFishingParam? Season =>
        Master.seasonalEventData.GetCurrentState() is SeasonEventState.START
        && Master.SeasonalFishData.GetSeasonFishingData(Master.seasonalEventData.currentEventID) is { } season
        && HasOpened(season) ? season : null;

    /// <summary>A season's first scene brings its fish. While that rests they come without it, and then they stay.</summary>
    static bool HasOpened(SeasonalFishingParam season) =>
        User.eventData.IsOver(season.fishingAbleID) || User.seasonalData.GetSeasonalState(season.id).m_point > 0
        || Master.eventData.GetEventData(season.fishingAbleID) is { } firstScene && Absences.Rests(firstScene);

    /// <summary>Draws the next fish of a spot; null when none comes.</summary>
    public static SpawnFishState? SelectSpawnFish(int areaID)
    {
        if (Spots.GetAreaFishesData(areaID) is not { } spot) return null;
        if (spot.AreaPlace is FISH_AREA.ISLAND)
        {
            int drawn = User.islandData.m_islandState.spawnFish;
            Log.Debug($"謎の島で抽選を行った:{drawn}");
            return Master.fishData.GetFishData(drawn) is null ? null : new(drawn, DeepFlag: true, RareFlag: true);
        }

        bool isBaited = Season is { } season && User.effectData.IsInEffect(season.sprinkleID);
        var fish = Weigh(spot.AreaFishList, isBaited ? 0 : User.effectData.GetSprinklePower());
        if (HasGuests(spot)) Add(SelectSeasonFish(spot.AreaPlace, areaID, false, isBaited), isBaited ? BaitedSeasonPart : SeasonPart);
        Dictionary<int, int> guests = [];
        foreach (int list in GuestLists(spot)) Add(guests[list] = SelectAreaFish(list, false), list is DEEP_AREA ? DeepPart : RainbowPart);
        if (Draw(fish, $"スポナー抽選 {areaID}") is not { } chosen) return null;
        return new(chosen.ID, IsGuest(DEEP_AREA), chosen.RareFlag, IsGuest(RainbowArea));

        bool IsGuest(int list) => guests.GetValueOrDefault(list, NoFish) == chosen.ID;

        void Add(int id, float part)
        {
            if (id != NoFish) fish.Add(new(id, part * fish.Sum(other => other.Weight)));
        }
    }

    /// <summary>Whether others than a spot's own fish come there. They stay away from those of the story.</summary>
    static bool HasGuests(FishAreaParam spot) => spot.ID <= EVENT_AREA && spot.AreaFishList.Count > 1;

    /// <summary>The lists of those fish that may come there from the open sea by now.</summary>
    public static IEnumerable<int> GuestLists(FishAreaParam spot)
    {
        if (!HasGuests(spot) || spot.AreaPlace is not FISH_AREA.SEA) yield break;
        if (User.eventData.IsOver(DeepEvent)) yield return DEEP_AREA;
        if (User.questData.GetQuestState(RainbowQuest) >= UserQuestData.QuestState.CLEAR) yield return RainbowArea;
    }

    /// <param name="isItem">Only fish that the player can master.</param>
    /// <param name="isSpr">The season's ground bait works.</param>
    /// <returns>-1: none.</returns>
    public static int SelectSeasonFish(FISH_AREA type, int baseAreaID, bool isItem, bool isSpr)
    {
        if (Season is not { } season || Spots.GetAreaFishesData(season.spawnerID) is not { } list) return NoFish;
        var fish = Weigh([.. list.AreaFishList.Where(Comes)], isSpr ? User.effectData.GetSprinklePower() / 2f : 0, SeasonHelps);
        return Choose(fish, isItem);

        bool Comes(AreaFish one) =>
            season.fishStates.TryGetValue(one.ID, out var state)
            && state.areaID.Contains((int)type)
            && (state.spawnerIDs is [-1, ..] || state.spawnerIDs.Contains(baseAreaID))
            && (isSpr || state.appType is SeasonalFishingData.APPEAR_TYPE.DEF);
    }

    /// <param name="isItem">Only fish that the player can master.</param>
    /// <returns>-1: none.</returns>
    public static int SelectAreaFish(int areaID, bool isItem) =>
        Spots.GetAreaFishesData(areaID) is { } spot ? Choose(Weigh(spot.AreaFishList, User.effectData.GetSprinklePower()), isItem) : NoFish;

    static List<Swimmer> Weigh(IReadOnlyList<AreaFish> list, int power) => Weigh(list, power,
        power <= Master.itemData.GetItemValue(PlainGroundBait) ? PlainHelps : power <= Master.itemData.GetItemValue(GoodGroundBait) ? GoodHelps : BestHelps);

    /// <param name="power">What ground bait adds, in percent, to each fish with a share up to <paramref name="helps"/>.</param>
    static List<Swimmer> Weigh(IReadOnlyList<AreaFish> list, float power, float helps)
    {
        float all = list.Sum(fish => fish.Percent);
        return [.. from fish in list let share = fish.Percent / all select new Swimmer(fish.ID, share <= helps ? share + power / 100 : share, fish.RareFlag)];
    }

    static int Choose(List<Swimmer> fish, bool isItem)
    {
        int lv = isItem ? User.mainData.GetLv() : int.MaxValue;
        return Draw([.. fish.Where(one => Master.fishData.GetFishData(one.ID)?.lv <= lv)], "限定魚抽選")?.ID ?? NoFish;
    }

    static Swimmer? Draw(List<Swimmer> fish, string what)
    {
        var chosen = Lot.Draw(fish, one => one.Weight);
        Log.Debug($"{what}: {string.Join(' ', fish.Select(one => $"{Name(one)} {one.Weight / fish.Sum(other => other.Weight):P1}"))} → {Name(chosen)}");
        return chosen;

        static string? Name(Swimmer? one) => one is null ? null : Master.fishData.GetFishData(one.ID)?.name;
    }
}
