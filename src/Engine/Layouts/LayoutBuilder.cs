using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Builds one layout, element by element in the order of the file, so that a large one can be spread over several
/// steps. Wires and names are settled at the end, when all stands; then the objects may wake.
/// </summary>
sealed class LayoutBuilder
{
    /// <summary>An object that only holds others.</summary>
    const string Plain = "Panel";

    /// <summary>One use of a file: what its braces stand for, its objects by name, and what its user wrote below.</summary>
    sealed record Page(LayoutFile File, IReadOnlyDictionary<string, string> Values)
    {
        public Dictionary<string, GameObject> Named { get; } = [];
        public Content? Slotted { get; set; }

        /// <summary>The object that the file's first element has become.</summary>
        public GameObject? Top { get; set; }
    }

    /// <summary>Elements below one element, and the objects that they see above them: as written, not as they come to lie.</summary>
    sealed record Content(XElement Of, Page Page, Scope? Above);

    sealed record Scope(GameObject Object, Scope? Outer);

    readonly record struct Job(XElement Element, Page Page, GameObject Parent, Scope? Above);

    /// <summary>An attribute, or the text of an element as its attribute "text".</summary>
    readonly record struct Said(string Name, string Text, XObject Where, Page Page);

    /// <summary>A plain class, made when all objects stand: it may name some.</summary>
    sealed record Entry(Type Type, List<Said> Said);

    /// <summary>Something that wants to be in a field above; without a name, in a list of its kind.</summary>
    readonly record struct Wish(string? Field, object? Value, Scope? Above, XObject Where, Page Page);

    readonly Stack<Job> jobs = new();
    readonly List<Wish> wishes = [];
    readonly List<(Component On, MemberInfo Member, Said Said)> references = [];
    readonly List<(Component Component, XObject Where, Page Page)> made = [];
    readonly Dictionary<GameObject, GameObject> answers = [];       // which part of a piece stands for it in a field
    readonly HashSet<(object, MemberInfo)> filled = [];
    readonly List<LayoutProblem> problems = [];
    readonly LayoutFile file;
    readonly bool strict;
    GameObject? root;
    int built;

    /// <summary><paramref name="root"/> becomes the file's first element. Strict: a missing picture is a problem too.</summary>
    public LayoutBuilder(LayoutFile file, GameObject root, bool strict = false)
    {
        (this.file, this.root, this.strict) = (file, root, strict);
        if (file.Broken is { } broken) problems.Add(broken);
        jobs.Push(new(file.Root, new(file, new Dictionary<string, string>()), root, null));
    }

    public IReadOnlyList<LayoutProblem> Problems => problems;

    /// <summary>How much of the file stands, 0 to 1.</summary>
    public float Progress => Math.Min(1, built / (float)file.Count);

    /// <summary>False when all elements stand.</summary>
    public bool BuildNext()
    {
        if (!jobs.TryPop(out var job)) return false;
        if (job.Page.File == file) built++;
        Try(job.Element, job.Page, () => Build(job));
        return true;
    }

    /// <summary>Joins what belongs together and looks whether anything is missing.</summary>
    public void Finish()
    {
        foreach (var (on, member, said) in references)
            Try(said.Where, said.Page, () => Set(on, member, Value(said, LayoutTypes.TypeOf(member))));
        var lists = new Dictionary<(Component On, MemberInfo Member), List<object?>>();
        foreach (var wish in wishes) Try(wish.Where, wish.Page, () => Grant(wish, lists));
        foreach (var ((on, member), entries) in lists)
        {
            var type = LayoutTypes.TypeOf(member);
            Set(on, member, LayoutValues.List(entries, type, LayoutTypes.EntryOf(type)!));
        }
        foreach (var (component, where, page) in made)
            foreach (var member in LayoutTypes.Duties(component.GetType()))
                if (!filled.Contains((component, member))) Wrong(where, page, $"nothing fills {component.GetType().Name}.{member.Name}");
    }

    void Build(Job job)
    {
        var (element, page, parent, above) = job;
        if (element.Attribute("if") is { } condition && Fill(condition.Value, page) is "" or "false") return;
        switch (element.Name.LocalName)
        {
            case "Slot":
                if (page.Slotted is { } content) Push(content, parent);
                break;
            case "Empty":
                wishes.Add(new(element.Attribute("field")?.Value ?? throw new FormatException("<Empty/> needs the field whose list it keeps a place in"), null, above, element, page));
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
        var layers = new List<(XElement Element, Page Page)> { (job.Element, job.Page) };
        var said = Read(job.Element, job.Page);
        while (NextFile(layers[^1].Element, layers[^1].Page) is { } next)
        {
            if (layers.Count > 8) throw new FormatException($"<{next.Name}> contains itself");
            if (next.Broken is { } broken && !problems.Contains(broken)) problems.Add(broken);
            var page = new Page(next, said.Where(s => next.Asks.Contains(s.Name)).ToDictionary(s => s.Name, s => s.Text));
            said = Merge(Read(next.Root, page), said.Where(s => !next.Asks.Contains(s.Name)));
            layers.Add((next.Root, page));
        }

        var (element, inner) = layers[^1];
        string name = element.Name.LocalName;
        var type = LayoutTypes.Find(name);
        if (type is null && name != Plain && (element != inner.File.Root || name != inner.File.Name)) throw new FormatException($"there is no <{name}>");
        if (type is null || type.IsAssignableTo(typeof(Component)) && !LayoutTypes.Describes(type)) BuildObject(job, layers, type, said);
        else if (LayoutTypes.Describes(type)) BuildPart(job, type, said);
        else wishes.Add(new(Find(said, "field"), new Entry(type, said), job.Above, job.Element, job.Page));
    }

    void BuildObject(Job job, List<(XElement Element, Page Page)> layers, Type? type, List<Said> said)
    {
        string called = Find(said, "name") ?? Find(said, "field")?.Split(' ')[0].TrimEnd('?') ?? "";
        if (called == "") called = job.Element.Name.LocalName;
        var o = root ?? new GameObject(called, job.Parent, asleep: true);
        root = null;
        foreach (var (_, page) in layers) page.Named.TryAdd(o.Name, o);
        foreach (var (element, page) in layers) if (element == page.File.Root) page.Top = o;

        if (type is not null) Add(type, o, job);
        foreach (string more in (Find(said, "with") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (LayoutTypes.Find(more) is { } also && also.IsAssignableTo(typeof(Component))) Add(also, o, job);
            else Wrong(job.Element, job.Page, $"there is no component {more}");
        }
        foreach (var s in said) Try(s.Where, s.Page, () => Apply(s, o, job));
        if (said.Find(s => s.Name == "box") is { Text: not null } box) Try(box.Where, box.Page, () => Place(o, box.Text));

        // What the user wrote below goes into the file's slot, or behind its own elements where it has none.
        var scope = new Scope(o, job.Above);
        for (int i = 0; i < layers.Count; i++)
        {
            var content = new Content(layers[i].Element, layers[i].Page, scope);
            if (i + 1 < layers.Count && layers[i + 1].Page.File.HasSlot) layers[i + 1].Page.Slotted = content;
            else Push(content, o);
        }
    }

    /// <summary>What makes no object of its own but describes the one above.</summary>
    void BuildPart(Job job, Type type, List<Said> said)
    {
        var o = job.Above?.Object ?? throw new FormatException($"<{type.Name}> describes the object above it, and there is none");
        var part = type.IsAssignableTo(typeof(Collider)) ? null : o.Parts.Find(type.IsInstanceOfType);
        part ??= Add(type, o, job);
        if (Find(said, "field") is { } field) wishes.Add(new(field, part, job.Above, job.Element, job.Page));
        if (part is Clip clip)
        {
            clip.Take(Timeline.Read(job.Element, (where, what) => Wrong(where, job.Page, what)));
            said.RemoveAll(s => s.Name is "name" or "length" or "loop");
        }
        foreach (var s in said)
            if (s.Name is not ("field" or "if")) Try(s.Where, s.Page, () => SetMember([part], s));
    }

    void Apply(Said s, GameObject o, Job job)
    {
        switch (s.Name)
        {
            case "name" or "with" or "if" or "box": break;
            case "field":
                foreach (string field in s.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries)) wishes.Add(new(field, o, job.Above, s.Where, s.Page));
                break;
            case "answers": answers[job.Page.Top!] = o; break;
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
            default: SetMember(o.Parts, s); break;
        }
    }

    /// <summary>"x,y" or "x,y,width,height" from the parent's upper left corner, y down, as drawings are measured.</summary>
    static void Place(GameObject o, string box)
    {
        var parts = box.Split(',');
        if (parts.Length is not (2 or 4)) throw new FormatException("a box is x,y or x,y,width,height");
        if (parts.Length == 4) o.Size = LayoutValues.Size($"{parts[2]},{parts[3]}", o.Parent);
        var (size, pivot) = o.Get<Image>()?.Frame ?? (o.Size, o.Pivot);
        var parent = o.Parent?.Size ?? Vector2.Zero;
        o.Anchored = new Vector2(LayoutValues.Number(parts[0]) + pivot.X * size.X, parent.Y - LayoutValues.Number(parts[1]) - (1 - pivot.Y) * size.Y) - o.Anchor * parent;
    }

    void SetMember(List<Component> parts, Said s)
    {
        foreach (var part in parts)
        {
            if (LayoutTypes.Member(part.GetType(), s.Name) is not { } member) continue;
            var type = LayoutTypes.TypeOf(member);
            if (s.Text.StartsWith('#') && LayoutTypes.IsPlaced(type)) references.Add((part, member, s));
            else Set(part, member, Value(s, type));
            return;
        }
        throw new FormatException($"{(parts.Count == 0 ? "an object without components" : string.Join(" and ", parts.Select(p => p.GetType().Name)))} has no {s.Name}");
    }

    object? Value(Said s, Type type)
    {
        if (s.Text.StartsWith('#') && LayoutTypes.IsPlaced(type)) return Named(s, type);
        var value = LayoutValues.Read(s.Text, type);
        if (strict && value is null && type == typeof(Sprite) && s.Text != "" && Engine.Content.Painter is not null) Wrong(s.Where, s.Page, $"there is no picture {s.Text}");
        return value;
    }

    /// <summary>An entry of a list: a class with members to set, or a record.</summary>
    object Make(Entry wanted)
    {
        var (type, said) = wanted;
        var maker = type.GetConstructors().OrderBy(c => c.GetParameters().Length).FirstOrDefault() ?? throw new FormatException($"{type.Name} cannot be made");
        var left = said.Where(s => s.Name is not ("field" or "if")).ToList();
        var given = maker.GetParameters().Select(p =>
        {
            int at = left.FindIndex(s => s.Name.Equals(p.Name, StringComparison.OrdinalIgnoreCase));
            if (at < 0) return p.HasDefaultValue ? p.DefaultValue : throw new FormatException($"{type.Name} needs {p.Name}");
            var s = left[at];
            left.RemoveAt(at);
            return Value(s, p.ParameterType);
        }).ToArray();
        var entry = maker.Invoke(given);
        foreach (var s in left)
            Try(s.Where, s.Page, () =>
            {
                var member = LayoutTypes.Member(type, s.Name) ?? throw new FormatException($"{type.Name} has no {s.Name}");
                LayoutTypes.Set(member, entry, Value(s, LayoutTypes.TypeOf(member)));
            });
        return entry;
    }

    /// <summary>Puts it into the field of the nearest component above that has one for it.</summary>
    void Grant(Wish wish, Dictionary<(Component, MemberInfo), List<object?>> lists)
    {
        var given = wish.Value is Entry it ? Make(it) : wish.Value;
        string? misfit = null;
        bool optional = wish.Field?.EndsWith('?') == true;
        string? field = wish.Field?.TrimEnd('?');
        for (var scope = wish.Above; scope is not null; scope = scope.Outer)
        {
            foreach (var component in scope.Object.Parts)
            {
                var member = field is not null ? LayoutTypes.Field(component.GetType(), field) : LayoutTypes.ListOf(component.GetType(), given!.GetType());
                if (member is null) continue;
                var type = LayoutTypes.TypeOf(member);
                var entry = LayoutTypes.EntryOf(type);
                if (!Fits(given, entry ?? type, out var value))
                {
                    misfit ??= $"{component.GetType().Name}.{member.Name} wants a {(entry ?? type).Name}";
                    continue;
                }
                if (entry is null) Set(component, member, value);
                else if (lists.TryGetValue((component, member), out var list)) list.Add(value);
                else lists[(component, member)] = [value];
                return;
            }
        }
        if (!optional) throw new FormatException(misfit ?? $"no component above has a field {field ?? $"for a list of {given!.GetType().Name}"}");
    }

    object? Named(Said said, Type type)
    {
        if (!said.Page.Named.TryGetValue(said.Text[1..], out var o)) throw new FormatException($"nothing here is named {said.Text[1..]}");
        return Fits(o, type, out var value) ? value : throw new FormatException($"{o.Name} has no {type.Name}");
    }

    /// <summary>An object stands for itself or for a component of it, else for the first below.</summary>
    bool Fits(object? it, Type type, out object? value)
    {
        value = it is null || type.IsInstanceOfType(it) ? it : it switch
        {
            GameObject o => (answers.TryGetValue(o, out var part) ? Search(part) : null) ?? Search(o),
            Component c when type == typeof(GameObject) => c.Object,
            _ => null,
        };
        return value is not null || it is null;

        object? Search(GameObject o)
        {
            if (o.Parts.Find(type.IsInstanceOfType) is { } part) return part;
            foreach (var child in o.Below) if (Search(child) is { } found) return found;
            return null;
        }
    }

    Component Add(Type type, GameObject o, Job job)
    {
        if (!type.IsAssignableTo(typeof(Collider)) && o.Parts.Find(p => p.GetType() == type) is { } there) return there;
        var component = o.Add((Component)Activator.CreateInstance(type, nonPublic: true)!);
        made.Add((component, job.Element, job.Page));
        return component;
    }

    void Set(Component on, MemberInfo member, object? value)
    {
        LayoutTypes.Set(member, on, value);
        filled.Add((on, member));
        if (!LayoutTypes.IsOpen(member)) (on.Wires ??= []).Add(new(member, value));
    }

    void Push(Content content, GameObject parent)
    {
        foreach (var child in content.Of.Elements().Reverse()) jobs.Push(new(child, content.Page, parent, content.Above));
    }

    /// <summary>The file that an element stands for; a file's own first element stands for the class of that name.</summary>
    static LayoutFile? NextFile(XElement element, Page page)
    {
        string name = element.Name.LocalName;
        return element == page.File.Root && name == page.File.Name ? null : LayoutFile.Find(name);
    }

    static List<Said> Read(XElement element, Page page)
    {
        var said = element.Attributes().Select(a => new Said(a.Name.LocalName, Fill(a.Value, page), a, page)).ToList();
        var lines = string.Concat(element.Nodes().OfType<XText>().Select(t => t.Value)).Split('\n', StringSplitOptions.TrimEntries);
        string text = string.Join('\n', lines).Trim('\n');
        if (text != "") said.Add(new("text", Fill(text, page), element, page));
        return said;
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

    static string Fill(string text, Page page) => !text.Contains('{') ? text :
        LayoutFile.Placeholder().Replace(text, m => page.Values.GetValueOrDefault(m.Groups[1].Value) ?? m.Groups[2].Value);

    static string? Find(List<Said> said, string name)
    {
        foreach (var s in said) if (s.Name == name) return s.Text;
        return null;
    }

    void Try(XObject where, Page page, Action call)
    {
        try { call(); }
        catch (FormatException e) { Wrong(where, page, e.Message); }
        catch (TargetInvocationException e) { Wrong(where, page, e.InnerException!.ToString()); }
    }

    void Wrong(XObject where, Page page, string what) => problems.Add(new(page.File.Path, ((IXmlLineInfo)where).LineNumber, what));
}
