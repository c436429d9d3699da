using System.Numerics;
using Engine;
using Game.Battle;
using Game.MasterData;
using Game.Save;
using Game.Shell;
using Game.World;

namespace Play;

/// <summary>Finds a fish and a place for a cast, on the shore or in his boat.</summary>
static class Angling
{
    const float Cast = 150;

    /// <summary>The distance within which a fish notices a float, also when it has swum on a little.</summary>
    const float Notices = 125;

    /// <summary>How many squares are searched for a place beside a spot.</summary>
    const int Nearby = 5000;

    static readonly Direction[] directions = [Direction.LEFT, Direction.UP, Direction.DOWN, Direction.RIGHT];

    /// <summary>Where the large button offered something else, or a thing stood in the line's way.</summary>
    static readonly List<Vector2> badPlaces = [];

    static FishSpawner? arrivedAt;

    /// <summary>By spot: since when he has waited there without a cast.</summary>
    static readonly Dictionary<FishSpawner, double> idleSince = [];

    /// <summary>The fishing spots that fit and are not closed.</summary>
    public static List<FishSpawner> Spots(Func<FishSpawner, bool> fits) =>
        [.. World.m_battleManager.Spots
            .Where(spot => spot is { SpawnEventState: not SpawnArea.EventState.INACTIVE, AreaID: < FishSpawner.MYSTERY_AREA } && fits(spot))];

    public static IReadOnlyList<AreaFish> Stock(FishSpawner spot) => GameMasterData.Instance.fishAreaData.GetAreaFishesData(spot.AreaID)?.AreaFishList ?? [];

    /// <summary>Whether the player has waited at a spot for a while, and no fish came within reach.</summary>
    public static bool IsBarren(FishSpawner spot) => idleSince.TryGetValue(spot, out double since) && Clock.Now - since is > 25 and < 1200;

    public static bool IsInReach(FishSpawner spot) =>
        Journeys.AreaOf(spot) == OutsideArea.OUTSIDE_AREA_ID && Journeys.Reaches(spot.Object.World, spot.m_spawnRange)
        && !Journeys.OutOfReach.Contains(spot);

    /// <summary>The nearest spot, those of the story first.</summary>
    public static FishSpawner Nearest(List<FishSpawner> spots) => spots
        .OrderBy(spot => spot.AreaID <= FishSpawner.EVENT_AREA).ThenBy(spot => spot.SpawnEventState is SpawnArea.EventState.ACTIVE && !HasFish(spot))
        .ThenBy(Journeys.OutOfReach.Contains).ThenBy(IsBarren).ThenBy(spot => spots.Count > 1 && World.IsOutSide && !IsInReach(spot))
        .ThenBy(spot => Vector2.Distance(spot.Object.World, World.player.GetPos())).FirstOrDefault() ?? throw new Hindered("no open spot has that fish");

    /// <summary>One cast there, or what must come before it: a stretch of the way, a meal, room in the pond, more strength.</summary>
    /// <param name="wanted">He casts for this kind when he sees one. The others have to make room for it.</param>
    /// <param name="isMust">Only then he takes a way with a barrier on it.</param>
    public static Doing FishAt(FishSpawner spot, int wanted = 0, bool isMust = true)
    {
        var lord = spot.AreaID is > FishSpawner.EVENT_AREA and < FishSpawner.MYSTERY_AREA
            ? GameMasterData.Instance.fishData.GetFishData(Stock(spot)[0].ID) : null;
        if (UserData.Instance.aquaData.GetAquaData(0) is { IsFishMax: true }) yield return Errands.SellFish();
        else if (Fights.IsTooStrong(lord ?? GameMasterData.Instance.fishData.GetFishData(wanted)) && !World.IsLimitation) yield return Errands.Train();
        else if (Errands.IsWeakerThan(lord is null ? Errands.Tired : Errands.Fresh)) yield return Errands.Recover();
        else if (!IsAt(spot))
        {
            yield return Journeys.GoTo(Journeys.AreaOf(spot), new(spot.Object.World, at => CastsInto(spot, at), spot), isMust);
            if (Journeys.HasArrived) arrivedAt = spot;
        }
        else yield return CastAt(spot, wanted);
    }

    /// <summary>Where he stands and looks for a fish there to notice his float. Null: nowhere near.</summary>
    public static (Vector2 At, Direction Looking)? PlaceFor(Vector2 fish)
    {
        var terrain = Terrain.Here;
        foreach (int square in terrain.SquaresIn(new Rect(fish, fish).Grow(Cast + Notices)).Where(square => terrain[square] is Terrain.Ground.Land))
            if (Looking(terrain.Middle(square), fish) is { } looking) return (terrain.Middle(square), looking);
        return null;
    }

    static bool HasFish(FishSpawner spot) => !spot.Object.ActiveInHierarchy || spot.ExistEnemyCount() > 0;

    static bool IsAt(FishSpawner spot) => Journeys.AreaOf(spot) == World.nowAreaID && arrivedAt == spot
        && Vector2.Distance(spot.Object.World, World.player.GetPos()) < 2 * spot.m_spawnRange + 2 * Cast;

    static bool CastsInto(FishSpawner spot, Vector2 at)
    {
        var water = new Rect(spot.Object.World, spot.Object.World).Grow(spot.m_spawnRange + Notices / 2);
        return water.Grow(Cast).Contains(at)
            && directions.Select(looking => at + GameUtils.GetDirection(looking) * Cast).Any(cast => water.Contains(cast) && IsWater(cast));
    }

    static bool IsWater(Vector2 at) => World.GetAreaTileTag(at.X, at.Y) is TileTag.SEA;

    static Direction? Looking(Vector2 at, Vector2 fish)
    {
        const float unsteady = 8;
        if (Vector2.Distance(at, fish) > Cast + Notices) return null;
        float notices = Road.TriesInVain > 4 ? Cast - unsteady : Notices;
        foreach (var looking in directions)
        {
            var cast = at + GameUtils.GetDirection(looking) * Cast;
            if (Vector2.Distance(cast, fish) <= notices && IsWater(cast - new Vector2(unsteady)) && IsWater(cast + new Vector2(unsteady))) return looking;
        }
        return null;
    }

    static Doing CastAt(FishSpawner spot, int wanted)
    {
        if (!IsBarren(spot) && Clock.Now - idleSince.GetValueOrDefault(spot, double.MinValue) > 25) idleSince[spot] = Clock.Now;
        var all = spot.Object.All<FishShadow>().Where(shadow => shadow is { IsDestroy: false, Active: true }).ToList();
        if (spot.AreaID > FishSpawner.EVENT_AREA && all.Count == 0) throw new Hindered($"spot {spot.AreaID} is empty");
        if (all is [{ IsBoss: true } lord, ..]) Signposts.Check(spot, lord);
        if ((Approach(all.FindAll(shadow => shadow.id == wanted)) ?? Approach(all)) is not var (way, fish))
            throw new Hindered($"no cast reaches the fish of spot {spot.AreaID}, at {string.Join(' ', all.Select(shadow => shadow.GetPos()))}");

        yield return Walking.Follow(way.Points);
        if (!Walking.IsFree) yield break;
        var to = fish.GetPos() - World.player.GetPos();
        yield return Walking.Turn(Looking(way.Points[^1], fish.GetPos()) ?? GameUtils.GetDirection(to));
        yield return Pass(0.2f);
        if (!Walking.IsFree) yield break;
        if (World.actionsSwitchEvent is not EventData.EventType.FISHING)
        {
            badPlaces.Add(way.Points[^1]);
            if (badPlaces.Count > 40) badPlaces.RemoveAt(0);
        }
        else if (Vector2.Distance(fish.GetPos(), World.player.GetCastPos()) < Cast)
        {
            idleSince.Remove(spot);
            Fights.Sought = spot.AreaID > FishSpawner.EVENT_AREA ? fish.id : wanted;
            yield return Hand.Tap(World.mainScene.action.Object, "m_fishingButton");
        }
    }

    static (Way, FishShadow)? Approach(List<FishShadow> fish)
    {
        if (fish.Count == 0) return null;
        var goal = new Goal(Errands.Nearest(fish)!.GetPos(), at => Noticing(at) is not null && !badPlaces.Exists(bad => Vector2.Distance(bad, at) < 20));
        int most = fish[0].IsBoss || !World.IsOutSide ? 20 * Nearby : Nearby;
        return WayFinder.Find(goal, most: most) is { } way ? (way, Noticing(way.Points[^1])!) : null;

        FishShadow? Noticing(Vector2 at) => fish.Find(shadow => Looking(at, shadow.GetPos()) is not null);
    }
}
