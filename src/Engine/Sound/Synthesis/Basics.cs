using System.Globalization;

namespace Engine.Synthesis;

/// <summary>Numbers that all of the sound code shares.</summary>
public static class Basics
{
    public const int Rate = 44100;

    /// <summary>Samples that are worked out at once. Notes start on these borders: 1.5 ms, too fine to hear.</summary>
    public const int Block = 64;

    public const double BlockSeconds = (double)Block / Rate;

    public static double Hertz(double pitch) => 440 * Math.Pow(2, (pitch - 69) / 12);

    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);

    public static double Decibels(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-7));

    /// <summary>Factor for each sample that lets a sound fall by 60 dB in the given time.</summary>
    public static double Decay(double seconds) => Math.Pow(0.001, 1 / (seconds * Rate));

    public static bool TryNumber(string text, out double value) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
