namespace Engine;

/// <summary>
/// What is drawn before what. A scope (the scene, or what lies below a <see cref="Group"/> or a <see cref="Sort"/>)
/// is ordered among itself: by Order, then as in the tree; behind that come the things with a <see cref="Sort"/>.
/// Drawing and touch both follow it.
/// </summary>
static class DrawOrder
{
    /// <summary>Set while a capture is drawn, which may hide and show things for itself.</summary>
    public static Eye? Eye { get; set; }

    /// <summary>Something drawn in a scope: one picture or text, or another scope as a whole.</summary>
    public readonly record struct Entry(Drawn? Drawn, GameObject? Scope, Sort? Sort)
    {
        public int Order => Sort?.Order ?? Drawn?.Order ?? 0;
    }

    /// <summary>Adds what an object shows and what lies below it, up to the next scopes, from back to front.</summary>
    public static void Gather(GameObject scope, List<Entry> into)
    {
        int start = into.Count;
        AddTree(scope, into);
        Arrange(into, start);
    }

    /// <summary>The same for the whole scene with what outlives it.</summary>
    public static void GatherRoots(List<Entry> into)
    {
        int start = into.Count;
        foreach (var root in Scenes.OwnRoots) Add(root, into);
        foreach (var root in Scenes.KeptRoots) Add(root, into);
        Arrange(into, start);
    }

    static void Add(GameObject o, List<Entry> into)
    {
        if (!(Eye?.Sees(o) ?? o.ActiveInHierarchy)) return;
        var group = o.Get<Group>();
        if (group is { Enabled: false }) return;
        var sort = o.Get<Sort>() is { Enabled: true } s ? s : null;
        if (group is null && sort is null) AddTree(o, into);
        else into.Add(new(null, o, sort));
    }

    static void AddTree(GameObject o, List<Entry> into)
    {
        foreach (var c in o.Parts) if (c is Drawn drawn && (Eye is null ? drawn.IsOn : drawn.Enabled)) into.Add(new(drawn, null, null));
        foreach (var child in o.Below) Add(child, into);
    }

    /// <summary>Nearly always in order already, so one pass; equal ones keep the order of the tree.</summary>
    static void Arrange(List<Entry> list, int start)
    {
        for (int i = start + 1; i < list.Count; i++)
        {
            var it = list[i];
            int at = i;
            for (; at > start && Compare(list[at - 1], it) > 0; at--) list[at] = list[at - 1];
            list[at] = it;
        }
    }

    static int Compare(in Entry a, in Entry b)
    {
        if (a.Sort is null || b.Sort is null) return a.Sort is null && b.Sort is null ? a.Order.CompareTo(b.Order) : a.Sort is null ? -1 : 1;
        if (a.Sort.Layer != b.Sort.Layer) return LayerOf(a.Sort).CompareTo(LayerOf(b.Sort));
        return a.Order != b.Order ? a.Order.CompareTo(b.Order) : GroundOf(b.Sort).CompareTo(GroundOf(a.Sort));
    }

    static int LayerOf(Sort sort)
    {
        for (int i = 0; i < Sort.Layers.Count; i++) if (Sort.Layers[i] == sort.Layer) return i;
        return -1;
    }

    static float GroundOf(Sort sort) => sort.Object.World.Y + sort.Foot;
}
