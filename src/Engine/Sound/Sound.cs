using Engine.Synthesis;

namespace Engine;

/// <summary>Where all sound goes: to the speaker, into a file, or nowhere. The game notices no difference.</summary>
public static class Sound
{
    static volatile Mixer? mixer;
    static Speaker? speaker;
    static WavFile? recording;
    static Task opening = Task.CompletedTask, preparing = Task.CompletedTask;

    /// <summary>
    /// Writes what would be heard to a WAV file instead, by the clock of steps: the same play gives the same file
    /// at any speed. Sounds that began before are not in it.
    /// </summary>
    public static void Record(string path)
    {
        Close();
        recording = new WavFile(path);
        mixer = new Mixer(live: false);
    }

    /// <summary>Looks for a speaker, without waiting for it. Where there is none, the game goes on in silence.</summary>
    internal static void Open()
    {
        if (mixer is not null) return;
        var heard = mixer = new Mixer(live: true);
        opening = Task.Run(() =>
        {
            speaker = Speaker.Open(heard);
            if (speaker is not null) return;
            mixer = null;
            heard.EndAll();
        });
    }

    internal static void Close()
    {
        opening.Wait();
        mixer?.EndAll();
        speaker?.Dispose();
        recording?.Dispose();
        (mixer, speaker, recording) = (null, null, null);
    }

    internal static void Reset() => mixer?.EndAll();

    /// <summary>Writes one step's sound to the recording, if there is one.</summary>
    internal static void Step()
    {
        if (recording is null) return;
        Span<float> step = stackalloc float[Basics.Rate / 60 * 2];
        mixer!.Read(step);
        recording.Write(step);
        if (Clock.Steps % 60 == 0) recording.Save();
    }

    /// <summary>Works effects out one after the other, in the order in which they were asked for, before they are played.</summary>
    internal static void Prepare(SoundClip clip)
    {
        if (mixer is null) return;
        preparing = preparing.ContinueWith(_ => clip.Prepare(), TaskScheduler.Default);
    }

    internal static Voice? Start(SoundClip clip, bool loop, float volume, double from) => mixer?.Start(clip, loop, volume, from);
}
