using Desktop;
using Engine;
using Game.Shell;

namespace Bench;

/// <summary>The real game, from an empty folder to a title that reacts.</summary>
static class GameStart
{
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("start-");
        using (var game = new GameProgram(new GameOptions { DataFolder = folder.FullName }))
            Host.Run(game.Host with { BeforeStep = EndWhenReady }, game.Start);
        folder.Delete(recursive: true);
    }

    static void EndWhenReady()
    {
        if (SceneController.Current is not { IsSceneChanging: false, currentScene: not null }) return;
        Console.WriteLine("picture");
        Part.PrintMemory();
        App.Quit();
    }
}
