namespace Game.MainScreen;

/// <summary>What opens around a fight with a stone.</summary>
static class MiningButtons
{
    public static readonly PopButton[] Table =
    [
    ];
}
