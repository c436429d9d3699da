namespace Engine;

/// <summary>A thing in the game: a place in the tree, and the components that make something of it.</summary>
public sealed partial class GameObject : IPlaced
{
    readonly List<GameObject> children = [];
    readonly List<Component> components = [];
    bool active = true;
    bool shown;                         // active, as are all above it
    bool asleep;                        // still being built: its components have not woken
    string? layer;

    /// <summary>Makes an object. Below a destroyed parent it never shows: a late answer may still build a row for a window that is gone.</summary>
    public GameObject(string name = "", GameObject? parent = null) : this(name, parent, false) { }

    /// <summary>Makes a sleeping object, for a layout or a clone, whose components wake together once all is wired.</summary>
    internal GameObject(string name, GameObject? parent, bool asleep)
    {
        Name = name;
        Parent = parent;
        this.asleep = asleep || Parent is { asleep: true };
        if (Parent is null) { if (!asleep) Scenes.Adopt(this); }
        else Parent.children.Add(this);
        shown = !this.asleep && (Parent?.shown ?? true);
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";

    /// <summary>The layer that decides which cameras show the object and what it touches. Unset: the parent's.</summary>
    public string Layer
    {
        get => layer ?? Parent?.Layer ?? "";
        set
        {
            layer = value;
            MarkMoved();        // it may touch others now
        }
    }

    public bool IsAlive { get; private set; } = true;
    public GameObject? Parent { get; private set; }

    /// <summary>A copy of the list of children, so that the tree may change during a loop.</summary>
    public IReadOnlyList<GameObject> Children => [.. children];

    public bool ActiveInHierarchy => shown;

    public bool Active
    {
        get => active;
        set
        {
            if (active == value || !IsAlive) return;
            active = value;
            UpdateShown();
        }
    }

    /// <summary>The object's place among its siblings.</summary>
    public int Index
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (!IsAlive) return;
            var siblings = Siblings;
            if (!siblings.Remove(this)) return;
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
        }
    }

    /// <summary>Names from the top of the tree down to here, for logs and plays.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    GameObject IPlaced.Object => this;

    internal List<GameObject> Below => children;
    internal List<Component> Parts => components;
    List<GameObject> Siblings => Parent?.children ?? Scenes.RootsWith(this);

    public void SetParent(GameObject? parent, bool keepWorld = false)
    {
        if (!IsAlive || parent == Parent || parent is { IsAlive: false }) return;
        for (var o = parent; o is not null; o = o.Parent) if (o == this) throw new InvalidOperationException($"{Path} cannot lie below itself");
        var (world, angle) = (World, WorldAngle);
        Siblings.Remove(this);
        Parent = parent;
        if (parent is null) Scenes.Adopt(this);
        else parent.children.Add(this);
        MarkMoved();
        if (HasHits) parent?.NoteHits();
        if (HasDrawn) parent?.NoteDrawn();
        if (keepWorld)
        {
            World = world;
            Angle = angle - (parent?.WorldAngle ?? 0);
        }
        UpdateShown();
    }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    internal Component Add(Component component)
    {
        component.Object = this;
        if (!IsAlive) return component;
        components.Add(component);
        Noted(component);
        if (asleep) return component;
        component.WakeUp();
        component.Sync();
        return component;
    }

    public T? Get<T>() where T : class
    {
        foreach (var c in components) if (c is T it) return it;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The nearest component of a type, here or further up.</summary>
    public T? Above<T>() where T : class
    {
        for (var o = this; o is not null; o = o.Parent) if (o.Get<T>() is { } it) return it;
        return null;
    }

    /// <summary>It belongs to the interface, which stands still when the camera moves.</summary>
    public bool IsOnCanvas => Get<Group>() is { Canvas: true } || Parent is { IsOnCanvas: true };

    /// <summary>All components of a type here and below, hidden ones too, in tree order.</summary>
    public IReadOnlyList<T> All<T>() where T : class
    {
        var found = new List<T>();
        Collect(this, found);
        return found;

        static void Collect(GameObject o, List<T> found)
        {
            foreach (var c in o.components) if (c is T it) found.Add(it);
            foreach (var child in o.children) Collect(child, found);
        }
    }

    /// <summary>Finds a descendant by its path of names: "Frame/Buttons/Ok".</summary>
    public GameObject? Find(string path)
    {
        GameObject? at = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            GameObject? next = null;
            foreach (var child in at.children)
            {
                if (!path.AsSpan(part).SequenceEqual(child.Name)) continue;
                next = child;
                break;
            }
            if (next is null) return null;
            at = next;
        }
        return at;
    }

    /// <summary>Lets the object and all below it outlive the scene.</summary>
    public void Keep()
    {
        if (!IsAlive) return;
        if (Parent is not null) SetParent(null, keepWorld: true);
        Scenes.Keep(this);
    }

    /// <summary>Ends it and all below it, at once. Calls that come later do nothing.</summary>
    public void Destroy()
    {
        if (!IsAlive) return;
        foreach (var child in Children) child.Destroy();
        IsAlive = shown = false;
        for (int i = components.Count - 1; i >= 0; i--) components[i].End();
        Siblings.Remove(this);
        Components.Removed();
    }

    /// <summary>The first component of this kind anywhere, hidden ones too.</summary>
    public static T? First<T>() where T : class
    {
        foreach (var root in Scenes.Roots) if (Search(root) is { } found) return found;
        return null;

        static T? Search(GameObject o)
        {
            if (o.Get<T>() is { } it) return it;
            foreach (var child in o.children) if (Search(child) is { } found) return found;
            return null;
        }
    }

    /// <summary>What is active and carries this tag, in tree order.</summary>
    public static IReadOnlyList<GameObject> Tagged(string tag)
    {
        var found = new List<GameObject>();
        foreach (var root in Scenes.Roots) Collect(root);
        return found;

        void Collect(GameObject o)
        {
            if (!o.shown) return;
            if (o.Tag == tag) found.Add(o);
            foreach (var child in o.children) Collect(child);
        }
    }

    /// <summary>All is built and wired: components wake from the top down, then those that show are enabled.</summary>
    internal void Wake()
    {
        if (!asleep || !IsAlive) return;
        if (Parent is null) Scenes.Adopt(this);
        Rouse(this);
        WakeParts(this);
        Sync(this);

        static void Rouse(GameObject o)
        {
            o.asleep = false;
            o.shown = o.active && (o.Parent?.shown ?? true);
            foreach (var child in o.children) Rouse(child);
        }

        static void WakeParts(GameObject o)
        {
            foreach (var c in o.components.ToArray()) c.WakeUp();
            foreach (var child in o.children.ToArray()) WakeParts(child);
        }

        static void Sync(GameObject o)
        {
            foreach (var c in o.components.ToArray()) c.Sync();
            foreach (var child in o.children.ToArray()) Sync(child);
        }
    }

    /// <summary>Tells everything below at once when it begins or stops to show.</summary>
    void UpdateShown()
    {
        bool now = IsAlive && !asleep && active && (Parent?.shown ?? true);
        if (now == shown) return;
        shown = now;
        foreach (var c in components.ToArray())
        {
            if (!now) c.StopRoutines();
            c.Sync();
        }
        foreach (var child in children.ToArray()) child.UpdateShown();
    }
}
