/*
 * Says for each asset which source fills it, in which column order and with which rows. The
 * columns are plain strings that their readers split at spaces and colons, so a slip in one shows
 * only when it is read. Build goes through All and hands each layout with its sheet to the
 * AssetWriter; Cells reads the same strings to learn which cells must hold words of a list.
 * PlaceOf goes the other way, from an asset to its source and id column; it asks Derived.SourceOf
 * about assets without a layout and gives null if that has none either.
 */
namespace Tables;

/// <summary>
/// The columns of every asset in their order. A column names the source's column that fills it, and after a colon the list of words
/// whose numbers the game reads; "-" stays empty. "id*" stands on the first row of a record only. "items[]" spreads a list over as many
/// rows, "items[]x" is what follows the x of each entry, "items[]*" its star.
/// </summary>
sealed record Layout(string Asset, string Source, string Columns, Func<Row, bool>? Takes = null)
{
    /// <summary>
    /// Three assets share this, so a change moves the columns of them all. Each "-" holds a place:
    /// without the one after size_max, swim and everything behind it would move one column to the
    /// left.
    /// </summary>
    const string Fish =
        "id - name scientific lv hp power agility exp sell rank size_min size_max - swim:Swim description reference area habitat:Habitat";

    /// <summary>
    /// Shared by the six event assets. The space that ends the first piece parts cinema:Cinema from
    /// bgm; without it the two would be read as one column with an unknown list. PlaceOf passes
    /// over the "-" in front and answers "id".
    /// </summary>
    const string Events =
        "- id category:Category name check_text type:Event - tag premises deletes loop trigger:Trigger target count icon cinema:Cinema " +
        "bgm area x y direction:Direction";

    /// <summary>The source whose rows an asset has, and the column in which their ids stand.</summary>
    public static (string Source, string Column)? PlaceOf(string asset) =>
        All.FirstOrDefault(layout => layout.Asset == asset) is { } layout
            ? (layout.Source, layout.Columns.Split(' ').First(column => column != "-").TrimEnd('*'))
            : Derived.SourceOf.TryGetValue(asset, out string? source) ? (source, "id") : null;

    /// <summary>
    /// Asset names must differ, since each becomes a file name and PlaceOf stops at the first
    /// match. The three fish layouts divide the five books that Cells allows, so a new book has to
    /// be added in both places or its fish reach no asset. A new layout on "story/events" makes its
    /// name a valid word for the asset column by itself, but its test must compare with that same
    /// name. PlaceOf takes the first column that is not "-" and cuts its star: seasonalRewardData
    /// gives "season".
    /// </summary>
    public static readonly Layout[] All =
    [
        new("itemData", "tables/items",
            "- id category:Item - type rarity:Rarity series name description coin dia ticket pre_ticket rod_coin island1 island2 sell value how:How"),
        new("areaData", "tables/areas", "- id name place:Place - music weather:Weather icons:Icon"),
        new("areaUnlockData", "tables/unlocks", "id price name main number"),
        new("fishData_def", "tables/fish", Fish, fish => fish["book"] is "default" or "island"),
        new("fishData_event", "tables/fish", Fish, fish => fish["book"] is "event" or "tank"),
        new("fishData_season", "tables/fish", Fish, fish => fish["book"] is "season"),
        new("stoneData", "tables/stones", "id item - lv hp power agility exp rank"),
        new("miningAreaData", "tables/mine", "- id* stone - min max weight"),
        new("shopData", "tables/shops", "- id* category:Shop name items[]"),
        new("gachaData", "tables/capsules", "- id* category:Capsule name items[] - items[]x items[]*"),
        new("mapBoxData", "tables/boxes", "- id* items[] items[]x"),
        new("harvestData", "tables/harvests", "- id* category:Harvest items[] - items[]x columns rows"),
        new("lostItemData", "tables/lost_items", "- id x y box"),
        new("lostItemBoxData", "tables/lost_boxes", "- id* items[] - items[]x"),
        new("eventData_1", "story/events", Events, e => e["asset"] == "eventData_1"),
        new("eventData_2", "story/events", Events, e => e["asset"] == "eventData_2"),
        new("eventData_3", "story/events", Events, e => e["asset"] == "eventData_3"),
        new("eventData_4", "story/events", Events, e => e["asset"] == "eventData_4"),
        new("eventData_season", "story/events", Events, e => e["asset"] == "eventData_season"),
        new("eventData_time", "story/events", Events, e => e["asset"] == "eventData_time"),
        new("absenceData", "story/absences", "- id person from until"),
        new("questData", "story/quests", "- id* category:Category title type:Progress pop:Pop item - item_count step_event - step_text episode season"),
        new("npcData", "tables/people", "- id name skin - area x y direction:Direction sits rod type:Person"),
        new("npcFriendData", "tables/friends", "- id* - loves[] - likes[] - hates[]"),
        new("npcPersonalData", "tables/friends", "- id - alias character text colour place order"),
        new("interQuizData", "tables/quiz", "- id word reading wrong"),
        new("achieveData", "tables/achievements", "- id number category:Achievement name text type value"),
        new("faqData", "tables/help", "- id title text type:Help"),
        new("tipsData", "tables/tips", "- id title text item"),
        new("seasonalEventData", "tables/seasons",
            "- id* family type:Season start end finish start_event end_event finish_event needs capsules[] " +
            "weather:Weather weather_event point_events[] quests[]"),
        new("seasonalRewardData", "tables/season_rewards", "- season* item count point back loop"),
        new("eventTimeData", "tables/timed_events", "- id start_event start end_event end"),
        new("houseData", "tables/houses", "- id name house door item1 count1 item2 count2 item3 count3 coin blueprint tag order"),
        new("fishPresentData", "tables/tank_gifts", "- type item rare fish"),
        new("fishFeedTextData", "tables/feeding", "- id text snack:Snack"),
        new("wordData", "tables/words", "- id category:Phrase word"),
        new("ngList", "tables/forbidden", "- word"),
        new("gachaDateData", "tables/capsule_dates", "- id capsule start end"),
        new("gachaEventData", "tables/capsule_events", "- id* start end capsules[]"),
        new("rodCoinTradeData", "tables/rod_coins", "- id* items[]"),
        new("mysteryIslandData", "tables/islands", "- id name area list power departure day:Day ticket tickets opens:Opens season"),
        new("inviteData", "tables/invitations", "- friends item count name"),
        new("fanShopData", "tables/fan_shop", "- id item limit price order"),
    ];
}
