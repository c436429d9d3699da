using Engine;
using static Game.MasterData.ItemData;

namespace Game.Save;

// What the player wears and uses. A number is an item's id.
public sealed partial class UserSystemData
{
    const string BodyKey = "SystemState.BodySkin", RodKey = "SystemState.RodSkin", BoatKey = "SystemState.BoatSkin";
    const string HammerKey = "SystemState.HammerSkin", PigKey = "SystemState.PigSkinID";

    /// <summary>The first ten outfits are whole persons. This key holds the one that was chosen last; he wears all other outfits.</summary>
    const string PersonKey = "SystemState.Person";
    const int LastPerson = 5010, FirstHammer = 2023;

    /// <summary>What a new player wears and uses.</summary>
    static readonly (string Key, int Skin, ItemCategory Category)[] firstSkins =
    [
        (BodyKey, LastPerson, ItemCategory.SKIN), (RodKey, 3001, ItemCategory.ROD), (BoatKey, 4001, ItemCategory.BOAT),
        (HammerKey, FirstHammer, ItemCategory.HAMMER), (PigKey, 9001, ItemCategory.PIG),
    ];

    /// <summary>The suffix of the key under which the player's own gear is kept while a scene lends other gear.</summary>
    const string OwnSuffix = ".Own";

    public int GetBodySkinID() => Int(BodyKey);
    public int GetRodSkinID() => Int(RodKey);
    public int GetBoatSkinID() => Int(BoatKey);
    public int GetHammerSkinID() => Int(HammerKey);
    public int GetPigSkinID() => Int(PigKey);

    public void SetBodySkinID(int id)
    {
        Set(BodyKey, id);
        if (id <= LastPerson) Set(PersonKey, id);
    }

    public void SetPigSkinID(int id) => Set(PigKey, id);

    public void SetRodSkinID(int id)
    {
        Set(RodKey, id);
        CheckGoldenTools();
    }

    public void SetBoatSkinID(int id)
    {
        Set(BoatKey, id);
        CheckGoldenTools();
    }

    void CheckGoldenTools()
    {
        if (GetRodSkinID() == GoldenRod && GetBoatSkinID() == GoldenBoat)
            User.achieveData.UpdateAchieveMaxCount(AchieveType.GOLDEN_TOOL, 1, true);
    }

    /// <summary>Equips a hammer, unless the one in use is stronger.</summary>
    public void SetHammerSkinID(int id)
    {
        if (Master.itemData.GetItemData(id)?.value >= GetMiningPower()) Set(HammerKey, id);
    }

    public float GetMiningPower() => Master.itemData.GetItemData(GetHammerSkinID())?.value ?? BareHands;

    /// <summary>
    /// Dresses the player for a scene. The player's own things are kept beside and come back with <see cref="GiveBackSkins"/>,
    /// at the latest when the game starts again: a scene that is cut short takes nothing away.
    /// </summary>
    public void LendSkins(int? body = null, int? rod = null, int? boat = null)
    {
        Lend(BodyKey, body);
        Lend(RodKey, rod);
        Lend(BoatKey, boat);

        void Lend(string key, int? id)
        {
            if (id is null) return;
            if (!Area.data.ContainsKey(key + OwnSuffix)) Set(key + OwnSuffix, Int(key));
            Set(key, id);
        }
    }

    public void GiveBackSkins()
    {
        foreach (string key in (string[])[BodyKey, RodKey, BoatKey])
        {
            if (!Area.data.ContainsKey(key + OwnSuffix)) continue;
            Set(key, Int(key + OwnSuffix));
            Area.data.Remove(key + OwnSuffix);
        }
    }

    /// <summary>
    /// Where a damaged save has lost what the player wears and uses, he has what a new one has, or he could not be seen. Nor could his house.
    /// The hammer is always the strongest that he owns: no window lets him choose one.
    /// </summary>
    internal void MendLooks()
    {
        foreach (var (key, skin, category) in firstSkins)
            if (Master.itemData.GetItemData(Int(key))?.category != category) Set(key, skin);
        if (Master.HouseData.GetHouseData(GetHouseExteriorID()) is null) Set("SystemState.HouseExterior", 1);
        int strongest = User.itemData.GetCategoryItemList(ItemCategory.HAMMER).Append(FirstHammer).MaxBy(Master.itemData.GetItemValue);
        if (GetHammerSkinID() != strongest) Set(HammerKey, strongest);
    }

    // Pictures

    public List<Sprite?> GetBodySkinSpriteList() => GetBodySkinSpriteList(GetBodySkinID());
    public List<Sprite?> GetBodySkinSpriteList(int id) => Master.itemData.GetSkinList(id, WornBy(id));

    /// <summary>Sitting: left, up, down, right.</summary>
    public List<Sprite?> GetSitSkinSpriteList() => GetBodySkinSpriteList()[12..];

    /// <param name="frame">The picture's letter.</param>
    public Sprite? GetBodySkinSprite(string frame) => Content.Sprite($"{WornBy(GetBodySkinID())}{GetBodySkinID()}{frame}");

    public Sprite? GetBodySkinFrontSprite() => GetBodySkinFrontSprite(GetBodySkinID());
    public Sprite? GetBodySkinFrontSprite(int id) => Content.Sprite(InOutfit(id) + "g");

    /// <summary>The player in an outfit as lists show it: with all that there is only room for off the map, and without a margin.</summary>
    public Sprite? GetBodySkinIcon(int id) => Content.Sprite(InOutfit(id) + "_icon");

    string InOutfit(int id) => id is > 5000 and <= 6000 ? WornBy(id) + id : "5001";

    /// <summary>How the names of an outfit's pictures begin, so that the player keeps face and hair in it.</summary>
    string WornBy(int id) => id <= LastPerson ? "" : $"{(Int(PersonKey) is > 5000 and < LastPerson and var person ? person : LastPerson)}:";

    public List<Sprite?> GetRodSkinSpriteList() => Master.itemData.GetRodSkinSpriteList(GetRodSkinID());
    public List<Sprite?> GetBoatSpriteList() => Master.itemData.GetBoatSpriteList(GetBoatSkinID());

    public List<Sprite?> GetHammerSpriteList() => Hammer("abcdefgh");
    public List<Sprite?> GetHammerSpriteListWalk() => Hammer("aefga");

    List<Sprite?> Hammer(string letters) => [.. letters.Select(letter => Content.Sprite($"{GetHammerSkinID()}_{letter}"))];
}
