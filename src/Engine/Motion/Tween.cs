namespace Engine;

/// <summary>
/// A change over time. It belongs to its object: it runs on while that is hidden and ends with it, without any
/// call. It starts by itself in the step after it was made, unless a sequence takes it in.
/// </summary>
public abstract class Tween : Wait
{
    static readonly List<Tween> all = [], made = [];

    readonly IPlaced owner;
    double begin = Clock.Now;
    double? held;
    float delay;
    int turns = 1, turn;
    bool swings, over, started, settled;
    Action? onStart, onEnd, always;

    private protected Tween(IPlaced owner)
    {
        this.owner = owner;
        all.Add(this);
        made.Add(this);
    }

    public override bool IsOver => over || !OwnerAlive;

    /// <summary>Sets the curve; the default is <see cref="Engine.Ease.OutQuad"/>. A sequence has none of its own.</summary>
    public virtual Tween Ease(Func<float, float> curve) => this;

    public Tween Delay(float seconds)
    {
        delay = seconds;
        return this;
    }

    /// <summary>Repeats the tween so many times, or for ever; every turn starts from the values of the first.</summary>
    public Tween Loop(int turns = -1)
    {
        this.turns = turns;
        return this;
    }

    /// <summary>There and back; each way counts as a turn, and on the way back no calls run.</summary>
    public Tween Swing(int turns = -1)
    {
        swings = true;
        return Loop(turns);
    }

    public Tween OnStart(Action call)
    {
        onStart += call;
        return this;
    }

    /// <summary>Adds a call for when the tween has played to its end.</summary>
    public Tween OnEnd(Action call)
    {
        onEnd += call;
        return this;
    }

    /// <summary>Adds a call for when the tween is over, played out or not; it runs inside the call that ends it.</summary>
    public Tween Finally(Action call)
    {
        always += call;
        return this;
    }

    /// <summary>Pauses the tween until <see cref="Play"/>.</summary>
    public Tween Hold()
    {
        held ??= Clock.Now;
        return this;
    }

    public Tween Play()
    {
        if (held is not { } since) return this;
        begin += Clock.Now - since;
        held = null;
        return this;
    }

    /// <summary>Puts the start values back, and plays again.</summary>
    public Tween Restart()
    {
        BackToStart();
        (begin, held, settled) = (Clock.Now, null, false);
        if (over && OwnerAlive)
        {
            over = false;
            if (!all.Contains(this)) all.Add(this);
        }
        return this;
    }

    /// <summary>Ends the tween and leaves its values as they are.</summary>
    public void Kill()
    {
        if (IsOver) return;
        over = true;
        Tell(always);
    }

    /// <summary>Ends it at its end values; an endless one at the end of its present turn.</summary>
    public void Complete(bool calls = false)
    {
        if (IsOver) return;
        int last = turns > 0 ? turns - 1 : turn;
        Go(swings && last % 2 == 1 ? 0 : Length, calls);
        if (over) return;
        over = true;
        if (calls) Tell(onEnd);
        Tell(always);
    }

    internal IPlaced Owner => owner;
    internal bool OwnerAlive => owner.Object is { IsAlive: true };
    internal abstract float Length { get; }
    internal float Total => turns < 0 ? float.PositiveInfinity : delay + Length * turns;

    /// <summary>The end value has been written, and is not written again.</summary>
    internal bool Settled => settled;

    internal static void AdvanceAll()
    {
        int count = all.Count;
        for (int i = 0; i < count; i++) all[i].Advance();
        all.RemoveAll(static t => t.IsOver);
    }

    /// <summary>End of the step: what takes no time shows its end value before the picture is drawn.</summary>
    internal static void Settle()
    {
        foreach (var t in made)
        {
            if (t is Sequence || t.over || t.held is not null || t.Total != 0 || !t.OwnerAlive) continue;
            t.Go(0, false);
            t.settled = true;
        }
        made.Clear();
    }

    internal static void EndAll(Func<GameObject, bool> of)
    {
        foreach (var t in all) if (t.OwnerAlive && of(t.owner.Object)) t.over = true;
    }

    internal static void Reset()
    {
        all.Clear();
        made.Clear();
    }

    /// <summary>Hands the tween to a sequence, which drives it from now on.</summary>
    internal void Adopt()
    {
        all.Remove(this);
        made.Remove(this);
    }

    /// <summary>Sets it to a time counted from its start; true when it is at its end.</summary>
    internal bool Drive(double time, bool calls)
    {
        double t = time - delay;
        if (t < -Clock.Grain) return false;
        if (!started)
        {
            started = true;
            if (calls) Tell(onStart);
            if (IsOver) return false;
        }
        bool last = turns > 0 && t >= Length * (double)turns - Clock.Grain;
        int now = last ? turns - 1 : Length <= 0 ? turn + 1 : (int)((t + Clock.Grain) / Length);
        if (now != turn)
        {
            if (!swings || turn % 2 == 0) Go(Length, calls);
            if (IsOver) return false;
            if (!swings) Rewind();
            turn = now;
        }
        float inside = last ? Length : Length <= 0 ? 0 : (float)Math.Clamp(t - (double)Length * now, 0, Length);
        bool homeward = swings && now % 2 == 1;
        Go(homeward ? Length - inside : inside, calls && !homeward);
        return last && !IsOver;
    }

    internal void BackToStart()
    {
        Rewind();
        (turn, started) = (0, false);
    }

    /// <summary>Ends the tween when its sequence has driven it to its end.</summary>
    internal void EndAsPart(bool calls)
    {
        if (calls) Tell(onEnd);
        Tell(always);
    }

    internal abstract void Go(float t, bool calls);

    /// <summary>Puts the tween's start values back.</summary>
    private protected abstract void Rewind();

    private protected void Tell(Action? call)
    {
        if (call is not null) Guard.Run(owner, call);
    }

    void Advance()
    {
        if (IsOver || held is not null || begin == Clock.Now) return;
        if (!Drive(Clock.Now - begin, true)) return;
        over = true;
        Tell(onEnd);
        Tell(always);
    }
}

/// <summary>
/// A tween of one value. It reads where it starts from when its turn first comes. If it cannot be set, its time still
/// runs on: somebody may wait for the end.
/// </summary>
sealed class Change<T>(IPlaced target, float length, Func<T> get, Action<T> set, Func<T, T> end, Func<T, T, float, T> mix) : Tween(target)
{
    Func<float, float> ease = Engine.Ease.OutQuad;
    bool read, failed;
    T from = default!, to = default!;

    internal override float Length => length;

    public override Tween Ease(Func<float, float> curve)
    {
        ease = curve;
        return this;
    }

    internal override void Go(float t, bool calls)
    {
        if (!OwnerAlive || Settled || failed) return;
        try
        {
            if (!read)
            {
                read = true;
                from = get();
                to = end(from);
            }
            set(length <= 0 || t >= length ? to : mix(from, to, ease(t / length)));
        }
        catch (Exception e)
        {
            failed = true;
            Log.Error(Owner, e);
        }
    }

    private protected override void Rewind()
    {
        if (read && OwnerAlive && !failed) set(from);
    }
}
