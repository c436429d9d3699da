namespace Game.MainScreen;

/// <summary>The tank at home, and feeding those of friends.</summary>
static class TankButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
