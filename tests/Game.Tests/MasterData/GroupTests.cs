/*
 * Checks how rows of the master tables are gathered into records: which rows begin one, which go
 * on with it, and which are dropped. Most tests hand TestTables.Of a few rows, with "|" between
 * the cells, and query the tables it returns. The rules for empty and repeated IDs differ from
 * table to table, so a rule changed for one must not be carried over to the others.
 */
using System.Numerics;

namespace Game.Tests;

/// <summary>How rows form records: one small asset for each kind of table.</summary>
public class GroupTests
{
    [Fact]
    public void Text_assets_end_lines_in_three_ways_and_quote_nothing()
    {
        // The line ends are \\r\\n, \\r and \\n. The two \\r in a row enclose an empty line, which
        // counts as a row with one empty cell, while the last \\n adds no row.
        TextAsset asset = new("a", "\uFEFFh\r\n1\t\"x\"\t\r\r2\n");
        Assert.Equal(4, asset.RowCount);
        Assert.Equal(["1", "\"x\"", ""], Enumerable.Range(0, asset[1].Width).Select(asset[1].Text));
        Assert.Equal(1, asset[2].Width);
        Assert.Equal(2, asset[3].Int(0));
        var numbers = new TextAsset("a", " 12 \t12x\t")[0];
        // Spaces around a number are ignored, 12x reads as 0, and an empty cell gives the default
        // that the caller passes.
        Assert.Equal((12, 0, 7), (numbers.Int(0), numbers.Int(1), numbers.Int(2, empty: 7)));
    }

    [Fact]
    public void A_broken_cell_is_named()
    {
        // Columns count from 0, so the x after the leading empty cell and the 7 is in column 2.
        // The first row given here is row 1.
        Assert.Equal("itemData: row 1, column 2: \"x\" is no whole number", Assert.Throws<MasterDataException>(() => TestTables.Of(
            ("itemData", "|7|x|||||||||||||||||"))).Message);
        Assert.Equal("itemData: row 2, column 4: the row ends after 4 cells", Assert.Throws<MasterDataException>(() => TestTables.Of(
            ("itemData", "|7|||||||||||||||||\n|8||"))).Message);
        Assert.Equal("faqData: this text asset is missing", Assert.Throws<MasterDataException>(() =>
            new GameMasterData(name => name == "faqData" ? null : "head")).Message);
    }

    [Fact]
    public void Of_an_id_that_occurs_twice_the_last_stays_in_the_place_of_the_first()
    {
        var data = TestTables.Of(
            ("eventData_2", "|5|0|old|||||||||||||||||\n|3|0|other|||||||||||||||||"),
            ("eventData_season", "|5|0|new||||||||||||3||||1|x"));
        // Both tables feed one set of records, and the row read last replaces the earlier one as a
        // whole.
        Assert.Equal("new", data.eventData.GetEventData(5)?.name);
        Assert.Equal(2, data.eventData.Warnings.Count);
        Assert.True(data.eventData.IsCinemaMode(5) && data.eventData.IsEndFade(5));
        Assert.Equal(Direction.LEFT, data.eventData.GetEventData(5)?.direction);
        Assert.Equal(Direction.NONE, data.eventData.GetEventData(3)?.direction);
        // The IDs come out in ascending order, although 5 is read before 3.
        Assert.Equal([3, 5], data.eventData.GetEventIDList());
    }

    [Fact]
    public void Rows_without_an_id_or_with_the_same_go_on_with_a_record()
    {
        var shops = TestTables.Of(("shopData", "|10|0|Mart|201\n||||202\n|10|||0\n|11|5|Machine|203\n|011||Other|204")).shopData;
        // The third row repeats ID 10 and goes on with the record, but its item 0 is not added.
        Assert.Equal([201, 202], shops.GetShopData(10)!.itemIDList);
        // 011 is the number 11, yet it does not go on with the row above. It replaces that record,
        // so the first item is 204, not 203.
        Assert.Equal(("Other", 204), (shops.GetShopData(11)!.name, shops.GetShopData(11)!.itemIDList[0]));
    }

    [Fact]
    public void Rocks_and_conversations_go_on_only_without_an_id()
    {
        var data = TestTables.Of(
            ("miningAreaData", "||1|||\n|4||||||\n||31||1|2|0.5\n||32||3|4|10"),
            ("textDataNpc", "|9||2|||hello|||\n||||||||SE|\n|||||name||||\n|9|||||again|||"),
            ("textDataShop", "|8|||||||SE|"));
        // The first row has no ID and no area before it, so it belongs to nothing. Area 4 takes
        // its rocks from the rows below it.
        Assert.Equal([31, 32], data.miningAreaData.GetAreaStonesData(4)!.areaStones.Select(stone => stone.id));
        // A repeated ID starts the conversation afresh here, unlike in the shops: "again" is the
        // first and only state, and "hello" is gone.
        Assert.Equal("again", data.textData.GetTextData(9)!.GetTextState(0)?.text);
        Assert.Null(data.textData.GetTextData(9)!.GetTextState(1));
        Assert.Null(data.textData.GetTextData(8)!.GetTextState(0));
        Assert.Single(data.textData.Warnings);
    }

    [Fact]
    public void A_row_without_an_item_ends_boxes_and_harvests()
    {
        var data = TestTables.Of(
            ("mapBoxData", "|1001|21|3\n||22|1\n|1002|23|5\n|1003|0|\n||24|1"),
            ("harvestData", "|5|1|301|x|2|3|1\n|5||302|x|1|0|0"));
        Assert.Equal([new(21, 3), new(22, 1)], data.mapBoxData.GetBoxData(1001)!.mapBoxItem);
        Assert.Equal([new(23, 5)], data.mapBoxData.GetBoxData(1002)!.mapBoxItem);
        // Item 0 closes box 1003, so the row with item 24 that follows is added neither to it nor
        // to a box of its own.
        Assert.Empty(data.mapBoxData.GetBoxData(1003)!.mapBoxItem);
        Assert.Equal(3, data.mapBoxData.Count);
        Assert.Equal([new(301, 2, 3, 1), new(302, 1, 0, 0)], data.harvestData.GetHarvestData(5)!.harvestItem);
    }

    [Fact]
    public void Trades_cost_as_many_things_as_the_row_holds()
    {
        var shop = TestTables.Of(("tradeShopData", "|3|1|Mine|-10|20|501||2|31|x|2|32|x|5\n||||||502||1\n||||||0||")).tradeShopData.GetTradeShopData(3)!;
        Assert.Equal(new Vector2(-10, 20), shop.pos);
        // Each thing to hand over takes three cells, of which the first is the item and the third
        // the count. Item 502 has none, and the row with item 0 makes no trade.
        Assert.Equal([new(31, 2), new(32, 5)], shop.tradeItem[0].passItemList);
        Assert.Empty(shop.tradeItem[1].passItemList);
        Assert.Equal(2, shop.tradeItem.Count);
    }

    [Fact]
    public void Gacha_events_and_the_fan_shop_keep_the_first_of_an_id()
    {
        const string period = "2026/01/01 00:00|2026/02/01 00:00";
        var data = TestTables.Of(
            ("gachaEventData", $"|7|2026/01/01 00:00||1\n||||2\n|5|{period}|11\n||||12\n||||\n|5|{period}|13"),
            ("fanShopData", "|4|201|1|5|1\n|4|202|1|5|2\n|6|203|1|100|3\n|7|204||101|4"));
        // Event 7 has a start but no end, so there is no record of it.
        Assert.Null(data.GachaEventData.GetGachaEventParam(7));
        // The blank row and the repeated ID 5 add nothing: 13 is left out.
        Assert.Equal([11, 12], data.GachaEventData.GetGachaEventParam(5)!.GachaIDList);
        Assert.Equal((201, DiaUse.BuyPremiumFishingBait), (data.FanShopData.GetFanShopParam(4)!.ItemID, data.FanShopData.GetFanShopParam(4)!.DiaUse));
        Assert.Equal([4], data.FanShopData.GetIDList());
    }

    [Fact]
    public void A_quest_has_a_step_for_each_row_with_an_event()
    {
        var quests = TestTables.Of(("questData", "|2|2|t\\nu|||||  |11011||first||3\n|||||||||11012||second||\n|2||||||||||lost||")).questData;
        var quest = quests.GetQuestData(2)!;
        Assert.Equal("t\nu", quest.title);
        // The third row has the same ID but no event, so its text is dropped too. That keeps the
        // events and the texts paired by index.
        Assert.Equal([11011, 11012], quest.eventIDList);
        Assert.Equal(["first", "second"], quest.textList);
        Assert.Equal((QuestData.PopType.POP, -1, 3), (quest.popType, quest.episodeNo, quest.seasonID));
        Assert.Equal([2], quests.GetSeasonalQuest(3));
    }

    [Fact]
    public void Seasonal_rewards_and_fish_keep_the_rules_of_their_lists()
    {
        var data = TestTables.Of(
            ("seasonalRewardData", "||201|1|10|0|0\n|||||||\n||202|2|20|1|5\n|3|203|1|1|1|1"),
            ("seasonalFishingData", "|1|9|220|36|||||||501\n|||||101|7|5|1,2|1|3,x,5|\n|1||||102|7|6|1|0||502"));
        // An empty ID counts as 0 here. The blank row yields no reward but uses up index 1.
        Assert.Equal([0, 2], data.seasonalRewardData.GetRewardData(0)!.rewards.Select(reward => reward.index));
        var season = data.SeasonalFishData.GetSeasonFishingData(1)!;
        Assert.Equal([501, 502], season.rodIDs);
        // Pieces that are no number are skipped. An empty cell gives an empty list, not the single
        // zero of MyUtil.StringToList.
        Assert.Equal([3, 5], season.fishStates[101].spawnerIDs);
        Assert.Empty(season.fishStates[102].spawnerIDs);
        // The answer is the season's ID, not a flag, and -1 for a fish of no season.
        Assert.Equal((1, 6, -1),
            (data.SeasonalFishData.IsSeasonalFish(102), data.SeasonalFishData.GetSeasonalFishPoint(102), data.SeasonalFishData.IsSeasonalFish(103)));
        // This row leaves empty the cell in which fish 101 above has "1,2", and the table refuses
        // to load.
        Assert.Throws<MasterDataException>(() => TestTables.Of(("seasonalFishingData", "|1|9|220|36|101|7|5||1||")));
    }
}
