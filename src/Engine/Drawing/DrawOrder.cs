using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// What is drawn before what. A scope (the scene, or what lies below a <see cref="Group"/> or a <see cref="Sort"/>)
/// is ordered among itself: by Order, then as in the tree; over those lie the things with a <see cref="Sort"/>,
/// and over the world the interface. Drawing and touch both follow it.
/// </summary>
static class DrawOrder
{
    /// <summary>Set while a capture is drawn, which may hide and show things for itself.</summary>
    public static Eye? Eye { get; set; }

    /// <summary>Something drawn in a scope: one picture or text, or another scope as a whole.</summary>
    public readonly record struct Entry(Drawn? Drawn, GameObject? Scope, ulong Key, int Turn)
    {
        public static int Compare(Entry a, Entry b) => a.Key != b.Key ? a.Key.CompareTo(b.Key) : a.Turn.CompareTo(b.Turn);
    }

    enum Kind : ulong { Plain, Sorted, Canvas }

    /// <summary>Adds what an object shows and what lies below it, up to the next scopes, from back to front.</summary>
    /// <param name="onlyHits">What cannot take a touch may be left out.</param>
    public static void Gather(GameObject scope, List<Entry> into, bool onlyHits = false)
    {
        int start = into.Count;
        AddTree(scope, into, onlyHits, null);
        Arrange(into, start);
    }

    /// <summary>Gathers the whole scene, and the objects that outlive scenes.</summary>
    /// <param name="view">The part of the world that shows; null: all of it. A map has many more things than are in view.</param>
    public static void GatherRoots(List<Entry> into, bool onlyHits = false, Rect? view = null)
    {
        int start = into.Count;
        foreach (var root in Scenes.OwnRoots) Add(root, into, onlyHits, view);
        foreach (var root in Scenes.KeptRoots) Add(root, into, onlyHits, view);
        Arrange(into, start);
    }

    static void Add(GameObject o, List<Entry> into, bool onlyHits, Rect? view)
    {
        if (!(Eye?.Sees(o) ?? o.ActiveInHierarchy) || o.Group is { Enabled: false }) return;
        if (o.Sort is { Enabled: true } sort)
        {
            var drawn = o.OnlyDrawn;
            if (drawn is not null && !IsOn(drawn) || view is { } part && !MayShowIn(part, o, sort)) return;
            into.Add(new(drawn, drawn is null ? o : null, KeyOf(Kind.Sorted, sort.Order, sort.LayerNumber, o.World.Y + sort.Foot), into.Count));
        }
        else if (o.Group is { } group) into.Add(new(null, o, KeyOf(group.Canvas ? Kind.Canvas : Kind.Plain, 0), into.Count));
        else AddTree(o, into, onlyHits, view);
    }

    static bool MayShowIn(Rect view, GameObject o, Sort sort) =>
        o.OnlyDrawn?.IsIn(view) ?? (sort.Reach == 0 || view.Grow(sort.Reach).Contains(o.World));

    static void AddTree(GameObject o, List<Entry> into, bool onlyHits, Rect? view)
    {
        if (o.IsDrawn)
            foreach (var c in o.Parts)
                if (c is Drawn drawn && IsOn(drawn)) into.Add(new(drawn, null, KeyOf(Kind.Plain, drawn.Order), into.Count));
        foreach (var child in o.Below)
            if (onlyHits ? child.HasHits : child.HasDrawn) Add(child, into, onlyHits, view);
    }

    static bool IsOn(Drawn drawn) => Eye is null ? drawn.IsOn : drawn.Enabled;

    static void Arrange(List<Entry> list, int start)
    {
        var scope = CollectionsMarshal.AsSpan(list)[start..];
        for (int i = 1; i < scope.Length; i++)
        {
            if (scope[i].Key >= scope[i - 1].Key) continue;
            scope.Sort(Entry.Compare);
            return;
        }
    }

    /// <summary>One number that grows from back to front: kind, layer, order, and the ground line, the lower in front.</summary>
    static ulong KeyOf(Kind kind, int order, int layer = 0, float ground = 0)
    {
        const int most = 1 << 19;
        int bits = BitConverter.SingleToInt32Bits(-ground);
        uint rising = bits < 0 ? ~(uint)bits : (uint)bits | 1u << 31;
        return (ulong)kind << 62 | (ulong)layer << 52 | (ulong)(Math.Clamp(order, -most, most - 1) + most) << 32 | rising;
    }
}
