namespace Engine;

/// <summary>An iterator that plays over many steps. Who waits for it goes on in a later step, however it ended.</summary>
public sealed class Routine : Wait
{
    static readonly List<Routine> all = [];

    readonly IEnumerator<Wait> parts;
    readonly Component owner;
    bool over, inside;
    long since;                         // the step in which it last moved on

    Routine(Component owner, IEnumerator<Wait> parts)
    {
        this.owner = owner;
        this.parts = parts;
    }

    public override bool IsOver => over;

    /// <summary>Ends the routine. Called from within, it still runs to its next wait.</summary>
    public void Stop()
    {
        if (over) return;
        over = true;
        if (!inside) parts.Dispose();
    }

    internal static Routine Begin(Component owner, IEnumerator<Wait> parts)
    {
        var routine = new Routine(owner, parts);
        if (!owner.IsAlive)
        {
            routine.over = true;
            return routine;
        }
        all.Add(routine);
        (owner.Routines ??= []).Add(routine);
        routine.Go();
        if (!owner.Object.ActiveInHierarchy) routine.Stop();
        return routine;
    }

    internal static void AdvanceAll()
    {
        int count = all.Count;
        for (int i = 0; i < count; i++) all[i].Advance();
        all.RemoveAll(static r =>
        {
            if (r.over) r.owner.Routines?.Remove(r);
            return r.over;
        });
    }

    internal static void Reset() => all.Clear();

    void Advance()
    {
        if (over || since == Clock.Steps) return;
        try
        {
            if (parts.Current is { IsOver: false }) return;
        }
        catch (Exception e)
        {
            Log.Error(owner, e);
            Stop();
            return;
        }
        Go();
    }

    void Go()
    {
        bool more = false;
        inside = true;
        try { more = parts.MoveNext(); }
        catch (Exception e) { Log.Error(owner, e); }
        inside = false;
        since = Clock.Steps;
        if (more && !over) return;
        over = true;
        parts.Dispose();
    }
}
