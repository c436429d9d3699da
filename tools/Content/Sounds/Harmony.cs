using Engine.Synthesis;

namespace ContentTool.Sounds;

/// <summary>What can be said of a piece from its notes alone.</summary>
public sealed class Harmony
{
    static readonly string[] Names = ["C", "C+", "D", "D+", "E", "F", "F+", "G", "G+", "A", "A+", "B"];

    public List<string> Clashes { get; } = [];
    public List<string> Ranges { get; } = [];

    /// <summary>Of the tune's notes on strong beats: shares in percent that belong to the chord, colour it, or rub against it.</summary>
    public int InChord { get; }
    public int Colour { get; }
    public int Rub { get; }

    /// <summary>Percent of bars that stood before in the same form: with all voices, and in the tune alone.</summary>
    public int Repeated { get; }
    public int TuneRepeated { get; }

    /// <summary>Percent of the tune's intervals that are steps, and its widest one.</summary>
    public int Steps { get; }
    public int Widest { get; }
    /// <summary>Octaves or fifths between tune and bass on neighbouring strong beats.</summary>
    public int Parallels { get; }

    /// <summary>Percent of the tune's notes that begin under a higher note of an accompaniment.</summary>
    public int Covered { get; }

    public Harmony(Piece piece)
    {
        int strong = piece.Score.Unit == 8 ? Arranger.Quarter * 3 / 2 : piece.BarTicks % (Arranger.Quarter * 2) == 0 ? Arranger.Quarter * 2 : piece.BarTicks;
        var pitched = piece.Notes.Where(n => piece.Score.Voices[n.Voice].Instrument is not Kit).ToArray();
        var tune = pitched.Where(n => n.Written).ToArray();
        int inChord = 0, colour = 0, rub = 0;
        int? tuneBefore = null, bassBefore = null;

        for (int tick = 0; tick < piece.Ticks; tick += strong)
        {
            var chord = piece.Chords.Last(c => c.Tick <= tick).Chord;
            var sounding = pitched.Where(n => n.Tick <= tick && n.Tick + n.Ticks > tick && n.Ticks >= Arranger.Quarter / 2).ToArray();
            string place = Place(piece, tick);

            if (sounding.Where(n => n.Written).OrderBy(n => n.Pitch).LastOrDefault() is { Ticks: > 0 } top)
            {
                int pitch = (int)top.Pitch;
                bool resolves = tune.Any(n => n.Voice == top.Voice && n.Tick == top.Tick + top.Ticks && Math.Abs(n.Pitch - pitch) is > 0 and <= 2);
                if (chord.Has(pitch))
                    inChord++;
                else if (chord.Has(pitch - 1) && !(resolves && top.Ticks <= Arranger.Quarter * 2))
                {
                    rub++;
                    Clashes.Add($"{place}: {Name(pitch)} over {chord.Name}");
                }
                else
                    colour++;

                var bass = sounding.MinBy(n => n.Pitch);
                if (tuneBefore is { } t && bassBefore is { } b && t != pitch && b != (int)bass.Pitch && bass.Voice != top.Voice
                    && (t - b) % 12 == (pitch - (int)bass.Pitch) % 12 && (t - b) % 12 is 0 or 7)
                    Parallels++;
                (tuneBefore, bassBefore) = (pitch, (int)bass.Pitch);
            }

            foreach (var a in sounding)
                foreach (var c in sounding)
                    if (c.Pitch - a.Pitch is 1 or 13 && !(chord.Has((int)a.Pitch) && chord.Has((int)c.Pitch)) && a.Voice != c.Voice && a.Tick == tick | c.Tick == tick)
                        Clashes.Add($"{place}: {piece.Score.Voices[a.Voice].Name} {Name(a.Pitch)} against {piece.Score.Voices[c.Voice].Name} {Name(c.Pitch)} over {chord.Name}");
        }

        int all = Math.Max(1, inChord + colour + rub);
        (InChord, Colour, Rub) = (100 * inChord / all, 100 * colour / all, 100 * rub / all);

        foreach (var voice in pitched.GroupBy(n => n.Voice).OrderBy(g => g.Key))
            Ranges.Add($"{piece.Score.Voices[voice.Key].Name} {Name(voice.Min(n => n.Pitch))}-{Name(voice.Max(n => n.Pitch))}");

        int bars = piece.Bars.Length;
        Repeated = 100 * (bars - piece.Bars.Select(b => Signature(piece, piece.Notes, b)).Distinct().Count()) / bars;
        var tuneBars = piece.Bars.Select(b => Signature(piece, tune, b)).Where(s => s != "").ToList();
        TuneRepeated = tuneBars.Count == 0 ? 0 : 100 * (tuneBars.Count - tuneBars.Distinct().Count()) / tuneBars.Count;

        var lead = tune.GroupBy(n => n.Voice).MaxBy(g => g.Count())?.OrderBy(n => n.Tick).ToArray() ?? [];
        var intervals = lead.Zip(lead.Skip(1)).Where(p => p.Second.Tick > p.First.Tick && p.Second.Tick - p.First.Tick - p.First.Ticks < Arranger.Quarter)
            .Select(p => (int)Math.Abs(p.Second.Pitch - p.First.Pitch)).ToArray();
        int covered = lead.Count(n => pitched.Any(a => !a.Written && a.Pitch > n.Pitch && a.Tick <= n.Tick && a.Tick + a.Ticks > n.Tick));
        Covered = lead.Length == 0 ? 0 : 100 * covered / lead.Length;
        Steps = intervals.Length == 0 ? 0 : 100 * intervals.Count(i => i <= 2) / intervals.Length;
        Widest = intervals.DefaultIfEmpty(0).Max();
    }

    static string Signature(Piece piece, Note[] notes, BarMark bar) =>
        string.Join(' ', notes.Where(n => n.Tick >= bar.Tick && n.Tick < bar.Tick + piece.BarTicks)
            .OrderBy(n => n.Voice).ThenBy(n => n.Tick).ThenBy(n => n.Pitch).Select(n => $"{n.Voice}:{n.Tick - bar.Tick}:{n.Pitch}"));

    static string Place(Piece piece, int tick)
    {
        var bar = piece.Bars.Last(b => b.Tick <= tick);
        return $"{bar.Part}{bar.Number}.{(tick - bar.Tick) / Arranger.Quarter + 1}";
    }

    public static string Name(double pitch) => $"{Names[(int)pitch % 12]}{(int)pitch / 12 - 1}";
}
