/*
 * Starts either the game's title pieces or an empty MonoGame window, writes "picture" and the
 * memory once a picture has been shown, and quits. Both ways report through Shown, so their
 * outputs can be compared.
 */
using Engine;
using Xna = Microsoft.Xna.Framework;

namespace Bench;

/// <summary>Ends as soon as its first picture is on the screen: the game's title, or an empty MonoGame window.</summary>
static class FirstPicture
{
    static readonly string[] pictures = ["title-sky", "title-island", "title-wave-1", "title-wave-2", "title-wave-3", "title-wave-4", "logo"];

    public static void Run() => Host.Run(Part.Options with { FirstPictures = pictures, BeforeStep = EndWhenPainted }, BuildTitle);

    public static void RunEmpty()
    {
        using var game = new Empty();
        game.Run();
    }

    static void BuildTitle()
    {
        foreach (string name in pictures) new GameObject(name).Add<Image>().Sprite = Content.Sprite(name);
        new GameObject("text").Add<Label>().Text = "はじめる";
    }

    static void EndWhenPainted()
    {
        // Waits for frame 2 and for Prints.Open to reach zero, so a title with pieces still open
        // does not count.
        if (Atlas.Frame < 2 || Prints.Open > 0) return;
        Shown();
        App.Quit();
    }

    static void Shown()
    {
        Console.WriteLine("picture");
        Part.PrintMemory();
    }

    sealed class Empty : Xna.Game
    {
        int pictures;

        public Empty() => _ = new Xna.GraphicsDeviceManager(this);

        protected override void Update(Xna.GameTime time)
        {
            // Update runs before Draw, so a count above zero means that an earlier turn has drawn
            // and presented its picture.
            if (pictures == 0) return;
            Shown();
            Exit();
        }

        protected override void Draw(Xna.GameTime time)
        {
            GraphicsDevice.Clear(Xna.Color.CornflowerBlue);
            pictures++;
        }
    }
}
