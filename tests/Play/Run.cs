using Desktop;
using Engine;
using Game.World;

namespace Play;

/// <summary>What all commands of the running play share.</summary>
static class Run
{
    /// <summary>Seconds of game time that a command waits for something.</summary>
    public const float Patience = 30;

    public static PlayOptions Options { get; set; } = null!;
    public static GameProgram Running { get; set; } = null!;

    public static GameManager World =>
        (field = field.Alive() ?? GameObject.First<GameManager>()!) ?? throw new PlayFailed("there is no world");
}
