using System.Numerics;
using Game.Battle;
using Game.MasterData;
using Game.World;

namespace Play;

/// <summary>Finds a fish and a place to stand, and casts.</summary>
static class Angling
{
    /// <summary>A fish notices a float so near.</summary>
    const float Notices = 130;

    /// <summary>He need not stand exactly there.</summary>
    const float Near = 40;

    /// <summary>Goes where the line reaches this fish, casts, and hits as well as one can. One that does not bite he looks for again.</summary>
    public static Doing Fish(int fishID)
    {
        if (World.IsBattle)
        {
            yield return Fights.Fight();
            yield break;
        }
        if (ShadowOf(fishID) is not { } shadow)
        {
            int spot = GameMasterData.Instance.fishAreaData.Records.Values.First(area => area.AreaFishList.Any(fish => fish.ID == fishID)).ID;
            if (Stand(World.GetSpawnAreaPos(spot)) is not { } shore) throw new PlayFailed($"nowhere can one fish in spot {spot}");
            yield return Walking.GoTo(shore.At);
            yield break;
        }
        if (Stand(shadow.GetPos()) is not { } place) yield break;                   // it swims too far out just now
        if (Vector2.Distance(place.At, World.player.GetPos()) > Near) yield return Walking.GoTo(place.At);
        yield return Hand.Press($"{place.Looking}", 0.1f);
        yield return Pass(0.4f);
        if (World.IsEvent || !World.player.IsCast || Vector2.Distance(shadow.GetPos(), World.player.GetCastPos()) > 2 * Notices || Sight.Find("m_fishingButton") is not { } button) yield break;
        var at = Sight.Reach(button.Path);
        yield return Hand.Touch(_ => at, 0.05f);
        yield return Pass(0.5f);
        yield return Fights.Fight();
    }

    static FishShadow? ShadowOf(int fishID) => World.m_areaManager.Object.All<FishShadow>().FirstOrDefault(shadow => shadow.Object.ActiveInHierarchy && shadow.id == fishID);

    /// <summary>A dry place from which the line falls nearest to a point in the water. At the edge of a beach one would step into a boat.</summary>
    public static (Vector2 At, Game.Shell.Direction Looking)? Stand(Vector2 target)
    {
        const float cell = 32, line = 150;
        var closed = Walking.Closed();
        var places =
            from x in Enumerable.Range(-14, 29)
            from y in Enumerable.Range(-14, 29)
            let at = target + new Vector2(x, y) * cell
            where Tag(at) is TileTag.BASE or TileTag.SAND && !closed(at)
            from looking in (Game.Shell.Direction[])[Game.Shell.Direction.LEFT, Game.Shell.Direction.UP, Game.Shell.Direction.DOWN, Game.Shell.Direction.RIGHT]
            let cast = at + Game.Shell.GameUtils.GetDirection(looking) * line
            where Tag(cast) is TileTag.SEA && (Tag(at) is TileTag.BASE || Tag(at + Game.Shell.GameUtils.GetDirection(looking) * 64) is not TileTag.SEA)
            orderby Tag(at) is TileTag.BASE && Vector2.Distance(cast, target) < Notices ? 0 : 1, Vector2.Distance(cast, target)
            select (At: at, Looking: looking);
        var walker = new WayFinder(World, closed);
        foreach (var place in places.Take(6)) if (walker.Find(World.player.GetPos(), place.At).Count > 0) return place;
        return null;

        static TileTag Tag(Vector2 at) => World.GetAreaTileTag(at.X, at.Y);
    }
}
