using System.Numerics;
using Game.MainScreen;
using Game.Save;
using Game.World;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Popups.ItemsMap;

/// <summary>A place to which the map lets one jump.</summary>
/// <param name="Name">For its object.</param>
/// <param name="MarkAt">Where its mark stands, in the world.</param>
/// <param name="areaPos">Where one lands.</param>
/// <param name="areaID">The room or sub-area that lends it its name.</param>
public sealed record JumpTarget(string Name, string Picture, Vector2 MarkAt, Vector2 areaPos, int areaID);

/// <summary>Where the player has been, and so where he may jump.</summary>
public sealed class JumpTargets(GameManager world)
{
    public const string StonePicture = "map-jump";

    const int WarpIdTower = 1501, WARPID_YOUKAN = 1601, WARPID_MINE = 1999, WARPID_SUZU_SHOP = 1469;
    const int TOROPI_AREA_ID = 25, TOROPI_LOCK_ID = 31;

    static readonly Vector2 home = new(0, -100), besideTheCaptain = new(170, -40);

    /// <summary>How far before a counter or a stone the player lands, so that he does not stand in it.</summary>
    public static readonly Vector2 InFront = new(0, -1.5f * OutsideArea.TILE_SIZE);

    /// <summary>The story passes through these sub-areas before they are open: the event after which they are.</summary>
    static readonly Dictionary<int, int> opensAfter = new()
    {
        [8] = 10401, [13] = 10901, [17] = 11001, [18] = 15102, [19] = 11301, [38] = 13301, [41] = 14301, [43] = 13701, [44] = 13901, [53] = 14901,
    };

    /// <summary>Sub-areas in the fog, and the event that tells their names.</summary>
    static readonly Dictionary<int, int> namedAfter = new() { [62] = 17008, [65] = 16101 };

    /// <summary>Pictures for the jump stones that stand for a landmark.</summary>
    static readonly Dictionary<int, string> stonePictures = new() { [12] = "map-pin-park", [13] = "map-pin-manor", [19] = "map-pin-diner" };

    static UserData User => UserData.Instance;

    public static bool IsVisited(int areaID) => User.systemData.GetVisitedAreaIDList().Contains(areaID);

    public static bool IsNamed(int areaID) => IsVisited(areaID) && (!namedAfter.TryGetValue(areaID, out int id) || User.eventData.IsOver(id));

    public static bool IsOpen(int areaID) =>
        areaID != 0 && IsVisited(areaID)
        && (!opensAfter.TryGetValue(areaID, out int id) || User.eventData.IsOver(id))
        && (areaID != TOROPI_AREA_ID || User.areaUnlockData.IsUnlock(TOROPI_LOCK_ID));

    /// <summary>The places to which the player may jump, from back to front.</summary>
    public IEnumerable<JumpTarget> Open() => [.. Marts().Concat(Stones()).Where(target => IsOpen(world.GetOutsideAreaID(target.MarkAt))), .. Rooms()];

    IEnumerable<JumpTarget> Marts() =>
        from id in world.GetEventIDList(EventType.SHOP)
        where GameMasterData.Instance.shopData.GetShopData(id) is { category: ShopData.ShopCategory.TURI }
        let at = world.GetTouchEventPos(EventType.SHOP, id)
        select new JumpTarget($"Mart{id}", "map-pin-mart", at + MapPlaces.ShopRoof, at + InFront, world.GetOutsideAreaID(at));

    IEnumerable<JumpTarget> Stones() =>
        from id in world.GetEventIDList(EventType.JUMP_STONE)
        let at = world.GetTouchEventPos(EventType.JUMP_STONE, id)
        select new JumpTarget($"Stone{id}", stonePictures.GetValueOrDefault(id, StonePicture), at, at + InFront, world.GetOutsideAreaID(at));

    IEnumerable<JumpTarget> Rooms()
    {
        if (IsVisited(WarpIdTower)) yield return Room("Lighthouse", "map-pin-lighthouse", AreaManager.MYSTERY_OUTSIDE, besideTheCaptain);
        if (IsVisited(WARPID_YOUKAN)) yield return Room("Mansion", "map-pin-mansion", WARPID_YOUKAN);
        if (Room("Store", "map-pin-store", WARPID_SUZU_SHOP) is var store && IsOpen(world.GetOutsideAreaID(store.MarkAt))) yield return store;
        if (IsVisited(WARPID_MINE)) yield return Room("Mine", "map-pin-mine", WARPID_MINE);
        yield return Room("Home", "map-pin-house", AreaManager.PLAYER_HOUSE) with { areaPos = home };
    }

    JumpTarget Room(string name, string picture, int areaID, Vector2 aside = default) =>
        new(name, picture, world.GetInsideAreaPos(areaID), world.GetInsideAreaPos(areaID) + aside, areaID);
}
