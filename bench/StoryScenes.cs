using Engine;
using Game.Event;
using Game.Save;
using Game.Story;
using Game.World;
using Microsoft.Xna.Framework.Graphics;

namespace Bench;

/// <summary>The largest scenes of the story, each in turn with a bare SpriteBatch that draws what shows there.</summary>
static class StoryScenes
{
    const int FirstEvent = 10001, Pictures = 600;

    /// <summary>Pictures until the painters are done with what a scene begins to show.</summary>
    const int Settling = 900;

    /// <summary>Everybody dances under the third credits.</summary>
    public static void RunParade() => WholeGame.Measure(() =>
    {
        const int Finale = 17207, Epilogue = 17209, LastFight = 17222;
        var world = Play<MAIN_62_EVENT>(Finale, marks: 11, LastFight, Epilogue);
        world.messageControl.EndMessage(isEnd: false, isOperation: false);
        Draw(Settling);
        if (world.directionManager.Credits is null) throw new InvalidOperationException("the credits do not roll");
        Compare();
    });

    /// <summary>The island is seen from far above before the sea takes it.</summary>
    public static void RunFromAbove() => WholeGame.Measure(() =>
    {
        const int Skip = 17505, Late = 17506, LastFight = 17526, FromAbove = 1700;
        Play<MAIN_65_EVENT>(Skip, marks: 7, LastFight, Late);
        float shown = Camera.Main.ToWorld(new(0, VirtualCamera.OneToOne)).Y - Camera.Main.Object.World.Y;
        if (shown < FromAbove - 1) throw new InvalidOperationException($"the camera is too near: {shown}");
        List<double> first = [];
        for (int i = 0; i < Settling; i++) first.Add(BusyStreet.Time(WholeGame.Draw));
        Part.Print("painting", BusyStreet.At(first[..100], 0.5));
        Part.Print("painting-slow", BusyStreet.At(first, 0.99));
        Compare();
    });

    /// <summary>Lets a scene begin and goes through its marks, without the lines between them.</summary>
    /// <param name="last">The last event that is over by then, except for the scene itself and <paramref name="next"/>.</param>
    static GameManager Play<T>(int scene, int marks, int last, int next) where T : Stage
    {
        if (!MySqlLiteManager.IsOpen) MySqlLiteManager.LoadSo();
        foreach (int id in Game.MasterData.GameMasterData.Instance.eventData.GetEventIDList())
            if (id >= FirstEvent && id <= last && id != scene && id != next)
                UserData.Instance.eventData.ResetEventState(id, UserEventData.EventState.COMPLETE);
        Draw(600);
        var world = GameObject.First<GameManager>()!;
        if (world.m_eventManager.nowEventParam?.id != scene) throw new InvalidOperationException($"{scene} has not begun");
        for (int mark = 0; mark < marks; mark++)
        {
            GameObject.First<T>()!.StartScriptEvent();
            Draw(120);
        }
        return world;
    }

    static void Compare()
    {
        var batch = new SpriteBatch(Graphics.Device);
        List<double> ours = [], bare = [];
        for (int i = 0; i < Pictures; i++)
        {
            ours.Add(BusyStreet.Time(WholeGame.Draw));
            bare.Add(BarePicture.Time(batch));
        }
        Part.Print("ours", BusyStreet.At(ours, 0.5));
        Part.Print("bare", BusyStreet.At(bare, 0.5));
    }

    static void Draw(int pictures)
    {
        for (int i = 0; i < pictures; i++) WholeGame.Draw();
    }
}
