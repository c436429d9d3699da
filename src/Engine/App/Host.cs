using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>How the program starts.</summary>
public sealed record HostOptions
{
    public string Title { get; init; } = "";
    public string DataFolder { get; init; } = "";
    public string? Link { get; init; }
    public int? Seed { get; init; }

    /// <summary>Inside of the window in points; null: as large as the screen's work area allows.</summary>
    public (int Width, int Height)? Size { get; init; }

    /// <summary>Game seconds in a second; 0: as fast as the machine can.</summary>
    public float Speed { get; init; } = 1;

    /// <summary>Focus and minimising are ignored, and tasks are waited for by standing still.</summary>
    public bool IsPlay { get; init; }

    /// <summary>Makes the <see cref="Content.Painter"/> while the window opens.</summary>
    public Func<IPainter>? Painter { get; init; }

    /// <summary>Pictures with which the game begins: they are painted while the window opens.</summary>
    public IReadOnlyList<string> FirstPictures { get; init; } = [];

    /// <summary>Work of the game's own that another thread does while the window opens. It must make no objects.</summary>
    public Action? Ahead { get; init; }

    /// <summary>The picture that stands for the game in the system's bars and lists.</summary>
    public string Icon { get; init; } = "";

    /// <summary>A picture of the canvas's size, which repeats beside the game in a window of another shape.</summary>
    public string Beside { get; init; } = "";

    /// <summary>Called before every step; plays move the pointer here.</summary>
    public Action? BeforeStep { get; init; }
}

/// <summary>Runs the game: in a window, or without any device.</summary>
public static class Host
{
    /// <summary>Seconds without a step that only a sleeping computer explains.</summary>
    const double LongSleep = 60;

    /// <summary>How numbers and times are written, whatever the machine speaks: saves and tables need the point in numbers.</summary>
    public static CultureInfo Culture { get; } = MakeCulture();

    /// <summary>Opens the window and returns when the game has ended. <paramref name="start"/> comes before the first step.</summary>
    public static void Run(HostOptions options, Action start)
    {
        Prepare(options);
        Memory.Prepare();
        using var signals = QuitOnSignals();
        var ahead = Task.Run(() => Guard.Run(null, () => ReadAhead(options)));
        if (!Sdl.Loads) throw new NoScreenException("SDL2 does not load. On an older Linux, install the system's own: libsdl2-2.0-0 or SDL2.");
        Sdl.ShowInputMethod();
        if (!Sdl.HasScreen()) throw NoScreen("there is no screen.", "libX11.so.6", "libXext.so.6");
        if (Sdl.MeasuresInPoints && !Sdl.AskForRealPixels()) Log.Warn("the window does not get the real pixels of a scaled screen");
        using var window = new Window(options, ahead, start);
        try { window.Run(); }
        catch (Exception e) when (e is Microsoft.Xna.Framework.Graphics.NoSuitableGraphicsDeviceException or PlatformNotSupportedException)
        {
            throw NoScreen("the graphics driver is missing, or too old for OpenGL 3.", "libGL.so.1");
        }
        App.Close();
        Sound.Close();
    }

    /// <summary>Steps without a window until the game ends. Captures make a hidden one when they need it.</summary>
    public static void RunHeadless(HostOptions options, Action start)
    {
        Prepare(options);
        using var signals = QuitOnSignals();
        if (options.Painter is { } make) Content.Painter = make();
        Guard.Run(null, start);
        var watch = Stopwatch.StartNew();
        for (long steps = 1; Step(options); steps++)
        {
            if (options.Speed <= 0) continue;
            double ahead = steps * Clock.Delta / options.Speed - watch.Elapsed.TotalSeconds;
            if (ahead > 0.002) Thread.Sleep((int)(ahead * 1000));
        }
        App.Close();
        Sound.Close();
    }

    /// <summary>Names the first library that a Linux system lacks of these, which the window system loads by itself; else it gives the other reason.</summary>
    static NoScreenException NoScreen(string otherReason, params string[] libraries)
    {
        string? missing = OperatingSystem.IsLinux() ? Array.Find(libraries, name => !NativeLibrary.TryLoad(name, out _)) : null;
        return new(missing is null ? otherReason : $"the library {missing} is missing.");
    }

    /// <summary>A message box of the system, for what keeps the game from starting. Without a screen it does nothing.</summary>
    public static void ShowMessage(string title, string text)
    {
        if (Sdl.HasScreen()) Sdl.ShowMessage(title, text);
    }

    /// <summary>
    /// The time since the last step, less that in which the computer slept. Sleep counts as time away; a long one is as if
    /// the player had minimised the game.
    /// </summary>
    /// <param name="passed">By the stopwatch, which stands still in a sleep on some systems, and on others does not.</param>
    /// <param name="wall">The same time by the wall clock.</param>
    internal static double WithoutSleep(double passed, double wall, bool isMinimised)
    {
        if (!isMinimised && Math.Max(passed, wall) >= LongSleep)
        {
            Away(Math.Max(passed, wall));
            return 0;
        }
        if (wall - passed > 1) Clock.Skip(wall - passed);
        return passed;
    }

    /// <summary>The game as if the player minimised it and came back after this time. Plays call it too, before a step.</summary>
    public static void Away(double seconds)
    {
        App.TellMinimised(true);
        Loop.Step();
        Clock.Skip(seconds);
        App.TellMinimised(false);
    }

    /// <summary>One step; false when it was the last.</summary>
    internal static bool Step(HostOptions options)
    {
        if (options.BeforeStep is { } before) Guard.Run(null, before);
        bool last = Loop.IsQuitting;
        Loop.Step();
        return !last;
    }

    static void Prepare(HostOptions options)
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = Culture;
        App.DataFolder = options.DataFolder;
        App.Link = options.Link;
        App.IsPlay = options.IsPlay;
        if (options.Seed is { } seed) Chance.Seed(seed);
        if (Content.Roots.Count == 0) Content.FindRoots();
    }

    /// <summary>American times, as every save has them, without asking the system for a culture: it may know none.</summary>
    static CultureInfo MakeCulture()
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        var times = culture.DateTimeFormat;
        (times.ShortDatePattern, times.ShortTimePattern, times.LongTimePattern) = ("M/d/yyyy", "h:mm tt", "h:mm:ss tt");
        return CultureInfo.ReadOnly(culture);
    }

    /// <summary>The slow work of the start that needs no window. Nobody else may touch the content until it is done.</summary>
    static void ReadAhead(HostOptions options)
    {
        if (options.Painter is { } make) Content.Painter = make();
        Parallel.Invoke(Font.Prepare, LayoutTypes.Prepare, options.Ahead ?? (() => { }), () =>
        {
            foreach (string name in options.FirstPictures) Content.Sprite(name);
        });
    }

    /// <summary>Orders the first pictures from the painters, once the window's size says how large they show.</summary>
    internal static void PaintAhead(HostOptions options)
    {
        foreach (string name in options.FirstPictures)
            if (Content.Sprite(name) is { } sprite) Prints.Get(sprite, Screen.Rest, Screen.Rest);
    }

    /// <summary>A signal that ends the program leads to one last step too, so that nothing is lost.</summary>
    static PosixSignalRegistration QuitOnSignals() => PosixSignalRegistration.Create(PosixSignal.SIGTERM, context =>
    {
        context.Cancel = true;
        App.Quit();
    });
}

/// <summary>No window can be opened, or nothing can be drawn in it.</summary>
public sealed class NoScreenException(string why) : Exception(why);
