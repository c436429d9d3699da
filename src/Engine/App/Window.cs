using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Engine;

/// <summary>The native window: gives time to the steps, tells them what the player does, and shows the pictures.</summary>
sealed class Window : Xna.Game, IPlatform
{
    /// <summary>The most steps between two frames; time that a slow machine has not stepped by then is dropped.</summary>
    const int MostSteps = 5;

    /// <summary>How early a step may run, so that no frame is missed when the screen's rate differs a little from ours.</summary>
    const double Early = 0.25 * Clock.Delta;

    const int IconEdge = 128;

    /// <summary>The smallest window, as a part of the canvas: below it nothing can be read.</summary>
    const float Smallest = 0.4f;

    readonly HostOptions options;
    readonly Action start;
    readonly Xna.GraphicsDeviceManager manager;
    readonly Task ahead;
    readonly bool measuresInPoints = Sdl.MeasuresInPoints;
    readonly Stopwatch watch = new();
    DateTime wallClock = DateTime.UtcNow;
    double seen, due;
    TextField? typing;
    bool focused = true, minimised, ended;
    bool toldFocused = true, toldMinimised;

    /// <param name="reading">What is read while the window opens; the game starts after it.</param>
    public Window(HostOptions options, Task reading, Action start)
    {
        this.options = options;
        this.start = start;
        var (width, height) = options.Size ?? Largest();
        manager = new(this)
        {
            PreferredBackBufferWidth = width,
            PreferredBackBufferHeight = height,
            SynchronizeWithVerticalRetrace = options.Speed == 1,
            GraphicsProfile = GraphicsProfile.HiDef,
            PreferredDepthStencilFormat = DepthFormat.None,
        };
        manager.PreparingDeviceSettings += (_, e) =>
            e.GraphicsDeviceInformation.PresentationParameters.RenderTargetUsage = RenderTargetUsage.PreserveContents;
        IsFixedTimeStep = false;
        InactiveSleepTime = TimeSpan.Zero;
        IsMouseVisible = true;
        Window.AllowUserResizing = true;
        // On Windows the window would be made with a garbled title, unless that is plain; the real one comes when it is there.
        Window.Title = "Naminoko";
        Screen.Resize(width, height);
        Screen.Settle();
        ahead = reading.ContinueWith(_ => Guard.Run(null, () => Host.PaintAhead(options)), TaskScheduler.Default);
    }

    string IPlatform.Clipboard
    {
        get => Sdl.Clipboard;
        set => Sdl.Clipboard = value;
    }

    /// <summary>Opens a web address. It fails when there is no program for addresses, or when that finds no browser and ends with an error.</summary>
    void IPlatform.Open(Uri address, Action failed) => Task.Run(() =>
    {
        try
        {
            using var opener = Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true });
            if (opener is not null && opener.WaitForExit(TimeSpan.FromSeconds(5)) && opener.ExitCode != 0) failed();
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException) { failed(); }
    });

    protected override void Initialize()
    {
        base.Initialize();
        App.Platform = this;
        Sdl.Came += Take;
        Sdl.Watch();
        Sdl.EndText();
        Window.Title = options.Title;
        if (options.Size is null) Sdl.CentreInWorkArea(Window.Handle);
        Sdl.SetSmallestSize(Window.Handle, (int)(Screen.Canvas.X * Smallest), (int)(Screen.Canvas.Y * Smallest));
        Graphics.Use(GraphicsDevice);
        if (!options.IsPlay) Sound.Open();
        ahead.Wait();
        FollowSize();
        Screen.Settle();
        if (options.Icon != "" && Engine.Content.Sprite(options.Icon) is { } icon)
            Sdl.SetIcon(Window.Handle, Picture.Of(icon, (int)(IconEdge * Screen.Density)));
        if (options.Beside != "") Renderer.Beside = Engine.Content.Sprite(options.Beside);
        Guard.Run(null, start);
        watch.Start();
        wallClock = DateTime.UtcNow;
    }

    protected override void Update(Xna.GameTime _)
    {
        FollowSize();
        TellChanges();
        double now = watch.Elapsed.TotalSeconds, passed = now - seen;
        seen = now;
        if (!options.IsPlay) passed = WithoutSleep(passed);
        if (App.TakeWishForFront()) Sdl.BringToFront(Window.Handle, minimised);
        if (minimised && !options.IsPlay && !Loop.IsQuitting)
        {
            Clock.Skip(passed);
            Rest(20);
            return;
        }
        int steps = options.Speed > 0 ? StepFor(passed * options.Speed) : StepUntil(now + Clock.Delta);
        FollowField();
        if (steps == 0) Rest(1);
    }

    protected override void Draw(Xna.GameTime _) => Renderer.DrawScreen();

    protected override void OnExiting(object sender, Xna.ExitingEventArgs args)
    {
        base.OnExiting(sender, args);
        if (ended) return;
        App.Quit();
        Step();
    }

    protected override void Dispose(bool disposing)
    {
        if (disposing)
        {
            Sdl.Unwatch();
            Sdl.Came -= Take;
            Graphics.Release();
            App.Platform = new NoPlatform();
        }
        base.Dispose(disposing);
    }

    /// <summary>MonoGame takes points for pixels, and sets its back buffer by them at every resize; where the two differ, it is put right here.</summary>
    void FollowSize()
    {
        if (!measuresInPoints)
        {
            Screen.Resize(Window.ClientBounds.Width, Window.ClientBounds.Height);
            return;
        }
        var (width, height, density) = Sdl.PixelsOf(Window.Handle);
        if (width <= 0 || height <= 0) return;
        var buffer = GraphicsDevice.PresentationParameters;
        (buffer.BackBufferWidth, buffer.BackBufferHeight) = (width, height);
        GraphicsDevice.Viewport = new(0, 0, width, height);
        Screen.Resize(width, height, density);
    }

    double WithoutSleep(double passed)
    {
        var now = DateTime.UtcNow;
        double wall = (now - wallClock).TotalSeconds;
        wallClock = now;
        return Host.WithoutSleep(passed, wall, minimised);
    }

    int StepFor(double seconds)
    {
        due += seconds;
        int steps = 0, most = Math.Max(MostSteps, (int)(MostSteps * options.Speed));
        for (; due >= Clock.Delta - Early && steps < most && !ended; steps++)
        {
            Step();
            due -= Clock.Delta;
        }
        if (due >= Clock.Delta)
        {
            if (!options.IsPlay) Clock.Skip(due);
            due = 0;
        }
        return steps;
    }

    int StepUntil(double time)
    {
        int steps = 0;
        for (; watch.Elapsed.TotalSeconds < time && !ended; steps++) Step();
        return steps;
    }

    void Step()
    {
        if (Host.Step(options)) return;
        ended = true;
        Exit();
    }

    void Rest(int milliseconds)
    {
        SuppressDraw();
        Thread.Sleep(milliseconds);
    }

    /// <summary>The system's input method works only while a field has the focus.</summary>
    void FollowField()
    {
        var now = TextField.Current;
        if (now == typing) return;
        typing = now;
        if (now is null) Sdl.EndText();
        else Sdl.BeginText(Screen.ToPoints(now.Object.Bounds));
    }

    /// <summary>Reports changes of focus and visibility, but not the first state. A game that goes to the background gets one more step.</summary>
    void TellChanges()
    {
        if (options.IsPlay) return;
        if (toldFocused != focused)
        {
            toldFocused = focused;
            App.TellFocus(focused);
        }
        if (toldMinimised == minimised) return;
        toldMinimised = minimised;
        App.TellMinimised(minimised);
        if (minimised) Step();
    }

    void Take(Sdl.Event e)
    {
        switch (e.Type)
        {
            case Sdl.EventType.Window: TakeWindow((Sdl.WindowEvent)e.A); break;
            case Sdl.EventType.MouseMotion: Input.PointerMoved(Screen.ToCanvas(new(e.A, e.B))); break;
            case Sdl.EventType.MouseDown: Input.PointerPressed(Screen.ToCanvas(new(e.A, e.B))); break;
            case Sdl.EventType.MouseUp: Input.PointerReleased(Screen.ToCanvas(new(e.A, e.B))); break;
            case Sdl.EventType.MouseWheel: Input.WheelTurned(e.Amount); break;
            case Sdl.EventType.TextInput: Input.Typed(e.Text); break;
            case Sdl.EventType.TextEditing: Input.Composing(e.Text); break;
            case Sdl.EventType.KeyDown when Keys.Of(e.A, e.B) is var key and not Key.None: Input.KeyWentDown(key); break;
            case Sdl.EventType.KeyUp when Keys.Of(e.A, e.B) is var key and not Key.None: Input.KeyWentUp(key); break;
        }
    }

    void TakeWindow(Sdl.WindowEvent what)
    {
        switch (what)
        {
            case Sdl.WindowEvent.FocusGained: focused = true; break;
            case Sdl.WindowEvent.FocusLost:
                focused = false;
                Input.LetGo();
                break;
            case Sdl.WindowEvent.Minimised: minimised = true; break;
            case Sdl.WindowEvent.Restored or Sdl.WindowEvent.Maximised: minimised = false; break;
        }
    }

    /// <summary>The largest size of the canvas that fits the work area together with the window's frame.</summary>
    static (int, int) Largest()
    {
        const int frame = 40;
        var (_, _, width, height) = Sdl.WorkArea();
        float scale = MathF.Min(width / Screen.Canvas.X, (height - frame) / Screen.Canvas.Y);
        return ((int)(Screen.Canvas.X * scale), (int)(Screen.Canvas.Y * scale));
    }
}
