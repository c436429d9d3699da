using System.Numerics;
using Engine;
using Game.MainScreen;
using Game.MasterData;
using Game.Save;
using Game.World;
using Microsoft.Xna.Framework.Graphics;

namespace Bench;

/// <summary>
/// A walk at the screen's own pace over ground that has never been painted, from the player's house through the town to
/// the harbour; then the same number of pictures by a bare SpriteBatch, to show how many the machine drops by itself.
/// </summary>
static class LongWalk
{
    const float Speed = 7;
    const double FrameMs = 1000 / 60.0;

    static readonly Vector2[] way = [new(0, -100), new(-2700, -1400), new(-2700, -3800), new(4000, -3850)];

    public static void Run() => WholeGame.Measure(Measure);

    static void Measure()
    {
        if (!MySqlLiteManager.IsOpen) MySqlLiteManager.LoadSo();
        // No scene begins on the way.
        foreach (int id in GameMasterData.Instance.eventData.GetEventIDList())
            UserData.Instance.eventData.ResetEventState(id, UserEventData.EventState.DELET);
        // The game tells its news first, one window after the other, and nobody walks behind a window.
        for (int i = 0; i < 900; i++)
        {
            if (i % 60 == 0) GameObject.First<MainScene>()?.pops.CloseAll();
            WholeGame.Draw();
        }
        if (GameObject.First<MainScene>()!.popUpFlag > 0) throw new InvalidOperationException("a window is open");
        var player = GameObject.First<GameManager>()!.player;
        player.SetPos(way[0].X, way[0].Y);
        for (int i = 0; i < 240; i++) Paced(BusyStreet.Time(WholeGame.Draw));

        List<double> ours = [];
        int unpainted = 0;
        foreach (var (from, to) in way.Zip(way.Skip(1)))
            for (float gone = 0; gone < Vector2.Distance(from, to); gone += Speed)
            {
                var at = from + Vector2.Normalize(to - from) * gone;
                player.SetPos(at.X, at.Y);
                ours.Add(Paced(BusyStreet.Time(WholeGame.Draw)));
                if (Prints.Open > 0) unpainted++;
            }
        var batch = new SpriteBatch(Graphics.Device);
        BarePicture.Watch();
        List<double> bare = [.. ours.Select(_ => Paced(BusyStreet.Time(() => BarePicture.Draw(batch))))];

        Part.Print("pictures", ours.Count);
        Part.Print("dropped", ours.Count(time => time > FrameMs));
        Part.Print("bare-dropped", bare.Count(time => time > FrameMs));
        Part.Print("slowest", ours.Max());
        Part.Print("bare-slowest", bare.Max());
        Part.Print("unpainted", unpainted);
    }

    /// <summary>Waits for the rest of a frame that took so long; the painters work meanwhile.</summary>
    static double Paced(double took)
    {
        if (took < FrameMs) Thread.Sleep((int)(FrameMs - took));
        return took;
    }
}
