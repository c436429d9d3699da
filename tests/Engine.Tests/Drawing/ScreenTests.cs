/*
 * Checks how window points, pixels and canvas units turn into one another, that real pixels can be
 * asked for, and where a bundled program finds its content. Screen and Sdl keep static state, so
 * the tests that change it put it back. The folder test works in a temporary directory and deletes
 * it.
 */
using System.Numerics;

namespace Engine.Tests;

/// <summary>What differs on a Mac: points that are not pixels, and the bundle.</summary>
public sealed class ScreenTests
{
    /// <summary>A window of 520 by 560 points: the canvas takes 320 of them, with 100 to spare on either side.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void The_pointer_and_the_input_method_keep_their_places_however_many_pixels_a_point_has(int density)
    {
        try
        {
            Screen.Resize(520 * density, 560 * density, density);

            Assert.Equal(0.5f * density, Screen.Scale);
            // The window's size goes in as pixels, the pointer's place as points: (100 - 260) /
            // 0.5 is -320, and y turns over, so (280 - 0) / 0.5 is 560.
            Assert.Equal(new(-320, 560), Screen.ToCanvas(new(100, 0)));
            Assert.Equal(new(100, -200), Screen.ToCanvas(new(310, 380)));
            var field = Screen.ToPoints(new(new Vector2(0, -200), new Vector2(100, 0)));
            Assert.Equal((new Vector2(260, 280), new Vector2(310, 380)), (field.Min, field.Max));
        }
        finally { Screen.Resize((int)Screen.Canvas.X, (int)Screen.Canvas.Y); }
    }

    [Fact]
    public void MonoGame_still_lets_us_ask_for_real_pixels()
    {
        object? before = Sdl.WindowMaker?.GetValue(null);
        Assert.True(Sdl.AskForRealPixels());
        Sdl.WindowMaker!.SetValue(null, before);
    }

    [Fact]
    public void A_program_in_a_bundle_finds_the_content_among_its_resources()
    {
        var place = Directory.CreateTempSubdirectory();
        try
        {
            // This outer content folder is a decoy: a search that merely climbed up from MacOS
            // would end here.
            place.CreateSubdirectory("content/fonts");
            var contents = place.CreateSubdirectory("Game.app/Contents");
            contents.CreateSubdirectory("Resources/content/fonts");

            Assert.Equal(Path.Combine(contents.FullName, "Resources"), Content.HomeOf(contents.CreateSubdirectory("MacOS").FullName));
        }
        finally { place.Delete(recursive: true); }
    }
}
