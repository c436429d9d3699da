using System.Numerics;

namespace Engine;

/// <summary>
/// All that is looked up by name. What is not there is null, with one line in the log, and null does no harm.
/// Folders are searched in order: what the build made, what people wrote, what the player has downloaded.
/// </summary>
public static partial class Content
{
    static readonly List<string> roots = [];
    static readonly Dictionary<string, Sprite?> sprites = [];

    /// <summary>Sprites that nobody has asked for since <see cref="LetGo"/>: each lives only as long as somebody holds it.</summary>
    static readonly Dictionary<string, WeakReference<Sprite>> looseSprites = [];

    /// <summary>The folders that hold art/, layouts/, maps/, sound/, text/ and fonts/; the first that has a file wins.</summary>
    public static IReadOnlyList<string> Roots => roots;

    public static IPainter? Painter { get; set; }

    /// <summary>Raised when content has been added, as after a download.</summary>
    public static event Action? Grown;

    /// <summary>Adds a folder, or looks again at one whose files have changed: what was missing may be there now.</summary>
    public static void AddRoot(string folder, bool first = false)
    {
        if (!Directory.Exists(folder)) return;
        if (!roots.Contains(folder)) roots.Insert(first ? 0 : roots.Count, folder);
        ForgetMissing(sprites);
        ForgetMissing(sounds);
        Grown?.Invoke();
    }

    internal static void RemoveRoot(string folder) => roots.Remove(folder);

    /// <summary>Whether there is a file such as "art/title/title-sky.svg".</summary>
    public static bool Has(string path) => File(path) is not null;

    /// <summary>Finds content/ and what the build made of it beside the program, or above it in a working copy.</summary>
    public static void FindRoots()
    {
        if (HomeOf(AppContext.BaseDirectory) is not { } home)
        {
            Log.Error("no folder content/ beside or above the program");
            return;
        }
        AddRoot(Path.Combine(home, "artifacts", "content"));
        AddRoot(Path.Combine(home, "content"));
    }

    /// <summary>The nearest folder that holds content/. In a bundle of macOS the program lies in Contents/MacOS, and this is Contents/Resources.</summary>
    internal static string? HomeOf(string programFolder)
    {
        for (var folder = new DirectoryInfo(programFolder); folder is not null; folder = folder.Parent)
        {
            string home = folder.Name == "Contents" ? Path.Combine(folder.FullName, "Resources") : folder.FullName;
            if (Directory.Exists(Path.Combine(home, "content", "fonts"))) return home;
        }
        return null;
    }

    /// <summary>
    /// Over when all pictures that show have their pixels: what a loading cover waits for before it goes. Without a
    /// window, and in plays, at once.
    /// </summary>
    public static Wait Painted => new PaintedWait();

    /// <summary>One space of names for all kinds of pictures. One that need not exist is not missed in the log.</summary>
    public static Sprite? Sprite(string name, bool isOptional = false)
    {
        if (sprites.TryGetValue(name, out var known)) return known;
        if (looseSprites.Remove(name, out var loose) && loose.TryGetTarget(out var held)) return sprites[name] = held;
        if (Painter is { } painter && Has(painter, name))
            return sprites[name] = new(name, new(() => Measure(painter, name)), (scale, pixels) => painter.Paint(name, scale, pixels));
        if (!isOptional && name != "") Log.Warn($"no picture {name}");
        return sprites[name] = null;
    }

    /// <summary>A picture of which a mistake keeps the painter from knowing anything is missing, and the log says why.</summary>
    static bool Has(IPainter painter, string name)
    {
        try
        {
            return painter.Has(name);
        }
        catch (Exception e)
        {
            Log.Error($"picture {name}: {e}");
            return false;
        }
    }

    /// <summary>A mistake in a drawing is logged, and only this picture stays empty.</summary>
    static PictureInfo Measure(IPainter painter, string name)
    {
        try
        {
            return painter.Find(name)!.Value;
        }
        catch (Exception e)
        {
            Log.Error($"picture {name}: {e}");
            return new(Vector2.One, new(0.5f));
        }
    }

    /// <summary>
    /// Lets the collector have the sprites that nobody holds and that have no pixels; one that is asked for again is made anew.
    /// For moments when the player leaves a place.
    /// </summary>
    public static void LetGo()
    {
        foreach (var (name, loose) in looseSprites) if (!loose.TryGetTarget(out _)) looseSprites.Remove(name);
        foreach (var (name, sprite) in sprites)
        {
            if (sprite is null || sprite.Prints.Exists(static print => !print.IsGone)) continue;
            looseSprites[name] = new(sprite);
            sprites.Remove(name);
        }
        Painter?.LetGo();
    }

    /// <summary>A text below text/, named without its ending: "TEXT/itemData".</summary>
    public static string? Text(string path)
    {
        string? file = File($"text/{path}.txt") ?? File($"text/{path}.tsv") ?? File($"text/{path}");
        if (file is null)
        {
            Log.Warn($"no text {path}");
            return null;
        }
        return System.IO.File.ReadAllText(file);
    }

    /// <summary>Names of all files in a folder such as "text/TEXT" or "sound/se", without their endings, sorted.</summary>
    public static IReadOnlyList<string> Names(string folder) =>
    [
        .. roots.Select(root => Path.Combine(root, folder)).Where(Directory.Exists)
            .SelectMany(Directory.EnumerateFiles).Select(f => Kana.Join(Path.GetFileNameWithoutExtension(f))).Distinct().Order(StringComparer.Ordinal),
    ];

    /// <summary>Makes an object from a layout, named after it.</summary>
    public static GameObject? Make(string layout, GameObject? parent = null) => Layout.Make(layout, parent);

    static void ForgetMissing<T>(Dictionary<string, T?> known) where T : class
    {
        foreach (string name in known.Where(pair => pair.Value is null).Select(pair => pair.Key).ToArray()) known.Remove(name);
    }

    /// <summary>The full path of a file of the content, from the first folder that has it.</summary>
    internal static string? File(string path)
    {
        foreach (var root in roots)
        {
            string file = Path.Combine(root, path);
            if (System.IO.File.Exists(file)) return file;
        }
        return null;
    }
}
