using System.Diagnostics;
using System.Numerics;
using Engine;
using Game.MainScreen;
using Game.MasterData;
using Game.Save;
using Game.Ui;
using Game.World;

namespace Bench;

/// <summary>What the game holds in memory: standing on the island, after a walk, and on two laps through all sub-areas, rooms and windows.</summary>
static class MemoryTour
{
    const int PicturesAtStop = 6;

    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        double bare = PictureFigures.Measure("empty")["memory"];
        var tour = PictureFigures.Measure("tour");
        yield return ("memory, standing on the island", "4.2 × bare", PictureFigures.Ratio(tour["standing"], bare, "MB"));
        yield return ("after 10 s of walking", "4.7 × bare", PictureFigures.Ratio(tour["walked"], bare, "MB"));
        yield return ("peak of two laps through all places and windows", "6.8 × bare", PictureFigures.Ratio(tour["peak"], bare, "MB"));
        yield return ("growth from the first lap's end to the second's", "3 %", $"{100 * (tour["lap-2"] / tour["lap-1"] - 1):0.0} %");
    }

    public static void Run() => WholeGame.Measure(Travel);

    static void Travel()
    {
        // No scene begins, and nobody turns the traveller back.
        foreach (int id in GameMasterData.Instance.eventData.GetEventIDList())
            if (GameMasterData.Instance.eventData.GetEventData(id)?.type is not EventData.EventType.NPC)
                UserData.Instance.eventData.ResetEventState(id, UserEventData.EventState.DELET);
        Look(300);
        Memory.GiveBack();              // as on the way from the title
        var main = GameObject.First<MainScene>()!;
        var world = main.gameManager;
        main.pops.CloseAll();
        Look(60);
        Part.PrintMemory("standing");

        for (int step = 0; step < 600; step++)
        {
            world.player.SetPos(-7 * step, -1200);
            Look(1);
        }
        Part.PrintMemory("walked");

        for (int lap = 1; lap <= 2; lap++)
        {
            foreach (var place in SubAreaMiddles) Visit(OutsideArea.OUTSIDE_AREA_ID, place);
            foreach (int room in Maps.RoomIDs.Where(id => !CaveManager.IsMining(id))) Visit(room, AreaManager.INSIDE_POS);
            foreach (var kind in typeof(PopBase).Assembly.GetTypes().Where(type => type is { IsAbstract: false } && type.IsSubclassOf(typeof(PopBase))))
                ShowWindow(kind);
            Part.Print("peak", Process.GetCurrentProcess().PeakWorkingSet64 / 1e6);
            Memory.GiveBack();
            Part.PrintMemory($"lap-{lap}");
        }

        void Visit(int area, Vector2 place)
        {
            if (area != world.nowAreaID) world.ChangeArea(area);
            world.player.SetPos(place);
            world.m_virtualCamera.Snap();
            Look(PicturesAtStop);
        }

        // As its layout has it: most windows can only be opened with something to show.
        void ShowWindow(Type kind)
        {
            var window = (PopBase)typeof(Pops).GetMethod(nameof(Pops.Get))!.MakeGenericMethod(kind).Invoke(main.pops, null)!;
            window.Active = true;
            Renderer.DrawScreen();
            Prints.Finish();
            window.Active = false;
            Look(1);
        }
    }

    static IEnumerable<Vector2> SubAreaMiddles =>
        from shape in Maps.Island.Shapes("areas").DistinctBy(shape => shape.Name) select shape.Outlines[0].Aggregate(Vector2.Add) / shape.Outlines[0].Length;

    /// <summary>Each picture waits for all that it shows, as if the painters were never behind.</summary>
    static void Look(int pictures)
    {
        for (int i = 0; i < pictures; i++)
        {
            WholeGame.Draw();
            Prints.Finish();
        }
    }
}
