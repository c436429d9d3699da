namespace Engine;

/// <summary>
/// A scene is built in pieces while the old one goes on. Once built it waits to be allowed; the change comes at
/// the beginning of the following step: the old scene ends completely, then the new one wakes.
/// </summary>
public static class Scenes
{
    static readonly List<GameObject> own = [], kept = [];
    static SceneLoad? next;

    public static string Current { get; private set; } = "";

    /// <summary>How a scene is built: below the given object, piece by piece, answering how far it is (0 to 1).</summary>
    internal static Func<string, GameObject, IEnumerator<float>?> Builder { get; set; } = Layout.BuildScene;

    public static SceneLoad Load(string name)
    {
        next?.Drop("another scene was asked for");
        var root = new GameObject(name, null, asleep: true);
        next = new SceneLoad(name, root, Builder(name, root));
        return next;
    }

    /// <summary>Ends all tweens of the scene's own objects, without any call.</summary>
    public static void EndTweens() => Tween.EndAll(static o => !IsKept(o));

    /// <summary>The roots of the scene, then those that outlive it: covers and managers lie over everything.</summary>
    internal static IEnumerable<GameObject> Roots => [.. own, .. kept];

    internal static List<GameObject> OwnRoots => own;
    internal static List<GameObject> KeptRoots => kept;

    internal static List<GameObject> RootsWith(GameObject root) => kept.Contains(root) ? kept : own;

    internal static bool IsKept(GameObject o)
    {
        while (o.Parent is not null) o = o.Parent;
        return kept.Contains(o);
    }

    internal static void Adopt(GameObject root)
    {
        if (!own.Contains(root)) own.Add(root);
    }

    internal static void Keep(GameObject root)
    {
        own.Remove(root);
        if (!kept.Contains(root)) kept.Add(root);
    }

    internal static void Build() => next?.Advance();

    internal static void Change()
    {
        if (next is not { Progress: >= 0.9f, Allowed: true, IsOver: false } load) return;
        next = null;
        foreach (var root in own.ToArray()) root.Destroy();
        Current = load.Name;
        load.Enter();
    }

    internal static void Reset()
    {
        next = null;
        foreach (var root in own.Concat(kept).ToArray()) root.Destroy();
        own.Clear();
        kept.Clear();
        Current = "";
    }
}

/// <summary>A scene on its way. Whoever waits for it goes on when its root has had its Start.</summary>
public sealed class SceneLoad : Wait
{
    readonly GameObject root;
    readonly IEnumerator<float>? pieces;
    bool over;

    internal SceneLoad(string name, GameObject root, IEnumerator<float>? pieces)
    {
        Name = name;
        this.root = root;
        this.pieces = pieces;
        if (pieces is null) Drop($"there is no scene {name}");
    }

    internal string Name { get; }

    /// <summary>0 to 0.9 while the scene is built, 1 when it shows.</summary>
    public float Progress { get; private set; }

    /// <summary>The scene takes over only once this is true.</summary>
    public bool Allowed { get; set; }

    /// <summary>Why the scene could not be built; the old scene then goes on.</summary>
    public string? Error { get; private set; }

    public override bool IsOver => over;

    /// <summary>Builds the next part of a scene. Behind a cover, finishing the scene goes before a steady frame rate.</summary>
    internal void Advance()
    {
        if (over || Progress >= 0.9f) return;
        var watch = System.Diagnostics.Stopwatch.StartNew();
        try
        {
            do
            {
                if (pieces!.MoveNext()) Progress = Math.Min(0.89f, pieces.Current * 0.9f);
                else Progress = 0.9f;
            }
            while (Progress < 0.9f && (App.IsPlay || watch.ElapsedMilliseconds < (Allowed ? 50 : 6)));
        }
        catch (Exception e)
        {
            Log.Error(null, e);
            Drop(e.Message);
        }
    }

    internal void Enter()
    {
        root.Wake();
        Progress = 1;
        over = true;
    }

    internal void Drop(string why)
    {
        Error = why;
        over = true;
        Log.Warn($"scene {Name} does not load: {why}");
        root.Destroy();
    }
}
