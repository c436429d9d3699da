using System.Reflection;
using Game.MasterData;
using Game.Shell;

namespace ContentTool;

/// <summary>What the code knows by number stands in the tables.</summary>
sealed class FixedIds : IContentRule
{
    public string About => "items, fish, people, quests and capsule machines that the code knows by number exist";

    public IEnumerable<Problem> Check()
    {
        if (TablesLoad.Data is not { } data) return [];
        return
        [
            .. Missing(data.itemData,
            [
                .. Constants(typeof(ItemData)),
                .. ItemData.NotShowItemID, .. ItemData.NoGetItemList, .. ItemData.InitPigSkin, .. ItemData.WabiSkinList, .. ItemData.AdvancedItemList,
                .. ItemData.FishingItemList.Values.SelectMany(ids => ids),
                .. DiaUseExtension.DiaUseList.Values.Select(row => row.ItemId).Where(id => id != -1),
                FishPresentData.NormalBaitID, FishPresentData.SpecialBaitID,
                GAME_DEF.GACHA_TICKET, GAME_DEF.ROD_TRADE_ID, GAME_DEF.RADER_BODY, GAME_DEF.CLEANING_TOOL_ID,
            ]),
            .. Missing(data.fishData, [.. Constants(typeof(FishData), "_NUSHI"), FishData.TUTORIAL_MADAI_ID,
                .. FishData.BorrowedPictures.SelectMany(pair => (int[])[pair.Key, pair.Value])]),
            .. Missing(data.npcData, [NpcData.PIG_ID, GAME_DEF.NPC_ID_UMI, GAME_DEF.NPC_ID_TETRA, GAME_DEF.NPC_ID_SIO]),
            .. Missing(data.questData, [GAME_DEF.ZUKAN_QUEST_ID]),
            .. Missing(data.gachaData, [.. Constants(typeof(GAME_DEF), "PreGacha"), GAME_DEF.TUTORIAL_GACHA_ID]),
            .. Missing(data.FishPresentData, Enum.GetValues<FishPresentData.DATA_TYPE>().Select(type => (int)type)),
            .. Missing(data.WordData, [WordData.SPACE_ID]),
        ];
    }

    static IEnumerable<Problem> Missing<T>(Table<T> table, IEnumerable<int> ids) where T : class =>
        from id in ids.Distinct()
        where !table.Records.ContainsKey(id)
        select table.At(id, "is missing, but the code needs it");

    static IEnumerable<int> Constants(Type type, string name = "") =>
        from field in type.GetFields(BindingFlags.Public | BindingFlags.Static)
        where field.IsLiteral && field.FieldType == typeof(int) && field.Name.Contains(name)
        select (int)field.GetRawConstantValue()!;
}
