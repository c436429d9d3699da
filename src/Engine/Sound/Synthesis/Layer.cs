namespace Engine.Synthesis;

/// <summary>One line of an effect: a simple source and what is done to it, sounding once or many times.</summary>
sealed record Layer(string Source, int Line)
{
    public static readonly string[] Sources = ["sine", "triangle", "saw", "square", "noise", "voice", "play"];

    /// <summary>Seconds until the layer begins, and between its repeats.</summary>
    public double At, Every;
    public int Times = 1;

    /// <summary>How much the repeats vary by chance, and by how much each is higher than the one before.</summary>
    public double Vary, Step;
    public Curve Pitch = new(440), Volume = new(1);
    public List<(Func<double, double, Filter> Kind, Curve Edge, bool Follows)> Filters = [];
    public double Sharpness = 0.9, Drive;
    public double[] Ring = [1];
    public (double Ratio, Curve Depth) Fm;
    public (double Hertz, double Cents) Wobble;
    public (double Hertz, double Part) Tremble;

    /// <summary>Only of a "voice" layer: what it says.</summary>
    public Vowels Say = new(["a"], []);

    /// <summary>Only of a "play" layer: notes on an instrument of the music.</summary>
    public Piece? Phrase;

    public void AddTo(List<float> sound, uint seed)
    {
        var dice = new Dice(seed);
        for (int i = 0; i < Times; i++)
        {
            double time = At + Every * (i + (i == 0 ? 0 : dice.Next() * Vary * 1.5));
            double pitchBy = Math.Pow(1 + Step, i) * (1 + dice.Next() * Vary), loud = 1 - Math.Abs(dice.Next()) * Vary;
            float[] samples = Phrase is null ? new Sounding(this, pitchBy, seed * 131 + (uint)i).Render() : Play(Phrase);
            Mix(sound, samples, Math.Max(0, time), Times == 1 ? 1 : loud);
        }
    }

    static void Mix(List<float> sound, float[] samples, double time, double force)
    {
        int at = (int)(time * Basics.Rate);
        if (sound.Count < at + samples.Length)
            sound.AddRange(new float[at + samples.Length - sound.Count]);
        for (int i = 0; i < samples.Length; i++)
            sound[at + i] += (float)(samples[i] * force);
    }

    static float[] Play(Piece phrase)
    {
        var stream = new MusicStream(phrase, loop: false, raw: true);
        var sound = new List<float>();
        Span<float> block = stackalloc float[Basics.Block * 2];
        while (!stream.Ended)
        {
            stream.Read(block);
            for (int i = 0; i < block.Length; i += 2)
                sound.Add((block[i] + block[i + 1]) * 0.5f);
        }
        return [.. sound];
    }
}
