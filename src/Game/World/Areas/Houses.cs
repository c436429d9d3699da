using Engine;
using Game.Save;
using Game.Server;

namespace Game.World;

/// <summary>A house whose furniture somebody chose: seven spaces, each with its slots.</summary>
public abstract class FurnishedHouse : InsideArea
{
    protected FurnitureSlots Slots { get; private set; } = null!;

    public override void Init()
    {
        var things = MakeThings();
        things.PutAll();
        Slots = new(things.Look, Drawing, things.Block);
        base.Init();
    }

    /// <summary>Does nothing: <see cref="Init"/> has put everything up, since furniture can change before the room first shows.</summary>
    protected override void Furnish() { }
}

/// <summary>The player's own house.</summary>
public sealed class PlayerHouse : FurnishedHouse
{
    /// <summary>The house's door on the island.</summary>
    public const int FrontDoor = 10011;

    public override void Init()
    {
        base.Init();
        ResetHousingItem();
    }

    /// <summary>Shows the furniture as it is saved.</summary>
    public void ResetHousingItem() => Slots.ShowAll(UserData.Instance.systemData.GetHousingItemID);
}

/// <summary>The house of the friend whom the player visits.</summary>
public sealed class FriendHouse : FurnishedHouse
{
    /// <param name="profile">A short list leaves the later slots empty.</param>
    public void ResetHousingItem(UserProfile? profile)
    {
        if (profile is null) return;
        var items = new Queue<int>(profile.HousingItems);
        Slots.ShowAll((_, _) => items.TryDequeue(out int id) ? id : -1);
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
