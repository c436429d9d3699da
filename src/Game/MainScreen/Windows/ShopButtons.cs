namespace Game.MainScreen;

/// <summary>Shops, trades and selling.</summary>
static class ShopButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
