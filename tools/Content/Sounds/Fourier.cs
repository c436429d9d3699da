/*
 * Turns a stretch of a stereo recording into the power of its frequencies. Power mixes both sides,
 * fades the stretch in and out and has Transform work in place on the two arrays; Centre sums such
 * a spectrum up in one figure. The size has to be a power of two, since Transform halves and
 * doubles its way through it.
 */
using Engine.Synthesis;

namespace ContentTool.Sounds;

public static class Fourier
{
    /// <summary>Power of each frequency of a stretch of a recording, both sides together.</summary>
    public static double[] Power(ReadOnlySpan<float> stereo, int from, int size)
    {
        double[] re = new double[size], im = new double[size];
        for (int i = 0; i < size; i++)
        {
            int at = 2 * (from + i);
            // Frames past the end stay zero, so a recording shorter than the stretch still gives a
            // spectrum.
            if (at + 1 < stereo.Length)
                re[i] = (stereo[at] + stereo[at + 1]) * 0.5 * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / size));
        }
        Transform(re, im);
        var power = new double[size / 2];
        for (int i = 0; i < power.Length; i++)
            power[i] = re[i] * re[i] + im[i] * im[i];
        return power;
    }

    /// <summary>The middle of the spectrum in hertz: what the ear calls bright or dull.</summary>
    public static double Centre(ReadOnlySpan<float> stereo)
    {
        const int size = 8192;
        var power = Power(stereo, 4410, size);
        // The tiny start keeps silence from dividing by zero; its centre is then 0.
        double sum = 0, whole = 1e-20;
        for (int i = 1; i < power.Length; i++)
        {
            double loud = Math.Sqrt(power[i]);
            sum += loud * i * Basics.Rate / size;
            whole += loud;
        }
        return sum / whole;
    }

    static void Transform(double[] re, double[] im)
    {
        int n = re.Length;
        // Puts the values in bit-reversed order, which the merging below needs: j is i with its
        // bits mirrored, so of 8 values 1 changes with 4 and 3 with 6. The test i < j swaps a pair
        // once; without it the second visit would undo the first.
        for (int i = 1, j = 0; i < n; i++)
        {
            int bit = n >> 1;
            for (; (j & bit) != 0; bit >>= 1)
                j ^= bit;
            j ^= bit;
            if (i < j)
                (re[i], re[j], im[i], im[j]) = (re[j], re[i], im[j], im[i]);
        }
        for (int length = 2; length <= n; length <<= 1)
        {
            double angle = -2 * Math.PI / length;
            for (int k = 0; k < length / 2; k++)
            {
                double c = Math.Cos(angle * k), s = Math.Sin(angle * k);
                for (int i = k; i < n; i += length)
                {
                    int j = i + length / 2;
                    double x = re[j] * c - im[j] * s, y = re[j] * s + im[j] * c;
                    (re[j], im[j]) = (re[i] - x, im[i] - y);
                    (re[i], im[i]) = (re[i] + x, im[i] + y);
                }
            }
        }
    }
}
