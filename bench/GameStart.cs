using Engine;
using Game.Shell;

namespace Bench;

/// <summary>The real game from an empty folder: until the first picture in which the cover lifts from the title, and until the title reacts.</summary>
static class GameStart
{
    /// <summary>The number of the last picture that the cover hid whole.</summary>
    static long lastCovered = long.MaxValue;
    static bool hasShown;

    public static void Run() => WholeGame.Play(Watch);

    static void Watch()
    {
        if (SceneController.Current is not { currentScene: not null } scenes) return;
        if (GameObject.First<BaseLoading>()?.Object.Group is { Alpha: < 1 }) lastCovered = Math.Min(lastCovered, Atlas.Frame);
        if (!hasShown && (Atlas.Frame > lastCovered || !scenes.IsSceneChanging))
        {
            hasShown = true;
            Console.WriteLine("picture");
        }
        if (scenes.IsSceneChanging) return;
        Console.WriteLine("reacts");
        Part.PrintMemory();
        App.Quit();
    }
}
