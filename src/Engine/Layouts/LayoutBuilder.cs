using System.Numerics;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Builds one layout, element by element in the order of the file, so that a large one can be spread over several
/// steps. What joins the objects is settled at the end, when all stand; then they may wake.
/// </summary>
sealed class LayoutBuilder
{
    /// <summary>The element name of an object that only holds others.</summary>
    const string Plain = "Panel";

    /// <summary>The nesting depth at which a layout must be containing itself.</summary>
    const int Deepest = 24;

    readonly record struct Job(XElement Element, LayoutPage Page, GameObject Parent, Scope? Above);

    readonly Stack<Job> jobs = new();
    readonly LayoutProblems problems = new();
    readonly LayoutWires wires;
    readonly LayoutFile file;
    GameObject? root;
    int built;

    /// <summary><paramref name="root"/> becomes the file's first element. Strict: a missing picture is a problem too.</summary>
    public LayoutBuilder(LayoutFile file, GameObject root, bool strict = false)
    {
        (this.file, this.root) = (file, root);
        wires = new(problems, strict);
        if (file.Broken is { } broken) problems.Add(broken);
        jobs.Push(new(file.Root, new(file, new Dictionary<string, string>(), 0), root, null));
    }

    public IReadOnlyList<LayoutProblem> Problems => problems.All;

    /// <summary>How much of the layout is built, 0 to 1.</summary>
    public float Progress => Math.Min(1, built / (float)file.Count);

    /// <summary>Builds the next element. False when all are built.</summary>
    public bool BuildNext()
    {
        if (!jobs.TryPop(out var job)) return false;
        if (job.Page.File == file) built++;
        problems.Try(job.Element, job.Page, () => Build(job));
        return true;
    }

    public void Finish() => wires.Join();

    void Build(Job job)
    {
        var (element, page, parent, above) = job;
        if (element.Attribute("if") is { } condition && page.Fill(condition.Value) is "" or "false") return;
        switch (element.Name.LocalName)
        {
            case "Slot":
                if (page.Slotted is { } written) Push(written, parent);
                break;
            case "Empty":
                string field = element.Attribute("field")?.Value ?? throw new FormatException("<Empty/> needs the field whose list it keeps a place in");
                wires.Want(field, null, above, element, page);
                break;
            default:
                BuildElement(job);
                break;
        }
    }

    /// <summary>
    /// An element that names a file is that file's first element, which may name a file in turn: all of them are one
    /// object. What the user says goes before what the file says.
    /// </summary>
    void BuildElement(Job job)
    {
        var layers = new List<(XElement Element, LayoutPage Page)> { (job.Element, job.Page) };
        var said = job.Page.Read(job.Element);
        while (NextFile(layers[^1].Element, layers[^1].Page) is { } next)
        {
            int depth = layers[^1].Page.Depth + 1;
            if (depth > Deepest) throw new FormatException($"<{next.Name}> contains itself");
            if (next.Broken is { } broken) problems.Add(broken);
            var page = new LayoutPage(next, said.Where(s => next.Asks.Contains(s.Name)).ToDictionary(s => s.Name, s => s.Text), depth);
            said = Merge(page.Read(next.Root), said.Where(s => !next.Asks.Contains(s.Name)));
            layers.Add((next.Root, page));
        }

        var (element, inner) = layers[^1];
        string name = element.Name.LocalName;
        var type = LayoutTypes.Find(name);
        if (type is null && name != Plain && (element != inner.File.Root || name != inner.File.Name)) throw new FormatException($"there is no <{name}>");
        if (type is not null && LayoutTypes.Describes(type)) BuildPart(job, type, said);
        else if (type?.IsAssignableTo(typeof(Component)) == false) wires.WantEntry(type, said, job.Above, job.Element, job.Page);
        else BuildObject(job, layers, type, said);
    }

    void BuildObject(Job job, List<(XElement Element, LayoutPage Page)> layers, Type? type, List<Said> said)
    {
        string called = Find(said, "name") ?? Find(said, "field")?.Split(' ')[0].TrimEnd('?') ?? "";
        var o = root ?? new GameObject(called == "" ? job.Element.Name.LocalName : called, job.Parent, asleep: true);
        root = null;
        foreach (var (element, page) in layers)
        {
            page.Named.TryAdd(o.Name, o);
            if (element == page.File.Root) page.Top = o;
        }

        if (type is not null) Add(type, o, job);
        foreach (string more in (Find(said, "with") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (LayoutTypes.Find(more) is { } also && also.IsAssignableTo(typeof(Component))) Add(also, o, job);
            else problems.Add(job.Element, job.Page, $"there is no component {more}");
        }
        foreach (var s in said) problems.Try(s.Where, s.Page, () => Apply(s, o, job));
        if (said.Find(s => s.Name == "box") is { Text: not null } box) problems.Try(box.Where, box.Page, () => Place(o, box.Text));

        // What the user wrote below goes into the file's slot, or behind its own elements where it has none.
        var scope = new Scope(o, job.Above);
        for (int i = 0; i < layers.Count; i++)
        {
            var written = new Written(layers[i].Element, layers[i].Page, scope);
            if (i + 1 < layers.Count && layers[i + 1].Page.File.HasSlot) layers[i + 1].Page.Slotted = written;
            else Push(written, o);
        }
    }

    /// <summary>Builds an element that makes no object of its own but describes its parent.</summary>
    void BuildPart(Job job, Type type, List<Said> said)
    {
        var o = job.Above?.Object ?? throw new FormatException($"<{type.Name}> describes the object above it, and there is none");
        var part = Add(type, o, job);
        if (part is Clip clip)
        {
            clip.Take(Timeline.Read(job.Element, (where, what) => problems.Add(where, job.Page, what)));
            said.RemoveAll(s => s.Name is "name" or "length" or "loop");
        }
        foreach (var s in said)
        {
            if (s.Name == "field") wires.Want(s.Text, part, job.Above, s.Where, s.Page);
            else if (s.Name != "if") problems.Try(s.Where, s.Page, () => wires.SetMember([part], s));
        }
    }

    void Apply(Said s, GameObject o, Job job)
    {
        switch (s.Name)
        {
            case "name" or "with" or "if" or "box": break;
            case "field": wires.Want(s.Text, o, job.Above, s.Where, s.Page); break;
            case "answers": wires.Answer(job.Page.Top!, o); break;
            case "at": o.Anchored = LayoutValues.Pair(s.Text); break;
            case "size": o.Size = LayoutValues.Size(s.Text, o.Parent); break;
            case "fits": o.Fits = LayoutValues.Flag(s.Text); break;
            case "anchor": o.Anchor = LayoutValues.Pair(s.Text); break;
            case "pivot": o.Pivot = LayoutValues.Pair(s.Text); break;
            case "scale": o.Scale = LayoutValues.Pair(s.Text); break;
            case "angle": o.Angle = LayoutValues.Number(s.Text); break;
            case "active": o.Active = LayoutValues.Flag(s.Text); break;
            case "tag": o.Tag = s.Text; break;
            case "layer": o.Layer = s.Text; break;
            default: wires.SetMember(o.Parts, s); break;
        }
    }

    /// <summary>"x,y" or "x,y,width,height" from the parent's upper left corner, y down, as drawings are measured.</summary>
    static void Place(GameObject o, string box)
    {
        var parts = box.Split(',');
        if (parts.Length is not (2 or 4)) throw new FormatException("a box is x,y or x,y,width,height");
        if (parts.Length == 4) o.Size = LayoutValues.Size($"{parts[2]},{parts[3]}", o.Parent);
        var (size, pivot) = o.Get<Drawn>()?.Frame ?? (o.Size, o.Pivot);
        var parent = o.Parent?.Size ?? Vector2.Zero;
        var corner = new Vector2(LayoutValues.Number(parts[0]), parent.Y - LayoutValues.Number(parts[1]));
        o.Anchored = corner + new Vector2(pivot.X, pivot.Y - 1) * size - o.Anchor * parent;
    }

    /// <summary>An object has one component of a kind, but may have several colliders.</summary>
    Component Add(Type type, GameObject o, Job job)
    {
        if (!type.IsAssignableTo(typeof(Collider)) && o.Parts.Find(p => p.GetType() == type) is { } there) return there;
        var component = o.Add((Component)Activator.CreateInstance(type, nonPublic: true)!);
        wires.Expect(component, job.Element, job.Page);
        return component;
    }

    void Push(Written written, GameObject parent)
    {
        foreach (var child in written.Below.Elements().Reverse()) jobs.Push(new(child, written.Page, parent, written.Above));
    }

    /// <summary>The file that an element stands for; a file's own first element stands for the class of that name.</summary>
    static LayoutFile? NextFile(XElement element, LayoutPage page)
    {
        string name = element.Name.LocalName;
        return element == page.File.Root && name == page.File.Name ? null : LayoutFile.Find(name);
    }

    static List<Said> Merge(List<Said> file, IEnumerable<Said> user)
    {
        foreach (var s in user)
        {
            int at = file.FindIndex(f => f.Name == s.Name);
            if (at < 0) file.Add(s);
            else file[at] = s.Name == "with" ? s with { Text = $"{file[at].Text} {s.Text}" } : s;
        }
        return file;
    }

    static string? Find(List<Said> said, string name) => said.Find(s => s.Name == name).Text;
}
