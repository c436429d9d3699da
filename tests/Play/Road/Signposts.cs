using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using Game.MasterData;
using Game.Save;
using Game.Shell;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>He knows where things are, and a person does not. So he makes sure that the game would have let a person find and do each step.</summary>
static class Signposts
{
    static readonly HashSet<object> looked = [];

    /// <summary>The main quest must tell what to do, and the maps where.</summary>
    public static void Check(EventParam step, QuestParam? quest)
    {
        if (step.category is not EventCategory.MAIN || step.triggerType is TriggerType.NONE or TriggerType.INSTANT || !looked.Add(step)) return;
        int told = UserData.Instance.questData.GetInProgressEventID(quest?.id ?? -1);
        if (told != step.id) Log.Debug($"road: UNTOLD event {step.id} is to be done, and the main quest tells of {told}");
        else if (!World.IsLimitation && (QuestPlaces.Of(World, step) is not { } mark || mark == default)) Log.Debug($"road: UNSHOWN the maps do not show where event {step.id} is to be done");
    }

    /// <summary>A lord lies still wherever it comes up: a cast must reach all places of its spot, while the story keeps closed what it does now.</summary>
    public static void Check(FishSpawner spot, FishShadow lord)
    {
        const float step = 16, cast = 150, notices = 140;
        if (!looked.Add(spot.AreaID)) return;
        var (terrain, reaches) = (Terrain.Here, WayFinder.Survey([]));
        var square = new Rect(spot.Object.World, spot.Object.World).Grow(spot.m_spawnRange);
        var casts = (
            from at in terrain.SquaresIn(square.Grow(cast + notices + lord.GetSize() * 2)).Select(terrain.Middle)
            where reaches(at, 0)
            from looking in (Direction[])[Direction.LEFT, Direction.UP, Direction.DOWN, Direction.RIGHT]
            let line = GameUtils.GetDirection(looking) * cast
            where IsWater(at + line) && Contacts.At(at + line / 2).All(collider => collider.Trigger || collider.Body is not null)
            select at + line).ToList();
        var head = lord.GetPos() - lord.Object.World;
        List<Vector2> good = [], bad = [];
        for (float y = square.Min.Y; y <= square.Max.Y; y += step)
            for (float x = square.Min.X; x <= square.Max.X; x += step)
                if (new Vector2(x, y) is var place && IsWater(place)) (casts.Exists(one => Vector2.Distance(one, place + head) <= notices) ? good : bad).Add(place);
        if (bad.Count == 0) return;
        (float Score, Vector2 At, float Half) best = (-1e9f, default, 0);
        for (float half = 30; half <= spot.m_spawnRange; half += 10)
            foreach (var c in good) { var r = new Rect(c, c).Grow(half); if (!square.Grow(8).Contains(r.Min) || !square.Grow(8).Contains(r.Max) || bad.Exists(r.Grow(20).Contains)) continue;
                float score = half * 1.2f - Vector2.Distance(c, square.Centre); if (score > best.Score) best = (score, c, half); }
        Log.Debug($"road: FIX spot({World.nowAreaID},{spot.AreaID},dx={best.At.X - square.Centre.X:0},dy={best.At.Y - square.Centre.Y:0},half={best.Half}) # was {spot.m_spawnRange}, {bad.Count} of {bad.Count + good.Count}");

        static bool IsWater(Vector2 at) => World.GetAreaTileTag(at.X, at.Y) is TileTag.SEA;
    }
}
