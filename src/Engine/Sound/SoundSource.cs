namespace Engine;

/// <summary>
/// A place from which one clip at a time is heard. What it says of itself follows the clock of steps, so it is
/// the same with a speaker, without one, and at any speed.
/// </summary>
public sealed class SoundSource
{
    /// <summary>Rain or surf that breaks off sounds like a fault.</summary>
    const float AmbienceEndSeconds = 0.4f;

    Voice? voice;
    bool started, endless;
    double begun;
    double? paused;

    /// <summary>The clip to play. Setting another one stops the one that plays.</summary>
    public SoundClip? Clip
    {
        get;
        set
        {
            if (field == value)
                return;
            Stop();
            field = value;
        }
    }

    /// <summary>Between 0 and 1.</summary>
    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            voice?.Volume = Loudness;
        }
    } = 1;

    public bool Mute
    {
        get;
        set
        {
            field = value;
            voice?.Volume = Loudness;
        }
    }

    /// <summary>Whether the clip repeats; a change counts from the next <see cref="Play"/> on.</summary>
    public bool Loop { get; set; }

    /// <summary>False while paused.</summary>
    public bool IsPlaying => started && paused is null && (endless || Clock.Now - begun < Clip!.Length - Clock.Grain);

    /// <summary>Seconds of the clip that have been heard, all rounds of a loop together.</summary>
    public double Heard => started ? (paused ?? Clock.Now) - begun : 0;

    float Loudness => Mute ? 0 : Volume;

    /// <summary>Plays the clip from the beginning.</summary>
    /// <param name="heard">What <see cref="Heard"/> said when this loop was stopped: music goes on with the part that was playing.</param>
    public void Play(double heard = 0)
    {
        if (Clip is null)
            return;
        double from = heard > 0 && Loop ? Clip.Entrance(heard) : 0;
        bool joins = started && paused is null && !endless && !Loop && !IsPlaying && voice?.Again() == true;
        if (!joins)
        {
            Stop();
            voice = Sound.Start(Clip, Loop, Loudness, from);
        }
        (started, endless, begun) = (true, Loop, Clock.Now - from);
    }

    /// <summary>Stops at once for whoever asks; a speaker may still hear the sound die away.</summary>
    public void Stop(float fadeSeconds = 0)
    {
        voice?.End(fadeSeconds == 0 && Clip!.Joins ? AmbienceEndSeconds : fadeSeconds);
        (voice, started, paused) = (null, false, null);
    }

    public void Pause()
    {
        if (!IsPlaying)
            return;
        paused = Clock.Now;
        voice?.Held = true;
    }

    /// <summary>Goes on where it was paused; otherwise nothing.</summary>
    public void Resume()
    {
        if (paused is not { } since)
            return;
        begun += Clock.Now - since;
        paused = null;
        voice?.Held = false;
    }
}
