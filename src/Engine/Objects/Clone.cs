/*
 * Copies an object with its whole subtree in passes. Copy builds sleeping twins of the objects and
 * components and notes each pair in a dictionary. SetUp then carries over property values and
 * wires, and uses the dictionary to turn references inside the template into references inside the
 * copy. Wake comes last, so that Awake and OnEnable find everything set. The dictionary compares
 * by reference and serves one call, while the property lists are cached by type across calls.
 */
using System.Reflection;

namespace Engine;

public sealed partial class GameObject
{
    static readonly Dictionary<Type, PropertyInfo[]> settable = [];

    /// <summary>
    /// A copy as active as its template. It takes what layout and code have set on the engine's components, and
    /// the wires of all; other fields start new. Wires to things inside lead into the copy.
    /// </summary>
    public GameObject Clone(GameObject? parent = null, string? name = null)
    {
        var twins = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = Copy(this, parent, twins);
        copy.Name = name ?? Name;
        // Runs only once the whole tree has its twins, as a component may refer to one that stands
        // later in it.
        foreach (var (from, to) in twins) if (from is Component a) SetUp(a, (Component)to, twins);
        copy.Wake();
        return copy;
    }

    static GameObject Copy(GameObject from, GameObject? parent, Dictionary<object, object> twins)
    {
        var to = new GameObject(from.Name, parent, asleep: true)
        {
            Tag = from.Tag, layer = from.layer, active = from.active,
            anchored = from.anchored, angle = from.angle, scale = from.scale,
            size = from.size, pivot = from.pivot, anchor = from.anchor, fits = from.fits,
        };
        twins[from] = to;
        // The new object sleeps, so Add neither wakes nor enables the component yet.
        foreach (var c in from.components) twins[c] = to.Add((Component)Activator.CreateInstance(c.GetType())!);
        foreach (var child in from.children) Copy(child, to, twins);
        return to;
    }

    static void SetUp(Component from, Component to, Dictionary<object, object> twins)
    {
        to.Enabled = from.Enabled;
        foreach (var p in SettableOf(from.GetType())) p.SetValue(to, Twin(p.GetValue(from)));
        // Wires are applied after the properties, and recorded anew so that the copy can itself be
        // cloned with them.
        foreach (var (member, value) in from.Wires ?? [])
        {
            var own = Twin(value);
            (to.Wires ??= []).Add(new(member, own));
            LayoutTypes.Set(member, to, own);
        }

        // A reference to a child of the template becomes one to the copy's child; an object
        // outside has no twin, so that reference stays as it is.
        object? Twin(object? value) => value switch
        {
            null => null,
            GameObject or Component => twins.GetValueOrDefault(value, value),
            System.Collections.IList list and not Array => TwinList(list),
            Array array => TwinArray(array),
            _ => value,
        };

        object TwinList(System.Collections.IList list)
        {
            var copy = (System.Collections.IList)Activator.CreateInstance(list.GetType())!;
            foreach (var it in list) copy.Add(Twin(it));
            return copy;
        }

        object TwinArray(Array array)
        {
            var copy = Array.CreateInstance(array.GetType().GetElementType()!, array.Length);
            for (int i = 0; i < array.Length; i++) copy.SetValue(Twin(array.GetValue(i)), i);
            return copy;
        }
    }

    /// <summary>What the engine's own classes let one set; a game's class starts new.</summary>
    static PropertyInfo[] SettableOf(Type type)
    {
        if (settable.TryGetValue(type, out var found)) return found;
        // Component's own properties are left out: SetUp copies Enabled itself, and setting Active
        // would switch the object.
        return settable[type] =
        [
            .. type.GetProperties(BindingFlags.Instance | BindingFlags.Public)
                .Where(p => p is { CanRead: true, SetMethod.IsPublic: true } && p.GetIndexParameters().Length == 0
                    && p.DeclaringType!.Assembly == typeof(Component).Assembly && p.DeclaringType != typeof(Component)),
        ];
    }
}
