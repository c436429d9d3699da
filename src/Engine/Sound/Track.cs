using Engine.Synthesis;

namespace Engine;

/// <summary>What a voice of the mixer reads: one playing of a clip.</summary>
abstract class Track
{
    public virtual bool IsReady => true;

    /// <summary>The next samples, left and right in turn, over whatever stands there.</summary>
    public abstract void Read(Span<float> stereo);

    public virtual void Close() { }
}

/// <summary>Reads an effect's samples in a loop; the voice decides when it ends.</summary>
sealed class EffectTrack(Lazy<short[]> samples, bool live) : Track
{
    int at;

    public override bool IsReady => !live || samples.IsValueCreated;

    public override void Read(Span<float> stereo)
    {
        short[] mono = samples.Value;
        if (mono.Length == 0)
        {
            stereo.Clear();
            return;
        }
        for (int i = 0; i < stereo.Length; i += 2)
        {
            stereo[i] = stereo[i + 1] = mono[at] / 32768f;
            at = (at + 1) % mono.Length;
        }
    }
}

/// <summary>Music worked out while it is read: for recordings, which have time.</summary>
sealed class MusicTrack(MusicStream stream) : Track
{
    public override void Read(Span<float> stereo) => stream.Read(stereo);
}

/// <summary>Music worked out on a thread of its own, a little ahead of what is heard.</summary>
sealed class MusicAhead : Track
{
    /// <summary>Samples that are held ready, left and right counted apart: 0.19 seconds, worked out in pieces of 0.012.</summary>
    public const int Ahead = 16384;
    const int Piece = 1024;

    readonly float[] ring = new float[Ahead];
    long written, read;
    volatile bool ready, closed;

    public MusicAhead(Func<MusicStream> open) =>
        new Thread(() => Work(open())) { Name = "Music", IsBackground = true, Priority = ThreadPriority.AboveNormal }.Start();

    public override bool IsReady => ready;

    void Work(MusicStream stream)
    {
        while (!closed)
        {
            while (written - Volatile.Read(ref read) <= Ahead - Piece)
            {
                stream.Read(ring.AsSpan((int)(written % Ahead), Piece));
                Volatile.Write(ref written, written + Piece);
            }
            ready = true;
            Thread.Sleep(20);
        }
    }

    public override void Read(Span<float> stereo)
    {
        int count = (int)Math.Min(stereo.Length, Volatile.Read(ref written) - read);
        stereo[count..].Clear();
        for (int i = 0; i < count; i++)
            stereo[i] = ring[(read + i) % Ahead];
        Volatile.Write(ref read, read + count);
    }

    public override void Close() => closed = true;
}
