namespace Engine.Synthesis;

/// <summary>One line of an effect: a simple source and what is done to it, sounding once or many times.</summary>
sealed record Layer(string Source, int Line)
{
    public static readonly string[] Sources = ["sine", "triangle", "saw", "square", "noise", "voice", "play"];

    /// <summary>Seconds until it begins, and between one time and the next.</summary>
    public double At, Every;
    public int Times = 1;

    /// <summary>How different the times are, and by how much each is higher than the one before.</summary>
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
            float[] samples = Phrase is null ? Render(pitchBy, seed * 131 + (uint)i) : Play(Phrase);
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

    float[] Render(double pitchBy, uint seed)
    {
        var samples = new float[(int)(Volume.Seconds * Basics.Rate)];
        var phases = new double[Ring.Length];
        var filters = new Filter[Filters.Count];
        var mouth = Source == "voice" ? new Mouth(Say, Math.Sqrt(pitchBy)) : null;
        var dice = new Dice(seed);
        double fmPhase = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double time = (double)i / Basics.Rate, loud = Volume.Swell(time) / 100, hertz = Pitch.Glide(time) * pitchBy;
            if (Wobble.Hertz > 0)
                hertz *= Math.Pow(2, Wobble.Cents / 1200 * Math.Sin(2 * Math.PI * Wobble.Hertz * time));
            if (Fm.Ratio > 0)
            {
                fmPhase += hertz * Fm.Ratio / Basics.Rate;
                hertz *= 1 + Fm.Ratio * Fm.Depth.Swell(time) * Math.Sin(2 * Math.PI * fmPhase);
            }
            double sample = Source == "noise" ? dice.Next() : Waves(phases, hertz, loud);
            if (mouth is not null)
                sample = mouth.Next(sample + dice.Next() * 0.12, time);
            if (Tremble.Hertz > 0)
                loud *= 1 - Tremble.Part * (0.5 - 0.5 * Math.Cos(2 * Math.PI * Tremble.Hertz * time));
            if (Drive > 0)
                sample = Math.Tanh(sample * (1 + Drive)) / Math.Tanh(1 + Drive);
            for (int k = 0; k < filters.Length; k++)
            {
                var (kind, edge, follows) = Filters[k];
                if (i % 32 == 0)
                    filters[k].Become(kind(edge.Glide(time) * (follows ? pitchBy : 1), Sharpness));
                sample = filters[k].Next((float)sample);
            }
            samples[i] = (float)(sample * loud * 0.5);
        }
        // A few samples of slope at both ends: no click, whatever the curves say.
        for (int i = 0; i < 40 && i < samples.Length / 2; i++)
        {
            samples[i] *= i / 40f;
            samples[^(i + 1)] *= i / 40f;
        }
        return samples;
    }

    double Waves(double[] phases, double hertz, double loud)
    {
        double sum = 0;
        for (int i = 0; i < phases.Length; i++)
        {
            double step = hertz * Ring[i] / Basics.Rate;
            phases[i] += step;
            phases[i] -= Math.Floor(phases[i]);
            // High tones of a ringing body are softer and die first.
            double share = i == 0 ? 1 : Math.Pow(Math.Max(loud, 0), Math.Sqrt(Ring[i]) - 1) / Math.Sqrt(Ring[i]);
            if (step < 0.45)
                sum += Wave(phases[i], Math.Abs(step)) * share;
        }
        return sum;
    }

    double Wave(double phase, double step) => Source switch
    {
        "sine" => Math.Sin(2 * Math.PI * phase),
        "triangle" => 1 - 4 * Math.Abs(Math.Round(phase - 0.25) - (phase - 0.25)),
        "saw" or "voice" => 2 * phase - 1 - Corner(phase, step),
        _ => (phase < 0.5 ? 1 : -1) + Corner(phase, step) - Corner((phase + 0.5) % 1, step)
    };

    /// <summary>Rounds the jump of a wave just so much that no false overtones appear.</summary>
    static double Corner(double phase, double step)
    {
        if (phase < step)
            return (phase / step - 1) * (1 - phase / step);
        if (phase > 1 - step)
            return ((phase - 1) / step + 1) * ((phase - 1) / step + 1);
        return 0;
    }
}
