namespace Engine.Synthesis;

/// <summary>Vowels and the milliseconds in which each becomes the next.</summary>
sealed record Vowels(string[] Spoken, double[] Times)
{
    /// <summary>Where the mouth resounds, in hertz.</summary>
    public static readonly IReadOnlyDictionary<string, double[]> Known = new Dictionary<string, double[]>
    {
        ["a"] = [850, 1300, 2800], ["i"] = [330, 2500, 3300], ["u"] = [380, 1300, 2500], ["e"] = [520, 2050, 2800], ["o"] = [500, 900, 2700]
    };

    public Curve Formant(int number) =>
        new([.. Spoken.SelectMany((vowel, i) => i == 0 ? new[] { Known[vowel][number] } : [Times[i - 1], Known[vowel][number]])]);
}

/// <summary>Turns the buzz of a throat into speech: three resonances that move with the vowels.</summary>
/// <param name="size">Above 1 for small heads.</param>
sealed class Mouth(Vowels vowels, double size)
{
    static readonly double[] Widths = [110, 140, 220], Levels = [0.8, 0.9, 0.5];

    readonly Curve[] formants = [vowels.Formant(0), vowels.Formant(1), vowels.Formant(2)];
    readonly Filter[] filters = new Filter[3];
    double before;

    public void Move(double time)
    {
        for (int i = 0; i < filters.Length; i++)
        {
            double hertz = formants[i].Glide(time) * size;
            filters[i].Become(Filter.Band(hertz, hertz / Widths[i]));
        }
    }

    public double Next(double sample)
    {
        // Lips let high tones out more easily.
        (sample, before) = (sample - 0.85 * before, sample);
        double sum = 0;
        for (int i = 0; i < filters.Length; i++) sum += filters[i].Next((float)sample) * Levels[i];
        return sum * 10;
    }
}
