namespace Game.MainScreen;

/// <summary>Capsule machines.</summary>
static class GachaButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
