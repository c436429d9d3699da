namespace Game.MainScreen;

/// <summary>The bag, handing over and dress-up.</summary>
static class ItemButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
