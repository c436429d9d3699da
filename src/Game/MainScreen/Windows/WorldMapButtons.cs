namespace Game.MainScreen;

/// <summary>The map of the world.</summary>
static class WorldMapButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
