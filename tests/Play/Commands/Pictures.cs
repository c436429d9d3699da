using Engine;

namespace Play;

/// <summary>Pictures of the canvas, one by one or as a film.</summary>
static class Pictures
{
    /// <summary>Seconds from one picture to the next; 0: none.</summary>
    static float film;
    static double nextPicture;
    static int pictures;

    /// <summary>film SECONDS: from now on a picture every so often; 0 ends it.</summary>
    public static Doing Film(Line line)
    {
        film = line.Float(0);
        yield break;
    }

    /// <summary>Before every step: takes the film's next picture when it is due.</summary>
    public static void RollFilm()
    {
        if (film <= 0 || Clock.Now < nextPicture) return;
        nextPicture = Clock.Now + film;
        TakePicture($"film-{pictures++:000}");
    }

    public static Doing Shot(Line line) => Shot(line[0]);

    public static Doing Shot(string name)
    {
        bool done = false;
        TakePicture(name, () => done = true);
        for (double latest = Clock.Now + 5; !done; )
        {
            if (Clock.Now > latest) throw new PlayFailed("there is no screen to draw on; xvfb-run provides one");
            yield return null;
        }
    }

    /// <summary>Saves a picture of the canvas into the folder for pictures.</summary>
    public static void TakePicture(string name, Action? done = null)
    {
        Directory.CreateDirectory(Options.Out);
        string file = Path.Combine(Options.Out, Path.ChangeExtension(name, ".png"));
        Capture.Take(picture =>
        {
            File.WriteAllBytes(file, picture.ToPng());
            Console.WriteLine($"picture {file}");
            done?.Invoke();
        });
    }
}
