/*
 * Encodes RGBA pixels as a PNG file in memory. Write puts down the signature, then hands the head,
 * the packed pixels and an empty end to Chunk, which frames each with its length, type and
 * checksum. The checksum is looked up in a table that Remainder fills once.
 */
using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;

namespace Engine;

/// <summary>Writes PNG files.</summary>
static class Png
{
    static readonly uint[] remainders = [.. Enumerable.Range(0, 256).Select(Remainder)];

    /// <param name="pixels">RGBA, not multiplied with their alpha.</param>
    public static byte[] Write(byte[] pixels, int width, int height)
    {
        using var file = new MemoryStream();
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);
        // The last three bytes stay zero: deflate, the standard row filters, no interlacing.
        var head = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(head, width);
        BinaryPrimitives.WriteInt32BigEndian(head.AsSpan(4), height);
        (head[8], head[9]) = (8, 6);                            // 8 bits each of red, green, blue and alpha
        Chunk(file, "IHDR", head);
        Chunk(file, "IDAT", Packed(pixels, width * 4));
        Chunk(file, "IEND", []);
        return file.ToArray();
    }

    /// <summary>Each row as its difference from the one above: flat colours become zeros.</summary>
    static byte[] Packed(byte[] pixels, int stride)
    {
        using var packed = new MemoryStream();
        // Closing this stream writes the end of the compressed data, so it must come before the
        // buffer is copied.
        using (var zlib = new ZLibStream(packed, CompressionLevel.Fastest))
        {
            var row = new byte[stride + 1];
            row[0] = 2;
            for (int start = 0; start < pixels.Length; start += stride)
            {
                // The difference wraps: 10 below 200 is stored as 66, and a reader gets 66 + 200 -
                // 256 = 10.
                for (int i = 0; i < stride; i++) row[i + 1] = (byte)(pixels[start + i] - (start > 0 ? pixels[start + i - stride] : 0));
                zlib.Write(row);
            }
        }
        return packed.ToArray();
    }

    static void Chunk(Stream file, string type, byte[] data)
    {
        // The checksum covers type and data, but the length counts the data alone.
        byte[] body = [.. Encoding.ASCII.GetBytes(type), .. data];
        uint sum = uint.MaxValue;
        foreach (byte b in body) sum = remainders[(byte)(sum ^ b)] ^ sum >> 8;
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(body);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~sum);
        file.Write(number);
    }

    static uint Remainder(int value)
    {
        uint n = (uint)value;
        // 128 becomes 1 after seven steps, and the eighth makes it 0xEDB88320.
        for (int bit = 0; bit < 8; bit++) n = (n & 1) != 0 ? 0xEDB88320 ^ n >> 1 : n >> 1;
        return n;
    }
}
