using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// Memory for pixels on their way from a painter to the device. Large pictures share a few buffers, and a painter waits for a
/// free one: a walk over the island would else leave gigabytes for the collector.
/// </summary>
static class PaintBuffers
{
    const int Count = 10;

    /// <summary>Buffers are shared between these two sizes: smaller ones don't trouble the collector, larger ones are too rare to keep.</summary>
    const int Small = 64 << 10, Huge = 5 << 20;

    /// <summary>The free buffers. The last one returned is taken first, so that buffers which are never needed stay empty.</summary>
    static readonly BlockingCollection<byte[]> free = new(new ConcurrentStack<byte[]>(Enumerable.Repeat(Array.Empty<byte>(), Count)));

    /// <summary>A zeroed buffer of at least so many bytes.</summary>
    public static byte[] Take(int bytes)
    {
        if (bytes < Small) return new byte[bytes];
        byte[] buffer = free.Take();
        if (buffer.Length < bytes) return new byte[bytes];
        Array.Clear(buffer, 0, bytes);
        return buffer;
    }

    public static void Return(byte[] buffer)
    {
        if (buffer.Length >= Small) free.Add(buffer.Length > Huge ? [] : buffer);
    }
}
