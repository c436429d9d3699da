using System.Diagnostics;
using System.Numerics;
using Engine;
using Game.MasterData;
using Game.Save;
using Game.World;
using Microsoft.Xna.Framework.Graphics;
using WeatherType = Game.MasterData.AreaData.WeatherType;
using Xna = Microsoft.Xna.Framework;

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
            bare.Add(TimeBare(batch));
        }
        world!.m_virtualCamera.Size = FarOut;
        for (int i = 0; i < 240; i++) WholeGame.Draw();
        for (int i = 0; i < 120; i++)
        {
            far.Add(Time(WholeGame.Draw));
            farBare.Add(TimeBare(batch));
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
            world.SetEventNpc(id, OutsideArea.OUTSIDE_AREA_ID, new Vector2(Left + placed * (Right - Left) / Islanders, Street + 60 - placed % 4 * 60),
                Game.Shell.Direction.DOWN);
            placed++;
        }
        world.directionManager.ChangeWeather(WeatherType.RAIN, 0, false);
    }

    static void Walk(GameManager world, int step)
    {
        float way = step * Speed % (2 * (Right - Left));
        world.player.SetPos(Left + (way < Right - Left ? way : 2 * (Right - Left) - way), Street);
    }

    /// <summary>Times a bare SpriteBatch that draws the pictures that show now. Finding them is not counted.</summary>
    public static double TimeBare(SpriteBatch batch)
    {
        var shown = Shown().ToArray();
        return Time(() =>
        {
            batch.GraphicsDevice.Clear(Xna.Color.Black);
            batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend);
            foreach (var (patch, place) in shown)
                batch.Draw(patch.Page!.Texture, place, new Xna.Rectangle(patch.X + 1, patch.Y + 1, (int)patch.Size.X, (int)patch.Size.Y), Xna.Color.White);
            batch.End();
            batch.GraphicsDevice.Present();
        });
    }

    static IEnumerable<(Patch Patch, Xna.Rectangle Place)> Shown()
    {
        foreach (var image in Scenes.Roots.SelectMany(root => root.All<Image>()))
        {
            if (!Shows(image) || image.Sprite?.Prints.Find(print => print.Patch?.Page is not null)?.Patch is not { } patch) continue;
            var (size, pivot) = image.Frame;
            var toCanvas = IsOnCanvas(image.Object) ? image.Object.ToWorld : image.Object.ToWorld * Camera.View;
            var toPixels = toCanvas * Matrix3x2.CreateScale(1, -1) * Matrix3x2.CreateTranslation(Screen.Size / 2);
            var (a, b) = (Vector2.Transform(-pivot * size, toPixels), Vector2.Transform((Vector2.One - pivot) * size, toPixels));
            var (min, max) = (Vector2.Min(a, b), Vector2.Max(a, b));
            if (min.X > Screen.Size.X || min.Y > Screen.Size.Y || max.X < 0 || max.Y < 0) continue;
            yield return (patch, new((int)min.X, (int)min.Y, (int)(max.X - min.X), (int)(max.Y - min.Y)));
        }

        static bool Shows(Image image) => image is { IsOn: true, Alpha: > 0, Color.A: > 0, Fill: > 0 } && !IsFadedAway(image.Object);
        static bool IsFadedAway(GameObject? o) => o is not null && (o.Group is { Alpha: <= 0 } or { Enabled: false } || IsFadedAway(o.Parent));
        static bool IsOnCanvas(GameObject? o) => o is not null && (o.Group is { Canvas: true } || IsOnCanvas(o.Parent));
    }

    public static double Time(Action draw)
    {
        long start = Stopwatch.GetTimestamp();
        draw();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    public static double At(List<double> times, double part) => times.Order().ElementAt((int)(times.Count * part));
}
