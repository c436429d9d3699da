using Game.Battle;
using Game.Event;
using Game.World;
using static Game.MasterData.EventData;

namespace ContentTool.Collecting;

/// <summary>What stands on the maps, by its number in the tables.</summary>
sealed class Places(AreaManager areas)
{
    readonly ILookup<EventType, int> points = areas.Object.All<TouchEvent>().ToLookup(point => point.eventType, point => point.id);

    /// <summary>The numbers of all fishing spots.</summary>
    public IReadOnlyList<int> Spots { get; } = [.. areas.Object.All<FishSpawner>().Select(spot => spot.AreaID).Distinct().Order()];

    public IEnumerable<int> All(EventType kind) => points[kind].Distinct().Order();

    public bool Has(EventType kind, int id) => points[kind].Contains(id);
}
