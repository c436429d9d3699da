namespace Game.MainScreen;

/// <summary>Trips to other islands.</summary>
static class IslandButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
