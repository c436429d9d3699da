using Engine;

namespace Game.World;

/// <summary>What lies over what on the map, from back to front; within a layer the lower ground line is in front.</summary>
public static class MapLayer
{
    public const string GROUND = "Map/Ground", FISH = "Map/Fish", PLAYER = "Map/Player", FRONT = "Map/Front";

    /// <summary>The weather tints all of the map, except for what shines.</summary>
    public const string WEATHER = "Map/Weather", LIGHT = "Map/Light";

    /// <summary>
    /// People's soles lie so far below their position. So all that is painted of a map lies as much lower than its cells,
    /// and everybody stands where the cells say.
    /// </summary>
    public const float SOLES = 44;

    public static void Use() => Sort.Layers = [GROUND, FISH, PLAYER, FRONT, WEATHER, LIGHT];
}
