namespace Engine.Synthesis;

/// <summary>Sound that is worked out block by block and read in pieces of any length.</summary>
public abstract class StereoStream
{
    readonly float[] rest = new float[Basics.Block * 2];
    int restAt = Basics.Block * 2;

    /// <summary>Left and right in turn.</summary>
    public void Read(Span<float> stereo)
    {
        while (stereo.Length > 0)
        {
            if (restAt == rest.Length)
            {
                Work(rest);
                restAt = 0;
            }
            int count = Math.Min(stereo.Length, rest.Length - restAt);
            rest.AsSpan(restAt, count).CopyTo(stereo);
            restAt += count;
            stereo = stereo[count..];
        }
    }

    /// <summary>Writes the next block over whatever stands in the buffer.</summary>
    protected abstract void Work(Span<float> stereo);
}
