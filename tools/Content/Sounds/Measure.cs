/*
 * Works out the figures of a stereo recording once, in the constructor, and keeps only the
 * results. One pass over the samples gives RMS, peak and clipping; Weigh filters the sound and
 * averages it in windows for the loudness; Share splits spectra from Fourier into five bands.
 * Recordings that are empty or shorter than a window still give finite loudness and bands.
 */
using Engine.Synthesis;

namespace ContentTool.Sounds;

/// <summary>Figures of a recording, left and right in turn. Loudness follows the usual broadcast measure (LUFS).</summary>
public sealed class Measure
{
    public double Seconds { get; }
    public double Rms { get; }
    public double Peak { get; }
    public double Loudness { get; }

    /// <summary>The loudest 400 ms: what counts for a short effect.</summary>
    public double Loudest { get; }
    /// <summary>
    /// Counts samples, not frames: a moment that clips on both sides counts twice.
    /// </summary>
    public int Clipped { get; }

    /// <summary>Shares of the power, in decibels under the sum: below 150 Hz, to 600, to 2500, to 7000, above.</summary>
    public double[] Bands { get; }
    public string Balance => string.Join(' ', Bands.Select(b => $"{b:0}"));

    public Measure(ReadOnlySpan<float> stereo)
    {
        int frames = stereo.Length / 2;
        Seconds = (double)frames / Basics.Rate;
        double sum = 0, peak = 0;
        foreach (float s in stereo)
        {
            sum += s * s;
            peak = Math.Max(peak, Math.Abs(s));
            if (Math.Abs(s) >= 0.999f)
                Clipped++;
        }
        Rms = Basics.Decibels(Math.Sqrt(sum / Math.Max(1, stereo.Length)));
        Peak = Basics.Decibels(peak);
        (Loudness, Loudest) = Weigh(stereo, frames);
        Bands = Share(stereo, frames);
    }

    static (double Whole, double Loudest) Weigh(ReadOnlySpan<float> stereo, int frames)
    {
        // The ear hears little below 60 Hz and more above 1500.
        var weighted = new double[frames];
        // Each side gets filters of its own, because they carry state from sample to sample. The
        // powers of both sides are then added, not averaged.
        for (int side = 0; side < 2; side++)
        {
            var low = Filter.High(38, 0.5);
            var shelf = Filter.Shelf(1500, 4);
            for (int i = 0; i < frames; i++)
            {
                float s = shelf.Next(low.Next(stereo[2 * i + side]));
                weighted[i] += s * s;
            }
        }
        int window = Basics.Rate * 4 / 10, hop = window / 4;
        var powers = new List<double>();
        // Windows of 400 ms start every 100 ms. The first is always taken, and its sum is divided
        // by the full window even if the recording is shorter: a steady 100 ms sound comes out 6
        // dB lower than one of 400 ms.
        for (int from = 0; from == 0 || from + window <= frames; from += hop)
        {
            double sum = 0;
            for (int i = from; i < Math.Min(frames, from + window); i++)
                sum += weighted[i];
            powers.Add(sum / window);
        }
        double Level(double power) => -0.69 + 10 * Math.Log10(power + 1e-12);
        // Two gates keep pauses out of the mean: first windows at -70 or below go, then those 10
        // dB or more under the mean of the rest. The stand-by 1e-12 gives silence a level of about
        // -118 instead of an exception.
        var heard = powers.Where(p => Level(p) > -70).DefaultIfEmpty(1e-12).ToList();
        double gate = Level(heard.Average()) - 10;
        return (Level(heard.Where(p => Level(p) > gate).DefaultIfEmpty(1e-12).Average()), Level(powers.Max()));
    }

    static double[] Share(ReadOnlySpan<float> stereo, int frames)
    {
        const int size = 4096;
        double[] edges = [150, 600, 2500, 7000, 30000], bands = new double[5];
        // Looks at 4096 frames and skips the next 4096, to save time. The Max lets a short
        // recording have one stretch, filled up with zeros.
        for (int from = 0; from + size <= Math.Max(frames, size); from += size * 2)
        {
            var spectrum = Fourier.Power(stereo, from, size);
            // Starts at 1 to leave out the constant part. The last edge has to stay above half the
            // sample rate, or FindIndex finds no band and returns -1.
            for (int i = 1; i < spectrum.Length; i++)
                bands[Array.FindIndex(edges, e => (double)i * Basics.Rate / size < e)] += spectrum[i];
        }
        double whole = bands.Sum() + 1e-20;
        // The 1e-9 holds an empty band at -90 dB instead of minus infinity.
        return [.. bands.Select(b => 10 * Math.Log10(b / whole + 1e-9))];
    }
}
