using Engine;
using Game.Save;
using Game.Server;

namespace Game.World;

/// <summary>A house whose furniture somebody chose: seven spaces, each with its slots.</summary>
public abstract class FurnishedHouse : InsideArea
{
    /// <summary>By space, then by slot.</summary>
    protected IReadOnlyList<IReadOnlyList<Furniture>> m_furnitureList { get; private set; } = [];

    public override void Init()
    {
        var things = MakeThings();
        things.PutAll();
        m_furnitureList = new FurnitureSlots(things, Object, Drawing).Spaces;
        foreach (var furniture in m_furnitureList.SelectMany(space => space)) furniture.Init();
        base.Init();
    }

    /// <summary>All stands there already, for whoever changes it unseen.</summary>
    protected override void Furnish() { }

    protected void ShowAll(Func<int, int, int> itemOf)
    {
        for (int space = 0; space < m_furnitureList.Count; space++)
            for (int slot = 0; slot < m_furnitureList[space].Count; slot++) m_furnitureList[space][slot].SetItem(itemOf(space, slot));
    }
}

/// <summary>The player's own house.</summary>
public sealed class PlayerHouse : FurnishedHouse
{
    /// <summary>The way in, on the island.</summary>
    public const int FRONT_DOOR = 10011;

    static UserSystemData Choice => UserData.Instance.systemData;

    public override void Init()
    {
        base.Init();
        ResetHousingItem();
    }

    /// <summary>Shows what is stored.</summary>
    public void ResetHousingItem() => ShowAll(Choice.GetHousingItemID);

    public int GetHousingItemID(int space, int tag) => m_furnitureList[space][tag].itemID;

    /// <summary>Shows it, and stores nothing.</summary>
    public void SetHousingItem(int space, int tag, int itemID) => m_furnitureList[space][tag].SetItem(itemID);

    /// <summary>Stores what is shown.</summary>
    public void SaveItem()
    {
        int changes = 0;
        for (int space = 0; space < m_furnitureList.Count; space++)
            for (int slot = 0; slot < m_furnitureList[space].Count; slot++)
                if (Choice.SetHousingItemID(space, slot, m_furnitureList[space][slot].itemID)) changes++;
        if (changes > 0) UserData.Instance.achieveData.AddAchieveCount(AchieveType.HOUSE_MOYOUGAE, 1);
    }
}

/// <summary>The house of the friend whom the player visits.</summary>
public sealed class FriendHouse : FurnishedHouse
{
    /// <param name="profile">A short list leaves the later slots empty.</param>
    public void ResetHousingItem(UserProfile? profile)
    {
        if (profile is null) return;
        var items = new Queue<int>(profile.HousingItems);
        ShowAll((_, _) => items.TryDequeue(out int id) ? id : -1);
    }
}

/// <summary>The islet on which a friend's house stands.</summary>
public sealed class FriendIsland : InsideArea
{
    HouseExterior? house;
    int design = 1;

    protected override void Furnish()
    {
        var things = MakeThings();
        things.PutAll(except: thing => thing.Kind == "house");
        var place = Drawing.Things("things").First(thing => thing.Kind == "house");
        things.Block(place, place["solid"]!);
        house = new GameObject("House", things.Look) { Local = place.Foot() }.Add<HouseExterior>();
        house.Show(design);
    }

    public void ResetHouseExterior(int id)
    {
        design = id;
        house?.Show(id);
    }
}
