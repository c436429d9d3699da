using Engine;

namespace Game.MasterData;

/// <summary>Where a fish lives.</summary>
public enum FISH_AREA { NONE, SEA, FORD, RIVER, LAKE, SWAMP, POND, DEEP_SEA, Rainbow, SEASON = 99, ISLAND = 100 }

/// <summary>Sections of the picture book.</summary>
public enum ZukanType { Default, Island, Season }

/// <param name="name">Also the stem of its pictures' names.</param>
/// <param name="referenceNo">Number in the picture book, -1 for none.</param>
public sealed record FishParam(
    string name,
    int id,
    int lv,
    int hp,
    int exp,
    int sell,
    string scientific,
    float power,
    float agility,
    float sizeMin,
    float sizeMax,
    FishParam.SwimType swimType,
    string comment,
    int rank,
    int referenceNo,
    int areaID,
    FISH_AREA areaCategory)
{
    public enum SwimType { SLOW, ACTIVE, FLOATING, WALK, MAGURO, STOP, SLOW_MAGURO, STOP_HITODE }

    public enum Size { XS, S, M, L, XL }

    public string rankStr { get; } = rank == FishData.LR_RANK ? "LR" : $"{rank}";

    /// <summary>Where a size lies between the smallest of its kind, 0, and the largest, 1.</summary>
    /// <param name="ofOneSize">The answer for a kind that has only one size.</param>
    public float Grown(float size, float ofOneSize = 1) => sizeMax > sizeMin ? Math.Clamp((size - sizeMin) / (sizeMax - sizeMin), 0, 1) : ofOneSize;
}

/// <summary>Every fish: the ordinary ones, then those of story events, then those of the seasons.</summary>
public sealed partial class FishData() : RowTable<FishParam>("fishData_def", "魚IDが重複しています！！: id = {0}", Begins.AtFilledId)
{
    public static readonly string[] FILE_NAME_LIST = ["fishData_def", "fishData_event", "fishData_season"];

    protected override IEnumerable<string> Assets => FILE_NAME_LIST;
    protected override int IdColumn => 0;

    protected override FishParam Read(int id, Row row) => new(
        id: id,
        name: row.Text(2),
        scientific: row.Text(3),
        lv: row.Int(4),
        hp: row.Int(5),
        power: row.Float(6),
        agility: row.Float(7),
        exp: row.Int(8),
        sell: row.Int(9),
        rank: row.Int(10),
        sizeMin: row.Float(11),
        sizeMax: row.Float(12),
        swimType: (FishParam.SwimType)row.Int(14),
        comment: row.Lines(15),
        referenceNo: row.Int(16),
        areaID: row.Int(17),
        areaCategory: (FISH_AREA)row.Int(18));

    public FishParam? GetFishData(int id) => Find(id);

    public int GetFishMax() => Count;

    /// <summary>All fish, by ascending id.</summary>
    public List<FishParam> GetFishDataList() => [.. records.Values.OrderBy(fish => fish.id)];

    public List<int> GetFishIDList(ZukanType section) => IdsWhere(fish => zukanAreaList[section].Contains(fish.areaCategory));

    public List<int> GetAllFishIDList() =>
        [.. GetFishIDList(ZukanType.Default), .. GetFishIDList(ZukanType.Island), .. GetFishIDList(ZukanType.Season)];

    public bool IsBoss(int id) => bosses.Contains(id);
    public bool isDark(int id) => dark.Contains(id);
    public bool IsLegendNushi(int id) => id is PISHI_NUSHI or POGA_NUSHI or PANEGA_NUSHI or POKINAWA_NUSHI;

    /// <summary>Whether a fish is shown as a lord: the great fish of the story, the hurried ones, and the legends.</summary>
    public bool LooksLordly(int id) => GetSize(id) is FishParam.Size.XL || Find(id) is { id: >= EventFishID and < 1000, rank: 5 };

    public FISH_AREA GetFishArea(int id) => Find(id)?.areaCategory ?? FISH_AREA.NONE;

    /// <summary>What a fish of this size sells for.</summary>
    public int CheckFishValue(int id, float size)
    {
        var fish = records[id];
        float grown = fish.Grown(size, ofOneSize: 0);
        float price = (fish.rank * 0.1f + 1) * fish.sell;
        float bonus = grown * fish.sell * fish.rank * 0.55f;
        return (int)price + (int)bonus;
    }

    public FishParam.Size GetSize(int id)
    {
        if (Find(id) is not { } fish) return FishParam.Size.XS;
        if (IsBoss(id) || IsLegendNushi(id)) return FishParam.Size.XL;
        return ((fish.sizeMin + fish.sizeMax) * 0.5f) switch
        {
            <= 10 => FishParam.Size.XS,
            <= 20 => FishParam.Size.S,
            <= 60 => FishParam.Size.M,
            _ => FishParam.Size.L,
        };
    }

    public string GetSizeString(int id) => GetSize(id).ToString();

    /// <summary>The species of a fish of the story, under which the book counts it; all others are their own.</summary>
    public FishParam? GetEventFish(FishParam fish) => BorrowedPictures.TryGetValue(fish.id, out int other) ? Find(other) : fish;

    public Sprite? GetFishSprite(int id) => Content.Sprite(Picture(id) + "a");

    public Sprite? GetFishIconSprite(int id) => Content.Sprite(Picture(id) + "_アイコン") ?? GetFishSprite(id);

    public List<Sprite> GetFishSpriteList(int id) => Sprites(Picture(id), 'f');
    public List<Sprite> GetFishSpriteListMegalodon(int id) => Sprites(Picture(id), 'p');
    public List<Sprite> GetFishShadowSpriteList(int id) => Sprites($"gyo_{GetSizeString(id)}_", 'e');

    /// <summary>The same picture as a large drawing, where there is one.</summary>
    public static Sprite Large(Sprite picture) => Content.Sprite("lord/" + picture.Name, isOptional: true) ?? picture;

    /// <summary>A fish's silhouette, shown before the player knows what it is.</summary>
    public Sprite? GetSilhouette(int id) => GetFishSprite(id) is { } picture ? Content.Sprite("silhouette/" + Large(picture).Name) : null;

    /// <summary>The background of a caught fish's card.</summary>
    public Sprite? GetFishBg(int id)
    {
        if (Find(id) is not { } fish) return null;
        if (isDark(id)) return Content.Sprite("釣り結果背景_HL");
        if (id == StoryFish.RainbowGuardian) return Content.Sprite("釣り結果背景_レジェンド");
        return Content.Sprite(fish.areaCategory switch
        {
            FISH_AREA.RIVER or FISH_AREA.LAKE or FISH_AREA.SWAMP or FISH_AREA.POND => "釣り結果背景_川",
            FISH_AREA.DEEP_SEA => "釣り結果背景_深海",
            FISH_AREA.Rainbow => "釣り結果背景_レジェンド",
            FISH_AREA.ISLAND => IsLegendNushi(id) ? "釣り結果背景_レジェンド" : "釣り結果背景_雪",
            FISH_AREA.SEASON => $"期間イベント背景{SeasonFamily(id)}",
            _ => "釣り結果背景_海",
        });
    }

    public Sprite? GetFishRankImage(int id, bool isAqua) =>
        Find(id) is { } fish ? Content.Sprite($"{(isAqua ? "いけす_ランク" : "つり結果_ランク")}{fish.rank:00}") : null;

    public bool GetAnimFlag(int id) => Find(id) is { swimType: not FishParam.SwimType.STOP_HITODE };

    /// <summary>A fish of the story looks like its species, unless it was drawn as it is there: hurried, dark, with a tag on its tail.</summary>
    string Picture(int id) =>
        records[id] is var fish && BorrowedPictures.ContainsKey(id) && Content.Sprite($"lord/{fish.name}a", isOptional: true) is not null
            ? fish.name
            : GetEventFish(fish)?.name ?? "";

    /// <summary>Kinds have as many frames as their way of swimming needs, one at least.</summary>
    static List<Sprite> Sprites(string stem, char last)
    {
        List<Sprite> sprites = [];
        for (char letter = 'a'; letter <= last && Content.Sprite(stem + letter, isOptional: letter > 'a') is { } sprite; letter++) sprites.Add(sprite);
        return sprites;
    }

    /// <summary>Backgrounds are named after an event's family, which returns every year.</summary>
    static int SeasonFamily(int id)
    {
        var data = GameMasterData.Instance;
        return data.seasonalEventData.GetSeasonalData(data.SeasonalFishData.IsSeasonalFish(id))?.parentId ?? SeasonalEventData.NoEventsID;
    }
}
