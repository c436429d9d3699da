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

    /// <param name="live">Somebody listens now: whoever reads must never wait.</param>
    internal abstract Track Open(bool loop, bool live);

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

    internal override Track Open(bool loop, bool live)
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

    internal override Track Open(bool loop, bool live) =>
        live ? new MusicAhead(() => new MusicStream(piece.Value, loop)) : new MusicTrack(new MusicStream(piece.Value, loop));
}
