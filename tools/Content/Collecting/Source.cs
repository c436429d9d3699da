using Game.MasterData;

namespace ContentTool.Collecting;

enum Kind { Item, Fish, House, Event }

/// <summary>What a player can come to: an item, a kind of fish, a house, the end of an event.</summary>
readonly record struct Thing(Kind Kind, int Id)
{
    public static Thing Item(int id) => new(Kind.Item, id);
    public static Thing Fish(int id) => new(Kind.Fish, id);
    public static Thing House(int id) => new(Kind.House, id);
    public static Thing Event(int id) => new(Kind.Event, id);

    static GameMasterData Data => GameMasterData.Instance;

    public string? Name => Kind switch
    {
        Kind.Item => Data.itemData.GetItemData(Id)?.name,
        Kind.Fish => Data.fishData.GetFishData(Id)?.name,
        Kind.House => Data.HouseData.GetHouseData(Id)?.name,
        _ => Data.eventData.GetEventData(Id)?.name,
    };

    public override string ToString() => $"{Kind.ToString().ToLowerInvariant()} {Id} {Name}";
}

/// <summary>What the game tells somebody who asks how to get a thing, as in the column of this name in items.tsv.</summary>
enum How { NONE, MART, CAPSULE, PREMIUM, TRADE, BOX, EVENT, TICKET, SEASON, FAN, UNKNOWN }

/// <summary>One way to come to a thing: who has all that it needs, and pays its price, gets the thing.</summary>
/// <param name="Place">Where that is, for people: "shop 404".</param>
sealed record Source(Thing Gives, string Place, How How = How.NONE)
{
    /// <summary>So many of it come at a time.</summary>
    public int Count { get; init; } = 1;

    /// <summary>How likely it comes, where it is drawn by chance.</summary>
    public double Odds { get; init; } = 1;

    /// <summary>What is used up each time.</summary>
    public IReadOnlyList<(int Item, int Count)> Price { get; init; } = [];

    /// <summary>What one must have come to before, and keeps.</summary>
    public IReadOnlyList<Thing> Needs { get; init; } = [];

    /// <summary>It gives only once in a whole game.</summary>
    public bool IsOnce { get; init; }

    /// <summary>The story ends it, whether the player has made use of it or not.</summary>
    public bool IsPassing { get; init; }
}
