using Engine;

namespace Game.MasterData;

/// <param name="type">Sub-type within the category; for furniture, the variant of its hit area.</param>
/// <param name="seriesID">Series of furniture, -1 for none.</param>
/// <param name="diaPrice">Above 0: sold for diamonds.</param>
/// <param name="value">Strength or amount; each feature reads it in its own way.</param>
/// <param name="obtain">How to get it: a place in <see cref="GAME_DEF.OBTAIN_TEXT"/>.</param>
public sealed record ItemParam(
    string name,
    int id,
    ItemData.ItemCategory category,
    int type,
    ItemData.Rarity rarity,
    int seriesID,
    string text,
    int coinPrice,
    int diaPrice,
    int normalTicket,
    int premiumTicket,
    int rodCoin,
    int islandPrice1,
    int islandPrice2,
    int sell,
    float value,
    int obtain);

/// <summary>Every item: money, tickets, bait, food, rods, boats, clothes, furniture, trophies, gifts.</summary>
public sealed partial class ItemData() : RowTable<ItemParam>("itemData", "アイテムIDが重複しています！！: id = {0}", Begins.AtNonZeroId)
{
    protected override ItemParam Read(int id, Row row) => new(
        id: id,
        category: (ItemCategory)row.Strict(2),
        type: row.Int(4),
        rarity: (Rarity)row.Strict(5),
        seriesID: row.Strict(6, empty: -1),
        name: row.Lines(7),
        text: row.Lines(8),
        coinPrice: row.Int(9),
        diaPrice: row.Int(10),
        normalTicket: row.Int(11),
        premiumTicket: row.Int(12),
        rodCoin: row.Int(13),
        islandPrice1: row.Int(14),
        islandPrice2: row.Int(15),
        sell: row.Int(16),
        value: row.Float(17),
        obtain: row.Strict(18));

    public ItemParam? GetItemData(int id) => Find(id);

    public float GetItemValue(int id) => Find(id)?.value ?? 0;

    /// <summary>The items of a category, by ascending id.</summary>
    public List<ItemParam> GetCategoryItemDataList(ItemCategory category) => [.. ByCategory[category]];

    /// <summary>Items by category, cached: it is asked for whenever the player gets something.</summary>
    ILookup<ItemCategory, ItemParam> ByCategory => field ??= records.Values.OrderBy(item => item.id).ToLookup(item => item.category);

    /// <summary>
    /// The items of a category as the table has them. The wardrobe keeps this order, like the pages of the picture book:
    /// families together, in each group of sources as the story brings them.
    /// </summary>
    public List<int> GetCategoryItemIDs(ItemCategory category) => IdsWhere(item => item.category == category);

    public Dictionary<ItemCategory, List<int>> GetInteriorIDsFromSeries(int series) =>
        records.Values.Where(item => item.seriesID == series)
            .GroupBy(item => item.category, item => item.id)
            .ToDictionary(group => group.Key, group => group.ToList());

    public string GetSeriesName(int series) => SERIES_NAME.TryGetValue(series, out var name) ? $"{name}シリーズ" : "";

    /// <summary>The item of a tank's bait number; 0 is the ordinary bait.</summary>
    public int GetItemIDFromBaitID(int bait) => bait == 0 ? FishPresentData.NormalBaitID : FishPresentData.SpecialBaitID;

    /// <summary>Whether the dress-up list shows an item only to those who own it.</summary>
    public bool GetEspecialItem(int id) =>
        id is >= MAIN_NOA_ROD and <= MAIN_TET_ROD
            or >= AZARASHI_BOAT and <= GOMA_AZARASHI_BOAT
            or >= UpdateSkinId1 and <= UpdateSkinId10
            or >= PIG_AVATAR and <= WHITE_SIO_SKIN
        || NotShowItemID.Contains(id);

    public static FishingItemType GetTypeFromID(int id) => FishingItemList.FirstOrDefault(kind => kind.Value.Contains(id)).Key;

    public Sprite? GetItemSprite(int id) => Find(id)?.category switch
    {
        null => null,
        ItemCategory.ROD => Content.Sprite($"{id}_イラスト"),
        ItemCategory.BOAT => Content.Sprite($"{id}_icon"),
        ItemCategory.SKIN => Content.Sprite($"{(id is >= FirstSkin and <= LastSkin ? id : FirstSkin)}g"),
        ItemCategory.PIG => Content.Sprite(GetPigSkinName(id) + "icon"),
        _ => Content.Sprite(id switch { 40001 => "1043", 40002 => "1055", _ => $"{id}" }),
    };

    public Sprite? GetPigSkinSprite(int id) => Content.Sprite(GetPigSkinName(id is >= 9001 and <= 9998 ? id : 9001) + "c");

    public List<Sprite?> GetRodSkinSpriteList(int id) => Sprites($"{id}_", "a", "b", "c", "d", "浮き玉");
    public List<Sprite?> GetBoatSpriteList(int id) => Sprites($"{id}_", "d", "b", "c", "a");

    /// <param name="wornBy">"5003:" for the clothes on another than the usual person.</param>
    public List<Sprite?> GetSkinList(int id, string wornBy = "") =>
        Sprites($"{wornBy}{id}", "a", "b", "c", "d", "e", "f", "g", "h", "i", "j", "k", "l", "o", "n", "m", "p");
    public List<Sprite?> GetPigSkinSpriteList(int id) => Sprites(GetPigSkinName(id), "a", "b", "c", "d", "e", "f", "g", "h");

    public static string GetPigSkinName(int id) => $"pig{id % 1000:000}_";

    static List<Sprite?> Sprites(string stem, params ReadOnlySpan<string> endings)
    {
        List<Sprite?> sprites = [];
        foreach (string ending in endings) sprites.Add(Content.Sprite(stem + ending));
        return sprites;
    }
}
