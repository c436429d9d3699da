namespace Engine.Synthesis;

/// <summary>
/// What a score can ask for by name. Gain brings all instruments to the same loudness. Low and High say where
/// an instrument likes to play chords. Body is the colour that wood or brass adds to every note.
/// </summary>
public abstract record Instrument
{
    public double Gain { get; init; } = 1;
    public int Low { get; init; } = 55;
    public int High { get; init; } = 76;
    public (double Hertz, double Decibels)[] Body { get; init; } = [];

    /// <summary>A plucked or struck note may ring on after its written length.</summary>
    public bool Rings { get; init; }

    public abstract Tone Start(Strike strike);
}

/// <summary>How a note is asked for. Joined: it follows the one before without a new breath or bow.</summary>
public readonly record struct Strike(double Pitch, double Force, bool Joined, uint Seed);

/// <summary>One sounding note.</summary>
public abstract class Tone
{
    /// <summary>Adds the next samples; false when nothing is left to hear.</summary>
    public abstract bool Add(Span<float> left, Span<float> right);

    /// <summary>Ends the note: its release begins.</summary>
    public abstract void Release();
}

/// <summary>The short noise of a nail, a mallet or a key.</summary>
struct Knock(double hertz, double q, double level, float keep, uint seed)
{
    Filter colour = Filter.Band(hertz, q);
    Dice dice = new(seed);
    float level = (float)level;

    public void Add(Span<float> left, Span<float> right)
    {
        if (level <= 0.001f)
            return;
        for (int i = 0; i < left.Length; i++)
        {
            float sample = colour.Next(dice.Next()) * level;
            level *= keep;
            left[i] += sample;
            right[i] += sample;
        }
    }
}
