using System.Reflection;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Fills the members of a layout's components. What needs other objects waits until all stand: fields that want
/// what lies below, "#name", and entries of lists.
/// </summary>
sealed class LayoutWires(LayoutProblems problems, bool strict)
{
    /// <summary>A plain class to be made, as an entry of a list.</summary>
    sealed record Entry(Type Type, List<Said> Said);

    /// <summary>A value that waits to be put into a field above; without a name, into a list of its kind.</summary>
    readonly record struct Wish(string? Field, object? Value, Scope? Above, XObject Where, LayoutPage Page);

    readonly List<Wish> wishes = [];
    readonly List<(Component On, MemberInfo Member, Said Said)> references = [];
    readonly List<(Component Component, XObject Where, LayoutPage Page)> made = [];
    readonly Dictionary<GameObject, GameObject> answers = [];
    readonly Dictionary<(Component On, MemberInfo Member), List<object?>> lists = [];
    readonly HashSet<(Component, MemberInfo)> filled = [];

    /// <summary>Notes a component, whose [Wired] members are checked when the layout is built.</summary>
    public void Expect(Component component, XObject where, LayoutPage page) => made.Add((component, where, page));

    /// <summary>Notes a value for the fields that are named, with spaces between. A name that ends with "?" need not exist.</summary>
    public void Want(string fields, object? value, Scope? above, XObject where, LayoutPage page)
    {
        foreach (string field in fields.Split(' ', StringSplitOptions.RemoveEmptyEntries)) wishes.Add(new(field, value, above, where, page));
    }

    public void WantEntry(Type type, List<Said> said, Scope? above, XObject where, LayoutPage page) =>
        wishes.Add(new(said.Find(s => s.Name == "field").Text, new Entry(type, said), above, where, page));

    /// <summary>This part stands for the whole piece when a field wants a component.</summary>
    public void Answer(GameObject whole, GameObject part) => answers[whole] = part;

    /// <summary>Sets the member that an attribute names, on the first component that has it.</summary>
    public void SetMember(List<Component> parts, Said said)
    {
        foreach (var part in parts)
        {
            if (LayoutTypes.Member(part.GetType(), said.Name) is not { } member) continue;
            var type = LayoutTypes.TypeOf(member);
            if (IsReference(said, type)) references.Add((part, member, said));
            else Set(part, member, Value(said, type));
            return;
        }
        string names = parts.Count == 0 ? "an object without components" : string.Join(" and ", parts.Select(p => p.GetType().Name));
        throw new FormatException($"{names} has no {said.Name}");
    }

    /// <summary>Once all objects are built: fills the wires, and reports those that are missing.</summary>
    public void Join()
    {
        foreach (var (on, member, said) in references)
            problems.Try(said.Where, said.Page, () => Set(on, member, Value(said, LayoutTypes.TypeOf(member))));
        foreach (var wish in wishes) problems.Try(wish.Where, wish.Page, () => Grant(wish));
        foreach (var ((on, member), entries) in lists)
        {
            var type = LayoutTypes.TypeOf(member);
            Set(on, member, LayoutValues.List(entries, type, LayoutTypes.EntryOf(type)!));
        }
        foreach (var (component, where, page) in made)
            foreach (var member in LayoutTypes.Duties(component.GetType()))
                if (!filled.Contains((component, member))) problems.Add(where, page, $"nothing fills {component.GetType().Name}.{member.Name}");
    }

    /// <summary>Puts a wish's value into the field of the nearest component above that has one for it.</summary>
    void Grant(Wish wish)
    {
        var given = wish.Value is Entry entry ? Make(entry) : wish.Value;
        string? field = wish.Field?.TrimEnd('?'), misfit = null;
        for (var scope = wish.Above; scope is not null; scope = scope.Outer)
        {
            foreach (var component in scope.Object.Parts)
            {
                var member = field is not null ? LayoutTypes.Field(component.GetType(), field) : LayoutTypes.ListOf(component.GetType(), given!.GetType());
                if (member is null) continue;
                var type = LayoutTypes.TypeOf(member);
                var one = LayoutTypes.EntryOf(type);
                if (Fits(given, one ?? type, out var value))
                {
                    if (one is null) Set(component, member, value);
                    else if (lists.TryGetValue((component, member), out var list)) list.Add(value);
                    else lists[(component, member)] = [value];
                    return;
                }
                misfit ??= $"{component.GetType().Name}.{member.Name} wants a {(one ?? type).Name}";
            }
        }
        if (wish.Field?.EndsWith('?') == true) return;
        throw new FormatException(misfit ?? $"no component above has a field {field ?? $"for a list of {given!.GetType().Name}"}");
    }

    /// <summary>Makes a list entry: a class with members to set, or a record.</summary>
    object Make(Entry wanted)
    {
        var (type, said) = wanted;
        var maker = type.GetConstructors().MinBy(c => c.GetParameters().Length) ?? throw new FormatException($"{type.Name} cannot be made");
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
        {
            var member = LayoutTypes.Member(type, s.Name) ?? throw new FormatException($"{type.Name} has no {s.Name}");
            LayoutTypes.Set(member, entry, Value(s, LayoutTypes.TypeOf(member)));
        }
        return entry;
    }

    object? Value(Said said, Type type)
    {
        if (IsReference(said, type))
        {
            if (!said.Page.Named.TryGetValue(said.Text[1..], out var o)) throw new FormatException($"nothing here is named {said.Text[1..]}");
            return Fits(o, type, out var part) ? part : throw new FormatException($"{o.Name} has no {type.Name}");
        }
        var value = LayoutValues.Read(said.Text, type);
        if (strict && value is null && type == typeof(Sprite) && said.Text != "" && Content.Painter is not null)
            problems.Add(said.Where, said.Page, $"there is no picture {said.Text}");
        return value;
    }

    static bool IsReference(Said said, Type type) => said.Text.StartsWith('#') && LayoutTypes.IsPlaced(type);

    /// <summary>Finds the value of a type that an object offers: itself, a component of it, or else the first such component below it.</summary>
    bool Fits(object? it, Type type, out object? value)
    {
        value = it is null || type.IsInstanceOfType(it) ? it : it switch
        {
            GameObject o => (answers.TryGetValue(o, out var part) ? Search(part, type) : null) ?? Search(o, type),
            Component c when type == typeof(GameObject) => c.Object,
            _ => null,
        };
        return value is not null || it is null;
    }

    static object? Search(GameObject o, Type type)
    {
        if (o.Parts.Find(type.IsInstanceOfType) is { } part) return part;
        foreach (var child in o.Below) if (Search(child, type) is { } found) return found;
        return null;
    }

    void Set(Component on, MemberInfo member, object? value)
    {
        LayoutTypes.Set(member, on, value);
        filled.Add((on, member));
        if (!LayoutTypes.IsOpen(member)) (on.Wires ??= []).Add(new(member, value));
    }
}
