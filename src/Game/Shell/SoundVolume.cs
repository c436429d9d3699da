namespace Game.Shell;

/// <summary>How loud music or effects are. The player's sliders change it while it sounds.</summary>
public sealed class SoundVolume
{
    /// <summary>The player's own setting, 0 to 1, which is saved.</summary>
    public float vol { get; set; } = 1;
    public bool mute { get; set; }

    /// <summary>For a scene that wants silence for a while: 0 to 1, and never saved.</summary>
    public float gain { get; set; } = 1;

    internal float Level => vol * gain;
}
