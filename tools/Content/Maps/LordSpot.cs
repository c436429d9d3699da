using System.Numerics;
using Engine;
using Game.Battle;
using Game.MasterData;
using Game.World;

namespace ContentTool;

/// <summary>The spot of a fish of the story. That fish lies still wherever it comes up, so a cast must reach every place there.</summary>
sealed class LordSpot(Footing footing, FishSpawner spot, int fish)
{
    /// <summary>The reach that a cast is checked with: less than a fish's own, so that nobody has to feel for the one place that works.</summary>
    const float Notices = 135;

    const float Cast = 150, Step = 16;

    static readonly Vector2[] directions = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1)];

    /// <summary>Null for a spot whose fish swim about.</summary>
    public static int? FishOf(FishSpawner spot) =>
        GameMasterData.Instance.fishAreaData.Records.GetValueOrDefault(spot.AreaID) is { AreaFishList: [{ ID: >= 900 and <= 999 } first, ..] }
            ? first.ID : null;

    /// <summary>The places of its water at which the fish could not be caught, and how many places there are.</summary>
    public (List<Vector2> Missed, int All) Look()
    {
        var square = new Rect(spot.Object.World, spot.Object.World).Grow(spot.m_spawnRange);
        var head = new Vector2(-GameMasterData.Instance.fishData.GetFishShadowSpriteList(fish)[0].Size.X / 2, 0);       // it looks to the left
        var casts = Casts(footing, square.Grow(Notices + head.Length())).ToList();
        var places = new List<Vector2>();
        for (float y = square.Min.Y; y <= square.Max.Y; y += Step)
            for (float x = square.Min.X; x <= square.Max.X; x += Step)
                if (IsWater(new(x, y))) places.Add(new(x, y));
        var missed = places.FindAll(place => !casts.Exists(cast => Vector2.Distance(cast, place + head) <= Notices));
        return (missed, places.Count);
    }

    /// <summary>Where the casts land that can be made at or near a piece of water.</summary>
    public static IEnumerable<Vector2> Casts(Footing footing, Rect water) =>
        from at in footing.ReachedIn(water.Grow(Cast))
        from direction in directions
        where footing.Surface(at + direction * Cast) is TileTag.SEA && footing.Solid(at + direction * Cast / 2, 0.01f) is null
        select at + direction * Cast;

    bool IsWater(Vector2 at) => footing.Surface(at) is TileTag.SEA;
}
