namespace Engine.Synthesis;

/// <summary>A sound effect: layers of simple sources, worked out once to plain samples.</summary>
public sealed class Effect
{
    internal List<Layer> Layers = [];
    internal double Level, Room;
    internal (double Seconds, double Part) Echo;

    /// <summary>The length as it is written, which is known without rendering the sound; 0: it ends where nothing more can be heard.</summary>
    public double Seconds { get; internal set; }

    /// <summary>Meant to be repeated without a gap: what rings on at the end lies over the beginning.</summary>
    public bool Loops { get; internal set; }

    /// <summary>The phrases that the effect plays on instruments of the music.</summary>
    public IEnumerable<Piece> Phrases => Layers.Select(l => l.Phrase).OfType<Piece>();

    public static Effect Read(string file, string text) => new EffectReader(file).Read(text);

    public float[] Render()
    {
        float[] samples = Whole();
        if (Loops)
            return Fold(samples, (int)(Seconds * Basics.Rate));
        return Cut(samples, Seconds > 0 ? (int)(Seconds * Basics.Rate) : Audible(samples));
    }

    /// <summary>Seconds until nothing more can be heard: what "length" should say.</summary>
    public double Measure() => (double)Audible(Whole()) / Basics.Rate;

    float[] Whole()
    {
        var sound = new List<float>();
        uint seed = 1;
        foreach (var layer in Layers)
            layer.AddTo(sound, seed += 7);
        if (Echo.Seconds > 0)
            Repeat(sound);
        if (Room > 0)
            Reverberate(sound);
        float gain = (float)Basics.Gain(Level);
        return [.. sound.Select(s => s * gain)];
    }

    void Repeat(List<float> sound)
    {
        int delay = (int)(Echo.Seconds * Basics.Rate), repeats = (int)Math.Ceiling(Math.Log(0.02) / Math.Log(Echo.Part));
        sound.AddRange(new float[delay * repeats]);
        for (int i = delay; i < sound.Count; i++)
            sound[i] += sound[i - delay] * (float)Echo.Part;
    }

    void Reverberate(List<float> sound)
    {
        var hall = new Room(0.9);
        sound.AddRange(new float[Basics.Rate * 8 / 10]);
        Span<float> send = stackalloc float[Basics.Block], left = stackalloc float[Basics.Block], right = stackalloc float[Basics.Block];
        for (int i = 0; i + Basics.Block <= sound.Count; i += Basics.Block)
        {
            for (int j = 0; j < Basics.Block; j++)
                send[j] = sound[i + j] * (float)Room;
            left.Clear();
            right.Clear();
            hall.Add(send, send, left, right);
            for (int j = 0; j < Basics.Block; j++)
                sound[i + j] += (left[j] + right[j]) * 0.5f;
        }
    }

    static float[] Fold(float[] samples, int length)
    {
        var folded = new float[length];
        for (int i = 0; i < samples.Length; i++)
            folded[i % length] += samples[i];
        return folded;
    }

    static int Audible(float[] samples)
    {
        int end = samples.Length;
        while (end > 0 && Math.Abs(samples[end - 1]) < 0.0008f)
            end--;
        return end;
    }

    /// <summary>Cuts samples to a length, with a short fade at the end.</summary>
    static float[] Cut(float[] samples, int length)
    {
        Array.Resize(ref samples, length);
        int slope = Math.Min(400, length);
        for (int i = 0; i < slope; i++)
            samples[length - 1 - i] *= (float)i / slope;
        return samples;
    }
}
