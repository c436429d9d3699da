using Art;
using Engine;
using Game.MasterData;
using Game.Popups.GachaShop.Shops;

namespace ContentTool;

/// <summary>Whatever picture the game asks for because of a table's row is there.</summary>
sealed class PicturesOfTables : IContentRule
{
    static readonly Painter painter = new(Content.Roots);

    static readonly Lazy<List<(string Table, int Row, string Picture)>> asked = new(() => [.. TablesLoad.Data is { } data ? Asked(data) : []]);

    public string About => $"{asked.Value.Select(a => a.Picture).Distinct().Count()} pictures that tables ask for exist";

    public IEnumerable<Problem> Check() => MissingOfTables().Concat(MissingKeepsakes());

    /// <summary>A picture of which the painter can make nothing is missing as well.</summary>
    static bool Has(string picture)
    {
        try
        {
            return painter.Find(picture) is not null;
        }
        catch (Exception)
        {
            return false;
        }
    }

    static IEnumerable<Problem> MissingKeepsakes() =>
        from row in Content.Text("counters")!.Split('\n').Skip(1)
        let counter = row.Split('\t')[0]
        let keepsake = Storefront.LookOf(counter)?.Keepsake
        where !string.IsNullOrEmpty(keepsake) && !Has(keepsake)
        select new Problem("text/counters", counter, $"no picture {keepsake}");

    static IEnumerable<Problem> MissingOfTables() =>
        from a in asked.Value
        where !Has(a.Picture)
        select new Problem($"tables/{a.Table}", $"id {a.Row}", $"no picture {a.Picture}");

    static IEnumerable<(string, int, string)> Asked(GameMasterData data)
    {
        foreach (var item in data.itemData.Records.Values)
            foreach (string name in OfItem(item)) yield return ("items", item.id, name);
        foreach (var fish in data.fishData.Records.Values)
            foreach (string end in (string[])["a", "b", "c", "_アイコン"]) yield return ("fish", fish.id, fish.name + end);
        foreach (var npc in data.npcData.Records.Values)
            foreach (char pose in npc.id == NpcData.PIG_ID ? "abcdefghu" : "abcdefghijklrtqsu") yield return ("people", npc.id, npc.fileName + pose);
        foreach (var house in data.HouseData.Records.Values)
            foreach (string name in (string[])[house.houseSprite, house.doorSprite]) yield return ("houses", house.id, name);
        foreach (var island in data.MysteryIslandData.Records.Values) yield return ("islands", island.id, $"謎の島_釣り場イラスト{island.areaID}");
        foreach (var achievement in data.achieveData.Records.Values)
            if (achievement.category != AchieveData.AchieveCategory.TROPHY) yield return ("achievements", achievement.id, $"{achievement.id:000}_zisseki");
        foreach (int gacha in data.gachaData.Records.Keys)
            foreach (string kind in (string[])["お知らせ", "プレビュー", "バナー"]) yield return ("capsules", gacha, $"ガチャ{kind}{gacha}");
        foreach (var season in data.seasonalEventData.Records.Values)
            foreach (string kind in (string[])["期間ポイントアイコン", "期間クエストUI", "期間イベント背景", "期間ロゴ"]) yield return ("seasons", season.id, $"{kind}{season.parentId}");
    }

    static IEnumerable<string> OfItem(ItemParam item) => item.category switch
    {
        ItemData.ItemCategory.ROD => Each($"{item.id}_", "a", "b", "c", "d", "e", "f", "浮き玉", "イラスト"),
        ItemData.ItemCategory.BOAT => Each($"{item.id}_", "a", "b", "c", "d", "a_near", "b_near", "c_near", "d_near"),
        ItemData.ItemCategory.HAMMER => Each($"{item.id}", "", "_a", "_b", "_c", "_d", "_e", "_f", "_g", "_h"),
        ItemData.ItemCategory.SKIN => "abcdefghijklonmp".Select(pose => $"{item.id}{pose}"),
        ItemData.ItemCategory.PIG => "abcdefgh".Select(pose => ItemData.GetPigSkinName(item.id) + pose),
        ItemData.ItemCategory.IKESU_BACK => Each($"{item.id}", "", "_smn"),
        _ => [$"{item.id}"],
    };

    static IEnumerable<string> Each(string stem, params IEnumerable<string> ends) => ends.Select(end => stem + end);
}
