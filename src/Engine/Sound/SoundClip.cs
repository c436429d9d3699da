using Engine.Synthesis;

namespace Engine;

public static partial class Content
{
    static readonly Dictionary<string, SoundClip?> sounds = [];

    /// <summary>Finds a piece of music or an effect; the two share one space of names.</summary>
    public static SoundClip? Sound(string name)
    {
        if (sounds.TryGetValue(name, out var known)) return known;
        SoundClip? clip = SoundLibrary.Has(SoundLibrary.Effects, name) ? new EffectClip(name)
            : SoundLibrary.Has(SoundLibrary.Music, name) ? new MusicClip(name) : null;
        if (clip is null) Log.Warn($"no sound {name}");
        else Engine.Sound.Prepare(clip);
        return sounds[name] = clip;
    }
}

/// <summary>A piece of music or an effect, found by its name. It is worked out when it is first needed.</summary>
public abstract class SoundClip(string name)
{
    public string Name { get; } = name;

    /// <summary>Length in seconds; for a piece of music, until it repeats.</summary>
    public abstract float Length { get; }

    /// <summary>The clip is an ambience that loops without a gap.</summary>
    internal virtual bool Joins => false;

    /// <summary>Begins to synthesise the clip, so that it is ready when it is played.</summary>
    internal virtual void Prepare() { }

    /// <summary>Where a clip goes on, in seconds from its start, for somebody who has heard so many seconds of its loop.</summary>
    internal virtual double Entrance(double heard) => 0;

    /// <param name="live">Somebody listens now: whoever reads must never wait.</param>
    /// <param name="from">An <see cref="Entrance"/>.</param>
    internal abstract Track Open(bool loop, bool live, double from);

    /// <summary>Runs a synthesis; a mistake in its text is logged and silences this sound alone.</summary>
    private protected static T Try<T>(Func<T> make, T otherwise)
    {
        try
        {
            return make();
        }
        catch (SoundTextException mistake)
        {
            Log.Error(mistake.Message);
            return otherwise;
        }
    }
}

sealed class EffectClip(string name) : SoundClip(name)
{
    readonly Lazy<Effect> effect = new(() => Try(() => SoundLibrary.ReadEffect(name), new Effect()));
    Lazy<short[]>? samples;

    Lazy<short[]> Samples => samples ??= new(() => [.. effect.Value.Render().Select(s => (short)Math.Clamp(s * 32767, -32768, 32767))]);

    public override float Length => (float)effect.Value.Seconds;

    internal override bool Joins => effect.Value.Loops;

    internal override void Prepare() => _ = Samples.Value;

    internal override Track Open(bool loop, bool live, double from)
    {
        if (live && !Samples.IsValueCreated)
            Task.Run(Prepare);
        return new EffectTrack(Samples, live);
    }
}

sealed class MusicClip(string name) : SoundClip(name)
{
    static readonly Piece Nothing = Arranger.Arrange(Score.Phrase("", 0, new("M", Instruments.All["flute"]), "r1", 120));

    readonly Lazy<Piece> piece = new(() => Try(() => SoundLibrary.ReadMusic(name), Nothing));

    public override float Length => (float)piece.Value.End;

    /// <summary>The beginning of the part that was playing, for music does not start in the middle of a line.</summary>
    internal override double Entrance(double heard)
    {
        var (loop, end) = (piece.Value.Loop, piece.Value.End);
        double at = heard < end ? heard : loop + (heard - loop) % (end - loop);
        return piece.Value.Bars.Last(b => b.Number == 1 && b.Start <= at).Start;
    }

    internal override Track Open(bool loop, bool live, double from)
    {
        MusicStream Stream() => new(piece.Value, loop, from: from);
        return live ? new MusicAhead(Stream) : new MusicTrack(Stream());
    }
}
