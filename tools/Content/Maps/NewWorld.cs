using Art;
using Engine;
using Game.Event;
using Game.Save;
using Game.World;

namespace ContentTool;

/// <summary>The game's own world as a new player finds it, without a window and without the main screen.</summary>
static class NewWorld
{
    /// <summary>Builds it, and goes on in steps until the program is told to quit.</summary>
    public static void Run(Action<AreaManager> start, Action? beforeStep = null)
    {
        string save = Directory.CreateTempSubdirectory("world").FullName;
        Host.RunHeadless(new() { IsPlay = true, Speed = 0, DataFolder = save, Painter = () => new Painter(Content.Roots), BeforeStep = beforeStep }, () =>
        {
            MySqlLiteManager.LoadSo();
            var areas = new GameObject("Areas").Add<AreaManager>();
            Content.Make("TouchPoints")!.Get<TouchEventManager>()!.Init(new GameObject("Events").Add<EventManager>());
            foreach (var room in areas.Object.All<InsideArea>()) room.Init();
            areas.Object.All<OutsideArea>()[0].Init(areas);
            start(areas);
        });
        Component?[] parts =
            [GameObject.First<AreaManager>(), GameObject.First<TouchEventManager>(), GameObject.First<EventManager>(), GameObject.First<UserData>()];
        foreach (var part in parts) part?.Object.Destroy();     // or the next world would meet this one's points, and write into its save
        MySqlLiteManager.CloseAllDB();
        Directory.Delete(save, recursive: true);
    }

    /// <summary>Builds the world, and hands its areas to a check. With a part missing nothing could be said about the rest.</summary>
    public static void Visit(Action<AreaManager> look)
    {
        string? fault = null;
        void Note(LogLevel level, string line) => fault ??= level is LogLevel.Error ? line : null;
        Log.Written += Note;
        Run(areas =>
        {
            Log.Written -= Note;
            try { if (fault is null) look(areas); }
            finally { App.Quit(); }
        });
        if (fault is not null) throw new InvalidDataException(fault.Split('\n')[0]);
    }
}
