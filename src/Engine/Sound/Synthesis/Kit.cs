namespace Engine.Synthesis;

/// <summary>The drums: each letter of a pattern is a sound of its own, written like any other effect.</summary>
public sealed record Kit : Instrument
{
    // The first letter of a drum's file is its letter in the patterns.
    readonly Lazy<Dictionary<char, Lazy<float[]>>> drums = new(() => SoundLibrary.Names(SoundLibrary.Drums)
        .ToDictionary(name => name[0], name => new Lazy<float[]>(() => SoundLibrary.ReadEffect(name, SoundLibrary.Drums).Render())));

    /// <summary>Starts a drum; the strike's pitch is the drum's letter.</summary>
    public override Tone Start(Strike strike)
    {
        var dice = new Dice(strike.Seed);
        float[] samples = drums.Value.TryGetValue((char)strike.Pitch, out var drum) ? drum.Value : [];
        return new DrumTone(samples, strike.Force, 1 + dice.Next() * 0.012);
    }
}

sealed class DrumTone(float[] samples, double force, double speed) : Tone
{
    double at;

    /// <summary>A drum rings out by itself.</summary>
    public override void Release() { }

    public override bool Add(Span<float> left, Span<float> right)
    {
        for (int i = 0; i < left.Length; i++)
        {
            int j = (int)at;
            if (j + 1 >= samples.Length)
                return false;
            float sample = (float)((samples[j] + (samples[j + 1] - samples[j]) * (at - j)) * force);
            left[i] += sample;
            right[i] += sample;
            at += speed;
        }
        return true;
    }
}
