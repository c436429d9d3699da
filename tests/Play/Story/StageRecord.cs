using Engine;
using Game.Event;
using Game.MasterData;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>
/// Who and what is on the map: islanders with their places, clothes and marks, the story's things and points, doors, fishing spots.
/// While nothing is being played all of it follows from the save, so it must be the same after a restart.
/// </summary>
static class StageRecord
{
    /// <summary>The points that the story opens and shuts. What grows, falls or is found comes and goes with time.</summary>
    static readonly EventType[] ofTheStory =
        [EventType.AREA, EventType.WARP, EventType.SHOP, EventType.TRADE, EventType.SELL, EventType.OBSTACLE, EventType.GACHA];

    /// <summary>Nothing is being played, and nothing is about to begin.</summary>
    public static bool IsAtRest(GameManager world) => world is { IsOperation: true, IsEvent: false, mainScene.isLeaving: false } && !world.IsReadyEvent();

    public static string InWords() => string.Join('\n', Read(World).Select(line => $"{line.Key}: {line.Value}"));

    /// <summary>By name, in words; what is hidden is missing.</summary>
    public static Dictionary<string, string> Read(GameManager world)
    {
        var record = new Dictionary<string, string>();
        foreach (int id in GameMasterData.Instance.npcData.GetNpcIDList())
            if (world.GetNPC(id) is { Active: true } npc) record[$"islander {id}"] = $"{Look(npc)} {Place(npc.Object)}";
        if (world.pig.isNpcMode) record["the pig"] = Place(world.pig.Object);
        record["the pig's clothes"] = world.pig.spriteName;
        if (world.dummy.Active) record["who follows"] = world.dummy.spriteName;
        foreach (var type in ofTheStory)
            foreach (int id in world.m_eventManager.GetEventIDList(type))
                if (world.m_eventManager.GetTouchEvent(type, id) is { Active: true } point)
                    record[$"{type} {id}"] = point.IsEventEnabled ? "open" : "shut";
        foreach (var spot in world.m_battleManager.Spots) record[$"fishing spot {spot.AreaID}"] = $"{spot.SpawnEventState}{Mark(spot.Object)}";
        foreach (var prop in world.Object.All<Prop>().Where(prop => prop.IsStaying && prop.Active))
            record[$"prop {prop.Object.Name} {Place(prop.Object)}"] = "stands";
        return record;
    }

    /// <summary>What two records tell differently.</summary>
    public static IEnumerable<string> Differences(Dictionary<string, string> before, Dictionary<string, string> after) =>
        from what in before.Keys.Union(after.Keys)
        let was = before.GetValueOrDefault(what, "gone")
        let isNow = after.GetValueOrDefault(what, "gone")
        where was != isNow
        select $"{what} was [{was}], and after a restart is [{isNow}]";

    static string Look(Npc npc)
    {
        var rod = npc.Object.All<Held>().FirstOrDefault(held => held.Active)?.Object.Get<Image>()?.Sprite?.Name;
        return $"{(npc.m_sitFlg ? "sits" : "stands")} {npc.direction} {npc.spriteName} {rod}{Mark(npc.Object)}";
    }

    static string Mark(GameObject owner) =>
        owner.All<EventIcon>().FirstOrDefault(icon => icon.Active)?.Object.All<Image>()[0].Sprite?.Name is { } sign ? $" under {sign}" : "";

    static string Place(GameObject it) => $"at {MathF.Round(it.World.X)} {MathF.Round(it.World.Y)} in {it.Parent?.Name}";
}
