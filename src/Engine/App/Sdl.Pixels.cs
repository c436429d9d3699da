using System.Reflection;
using System.Runtime.InteropServices;

namespace Engine;

// Scaled screens. macOS and Wayland measure windows and the pointer in points, and stretch the picture of a window that has not asked for its real pixels.
static partial class Sdl
{
    /// <summary>Whether a point may be more than one pixel. Known once <see cref="HasScreen"/> has been asked.</summary>
    public static bool MeasuresInPoints => Driver is "cocoa" or "wayland";

    /// <summary>
    /// MonoGame's own way to SDL_CreateWindow. Real pixels can be asked for only in that call, and MonoGame has no setting for it;
    /// a test tells when a new version has moved this.
    /// </summary>
    internal static FieldInfo? WindowMaker =>
        typeof(Microsoft.Xna.Framework.Game).Assembly.GetType("Sdl+Window")?.GetField("SDL_CreateWindow", BindingFlags.NonPublic | BindingFlags.Static);

    /// <summary>Gives the windows made from now on all pixels of a scaled screen. False when that cannot be done: the game then runs, but stretched.</summary>
    public static bool AskForRealPixels()
    {
        if (WindowMaker is not { IsInitOnly: false } maker) return false;
        if (Delegate.CreateDelegate(maker.FieldType, ((Delegate)MakeSharpWindow).Method, throwOnBindFailure: false) is not { } sharp) return false;
        maker.SetValue(null, sharp);
        return true;
    }

    /// <summary>The inside of a window in pixels, and how many of them make a point.</summary>
    public static (int Width, int Height, float Density) PixelsOf(nint window)
    {
        SDL_GetWindowSize(window, out int points, out _);
        SDL_GL_GetDrawableSize(window, out int width, out int height);
        return (width, height, width / (float)Math.Max(points, 1));
    }

    static nint MakeSharpWindow(string title, int x, int y, int width, int height, int flags)
    {
        const int allowHighDpi = 0x2000;
        return SDL_CreateWindow(title, x, y, width, height, flags | allowHighDpi);
    }

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint SDL_CreateWindow(string title, int x, int y, int width, int height, int flags);
    [LibraryImport(Library)]
    private static partial void SDL_GetWindowSize(nint window, out int width, out int height);
    [LibraryImport(Library)]
    private static partial void SDL_GL_GetDrawableSize(nint window, out int width, out int height);
}
