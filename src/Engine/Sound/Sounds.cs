namespace Engine;

/// <summary>A piece of music or an effect by name.</summary>
public sealed class SoundClip
{
    internal SoundClip(string name) => Name = name;
    public string Name { get; }
}

/// <summary>One of the channels. It plays by the clock of steps, with or without a device.</summary>
public sealed class SoundSource
{
    public SoundClip? Clip { get; set; }
    public float Volume { get; set; } = 1;
    public bool Mute { get; set; }
    public bool Loop { get; set; }

    /// <summary>False while paused.</summary>
    public bool IsPlaying => throw new NotImplementedException();

    public void Play() => throw new NotImplementedException();
    public void Stop() => throw new NotImplementedException();
    public void Pause() => throw new NotImplementedException();

    /// <summary>Only what was paused.</summary>
    public void Resume() => throw new NotImplementedException();
}

public static partial class Content
{
    public static SoundClip? Sound(string name) => throw new NotImplementedException();
}
