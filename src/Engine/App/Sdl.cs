using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What the game needs of the window system and MonoGame does not offer.</summary>
static unsafe partial class Sdl
{
    const string Library = "SDL2";

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Find);

    /// <summary>Every event as it comes in, also those that are over before anybody polls.</summary>
    public static event Action<Event>? Came;

    public readonly record struct Event(EventType Type, int A = 0, int B = 0, float Amount = 0, string Text = "");

    public enum EventType
    {
        Quit = 0x100, Window = 0x200, KeyDown = 0x300, KeyUp, TextEditing, TextInput,
        MouseMotion = 0x400, MouseDown, MouseUp, MouseWheel,
    }

    public enum WindowEvent { Minimised = 7, Maximised = 8, Restored = 9, FocusGained = 12, FocusLost = 13 }

    static string File => OperatingSystem.IsWindows() ? "SDL2.dll" : OperatingSystem.IsMacOS() ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";

    static string? Driver => Marshal.PtrToStringUTF8(SDL_GetCurrentVideoDriver());

    /// <summary>False on a Linux older than the game's own SDL2, unless the system has one too. Then nothing else here may be called.</summary>
    public static bool Loads => NativeLibrary.TryLoad(File, typeof(Sdl).Assembly, null, out _);

    /// <summary>Lets the system show its own window for Japanese input. Must be called before the game's window is made.</summary>
    public static void ShowInputMethod() => SDL_SetHint("SDL_IME_SHOW_UI", "1");

    /// <summary>Without a screen SDL falls back on drivers that show nothing.</summary>
    public static bool HasScreen()
    {
        const uint video = 0x20;
        return Loads && SDL_InitSubSystem(video) == 0 && Driver is not (null or "offscreen" or "dummy" or "evdev");
    }

    public static void ShowMessage(string title, string text)
    {
        const uint error = 0x10;
        SDL_ShowSimpleMessageBox(error, title, text, 0);
    }

    public static void SetSmallestSize(nint window, int width, int height) => SDL_SetWindowMinimumSize(window, width, height);

    public static void BringToFront(nint window, bool isMinimised)
    {
        if (isMinimised) SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    public static void Watch() => SDL_AddEventWatch(&OnEvent, null);
    public static void Unwatch() => SDL_DelEventWatch(&OnEvent, null);

    /// <summary>The screen without bars and docks.</summary>
    public static (int X, int Y, int Width, int Height) WorkArea()
    {
        int* area = stackalloc int[4];
        return SDL_GetDisplayUsableBounds(0, area) == 0 ? (area[0], area[1], area[2], area[3]) : (0, 0, 1280, 720);
    }

    /// <summary>Puts a window with its frame into the middle of the work area. By itself it would come partly behind the system's bars.</summary>
    public static void CentreInWorkArea(nint window)
    {
        var (x, y, width, height) = WorkArea();
        int ownWidth, ownHeight, top, left, bottom, right;
        SDL_GetWindowSize(window, &ownWidth, &ownHeight);
        if (SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right) != 0) top = left = bottom = right = 0;
        SDL_SetWindowPosition(window, x + (width - ownWidth - left - right) / 2 + left, y + Math.Max(0, height - ownHeight - top - bottom) / 2 + top);
    }

    public static string Clipboard
    {
        get
        {
            nint text = SDL_GetClipboardText();
            string copy = Marshal.PtrToStringUTF8(text) ?? "";
            SDL_free(text);
            return copy;
        }
        set => SDL_SetClipboardText(value);
    }

    /// <summary>Text comes from now on, and the input method shows its candidates beside this area of the window, in points.</summary>
    public static void BeginText(Rect area)
    {
        int* numbers = stackalloc int[4] { (int)area.Min.X, (int)area.Min.Y, (int)area.Size.X, (int)area.Size.Y };
        SDL_SetTextInputRect(numbers);
        SDL_StartTextInput();
    }

    /// <summary>Ends text input, so that a Japanese input method does not take keys for letters.</summary>
    public static void EndText() => SDL_StopTextInput();

    /// <summary>The small picture of a window in bars and lists.</summary>
    public static void SetIcon(nint window, Picture picture)
    {
        const uint rgba = 0x16762004;
        fixed (byte* pixels = picture.Pixels)
        {
            nint surface = SDL_CreateRGBSurfaceWithFormatFrom(pixels, picture.Width, picture.Height, 32, picture.Width * 4, rgba);
            if (surface == 0) return;
            SDL_SetWindowIcon(window, surface);
            SDL_FreeSurface(surface);
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int OnEvent(void* data, byte* e)
    {
        if (Came is not { } came) return 1;
        int At(int offset) => *(int*)(e + offset);
        var type = (EventType)At(0);
        switch (type)
        {
            case EventType.Quit: came(new(type)); break;
            case EventType.Window: came(new(type, e[12])); break;
            case EventType.KeyDown or EventType.KeyUp: came(new(type, At(16), At(20))); break;
            case EventType.TextEditing or EventType.TextInput: came(new(type, Text: Marshal.PtrToStringUTF8((nint)(e + 12)) ?? "")); break;
            case EventType.MouseMotion: came(new(type, At(20), At(24))); break;
            case EventType.MouseDown or EventType.MouseUp when e[16] == 1: came(new(type, At(20), At(24))); break;
            case EventType.MouseWheel: came(new(type, Amount: *(float*)(e + 32))); break;
        }
        return 1;
    }

    static nint Find(string name, Assembly assembly, DllImportSearchPath? path) => name == Library ? NativeLibrary.Load(File, assembly, path) : 0;

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SDL_SetHint(string name, string value);
    [LibraryImport(Library)]
    private static partial nint SDL_GetCurrentVideoDriver();
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SDL_ShowSimpleMessageBox(uint kind, string title, string text, nint window);
    [LibraryImport(Library)]
    private static partial void SDL_SetWindowMinimumSize(nint window, int width, int height);
    [LibraryImport(Library)]
    private static partial void SDL_RestoreWindow(nint window);
    [LibraryImport(Library)]
    private static partial void SDL_RaiseWindow(nint window);
    [LibraryImport(Library)]
    private static partial void SDL_AddEventWatch(delegate* unmanaged[Cdecl]<void*, byte*, int> filter, void* data);
    [LibraryImport(Library)]
    private static partial void SDL_DelEventWatch(delegate* unmanaged[Cdecl]<void*, byte*, int> filter, void* data);
    [LibraryImport(Library)]
    private static partial int SDL_GetDisplayUsableBounds(int display, int* area);
    [LibraryImport(Library)]
    private static partial void SDL_GetWindowSize(nint window, int* width, int* height);
    [LibraryImport(Library)]
    private static partial int SDL_GetWindowBordersSize(nint window, int* top, int* left, int* bottom, int* right);
    [LibraryImport(Library)]
    private static partial void SDL_SetWindowPosition(nint window, int x, int y);
    [LibraryImport(Library)]
    private static partial nint SDL_GetClipboardText();
    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SDL_SetClipboardText(string text);
    [LibraryImport(Library)]
    private static partial void SDL_free(nint memory);
    [LibraryImport(Library)]
    private static partial void SDL_SetTextInputRect(int* area);
    [LibraryImport(Library)]
    private static partial nint SDL_CreateRGBSurfaceWithFormatFrom(byte* pixels, int width, int height, int depth, int pitch, uint format);
    [LibraryImport(Library)]
    private static partial void SDL_SetWindowIcon(nint window, nint surface);
    [LibraryImport(Library)]
    private static partial void SDL_FreeSurface(nint surface);
    [LibraryImport(Library)]
    private static partial void SDL_StartTextInput();
    [LibraryImport(Library)]
    private static partial void SDL_StopTextInput();
}
