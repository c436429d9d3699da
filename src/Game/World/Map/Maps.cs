using System.Collections.Concurrent;
using System.Globalization;
using Engine;

namespace Game.World;

/// <summary>The drawings of the island and of all rooms, each read once.</summary>
public static class Maps
{
    public const string IslandName = "island";

    static readonly Lazy<MapDrawing> island = new(() => Read(IslandName));
    static readonly ConcurrentDictionary<int, MapDrawing> rooms = new();

    public static MapDrawing Island => island.Value;

    /// <summary>Ids of all rooms, cave floors and trip islands.</summary>
    public static IReadOnlyList<int> RoomIDs { get; } =
        [.. Content.Names("maps/rooms").Select(name => int.Parse(name, CultureInfo.InvariantCulture)).Order()];

    public static MapDrawing Room(int id) => rooms.GetOrAdd(id, static id => Read($"rooms/{id}"));

    /// <summary>Reads them all on other threads, so that the world opens quickly.</summary>
    public static Task Prepare() => Task.Run(() =>
    {
        _ = Island;
        Parallel.ForEach(RoomIDs, new ParallelOptions { MaxDegreeOfParallelism = 3 }, id => Room(id));
        foreach (string picture in (string[])[MainScreen.MapUI.Chart, Popups.ItemsMap.MapPop.Chart, $"ground/{IslandName}"])
            Content.Painter?.Find(picture);      // the painters read the drawing as well
        foreach (var thing in Island.Things("things"))
            if (thing["picture"] is { } picture) Content.Painter?.Find(picture);       // to know a prop's size is work, too
    });

    static MapDrawing Read(string name) => MapDrawing.Load(name) ?? throw new FileNotFoundException($"content/maps/{name}.svg");
}
