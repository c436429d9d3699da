using Engine;
using Game.Save;
using Game.Shell;
using Game.Title;

namespace Bench;

/// <summary>
/// The real game's start: until the first picture in which the cover lifts, and until the title reacts. It leaves the prologue
/// as seen, so the next start in the same folder is that of a player who comes back.
/// </summary>
static class GameStart
{
    /// <summary>The number of the last picture that the cover hid whole.</summary>
    static long lastCovered = long.MaxValue;
    static bool hasShown;

    public static void Run(string folder) => WholeGame.PlayIn(folder, Watch);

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
        UserData.Instance.eventData.ResetEventState(TitleScene.OpeningEventID, UserEventData.EventState.COMPLETE);
        App.Quit();
    }
}
