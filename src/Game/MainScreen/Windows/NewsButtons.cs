namespace Game.MainScreen;

/// <summary>Notices, and what the game tells somebody who has just come.</summary>
static class NewsButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
