using System.Reflection;

namespace Engine;

/// <summary>Classes by the names that layouts use, from the engine and all assemblies that build on it.</summary>
static class LayoutTypes
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Assembly engine = typeof(Layout).Assembly;
    static readonly Dictionary<Type, MemberInfo[]> duties = [];
    static readonly Dictionary<(Type, string), MemberInfo?> members = [], fields = [];
    static Dictionary<string, Type>? types;

    static LayoutTypes() => AppDomain.CurrentDomain.AssemblyLoad += (_, e) =>
    {
        if (BuildsOnEngine(e.LoadedAssembly)) types = null;
    };

    /// <summary>A component class, or a plain one that can be an entry of a list.</summary>
    public static Type? Find(string name) => (types ??= Collect()).GetValueOrDefault(name);

    /// <summary>Collects the classes before the first layout needs them.</summary>
    public static void Prepare() => types ??= Collect();

    /// <summary>Whether elements of a type describe their parent instead of making an object.</summary>
    public static bool Describes(Type type) =>
        type.IsAssignableTo(typeof(Collider)) || type == typeof(Body) || type == typeof(Group) || type == typeof(Sort)
        || type == typeof(Clip) || type == typeof(Emitter);

    /// <summary>
    /// What an attribute of this name sets; letters may differ in case. A class of the game is open to layouts as a
    /// whole, with all that it inherits; of the engine's only what everyone may set.
    /// </summary>
    public static MemberInfo? Member(Type type, string name)
    {
        if (members.TryGetValue((type, name), out var found)) return found;
        return members[(type, name)] = Search(type, m => m.Name == name && Settable(m))
            ?? Search(type, m => m.Name.Equals(name, StringComparison.OrdinalIgnoreCase) && Settable(m));
    }

    /// <summary>The member that a wire of this name fills.</summary>
    public static MemberInfo? Field(Type type, string name)
    {
        if (fields.TryGetValue((type, name), out var found)) return found;
        return fields[(type, name)] = Search(type, m => m.Name == name && (Settable(m) || m.IsDefined(typeof(WiredAttribute))));
    }

    /// <summary>The list that takes entries of a kind.</summary>
    public static MemberInfo? ListOf(Type type, Type entry) => Search(type, m => Settable(m) && EntryOf(TypeOf(m)) == entry);

    /// <summary>Whether a member is publicly settable; a clone copies those without a wire.</summary>
    public static bool IsOpen(MemberInfo member) => member is PropertyInfo { SetMethod.IsPublic: true } && member.DeclaringType!.Assembly == engine;

    /// <summary>The members that a layout must fill: marked [Wired], and not nullable.</summary>
    public static MemberInfo[] Duties(Type type)
    {
        if (duties.TryGetValue(type, out var found)) return found;
        var nullability = new NullabilityInfoContext();
        return duties[type] = [.. Line(type).SelectMany(t => t.GetMembers(Own)).Where(m => m.IsDefined(typeof(WiredAttribute)) && !MayBeNull(m))];

        bool MayBeNull(MemberInfo m) =>
            (m is FieldInfo f ? nullability.Create(f) : nullability.Create((PropertyInfo)m)).WriteState is NullabilityState.Nullable;
    }

    /// <summary>Whether a type is an object, a component, or an interface of components.</summary>
    public static bool IsPlaced(Type type) => type.IsAssignableTo(typeof(IPlaced)) || type.IsInterface && EntryOf(type) is null;

    public static Type TypeOf(MemberInfo member) => member is FieldInfo f ? f.FieldType : ((PropertyInfo)member).PropertyType;

    public static void Set(MemberInfo member, object target, object? value)
    {
        if (member is FieldInfo f) f.SetValue(target, value);
        else ((PropertyInfo)member).SetValue(target, value);
    }

    /// <summary>The entries' type if this is a list that a layout can fill.</summary>
    public static Type? EntryOf(Type list)
    {
        if (list.IsArray) return list.GetElementType();
        if (!list.IsGenericType || list.GetGenericArguments() is not [var entry]) return null;
        return list.IsAssignableFrom(typeof(List<>).MakeGenericType(entry)) ? entry : null;
    }

    static bool Settable(MemberInfo m) => m.DeclaringType!.Assembly == engine
        ? m is PropertyInfo { SetMethod.IsPublic: true }
        : m is FieldInfo { IsInitOnly: false } or PropertyInfo { SetMethod: not null };

    static MemberInfo? Search(Type type, Func<MemberInfo, bool> fits)
    {
        foreach (var t in Line(type)) if (Array.Find(t.GetMembers(Own), m => m is FieldInfo or PropertyInfo && fits(m)) is { } found) return found;
        return null;
    }

    static IEnumerable<Type> Line(Type type)
    {
        for (var t = type; t is not null && t != typeof(object); t = t.BaseType) yield return t;
    }

    static bool BuildsOnEngine(Assembly assembly) => !assembly.IsDynamic && assembly.GetReferencedAssemblies().Any(a => a.Name == engine.GetName().Name);

    static Dictionary<string, Type> Collect()
    {
        var found = new Dictionary<string, Type>();
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (assembly != engine && !BuildsOnEngine(assembly)) continue;
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || type.IsGenericTypeDefinition || type.IsInterface || type.IsEnum || type.Name.Contains('<')) continue;
                if (!found.TryGetValue(type.Name, out var other) || Rank(type) > Rank(other)) found[type.Name] = type;
            }
        }
        return found;

        static int Rank(Type type) => (type.IsAssignableTo(typeof(Component)) ? 4 : 0) + (type.IsNested ? 0 : 2) + (type.Assembly == engine ? 1 : 0);
    }
}
