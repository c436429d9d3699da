using System.Reflection;

namespace Engine;

/// <summary>An object, or a component in its place: what can be moved, faded, turned.</summary>
public interface IPlaced
{
    GameObject Object { get; }
}

/// <summary>
/// What an object does. The hooks come in the order in which they stand here; <see cref="Awake"/> on hidden
/// objects too, <see cref="Start"/> once, in the first step in which the object is active.
/// </summary>
public abstract class Component : IPlaced
{
    bool enabled = true;
    bool told;                          // OnEnable has been called, OnDisable not yet
    bool awake, started;
    long since;                         // the step in which it became active; it moves on in the next
    internal long Age;
    internal Hooks Hooks;
    internal List<Routine>? Routines;
    internal List<Wire>? Wires;         // what a layout has set; a clone gets the same

    public GameObject Object { get; internal set; } = null!;

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value) return;
            enabled = value;
            Sync();
        }
    }

    /// <summary>The active switch of the component's object.</summary>
    public bool Active
    {
        get => Object.Active;
        set => Object.Active = value;
    }

    public bool IsAlive => Object is { IsAlive: true };

    /// <summary>The component is enabled, and its object shows.</summary>
    internal bool IsOn => told;

    internal int Turn => StepOrder;

    /// <summary>The order within a phase of the step: touch −200, managers −100, the scene root 100, the save 200.</summary>
    protected virtual int StepOrder => 0;

    protected virtual void Awake() { }
    protected virtual void OnEnable() { }
    protected virtual void Start() { }
    protected virtual void MoveStep() { }
    protected virtual void Step() { }
    protected virtual void LateStep() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }
    protected virtual void OnEnter(Collider other) { }
    protected virtual void OnExit(Collider other) { }

    /// <summary>Plays a routine up to its first wait now, and the rest in later steps, while the object is active.</summary>
    public Routine Run(IEnumerator<Wait> routine) => Routine.Begin(this, routine);

    /// <summary>Calls something after a time; after 0 s in the next step.</summary>
    public Tween After(float seconds, Action call) => new Sequence(this).Pause(seconds).Call(call);

    /// <summary>Registers the component with the engine, before its own <see cref="Awake"/> runs.</summary>
    internal virtual void Register() { }
    internal virtual void Unregister() { }

    internal void WakeUp()
    {
        if (awake || !IsAlive) return;
        awake = true;
        Register();
        Components.Add(this);
        Guarded(Hook.Awake);
    }

    /// <summary>Brings OnEnable and OnDisable in line with what is active now.</summary>
    internal void Sync()
    {
        bool on = awake && enabled && Object.ActiveInHierarchy;
        if (on == told) return;
        told = on;
        if (on)
        {
            since = Clock.Steps;
            Guarded(Hook.OnEnable);
        }
        else Guarded(Hook.OnDisable);
    }

    internal void End()
    {
        StopRoutines();
        if (told)
        {
            told = false;
            Guarded(Hook.OnDisable);
        }
        if (awake) Guarded(Hook.OnDestroy);
        Unregister();
    }

    internal void StopRoutines()
    {
        if (Routines is null) return;
        for (int i = Routines.Count - 1; i >= 0; i--) Routines[i].Stop();
        Routines.Clear();
    }

    internal void Enter(Collider other) => Guard.Run(this, () => OnEnter(other));
    internal void Exit(Collider other) => Guard.Run(this, () => OnExit(other));

    internal void Run(Moment moment)
    {
        if (!told || since >= Clock.Steps) return;
        if (moment is Moment.Start)
        {
            if (started) return;
            started = true;
            Guarded(Hook.Start);
        }
        else if (started || (Hooks & Hooks.Start) == 0)
        {
            Guarded(moment switch { Moment.Move => Hook.MoveStep, Moment.Step => Hook.Step, _ => Hook.LateStep });
        }
    }

    internal bool HasStarted => started;

    enum Hook { Awake, OnEnable, Start, MoveStep, Step, LateStep, OnDisable, OnDestroy }

    void Guarded(Hook hook)
    {
        try
        {
            switch (hook)
            {
                case Hook.Awake: Awake(); break;
                case Hook.OnEnable: OnEnable(); break;
                case Hook.Start: Start(); break;
                case Hook.MoveStep: MoveStep(); break;
                case Hook.Step: Step(); break;
                case Hook.LateStep: LateStep(); break;
                case Hook.OnDisable: OnDisable(); break;
                case Hook.OnDestroy: OnDestroy(); break;
            }
        }
        catch (Exception e) { Log.Error(this, e); }
    }
}

public static class ComponentExtensions
{
    /// <summary>Null when the thing is destroyed: <c>errorPop.Alive()?.Close()</c>.</summary>
    public static T? Alive<T>(this T? it) where T : class, IPlaced => it is { Object.IsAlive: true } ? it : null;
}

/// <summary>A member that a layout has set, so that a clone gets it too.</summary>
readonly record struct Wire(MemberInfo Member, object? Value);
