using Microsoft.Xna.Framework.Graphics;
using Xna = Microsoft.Xna.Framework;

namespace Engine;

/// <summary>The graphics device: the window's, or without one that of a hidden window, made when a picture is first wanted.</summary>
static class Graphics
{
    static GraphicsDevice? device;
    static Hidden? hidden;

    public static GraphicsDevice Device => device ?? throw new InvalidOperationException("drawing outside Graphics.Run");

    public static bool HasWindow => device is not null && hidden is null;

    /// <summary>From now on the window's device is used, on the thread that calls.</summary>
    public static void Use(GraphicsDevice of) => device = of;

    public static void Release()
    {
        Renderer.Release();
        device = null;
    }

    /// <summary>Runs a call on the device's own thread and waits for it.</summary>
    public static void Run(Action call)
    {
        if (device is not null && hidden is null) call();
        else (hidden ??= new()).Run(call);
    }

    /// <summary>A device belongs to the thread that made it; tests and plays may step on any.</summary>
    sealed class Hidden
    {
        readonly System.Collections.Concurrent.BlockingCollection<Action> calls = [];

        public Hidden() => new Thread(Work) { IsBackground = true, Name = "pictures" }.Start();

        public void Run(Action call)
        {
            using var done = new ManualResetEventSlim();
            Exception? error = null;
            calls.Add(() =>
            {
                try { call(); }
                catch (Exception e) { error = e; }
                finally { done.Set(); }
            });
            done.Wait();
            if (error is not null) throw new InvalidOperationException("a picture could not be drawn", error);
        }

        void Work()
        {
            Xna.Game? game = null;
            foreach (var call in calls.GetConsumingEnumerable())
            {
                if (game is null && TryMake() is { } made) game = made;
                call();
            }
        }

        static Xna.Game? TryMake()
        {
            try
            {
                var game = new Xna.Game();
                var manager = new Xna.GraphicsDeviceManager(game)
                {
                    PreferredBackBufferWidth = 64,
                    PreferredBackBufferHeight = 64,
                    GraphicsProfile = GraphicsProfile.HiDef,
                    PreferredDepthStencilFormat = DepthFormat.None,
                };
                ((Xna.IGraphicsDeviceManager)manager).CreateDevice();
                device = manager.GraphicsDevice;
                return game;
            }
            catch (Exception e)
            {
                Log.Error($"no pictures, since there is no screen: {e.Message}");
                return null;
            }
        }
    }
}
