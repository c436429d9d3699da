using Engine;
using Game.Shell;

namespace Bench;

/// <summary>The real game, from an empty folder to a title that reacts.</summary>
static class GameStart
{
    public static void Run() => WholeGame.Play(EndWhenReady);

    static void EndWhenReady()
    {
        if (SceneController.Current is not { IsSceneChanging: false, currentScene: not null }) return;
        Console.WriteLine("picture");
        Part.PrintMemory();
        App.Quit();
    }
}
