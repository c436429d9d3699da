/*
 * Times the whole game in a crowded street against a bare SpriteBatch that replays the same
 * picture. Measure closes the events that would turn the player back, waits until the world
 * exists, fills the street and then times both ways in turn at each step of the walk. BarePicture
 * notes what the game draws at that moment, so its turn must follow Walk and the game's own
 * picture. The camera is then set to FarOut and both are timed again from where the walk ended.
 */
using System.Diagnostics;
using System.Numerics;
using Engine;
using Game.MasterData;
using Game.Save;
using Game.World;
using Microsoft.Xna.Framework.Graphics;
using WeatherType = Game.MasterData.AreaData.WeatherType;

namespace Bench;

/// <summary>
/// The game's busiest street with 40 islanders in the rain, walked from end to end in a window of 640 × 1120; in turn with
/// it a bare SpriteBatch that draws what shows there.
/// </summary>
static class BusyStreet
{
    const int Islanders = 40, Pictures = 600;
    const float Left = 1900, Right = 4100, Street = -3850, Speed = 7, FarOut = 1700;

    public static void Run() => WholeGame.Measure(Measure);

    static void Measure()
    {
        if (!MySqlLiteManager.IsOpen) MySqlLiteManager.LoadSo();
        // Nobody turns the walker back.
        foreach (int id in GameMasterData.Instance.eventData.GetEventIDList())
            if (GameMasterData.Instance.eventData.GetEventData(id)?.tag == "CLOSED")
                UserData.Instance.eventData.ResetEventState(id, UserEventData.EventState.DELET);
        GameManager? world = null;
        for (int i = 0; i < 600; i++)
        {
            WholeGame.Draw();
            world ??= GameObject.First<GameManager>();
        }
        Fill(world!);
        Walk(world!, 0);            // arriving from afar happens behind a fade
        for (int i = 0; i < 240; i++) WholeGame.Draw();

        var batch = new SpriteBatch(Graphics.Device);
        List<double> ours = [], bare = [], far = [], farBare = [];
        for (int i = 0; i < Pictures; i++)
        {
            Walk(world!, i);
            ours.Add(Time(WholeGame.Draw));
            bare.Add(BarePicture.Time(batch));
        }
        world!.m_virtualCamera.Size = FarOut;
        for (int i = 0; i < 240; i++) WholeGame.Draw();
        for (int i = 0; i < 120; i++)
        {
            far.Add(Time(WholeGame.Draw));
            farBare.Add(BarePicture.Time(batch));
        }

        Part.Print("ours", At(ours, 0.5));
        Part.Print("slow", At(ours, 0.99));
        Part.Print("bare", At(bare, 0.5));
        Part.Print("bare-slow", At(bare, 0.99));
        Part.Print("far", At(far, 0.5));
        Part.Print("far-bare", At(farBare, 0.5));
        Part.PrintMemory();
    }

    static void Fill(GameManager world)
    {
        int placed = 0;
        foreach (int id in GameMasterData.Instance.npcData.GetNpcIDList())
        {
            if (world.GetNPC(id) is not { } npc || placed == Islanders) continue;
            // Spreads them 2200 / 40 = 55 apart, from x 1900 to 4045, in four rows at 60, 0, -60
            // and -120 from the street's y.
            world.SetEventNpc(id, OutsideArea.OUTSIDE_AREA_ID, new Vector2(Left + placed * (Right - Left) / Islanders, Street + 60 - placed % 4 * 60),
                Game.Shell.Direction.DOWN);
            placed++;
        }
        world.directionManager.ChangeWeather(WeatherType.RAIN, 0, false);
    }

    static void Walk(GameManager world, int step)
    {
        // Goes to the right end and back, 4400 units in all: step 100 gives 700 and x 2600, while
        // step 400 gives 2800, past the turn at 2200, and so x 1900 + 1600 = 3500.
        float way = step * Speed % (2 * (Right - Left));
        world.player.SetPos(Left + (way < Right - Left ? way : 2 * (Right - Left) - way), Street);
    }

    public static double Time(Action draw)
    {
        long start = Stopwatch.GetTimestamp();
        draw();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    /// <summary>
    /// The part must stay below 1, or the index runs past the end; 0.99 of 600 times is index 594,
    /// the sixth slowest.
    /// </summary>
    public static double At(List<double> times, double part) => times.Order().ElementAt((int)(times.Count * part));
}
