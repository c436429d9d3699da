using Engine;
using Game.Save;
using Game.Story;
using Game.World;
using Microsoft.Xna.Framework.Graphics;

namespace Bench;

/// <summary>The largest scene of the story, the parade under the third credits; in turn with a bare SpriteBatch that draws what shows there.</summary>
static class ParadeFigures
{
    const int FirstEvent = 10001, LastFight = 17222, Finale = 17207, Epilogue = 17209, Marks = 11, Pictures = 600;

    public static void Run() => WholeGame.Measure(Measure);

    static void Measure()
    {
        if (!MySqlLiteManager.IsOpen) MySqlLiteManager.LoadSo();
        var events = Game.MasterData.GameMasterData.Instance.eventData.GetEventIDList();
        foreach (int id in events.Where(id => id is >= FirstEvent and <= LastFight and not (Finale or Epilogue)))
            UserData.Instance.eventData.ResetEventState(id, UserEventData.EventState.COMPLETE);
        Draw(600);
        var world = GameObject.First<GameManager>()!;
        if (world.m_eventManager.nowEventParam?.id != Finale) throw new InvalidOperationException("the finale has not begun");

        // The marks one after the other, without the lines between them.
        for (int mark = 0; mark < Marks; mark++)
        {
            GameObject.First<MAIN_62_EVENT>()!.StartScriptEvent();
            Draw(120);
        }
        world.messageControl.EndMessage(isEnd: false, isOperation: false);
        Draw(900);
        if (world.directionManager.Credits is null) throw new InvalidOperationException("the credits do not roll");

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
