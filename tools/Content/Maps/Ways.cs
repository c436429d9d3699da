using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using Game.MasterData;
using Game.Popups.ItemsMap;
using Game.World;

namespace ContentTool;

/// <summary>Checks that the player can reach every sub-area when the story opens it, every door and counter, and the way out.</summary>
sealed class Ways : IContentRule
{
    /// <summary>Ways that only one direction knows: the broken floor of the tower is left by the door of the whole one.</summary>
    static readonly Dictionary<int, int> oneWay = new() { [14782] = 14771 };

    /// <summary>The greatest distance from where the player is set down to a place at which he has room.</summary>
    const float FindsRoom = 40;

    /// <summary>The distance from a counter's middle to its customer.</summary>
    const float CounterFront = 128;

    /// <summary>The spots up to this one are fished in the opening, before the player has a boat.</summary>
    const int LastSpotOnFoot = 202;

    /// <summary>The barrier of the opening, before the player has a boat. Later he rows round it.</summary>
    const int FoldedBridge = 1;

    static readonly Vector2 home = new(0, -100);

    readonly List<Problem> problems = [];

    public string About => "sub-areas open in order; doors, counters, finds and fish can be reached; who comes through a door stands free and gets away";

    public IEnumerable<Problem> Check()
    {
        NewWorld.Visit(areas =>
        {
            var outside = areas.Object.All<OutsideArea>()[0];
            var island = new Footing(outside).WithIslanders();
            island.Walk(home, at => island.Surface(at) is TileTag.SEA);
            CheckSpots(outside, island, "island.svg", spot => spot is > FishSpawner.EVENT_AREA and <= LastSpotOnFoot);
            CheckOrder(outside, island);
            CheckSpots(outside, island, "island.svg", _ => true);
            CheckPoints(outside, island, "island.svg");
            CheckPlaces(island);
            CheckPrices(outside);
            foreach (var room in areas.Object.All<InsideArea>()) CheckRoom(room);
            CheckDoors(areas.Object.All<WarpEvent>());
            CheckSpotNumbers([.. areas.Object.All<FishSpawner>().Select(spot => spot.AreaID)]);
        });
        return problems;
    }

    void Say(string file, string where, string what) => problems.Add(new($"content/maps/{file}", where, what));

    /// <summary>Walks the island as the story opens it. A sub-area that is not open turns everybody back; water without one is free.</summary>
    void CheckOrder(OutsideArea outside, Footing island)
    {
        var order = Maps.Island.Groups("areas").ToDictionary(area => int.Parse(area.Name), area => int.Parse(area["order"]!));
        var cells = new CellGrid(Maps.Island.Shapes("areas"), OutsideArea.TILE_SIZE).All()
            .Select(cell => new Vector2(cell.X + 0.5f, cell.Y + 0.5f) * OutsideArea.TILE_SIZE).ToLookup(AreaAt);
        var points = outside.Object.All<TouchEvent>().ToLookup(point => AreaAt(point.Object.World));
        island.Walk(home, _ => true);
        foreach (int now in order.Values.Distinct().Order())
        {
            island.WalkOn(at => AreaAt(at) is not 0 and var id && order[id] > now);
            foreach (var (id, _) in order.Where(area => area.Value == now))
            {
                if (!cells[id].Any(at => island.IsReachedWithin(at, FindsRoom))) Say("island.svg", $"area-{id}", "no way leads there when the story opens it");
                foreach (var point in points[id].Where(point => IsOutOfReach(point, island)))
                    Say("island.svg", NameOf(point), $"cannot be reached when the story opens area {id}");
            }
        }

        int AreaAt(Vector2 at) => outside.GetAreaID(at.X, at.Y);
    }

    /// <summary>Nobody gets round a way that has to be paid for, neither on foot nor by boat.</summary>
    void CheckPrices(OutsideArea outside)
    {
        var island = new Footing(outside, hasPaid: false);
        island.Walk(home);
        foreach (var way in outside.Object.All<AreaUnlock>().Where(way => way.id != FoldedBridge))
        {
            var wall = way.Object.Find("Solid")!.Get<Box>()!.Bounds;
            var side = new Vector2(0, wall.Size.Y / 2 + FindsRoom);
            if (island.IsReachedWithin(wall.Centre - side, FindsRoom) && island.IsReachedWithin(wall.Centre + side, FindsRoom))
                Say("island.svg", NameOf(way), "one gets round it without paying");
        }
    }

    static string NameOf(TouchEvent point) => $"{point.eventType} {point.id} at ({point.Object.World.X:0}, {point.Object.World.Y:0})";

    static bool IsOutOfReach(TouchEvent point, Footing footing) =>
        point is not EventArea && point.Object.Get<Box>() is { Enabled: true } trigger && !footing.IsReached(trigger.Bounds);

    /// <summary>Checks that the lost things and the exchanges can be reached.</summary>
    void CheckPlaces(Footing island)
    {
        var data = GameMasterData.Instance;
        foreach (var item in data.lostItemData.Records.Values) Check(data.lostItemData, item.id, item.pos, PointMaker.Reach);
        foreach (var shop in data.tradeShopData.Records.Values) Check(data.tradeShopData, shop.id, shop.pos, CounterFront);

        void Check(MasterDataBase table, int id, Vector2 at, float reach)
        {
            if (island.IsReached(new Rect(at, at).Grow(reach))) return;
            problems.Add(table.At(id, $"lies at ({at.X:0}, {at.Y:0}), where nobody can go"));
        }
    }

    void CheckRoom(InsideArea room)
    {
        if (room.Object.All<TouchEvent>().Count == 0) return;       // only scenes play there
        room.Active = true;
        string file = $"rooms/{room.m_id}.svg";
        var footing = new Footing(room).WithIslanders();
        if (Entrance(room) is { } entrance) footing.Walk(entrance);
        if (footing.Count == 0) Say(file, "", "there is no way in");
        else CheckPoints(room, footing, file);
        CheckSpots(room, footing, file, _ => true);
        room.Active = false;
    }

    /// <summary>Where the player enters a room: by the door, or where a scene, a boat or a hole sets him down.</summary>
    public static Vector2? Entrance(AreaBase room)
    {
        if (room is OutsideArea) return home;
        if (room.Object.All<WarpEvent>().FirstOrDefault(warp => warp.id == room.m_id * 10 + 2) is { } door and not WarpFriendHome) return door.GetPos();
        if (Maps.Room(room.m_id).Things("points").FirstOrDefault(point => point.Kind == "arrival") is { } arrival) return arrival.At + AreaManager.INSIDE_POS;
        return StoryPoints.In(room.m_id).FirstOrDefault(point => point is { Who: "player", Surface: "land" })?.At;
    }

    void CheckPoints(AreaBase area, Footing footing, string file)
    {
        foreach (var point in area.Object.All<TouchEvent>())
        {
            string name = NameOf(point);
            if (IsOutOfReach(point, footing)) Say(file, name, "cannot be reached");
            if (area is OutsideArea && point is JumpEvent or ShopEvent && point.GetPos() + JumpTargets.InFront is var landing
                && (footing.Surface(landing) is TileTag.SEA ? "the sea" : Trap(footing, landing)) is { } obstacle)
                Say(file, name, $"who jumps there from the map lands in {obstacle}");
            if (point is not WarpEvent { Object: var o } warp || warp is WarpFriendHome) continue;
            var arrival = warp.GetPos();
            if (Trap(footing, arrival) is { } solid) Say(file, name, $"who arrives stands in {solid}");
            if (!warp.isCheck && o.Get<Box>() is { Enabled: true } box && box.Bounds.Grow(Player.WalkerRadius).Contains(arrival))
                Say(file, name, "who arrives stands in its trigger");
        }
    }

    /// <summary>What would hold somebody who is set down there, if anything.</summary>
    static string? Trap(Footing footing, Vector2 at) => footing.Solid(at, 10) ?? (footing.IsReachedWithin(at, FindsRoom) ? null : "a place without a way out");

    void CheckSpots(AreaBase area, Footing footing, string file, Predicate<int> counts)
    {
        foreach (var spot in area.Object.All<FishSpawner>().Where(spot => counts(spot.AreaID)))
        {
            if (LordSpot.FishOf(spot) is not { } fish)
            {
                var water = new Rect(spot.Object.World, spot.Object.World).Grow(spot.m_spawnRange);
                if (!LordSpot.Casts(footing, water).Any(water.Contains)) Say(file, $"fish {spot.AreaID}", $"no cast reaches the spot at {water.Centre}");
                continue;
            }
            var (missed, all) = new LordSpot(footing, spot, fish).Look();
            if (all == 0) Say(file, $"fish {spot.AreaID}", "has no water");
            else if (missed is [var first, ..]) Say(file, $"fish {spot.AreaID}", $"no cast reaches {missed.Count} of its {all} places, such as {first}");
        }
    }

    /// <summary>Every spot of the maps has a row, and every row a spot, unless it is the list of a season, a trip or the open sea.</summary>
    void CheckSpotNumbers(HashSet<int> onMaps)
    {
        var table = GameMasterData.Instance.fishAreaData;
        foreach (int id in onMaps.Where(id => id != FishSpawner.MYSTERY_AREA && !table.Records.ContainsKey(id)))
            problems.Add(new("content/maps", $"fish {id}", "has no row in content/tables/spots.tsv"));
        foreach (var (id, row) in table.Records)
            if (row.AreaPlace < FISH_AREA.DEEP_SEA && !onMaps.Contains(id)) problems.Add(table.At(id, "lies on no map"));
    }

    void CheckDoors(IReadOnlyList<WarpEvent> warps)
    {
        var doors = warps.ToDictionary(warp => warp.id);
        foreach (var warp in warps)
        {
            if (warp is WarpFriendHome || warp.targetWarpEventID == 0 || warp.targetWarpEventID == warp.id) continue;
            string file = warp.area is null ? "island.svg" : $"rooms/{warp.areaID}.svg";
            if (!doors.TryGetValue(warp.targetWarpEventID, out var other))
                Say(file, $"warp {warp.id}", $"leads to {warp.targetWarpEventID}, which does not exist");
            else if (other.targetWarpEventID != warp.id && oneWay.GetValueOrDefault(warp.id) != other.id)
                Say(file, $"warp {warp.id}", $"leads to {other.id}, which does not lead back");
        }
    }
}
