namespace Game.MainScreen;

/// <summary>The player's card and his titles.</summary>
static class CardButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
