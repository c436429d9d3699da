/*
 * Translates the words in table cells into numbers. Count builds each list once, when the class is
 * first used, and numbers the words by their place from 0; pairs given behind them bring numbers
 * of their own. Number then looks up the words of a cell in the list it is told to use. The order
 * of the words is therefore data: one put in the middle shifts all that follow it, while one at
 * the end changes no other.
 */
namespace Tables;

/// <summary>The words that the sources use where the game reads a number.</summary>
static class Words
{
    /// <summary>
    /// Rarity, for example, gives N 0, R 1, SR 2 and UR 3. Words must be spelled exactly as here,
    /// capitals included. The "-" in Capsule and Harvest is a word too and takes the 0.
    /// </summary>
    static readonly Dictionary<string, Dictionary<string, int>> Lists = new()
    {
        ["Item"] = Count("""
            NONE FISHING FOOD AQUA EAT MATERIAL FOOD_STUFF ROD BOAT SKIN IKESU_THEME IKESU_BACK IKESU_FLOOR IKESU_ACCESSORY MINING HAMMER WALL
            WINDOW LIGHT FLOOR_H MATTE_L MATTE_S TABLE TABLETOP FISH_TANK TROPHY_SHELF TROPHY FIGURE_S FIGURE_L PARTITION OTHER TREASURE GIFT PIG
            """),
        ["Rarity"] = Count("N R SR UR"),
        ["How"] = Count("NONE MART CAPSULE PREMIUM TRADE BOX EVENT TICKET SEASON FAN UNKNOWN"),
        ["Swim"] = Count("SLOW ACTIVE FLOATING WALK MAGURO STOP SLOW_MAGURO STOP_HITODE"),
        ["Habitat"] = Count("NONE SEA FORD RIVER LAKE SWAMP POND DEEP_SEA Rainbow", ("SEASON", 99), ("ISLAND", 100)),
        ["Place"] = Count("OUTSIDE INSIDE"),
        ["Weather"] = Count("NONE RAIN THUNDER SNOW BLIZZARD FOG STEAM MEMORY STORM",
            ("SEASON_MIN", 100), ("SEASON_BLOSSOM", 101), ("SEASON_RAIN", 102), ("SEASON_NIGHT", 103), ("MAIN_NIGHT", 104), ("DEEPFOG", 105),
            ("ENDING_3RD", 106)),
        ["Icon"] = Count("TURI FANCY YADO SELL BOAT COOK MINING"),
        ["Shop"] = Count("TURI FOOD FANCY COOK TICKET VENDING_MACHINE BOAT HOUSE"),
        ["Trade"] = Count("NORMAL MINING"),
        ["Capsule"] = Count("- SKIN ACCESSORY HOUSE PREMIUM_ROD PREMIUM_HOUSE PREMIUM_SKIN"),
        ["Harvest"] = Count("- FARM TREE TALK"),
        ["Category"] = Count("MAIN SUB LIMITED SPECIAL ALWAYS INSTANT"),
        ["Event"] = Count("""
            NONE MESSAGE NPC AREA WARP UNLOCK MONEY_TREE DIA_FOUNTAIN LOST_ITEM HARVEST SHOP TRADE SELL GACHA FISHING SCRIPT CUSTOM END OBSTACLE
            MAP_BOX JUMP_STONE
            """),
        ["Trigger"] = Count("NONE TOUCH CHECK_NPC CHECK_OBJ GET BATTLE SCRIPT INSTANT AREA_BATTLE MAX_BATTLE MIN_BATTLE FISH_SELL"),
        ["Cinema"] = Count("NONE START END START_END"),
        ["Direction"] = Count("LEFT UP DOWN RIGHT NONE"),
        ["Progress"] = Count("EVENT COUNT"),
        ["Pop"] = Count("NONE POP TUTORIAL"),
        ["Person"] = Count("MOB FRIEND NAMED SHOP TICKET"),
        ["Achievement"] = Count("NONE DEFAULT SECRET TROPHY"),
        ["Season"] = Count("POINT ISLAND"),
        ["Help"] = Count("NONE FAQ PLAY"),
        ["Snack"] = Count("NORMAL SPECIAL"),
        ["Phrase"] = Count("FISHING GREETING PERSON FEEDING TERM NAME CONDITION SUFFIX MAX"),
        ["Opens"] = Count("NONE CHAP_FIRST NOA_CLEAR CHAP_THIRD CHAP_FORTH", ("SEASON", 99)),
        ["Day"] = Count("SUNDAY MONDAY TUESDAY WEDNESDAY THURSDAY FRIDAY SATURDAY", ("EVERY", -1), ("CHANCE", 99)),
    };

    /// <summary>The number of a word, or of each word of a list with commas; null when one is unknown. Empty stays empty.</summary>
    public static string? Number(string list, string cell)
    {
        // Needed because splitting an empty cell gives one empty word, which would count as
        // unknown.
        if (cell.Length == 0) return "";
        // Unknown words become null rather than 0, which is a valid number, and one of them makes
        // the whole result null. "N,SR" in Rarity gives "0,2"; words are not trimmed, so a space
        // after the comma makes the next one unknown. The list name itself must exist, or the
        // lookup throws.
        var numbers = cell.Split(',').Select(word => Lists[list].TryGetValue(word, out int number) ? number : (int?)null).ToList();
        return numbers.Contains(null) ? null : string.Join(',', numbers);
    }

    /// <summary>
    /// The null separator splits at any white space, so a list may run over several lines and the
    /// count goes on. Further pairs do not affect it: in Day, SATURDAY is 6 and EVERY is -1. A word
    /// that occurs twice in a list makes ToDictionary throw.
    /// </summary>
    static Dictionary<string, int> Count(string words, params (string Word, int Number)[] further) =>
        words.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Select((word, i) => (Word: word, Number: i)).Concat(further)
            .ToDictionary(w => w.Word, w => w.Number);
}
