using Engine;

namespace Game.Save;

// What the player wears and uses. A number is an item's id.
public sealed partial class UserSystemData
{
    const string Body = "SystemState.BodySkin", ROD = "SystemState.RodSkin", BOAT = "SystemState.BoatSkin";
    const string HAMMER = "SystemState.HammerSkin", PIG = "SystemState.PigSkinID";

    /// <summary>Who the player is: the last of the first ten outfits, which are whole persons. All others are worn by that one.</summary>
    const string PERSON = "SystemState.Person";
    const int LastPerson = 5010;

    /// <summary>The suffix of the key under which the player's own gear is kept while a scene lends other gear.</summary>
    const string OWN = ".Own";

    public int GetBodySkinID() => Int(Body);
    public int GetRodSkinID() => Int(ROD);
    public int GetBoatSkinID() => Int(BOAT);
    public int GetHammerSkinID() => Int(HAMMER);
    public int GetPigSkinID() => Int(PIG);

    public void SetBodySkinID(int id)
    {
        Set(Body, id);
        if (id <= LastPerson) Set(PERSON, id);
    }

    public void SetPigSkinID(int id) => Set(PIG, id);

    public void SetRodSkinID(int id)
    {
        Set(ROD, id);
        CheckGoldenTools();
    }

    public void SetBoatSkinID(int id)
    {
        Set(BOAT, id);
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
        if (Master.itemData.GetItemData(id)?.value >= GetMiningPower()) Set(HAMMER, id);
    }

    public float GetMiningPower() => Master.itemData.GetItemData(GetHammerSkinID())?.value ?? BareHands;

    /// <summary>
    /// Dresses the player for a scene. The player's own things are kept beside and come back with <see cref="GiveBackSkins"/>,
    /// at the latest when the game starts again: a scene that is cut short takes nothing away.
    /// </summary>
    public void LendSkins(int? body = null, int? rod = null, int? boat = null)
    {
        Lend(Body, body);
        Lend(ROD, rod);
        Lend(BOAT, boat);

        void Lend(string key, int? id)
        {
            if (id is null) return;
            if (!Area.data.ContainsKey(key + OWN)) Set(key + OWN, Int(key));
            Set(key, id);
        }
    }

    public void GiveBackSkins()
    {
        foreach (string key in (string[])[Body, ROD, BOAT])
        {
            if (!Area.data.ContainsKey(key + OWN)) continue;
            Set(key, Int(key + OWN));
            Area.data.Remove(key + OWN);
        }
    }

    // Pictures

    public List<Sprite?> GetBodySkinSpriteList() => GetBodySkinSpriteList(GetBodySkinID());
    public List<Sprite?> GetBodySkinSpriteList(int id) => Master.itemData.GetSkinList(id, WornBy(id));

    /// <summary>Sitting: left, up, down, right.</summary>
    public List<Sprite?> GetSitSkinSpriteList() => GetBodySkinSpriteList()[12..];

    /// <param name="frame">The picture's letter.</param>
    public Sprite? GetBodySkinSprite(string frame) => Content.Sprite($"{WornBy(GetBodySkinID())}{GetBodySkinID()}{frame}");

    public Sprite? GetBodySkinFrontSprite() => GetBodySkinFrontSprite(GetBodySkinID());
    public Sprite? GetBodySkinFrontSprite(int id) => id is > 5000 and <= 6000 ? Content.Sprite($"{WornBy(id)}{id}g") : GetBodySkinFrontSprite(5001);

    /// <summary>How the names of an outfit's pictures begin, so that the player keeps face and hair in it.</summary>
    string WornBy(int id) => id <= LastPerson ? "" : $"{(Int(PERSON) is var person and not 0 ? person : LastPerson)}:";

    public List<Sprite?> GetRodSkinSpriteList() => Master.itemData.GetRodSkinSpriteList(GetRodSkinID());
    public List<Sprite?> GetBoatSpriteList() => Master.itemData.GetBoatSpriteList(GetBoatSkinID());

    public List<Sprite?> GetHammerSpriteList() => Hammer("abcdefgh");
    public List<Sprite?> GetHammerSpriteListWalk() => Hammer("aefga");

    List<Sprite?> Hammer(string letters) => [.. letters.Select(letter => Content.Sprite($"{GetHammerSkinID()}_{letter}"))];
}
