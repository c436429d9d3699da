/*
 * Plays parts, each a tween or a call with its own start, on one clock that the base class Tween
 * drives through Go. Put and Add keep the parts sorted by time, and both directions of play rely
 * on that order. Going on drives each part that has begun and marks it done at its end; going
 * back, as on the way home of a swing, drives tweens in reverse and makes no calls.
 */
namespace Engine;

/// <summary>Several tweens, pauses and calls on one line of time. It may be added to while it plays.</summary>
public sealed class Sequence(IPlaced owner) : Tween(owner)
{
    sealed class Part
    {
        public float At;
        public Tween? Tween;
        public Action? Call;
        public bool Done;
    }

    readonly List<Part> parts = [];     // by time, then in the order in which they were put in
    float length, last;
    float reached = -1;

    /// <summary>Adds a tween behind all that the sequence holds.</summary>
    public Sequence Append(Tween t) => Put(length, t);

    /// <summary>Adds a tween that begins together with the one added last.</summary>
    public Sequence Join(Tween t) => Put(last, t);

    public Sequence Insert(float at, Tween t) => Put(at, t);

    public Sequence Pause(float seconds)
    {
        // A Join after a pause begins with the pause: at length 2, Pause(1) lets Join start at 2
        // and Append at 3.
        last = length;
        length += seconds;
        return this;
    }

    public Sequence Call(Action call) => Call(length, call);

    public Sequence Call(float at, Action call)
    {
        Add(new() { At = at, Call = call });
        return this;
    }

    internal override float Length => length;

    internal override void Go(float t, bool calls)
    {
        if (t < reached) GoBack(t);
        else GoOn(t, calls);
        reached = t;
    }

    private protected override void Rewind()
    {
        // Last to first, so that where several tweens changed one value, the start value of the
        // earliest is what remains.
        for (int i = parts.Count - 1; i >= 0; i--)
        {
            parts[i].Tween?.BackToStart();
            parts[i].Done = false;
        }
        reached = -1;
    }

    void GoOn(float t, bool calls)
    {
        for (int i = 0; i < parts.Count && !IsOver; i++)
        {
            var part = parts[i];
            if (part.At - Clock.Grain > t) break;
            if (part.Done) continue;
            if (part.Call is { } call)
            {
                // Marked before it is told: the call may complete this sequence, which comes
                // through here again.
                part.Done = true;
                if (calls) Tell(call);
            }
            else if (part.Tween is { OwnerAlive: true } tween && tween.Drive(t - part.At, calls))
            {
                part.Done = true;
                tween.EndAsPart(calls);
            }
        }
    }

    void GoBack(float t)
    {
        for (int i = parts.Count - 1; i >= 0 && !IsOver; i--)
        {
            var part = parts[i];
            // Only tweens that had begun are driven, and not to before their start. They are open
            // again afterwards, while calls that lie before t stay done.
            if (part.Tween is { OwnerAlive: true } tween && reached > part.At) tween.Drive(Math.Max(0, t - part.At), false);
            part.Done = part.Tween is null && part.At < t;
        }
    }

    Sequence Put(float at, Tween t)
    {
        // Off the common list, or it would be advanced there as well.
        t.Adopt();
        Add(new() { At = at, Tween = t });
        // Total is read now, so delay and loops must be set before the tween is put in. An endless
        // one makes the length infinite.
        length = Math.Max(length, at + t.Total);
        return this;
    }

    void Add(Part part)
    {
        // Parts within a grain of the same time stay in the order in which they were added.
        int at = parts.FindIndex(p => p.At > part.At + Clock.Grain);
        parts.Insert(at < 0 ? parts.Count : at, part);
        last = part.At;
        length = Math.Max(length, part.At);
    }
}
