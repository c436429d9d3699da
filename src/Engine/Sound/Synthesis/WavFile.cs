namespace Engine.Synthesis;

/// <summary>A recording that grows as long as it is open.</summary>
public sealed class WavFile : IDisposable
{
    const int HeaderBytes = 44;

    readonly BinaryWriter output;
    readonly int channels;

    public WavFile(string path, int channels = 2)
    {
        this.channels = channels;
        output = new BinaryWriter(File.Create(path));
        WriteHeader();
    }

    /// <summary>The samples of a file that this class wrote.</summary>
    public static float[] Read(string path)
    {
        byte[] bytes = File.ReadAllBytes(path);
        return [.. Enumerable.Range(0, (bytes.Length - HeaderBytes) / 2).Select(i => BitConverter.ToInt16(bytes, HeaderBytes + 2 * i) / 32768f)];
    }

    public void Write(ReadOnlySpan<float> samples)
    {
        foreach (float sample in samples)
            output.Write((short)Math.Clamp(sample * 32767, -32768, 32767));
    }

    /// <summary>Writes the present length into the header, so that the file can be played whatever becomes of the program.</summary>
    public void Save()
    {
        output.Flush();
        output.BaseStream.Position = 0;
        WriteHeader();
        output.Seek(0, SeekOrigin.End);
    }

    public void Dispose()
    {
        Save();
        output.Dispose();
    }

    void WriteHeader()
    {
        int bytes = (int)Math.Max(0, output.BaseStream.Length - HeaderBytes);
        output.Write("RIFF"u8);
        output.Write(HeaderBytes - 8 + bytes);
        output.Write("WAVEfmt "u8);
        output.Write(16);
        output.Write((short)1);
        output.Write((short)channels);
        output.Write(Basics.Rate);
        output.Write(Basics.Rate * channels * 2);
        output.Write((short)(channels * 2));
        output.Write((short)16);
        output.Write("data"u8);
        output.Write(bytes);
    }
}
