using Engine.Synthesis;

namespace Engine;

/// <summary>Adds up all voices. The game starts and steers them, another thread may read the sum.</summary>
/// <param name="live">Read by a speaker, which cannot wait for a sound that is not ready.</param>
sealed class Mixer(bool live) : StereoStream
{
    readonly Lock gate = new();
    readonly List<Voice> voices = [];
    readonly Limiter limiter = new(0.98f);

    public Voice Start(SoundClip clip, bool loop, float volume, double from = 0)
    {
        var voice = new Voice(clip, loop, clip.Open(loop, live, from), volume);
        lock (gate) voices.Add(voice);
        return voice;
    }

    public void EndAll()
    {
        lock (gate) voices.ForEach(v => v.End());
    }

    protected override void Work(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            for (int i = voices.Count - 1; i >= 0; i--)
                if (!voices[i].Add(stereo)) voices.RemoveAt(i);
        }
        limiter.Run(stereo);
    }
}

/// <summary>
/// One sound in the mixer. Whatever changes glides for a hundredth of a second; otherwise it would click. An end may take longer.
/// </summary>
sealed class Voice(SoundClip clip, bool loop, Track track, float volume)
{
    const int GlideFrames = Basics.Rate / 100;
    const float Glide = 1f / GlideFrames;

    /// <summary>An ambience goes on a little past its end, in case the next round is asked for.</summary>
    const int Patience = Basics.Rate / 4;

    readonly int round = loop ? 0 : (int)(clip.Length * Basics.Rate);
    long left = loop ? long.MaxValue : (long)(clip.Length * Basics.Rate) + (clip.Joins ? Patience : 0);
    float heard = volume;
    volatile float wanted = volume;
    volatile bool held, ended;
    volatile float endSeconds;
    float endGlide;

    public float Volume { set => wanted = value; }

    /// <summary>Pauses the voice; it goes on from where it was.</summary>
    public bool Held { set => held = value; }

    /// <param name="seconds">How long it takes to die away.</param>
    public void End(float seconds = 0)
    {
        endSeconds = seconds;
        ended = true;
        if (seconds == 0) track.Close();
    }

    /// <summary>Queues one more round right behind this one; false when it is too late for that.</summary>
    public bool Again()
    {
        if (!clip.Joins || ended || Interlocked.Read(ref left) <= GlideFrames) return false;
        Interlocked.Add(ref left, round);
        return true;
    }

    /// <summary>Adds the next block; false when the sound is over.</summary>
    public bool Add(Span<float> stereo)
    {
        bool silent = heard == 0 || !track.IsReady;
        if (left <= 0 || ended && silent)
        {
            track.Close();
            return false;
        }
        if (!track.IsReady || held && silent) return true;

        Span<float> own = stackalloc float[Basics.Block * 2];
        track.Read(own);
        float aim = ended || held || left <= GlideFrames ? 0 : wanted;
        if (ended && endGlide == 0) endGlide = MathF.Min(Glide, heard / (MathF.Max(endSeconds, 0.01f) * Basics.Rate));
        float down = ended ? endGlide : Glide;
        for (int i = 0; i < own.Length; i += 2)
        {
            heard = aim > heard ? MathF.Min(aim, heard + Glide) : MathF.Max(aim, heard - down);
            stereo[i] += own[i] * heard;
            stereo[i + 1] += own[i + 1] * heard;
        }
        Interlocked.Add(ref left, -Basics.Block);
        return true;
    }
}
