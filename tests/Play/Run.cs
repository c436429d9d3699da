using Desktop;
using Engine;
using Game.World;
using GameServer;

namespace Play;

/// <summary>What all commands of the running play share.</summary>
static class Run
{
    /// <summary>Seconds of game time that a command waits for something.</summary>
    public const float Patience = 30;

    public static PlayOptions Options { get; set; } = null!;
    public static GameProgram Running { get; set; } = null!;

    /// <summary>The server on which the game plays; null where only its saves are made.</summary>
    public static LocalServer? Server => CommonServer.Current ?? Running?.Server;

    public static GameManager World =>
        (field = field.Alive() ?? GameObject.First<GameManager>()!) ?? throw new PlayFailed("there is no world");
}
