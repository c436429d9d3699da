namespace Engine.Synthesis;

/// <summary>A hill in the spectrum that stays where it is whatever note is played: the mark of a body, a mouth, a tube.</summary>
public readonly record struct Formant(double Hertz, double Width, double Decibels);

/// <summary>
/// What overtones a sound has. Harmonics are levels in decibels from the first on; above the last one
/// they fall by Slope for each octave.
/// </summary>
public sealed record Spectrum(double[] Harmonics, double Slope, params Formant[] Formants)
{
    public double Level(int harmonic, double hertz)
    {
        int last = Harmonics.Length;
        double level = harmonic <= last
            ? Harmonics[harmonic - 1]
            : Harmonics[last - 1] + Slope * Math.Log2((double)harmonic / last);
        foreach (var f in Formants)
        {
            double away = (hertz - f.Hertz) / f.Width;
            level += f.Decibels / (1 + away * away);
        }
        return level;
    }
}

/// <summary>
/// One period of a spectrum as a table, made anew every few semitones, so that no overtone passes the top
/// of hearing and the formants stay in place.
/// </summary>
public sealed class Waves(Spectrum spectrum, double tilt = 0, bool scatter = false)
{
    public const int Size = 2048;
    const int Step = 3, Lowest = 12;
    const double Top = 15000;

    static readonly float[] Sine = [.. Enumerable.Range(0, Size).Select(i => (float)Math.Sin(2 * Math.PI * i / Size))];

    readonly float[]?[] zones = new float[44][];

    /// <summary>A table with one sample more than its size, so that the last one has a neighbour.</summary>
    public float[] At(double pitch)
    {
        int zone = Math.Clamp(((int)Math.Round(pitch) - Lowest) / Step, 0, zones.Length - 1);
        return zones[zone] ??= Make(Basics.Hertz(Lowest + zone * Step + 1));
    }

    float[] Make(double hertz)
    {
        var table = new float[Size + 1];
        var dice = new Dice(77);
        for (int n = 1; n * hertz < Top && n < Size / 4; n++)
        {
            float amount = (float)Basics.Gain(spectrum.Level(n, n * hertz) + tilt * Math.Min(3, Math.Log2(n)));
            int start = scatter ? (int)((dice.Next() + 1) * Size / 2) : 0;
            if (amount < 0.0002f)
                continue;
            for (int i = 0; i < Size; i++)
                table[i] += amount * Sine[(n * i + start) & (Size - 1)];
        }

        double power = 0;
        for (int i = 0; i < Size; i++)
            power += table[i] * table[i];
        float scale = (float)(0.25 / Math.Sqrt(power / Size + 1e-12));
        for (int i = 0; i < Size; i++)
            table[i] *= scale;
        table[Size] = table[0];
        return table;
    }
}
