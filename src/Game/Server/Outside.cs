using System.Text;
using System.Text.RegularExpressions;

namespace Game.Server;

/// <summary>
/// What other players send is made by other people's programs. Here it becomes something that every screen can show:
/// unknown things give way to what every player begins with, and words lose their tags and what is too long.
/// </summary>
static partial class Outside
{
    public const int NoItem = -1;

    const int CardDesigns = 12, CardStickerSlots = 6, FirstHouse = 1;

    static readonly Dictionary<ItemData.ItemCategory, int> defaults = new()
    {
        [ItemData.ItemCategory.SKIN] = 5001,
        [ItemData.ItemCategory.ROD] = 3001,
        [ItemData.ItemCategory.BOAT] = 4001,
        [ItemData.ItemCategory.HAMMER] = 2025,
        [ItemData.ItemCategory.PIG] = 9001,
        [ItemData.ItemCategory.IKESU_THEME] = 6001,
        [ItemData.ItemCategory.IKESU_BACK] = 7001,
        [ItemData.ItemCategory.IKESU_FLOOR] = 8001,
    };

    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>Makes a text one line without tags or angle brackets.</summary>
    /// <param name="most">As many letters as a player can type there.</param>
    public static string Plain(string text, int most) =>
        string.Concat(Tag().Replace(text, "").ReplaceLineEndings(" ").EnumerateRunes()
            .Where(letter => letter.Value is not ('<' or '>') && !Rune.IsControl(letter)).Take(most));

    /// <summary>Checks an id that another player sent for something worn, steered or put into a tank.</summary>
    public static int Skin(int id, ItemData.ItemCategory category) =>
        Master.itemData.GetItemData(id)?.category == category ? id : defaults[category];

    /// <summary>Checks the id of a thing in a slot. An unknown one leaves the slot empty.</summary>
    public static int Item(int id) => id <= 0 || Master.itemData.GetItemData(id) is not null ? id : NoItem;

    public static int Fish(int id) => id == 0 || Master.fishData.GetFishData(id) is not null ? id : NoItem;

    public static int House(int id) => Master.HouseData.GetHouseData(id) is not null ? id : FirstHouse;

    public static int CardDesign(int design) => design is >= 0 and < CardDesigns ? design : 0;

    public static List<int> Stickers(IEnumerable<int> ids) =>
        [.. ids.Select(id => Master.achieveData.GetAchieveData(id) is null ? 0 : id).Concat(new int[CardStickerSlots]).Take(CardStickerSlots)];

    public static List<int> Words(IEnumerable<int> ids) => [.. ids.Where(id => Master.WordData.GetWordData(id)?.id == id)];

    [GeneratedRegex("<[^<>]*>")]
    private static partial Regex Tag();
}
