using System.Diagnostics;
using Engine.Synthesis;

namespace ContentTool.Sounds;

/// <summary>A piece played once to the end and a little beyond, so that the loop is in it.</summary>
sealed class Playing
{
    const double Beyond = 3;

    public float[] Samples { get; }
    public float LowestGain { get; }
    public double CoreShare { get; }

    /// <summary>The largest jump between two samples around the loop against the largest one before: up to 1, nothing clicks.</summary>
    public double Seam { get; }

    public Playing(Piece piece)
    {
        Samples = new float[(int)((piece.End + Beyond) * Basics.Rate) * 2];
        var stream = new MusicStream(piece);
        var watch = Stopwatch.StartNew();
        stream.Read(Samples);
        CoreShare = watch.Elapsed.TotalSeconds / (piece.End + Beyond);
        LowestGain = stream.LowestGain;
        int at = (int)(piece.End * Basics.Rate) * 2;
        Seam = Jump(at - 2000, at + 2000) / Jump(0, at - 2000);
    }

    double Jump(int from, int to)
    {
        double most = 0;
        for (int i = from; i + 2 < to; i++)
            most = Math.Max(most, Math.Abs(Samples[i + 2] - Samples[i]));
        return most;
    }
}
