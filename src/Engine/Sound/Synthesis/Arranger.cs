/*
 * Turns a score into a Piece whose chords, notes and bars have fixed places in time. The form is
 * first unrolled into one list of bars, each with its tick and transposition; chords and the time
 * grid are then built from that list. Only after that does one VoiceWriter for each voice run with
 * this arranger, and Time works only once SetTimes has filled the grid.
 */
namespace Engine.Synthesis;

/// <summary>Unrolls a score: looks up chords, lays out accompaniments, sets times.</summary>
public sealed partial class Arranger
{
    public const int Quarter = 480;

    readonly Score score;
    readonly int barTicks;
    readonly List<(Part Part, int Number, int Move, int Tick)> bars = [];
    readonly List<ChordMark> chords = [];
    readonly List<double> grid = [];
    readonly List<Note> notes = [];
    int line;

    public static Piece Arrange(Score score) => new Arranger(score).Arrange();

    Arranger(Score score)
    {
        this.score = score;
        // Beats of 3 over a Unit of 4 give 480 * 4 * 3 / 4 = 1440 ticks.
        barTicks = Quarter * 4 * score.Beats / score.Unit;
    }

    Piece Arrange()
    {
        int loopTick = 0;
        for (int i = 0; i < score.Form.Count; i++)
        {
            var (part, move) = score.Form[i];
            // The part's own bars are not added yet, so the count is the index of its first bar.
            if (i == score.LoopAt)
                loopTick = bars.Count * barTicks;
            for (int b = 0; b < part.Bars; b++)
                bars.Add((part, b, move, bars.Count * barTicks));
        }
        foreach (var bar in bars)
            ReadChords(bar.Part.Chords[bar.Number], bar.Move, bar.Tick);
        SetTimes();
        for (int v = 0; v < score.Voices.Count; v++)
            new VoiceWriter(this, v).Write();

        int ticks = bars.Count * barTicks;
        var marks = bars.Select(b => new BarMark(b.Part.Name, b.Number + 1, b.Tick, Time(b.Tick), score.Key + b.Move));
        return new Piece(score, [.. notes.OrderBy(n => n.Start)], [.. marks], [.. chords], Time(loopTick), Time(ticks), ticks, barTicks);
    }

    /// <summary>
    /// A "%" steps back to the nearest earlier bar that is written out. Past the end of the list,
    /// only a last bar that starts with "@" or is "-" goes on; otherwise the voice has no text
    /// there.
    /// </summary>
    static BarText? BarOf(Part part, string voice, int bar)
    {
        if (!part.Lines.TryGetValue(voice, out var list) || list.Count == 0)
            return null;
        while (bar < list.Count && list[bar].Text == "%" && bar > 0)
            bar--;
        return bar < list.Count ? list[bar] : list[^1].Text.StartsWith('@') || list[^1].Text == "-" ? list[^1] : null;
    }

    void ReadChords(BarText bar, int move, int tick)
    {
        line = bar.Line;
        var words = bar.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0 || barTicks % words.Length != 0)
            throw Wrong($"chords do not share the bar: {bar.Text}");
        int share = barTicks / words.Length;
        for (int i = 0; i < words.Length; i++)
        {
            // Lengthens the previous chord, even across a bar line. With no chord before it, the
            // sign falls through to Chord.Read and is refused.
            if (words[i] is "/" or "%" && chords.Count > 0)
            {
                chords[^1] = chords[^1] with { End = tick + (i + 1) * share };
                continue;
            }
            var chord = Chord.Read(words[i]) ?? throw Wrong($"unknown chord {words[i]}");
            chords.Add(new ChordMark(tick + i * share, tick + (i + 1) * share, chord.Moved(score.Key + move)));
        }
    }

    /// <summary>Times stand on a grid of eighths; swing moves every second one.</summary>
    void SetTimes()
    {
        double now = 0;
        int eighths = barTicks / (Quarter / 2);
        foreach (var (part, number, _, _) in bars)
        {
            var (from, to) = part.Tempo ?? (score.Tempo, score.Tempo);
            for (int i = 0; i < eighths; i++)
            {
                // The tempo glides evenly across the whole part; at 120 an eighth lasts 30 / 120 =
                // 0.25 s.
                double tempo = from + (to - from) * (number + (double)i / eighths) / part.Bars, length = 30 / tempo;
                bool late = score.Unit == 4 && i % 2 == 1;
                // Only the grid point moves, not the running time, so swing never adds up. At 120
                // with Swing 100 the second eighth falls at 0.333 s, two thirds of the beat.
                grid.Add(now + (late ? length * score.Swing / 100 / 3 : 0));
                now += length;
            }
        }
        grid.Add(now);
        // Time reads the point after its own, so the end of the piece needs one more.
        grid.Add(now + 1);
    }

    double Time(double tick)
    {
        int i = Math.Clamp((int)(tick / (Quarter / 2)), 0, grid.Count - 2);
        return grid[i] + (grid[i + 1] - grid[i]) * (tick / (Quarter / 2) - i);
    }

    SoundTextException Wrong(string message) => new(score.File, line, message);
}
