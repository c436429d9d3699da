using System.Reflection;

namespace Engine;

/// <summary>Small keyframe timelines that a layout gives an object: places, pictures, calls.</summary>
public sealed class Clip : Component
{
    static readonly List<Clip> playing = [];
    static readonly FieldInfo own = typeof(Clip).GetField(nameof(timelines), BindingFlags.Instance | BindingFlags.NonPublic)!;

    List<Timeline> timelines = [];
    Timeline? now;
    double time, called;                // where it stands, and up to where its calls have been made
    long since;                         // the step in which it began; it moves on in the next
    int turn;                           // grows with each start: a call of its own may begin another

    /// <summary>Playback speed; may change while the clip plays, and 0 freezes it.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>The clip plays whenever its object is shown.</summary>
    public bool Auto { get; set; }

    public bool IsPlaying { get; private set; }

    /// <summary>Plays a timeline from its start, or from a time on; the first timeline when none is named.</summary>
    public void Play(string? name = null, float from = 0)
    {
        if (!IsAlive || !Choose(name)) return;
        turn++;
        (time, called, since) = (from, from - 2 * Clock.Grain, Clock.Steps);
        now!.Show(Object, from);
        if (!IsOn) return;
        IsPlaying = true;
        if (!playing.Contains(this)) playing.Add(this);
    }

    /// <summary>Stops the clip and leaves its values as they are.</summary>
    public void Stop() => IsPlaying = false;

    public void ShowFirst() => Stand(0);

    /// <summary>Shows the clip's last frame, without the calls on the way there.</summary>
    public void ShowLast() => Stand(float.MaxValue);

    protected override void OnEnable()
    {
        if (Auto) Play();
    }

    protected override void OnDisable() => Stop();

    internal static void AdvanceAll()
    {
        int count = playing.Count;
        for (int i = 0; i < count; i++) if (playing[i].IsPlaying && playing[i].since < Clock.Steps) playing[i].Advance();
        playing.RemoveAll(static c => !c.IsPlaying);
    }

    internal static void Reset() => playing.Clear();

    /// <summary>Adds a timeline from a layout. Clones get all timelines.</summary>
    internal void Take(Timeline timeline)
    {
        timelines.Add(timeline);
        if (timelines.Count == 1) (Wires ??= []).Add(new(own, timelines));
    }

    bool Choose(string? name)
    {
        var found = name is null ? timelines.FirstOrDefault() : timelines.Find(t => t.Name == name);
        if (found is null) Log.Warn($"{Object.Path} has no clip {name}");
        now = found ?? now;
        return found is not null;
    }

    void Stand(float at)
    {
        Stop();
        if (IsAlive && (now is not null || Choose(null))) now!.Show(Object, at);
    }

    void Advance()
    {
        var (line, mine) = (now!, turn);
        time += Clock.Delta * Speed;
        while (line.Loops && time >= line.Length - Clock.Grain)
        {
            CallUpTo(line.Length, mine);
            if (turn != mine || !IsPlaying) return;
            (time, called) = (line.Length <= 0 ? 0 : time - line.Length, -1);
            if (line.Length <= 0) break;
        }
        line.Show(Object, (float)time);
        if (!line.Loops && time >= line.Length - Clock.Grain) IsPlaying = false;
        CallUpTo(time, mine);
    }

    void CallUpTo(double end, int mine)
    {
        double from = called;
        called = end + Clock.Grain;
        foreach (var call in now!.Calls)
        {
            if (call.At <= from || call.At > end + Clock.Grain) continue;
            call.Make(this);
            if (turn != mine || !IsAlive) return;
        }
    }
}
