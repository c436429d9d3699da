namespace Game.MainScreen;

/// <summary>The picture book.</summary>
static class BookButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
