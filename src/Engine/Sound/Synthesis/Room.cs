namespace Engine.Synthesis;

/// <summary>A light reverberation: eight delays whose ends are mixed and fed back.</summary>
public sealed class Room
{
    static readonly int[] Lengths = [1103, 1327, 1559, 1801, 2053, 2311, 2617, 2903];

    readonly float[][] lines = [.. Lengths.Select(l => new float[l])];
    readonly int[] at = new int[8];
    readonly float[] keep = new float[8], dull = new float[8];
    readonly float[] before = new float[2048];
    int beforeAt;
    float low;

    /// <param name="seconds">Until a sound in it has died away.</param>
    public Room(double seconds)
    {
        for (int i = 0; i < 8; i++)
            keep[i] = (float)Math.Pow(0.001, Lengths[i] / (seconds * Basics.Rate));
    }

    public void Add(ReadOnlySpan<float> sendLeft, ReadOnlySpan<float> sendRight, Span<float> left, Span<float> right)
    {
        Span<float> v = stackalloc float[8];
        for (int i = 0; i < left.Length; i++)
        {
            // The walls are 20 ms away and leave out the lowest tones.
            float send = (sendLeft[i] + sendRight[i]) * 0.5f + 1e-12f;
            low += (send - low) * 0.03f;
            before[beforeAt] = send - low;
            beforeAt = (beforeAt + 1) & 2047;
            float first = before[(beforeAt + 2048 - 880) & 2047], second = before[(beforeAt + 2048 - 1130) & 2047];

            float sum = 0;
            for (int k = 0; k < 8; k++)
            {
                float sample = lines[k][at[k]];
                dull[k] += (sample - dull[k]) * 0.42f;
                v[k] = dull[k] * keep[k];
                sum += v[k];
            }
            sum *= 0.25f;
            for (int k = 0; k < 8; k++)
            {
                lines[k][at[k]] = v[k] - sum + ((k & 1) == 0 ? first : second);
                if (++at[k] == Lengths[k])
                    at[k] = 0;
            }
            left[i] += (v[0] - v[2] + v[4] - v[6]) * 0.7f;
            right[i] += (v[1] - v[3] + v[5] - v[7]) * 0.7f;
        }
    }
}
