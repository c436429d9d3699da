using System.Diagnostics;
using Engine;
using Game.Shell;

namespace Bench;

/// <summary>From the title to the island: how long the cover hides everything.</summary>
static class EnterIsland
{
    /// <summary>The fewest seconds for which a player looks at the title.</summary>
    const double AtTitle = 2;

    static readonly Stopwatch covered = new();
    static double left;

    public static void Run() => WholeGame.Play(Watch);

    static void Watch()
    {
        if (SceneController.Current is not { currentScene: not null } scenes) return;
        if (scenes.IsSceneChanging)
        {
            if (left == 0) return;
            bool isFull = FadeManager.Instance.Object.All<Group>()[1].Alpha >= 1;
            if (isFull) covered.Start();
            else covered.Stop();
        }
        else if (left == 0) left = Clock.Now;
        else if (covered.Elapsed > TimeSpan.Zero)
        {
            Part.Print("covered", covered.Elapsed.TotalMilliseconds);
            Part.PrintMemory();
            App.Quit();
        }
        else if (Clock.Now > left + AtTitle) scenes.toScene("MainScene");
    }
}
