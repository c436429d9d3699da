namespace Engine.Synthesis;

/// <summary>Keeps the sum below full scale: it looks one block ahead and turns down in time.</summary>
public sealed class Limiter(float ceiling = 0.89f)
{
    readonly float[] waiting = new float[Basics.Block * 2];
    float gain = 1, next = 1;

    /// <summary>The strongest gain reduction so far, as a factor.</summary>
    public float Lowest { get; private set; } = 1;

    /// <param name="stereo">One block; comes back one block late.</param>
    public void Run(Span<float> stereo)
    {
        float peak = 0;
        foreach (float sample in stereo)
            peak = MathF.Max(peak, MathF.Abs(sample));
        float wanted = peak > ceiling ? ceiling / peak : 1;
        // Down at once, up again within a fifth of a second.
        float after = MathF.Min(wanted, next + (1 - next) * 0.012f);
        float target = MathF.Min(next, after), step = (target - gain) / Basics.Block;
        for (int i = 0; i < stereo.Length; i += 2)
        {
            gain += step;
            (stereo[i], waiting[i]) = (waiting[i] * gain, stereo[i]);
            (stereo[i + 1], waiting[i + 1]) = (waiting[i + 1] * gain, stereo[i + 1]);
        }
        gain = target;
        next = after;
        Lowest = MathF.Min(Lowest, gain);
    }
}
