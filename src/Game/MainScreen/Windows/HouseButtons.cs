namespace Game.MainScreen;

/// <summary>Furnishing and rebuilding.</summary>
static class HouseButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
