namespace Engine;

/// <summary>A member that a layout must fill, unless it is nullable.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class WiredAttribute : Attribute;

/// <summary>Something wrong in a layout.</summary>
public sealed record LayoutProblem(string File, int Line, string What)
{
    public override string ToString() => $"{File}, line {Line}: {What}";
}

/// <summary>
/// Builds objects from the XML files below content/layouts/. An element is a piece of the kit, another layout or a
/// component class, in this order; content/layouts/README.md shows how they are written.
/// </summary>
public static class Layout
{
    /// <summary>All layouts by name; scenes with their folder: "scenes/Title".</summary>
    public static IReadOnlyList<string> Names => LayoutFile.Names;

    /// <summary>Builds a layout for a look at it and answers what is wrong; nothing in it wakes.</summary>
    public static IReadOnlyList<LayoutProblem> Check(string name)
    {
        if (LayoutFile.Find(name) is not { } file) return [new(name, 0, "there is no such layout")];
        var root = new GameObject(name, null, asleep: true);
        var builder = new LayoutBuilder(file, root, strict: true);
        while (builder.BuildNext()) { }
        builder.Finish();
        root.Destroy();
        return builder.Problems;
    }

    internal static GameObject? Make(string name, GameObject? parent)
    {
        if (LayoutFile.Find(name) is not { } file)
        {
            Log.Warn($"no layout {name}");
            return null;
        }
        var root = new GameObject(name, parent, asleep: true);
        var builder = new LayoutBuilder(file, root);
        while (builder.BuildNext()) { }
        builder.Finish();
        Report(builder);
        root.Wake();
        return root;
    }

    /// <summary>Builds a scene below an object that still sleeps, one element after the other.</summary>
    internal static IEnumerator<float>? BuildScene(string name, GameObject root) =>
        LayoutFile.Find($"scenes/{name}") is { } file ? Pieces(new LayoutBuilder(file, root)) : null;

    static IEnumerator<float> Pieces(LayoutBuilder builder)
    {
        while (builder.BuildNext()) yield return builder.Progress;
        builder.Finish();
        Report(builder);
    }

    static void Report(LayoutBuilder builder)
    {
        foreach (var problem in builder.Problems) Log.Error(problem.ToString());
    }
}
