/*
 * Compares the cost of one picture drawn by the engine with the same sprites drawn straight
 * through a SpriteBatch. Run builds the scene once, warms it up and then takes both drawings in
 * turn, so that slow spells of the machine tend to fall on both. DrawBare reads the Image objects
 * that Build made, so it follows the tweens that Draw moves on, but it leaves out the texts. A
 * last stretch without tweens counts the bytes allocated per picture.
 */
using System.Diagnostics;
using System.Numerics;
using Engine;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Bench;

/// <summary>
/// 2,000 pictures, 60 texts and 300 tweens by the engine, and in turn with it the same pictures by a bare
/// SpriteBatch, in one window.
/// </summary>
static class BusyScene
{
    const int Sprites = 2000, Texts = 60, Tweens = 300, Pictures = 300;

    static readonly string[] names =
    [
        "thing-coin", "thing-dia", "thing-ticket", "thing-phone", "thing-pond", "thing-bag", "thing-capsule", "thing-quest",
        "thing-mail", "thing-map", "thing-star", "thing-card", "thing-friends", "thing-heart", "thing-book", "thing-medal",
    ];

    public static void Run() => Host.Run(Part.Options, () =>
    {
        var images = Build();
        var device = Graphics.Device;
        var batch = new SpriteBatch(device);
        // Runs at least 120 pictures, and more while Prints.Open is above zero: DrawBare takes
        // each sprite's patch and page without a null check, so they must exist by then.
        for (int i = 0; i < 120 || Prints.Open > 0; i++) Draw();

        var (ours, bare) = (new Times(), new Times());
        for (int i = 0; i < Pictures; i++)
        {
            ours.Take(Draw);
            bare.Take(() => DrawBare(batch, images));
        }
        ours.Print("ours");
        bare.Print("bare");

        // The tweens end first and 60 pictures pass uncounted, so the bytes are those of a still
        // scene, on this thread alone.
        Scenes.EndTweens();
        for (int i = 0; i < 60; i++) Draw();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++) Draw();
        Part.Print("garbage", (GC.GetAllocatedBytesForCurrentThread() - before) / 100.0);
        Part.PrintMemory();
        App.Quit();
    });

    static List<Image> Build()
    {
        var images = new List<Image>();
        for (int i = 0; i < Sprites; i++)
        {
            var o = new GameObject($"{i}") { Anchored = new(Chance.Float(-320, 320), Chance.Float(-560, 560)) };
            var image = o.Add<Image>();
            image.Sprite = Content.Sprite(names[i % names.Length]);
            images.Add(image);
            if (i < Tweens) o.MoveBy(new(Chance.Float(-100, 100), 50), 1 + i % 7).Swing();
        }
        for (int i = 0; i < Texts; i++)
        {
            var label = new GameObject($"text {i}") { Anchored = new(0, i * 18 - 540), Size = new(600, 30) }.Add<Label>();
            (label.Text, label.FontSize) = ($"{i}ひきの魚がつれた！　コイン 1,{i:000}枚", 20);
        }
        return images;
    }

    static void Draw()
    {
        Loop.Step();
        Renderer.DrawScreen();
    }

    static void DrawBare(SpriteBatch batch, List<Image> images)
    {
        batch.GraphicsDevice.Clear(Xna.Color.Black);
        batch.Begin(SpriteSortMode.Deferred, BlendState.AlphaBlend);
        foreach (var image in images)
        {
            var patch = image.Sprite!.Prints[0].Patch!;
            // Anchored counts from the screen's centre with y upwards, the batch from the top left
            // with y downwards, hence the -1: at scale 1, (100, 50) lies 100 right of the centre
            // and 50 above it.
            var (at, size) = (Screen.Size / 2 + image.Object.Anchored * Screen.Scale * new Vector2(1, -1), patch.Content(image.Sprite));
            batch.Draw(patch.Page!.Texture, new Xna.Vector2(at.X - size.X / 2, at.Y - size.Y / 2),
                new Xna.Rectangle(patch.X + 1, patch.Y + 1, (int)size.X, (int)size.Y), Xna.Color.White);
        }
        batch.End();
    }

    /// <summary>Collects times and answers their medians, since other programs run beside this one.</summary>
    sealed class Times
    {
        readonly List<double> whole = [], cpu = [];

        public void Take(Action draw)
        {
            // The cpu time stops before Present and the whole time after it, so only the latter
            // holds a wait for the screen.
            long start = Stopwatch.GetTimestamp();
            draw();
            cpu.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            Graphics.Device.Present();
            whole.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }

        public void Print(string name)
        {
            Part.Print(name, whole.Order().ElementAt(whole.Count / 2));
            Part.Print($"{name}-cpu", cpu.Order().ElementAt(cpu.Count / 2));
        }
    }
}
