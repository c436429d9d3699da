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
        if (told != step.id) throw new PlayFailed($"event {step.id} is to be done, and the main quest tells of {told}");

        // Where the story keeps him, he has no map.
        if (!World.IsLimitation && (QuestPlaces.Of(World, step) ?? default) == default) throw new PlayFailed($"the maps do not show where event {step.id} is");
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
        for (float y = square.Min.Y; y <= square.Max.Y; y += step)
            for (float x = square.Min.X; x <= square.Max.X; x += step)
                if (new Vector2(x, y) is var place && IsWater(place) && !casts.Exists(one => Vector2.Distance(one, place + head) <= notices))
                    throw new PlayFailed($"no cast would reach the fish of spot {spot.AreaID} if it came up at {place}");

        static bool IsWater(Vector2 at) => World.GetAreaTileTag(at.X, at.Y) is TileTag.SEA;
    }
}
