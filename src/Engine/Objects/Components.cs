/*
 * Keeps the lists from which each phase of a step calls its components. Add finds out which hooks
 * a type overrides and queues the component; the next Run sorts the queue into the phase lists, so
 * a hook can create components without disturbing the loop that called it. Destroyed ones stay
 * listed, where their own Run does nothing, until Sweep drops them.
 */
using System.Reflection;

namespace Engine;

enum Moment { Move, Start, Step, Late, Last }

[Flags]
enum Hooks { None = 0, Start = 1, Move = 2, Step = 4, Late = 8 }

/// <summary>All components that want steps, by their order, then by age. Nothing is allocated while none comes or goes.</summary>
static class Components
{
    /// <summary>From this order on a component's late step comes after the cameras: the save.</summary>
    const int LastOrder = 200;

    static readonly Dictionary<Type, Hooks> known = [];
    static readonly List<Component> starting = [], moving = [], stepping = [], late = [], fresh = [];
    static long born;
    static bool gone;

    public static void Add(Component c)
    {
        c.Age = ++born;
        c.Hooks = HooksOf(c.GetType());
        if (c.Hooks != Hooks.None) fresh.Add(c);
    }

    public static void Removed() => gone = true;

    public static void Run(Moment moment)
    {
        TakeIn();
        var list = moment switch { Moment.Move => moving, Moment.Start => starting, Moment.Step => stepping, _ => late };
        for (int i = 0; i < list.Count; i++)
        {
            var c = list[i];
            // Late and Last share one list: a component of order 200 is passed over in Late and
            // runs in Last, one of order 100 the other way round.
            if (moment is Moment.Late && c.Turn >= LastOrder || moment is Moment.Last && c.Turn < LastOrder) continue;
            c.Run(moment);
        }
        // A component that is still hidden has not started, so it stays listed until it shows.
        if (moment is Moment.Start && starting.Count > 0) starting.RemoveAll(static c => c.HasStarted);
    }

    public static void Sweep()
    {
        if (!gone) return;
        gone = false;
        foreach (var list in (List<Component>[])[starting, moving, stepping, late, fresh]) list.RemoveAll(static c => !c.IsAlive);
    }

    static void TakeIn()
    {
        if (fresh.Count == 0) return;
        foreach (var c in fresh)
        {
            if (!c.IsAlive) continue;
            if ((c.Hooks & Hooks.Start) != 0) Insert(starting, c);
            if ((c.Hooks & Hooks.Move) != 0) Insert(moving, c);
            if ((c.Hooks & Hooks.Step) != 0) Insert(stepping, c);
            if ((c.Hooks & Hooks.Late) != 0) Insert(late, c);
        }
        fresh.Clear();
    }

    static void Insert(List<Component> list, Component c)
    {
        // Searching from the end keeps equal orders by age: a new 0 among −100, 0, 0, 100 lands at
        // index 3.
        int at = list.Count;
        while (at > 0 && list[at - 1].Turn > c.Turn) at--;
        list.Insert(at, c);
    }

    static Hooks HooksOf(Type type)
    {
        if (known.TryGetValue(type, out var hooks)) return hooks;
        // A hook counts as overridden when the version found by reflection is declared below
        // Component.
        bool Has(string name) => type.GetMethod(name, BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType != typeof(Component);
        hooks = (Has("Start") ? Hooks.Start : 0) | (Has("MoveStep") ? Hooks.Move : 0)
            | (Has("Step") ? Hooks.Step : 0) | (Has("LateStep") ? Hooks.Late : 0);
        return known[type] = hooks;
    }
}
