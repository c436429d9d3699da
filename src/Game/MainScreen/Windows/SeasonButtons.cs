namespace Game.MainScreen;

/// <summary>The event of the season.</summary>
static class SeasonButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
