using Engine.Synthesis;

namespace ContentTool.Sounds;

/// <summary>What can be said of a piece from its notes alone.</summary>
sealed class Harmony
{
    static readonly string[] Names = ["C", "C+", "D", "D+", "E", "F", "F+", "G", "G+", "A", "A+", "B"];

    readonly Piece piece;
    readonly Note[] pitched, tune;

    public Harmony(Piece piece)
    {
        this.piece = piece;
        pitched = [.. piece.Notes.Where(n => piece.Score.Voices[n.Voice].Instrument is not Kit)];
        tune = [.. pitched.Where(n => n.Written)];
        var lead = tune.GroupBy(n => n.Voice).MaxBy(g => g.Count())?.OrderBy(n => n.Tick).ToArray() ?? [];

        int beats = 0;
        (int Tune, int Bass)? before = null;
        for (int tick = 0; tick < piece.Ticks; tick += StrongBeat)
        {
            var sounding = pitched.Where(n => n.Tick <= tick && n.Tick + n.Ticks > tick && n.Ticks >= Arranger.Quarter / 2).ToArray();
            if (sounding.Where(n => n.Written).OrderBy(n => n.Pitch).LastOrDefault() is { Ticks: > 0 } top)
            {
                beats++;
                Weigh(top, tick);
                before = Follow(before, top, sounding.MinBy(n => n.Pitch));
            }
            FindClashes(sounding, tick);
        }
        (InChord, Colour, Rub) = (Percent(InChord, beats), Percent(Colour, beats), Percent(Rub, beats));

        Ranges = [.. pitched.GroupBy(n => n.Voice).OrderBy(g => g.Key)
            .Select(voice => $"{VoiceOf(voice.First())} {Name(voice.Min(n => n.Pitch))}-{Name(voice.Max(n => n.Pitch))}")];
        Repeated = RepeatedBars(piece.Notes);
        LeadRepeated = RepeatedLead();

        JingleRub = piece.Chords.Sum(c => (c.End - c.Tick) * HalfSteps(c.Chord)) / (double)Math.Max(1, piece.Chords.Sum(c => c.End - c.Tick));

        int[] intervals = [.. lead.Zip(lead.Skip(1)).Where(p => p.Second.Tick > p.First.Tick && p.Second.Tick - p.First.Tick - p.First.Ticks < Arranger.Quarter)
            .Select(p => (int)Math.Abs(p.Second.Pitch - p.First.Pitch))];
        Steps = Percent(intervals.Count(i => i <= 2), intervals.Length);
        Widest = intervals.DefaultIfEmpty(0).Max();
        Covered = Percent(lead.Count(n => pitched.Any(a => !a.Written && a.Pitch > n.Pitch && a.Tick <= n.Tick && a.Tick + a.Ticks > n.Tick)), lead.Length);
    }

    /// <summary>Of the tune's notes on strong beats: shares in percent that belong to the chord, colour it, or rub against it.</summary>
    public int InChord { get; private set; }
    public int Colour { get; private set; }
    public int Rub { get; private set; }

    /// <summary>Percent of bars that stood before in the same form.</summary>
    public int Repeated { get; }

    /// <summary>The same of the leading line alone, whoever plays it and in whatever octave: a new counter-line does not make a tune new.</summary>
    public int LeadRepeated { get; }

    /// <summary>Half steps between the chord of C, in which all jingles stand, and the piece's own chords: how many sound at a time.</summary>
    public double JingleRub { get; }

    /// <summary>Percent of the leading voice's intervals that are steps, and its widest one.</summary>
    public int Steps { get; }
    public int Widest { get; }

    /// <summary>Percent of the leading voice's notes that begin under a higher note of an accompaniment.</summary>
    public int Covered { get; }

    /// <summary>Octaves or fifths between tune and bass on neighbouring strong beats.</summary>
    public int Parallels { get; private set; }

    public IReadOnlyList<string> Ranges { get; }
    public List<string> Clashes { get; } = [];

    int StrongBeat => piece.Score.Unit == 8 ? Arranger.Quarter * 3 / 2 : piece.BarTicks % (Arranger.Quarter * 2) == 0 ? Arranger.Quarter * 2 : piece.BarTicks;

    static int HalfSteps(Chord chord) =>
        (from jingle in (int[])[0, 4, 7]
         from own in Enumerable.Range(0, 12)
         where chord.Has(own) && (own - jingle + 12) % 12 is 1 or 11
         select own).Count();

    void Weigh(Note top, int tick)
    {
        var chord = ChordAt(tick);
        int pitch = (int)top.Pitch;
        bool resolves = top.Ticks <= Arranger.Quarter * 2
            && tune.Any(n => n.Voice == top.Voice && n.Tick == top.Tick + top.Ticks && Math.Abs(n.Pitch - pitch) is > 0 and <= 2);
        if (chord.Has(pitch)) InChord++;
        else if (!chord.Has(pitch - 1) || resolves) Colour++;
        else
        {
            Rub++;
            Clashes.Add($"{Place(tick)}: {Name(pitch)} over {chord.Name}");
        }
    }

    (int, int) Follow((int Tune, int Bass)? before, Note top, Note bass)
    {
        (int Tune, int Bass) now = ((int)top.Pitch, (int)bass.Pitch);
        if (before is { } b && b.Tune != now.Tune && b.Bass != now.Bass && bass.Voice != top.Voice
            && (b.Tune - b.Bass) % 12 is 0 or 7 && (b.Tune - b.Bass) % 12 == (now.Tune - now.Bass) % 12) Parallels++;
        return now;
    }

    /// <summary>Finds half steps between two voices, unless the chord wants them.</summary>
    void FindClashes(Note[] sounding, int tick)
    {
        var chord = ChordAt(tick);
        Clashes.AddRange(
            from low in sounding
            from high in sounding
            where high.Pitch - low.Pitch is 1 or 13 && low.Voice != high.Voice && (low.Tick == tick || high.Tick == tick)
            where !chord.Has((int)low.Pitch) || !chord.Has((int)high.Pitch)
            select $"{Place(tick)}: {VoiceOf(low)} {Name(low.Pitch)} against {VoiceOf(high)} {Name(high.Pitch)} over {chord.Name}");
    }

    int RepeatedBars(Note[] notes)
    {
        var bars = piece.Bars.Select(bar => string.Join(' ', notes.Where(n => n.Tick >= bar.Tick && n.Tick < bar.Tick + piece.BarTicks)
            .OrderBy(n => n.Voice).ThenBy(n => n.Tick).ThenBy(n => n.Pitch).Select(n => $"{n.Voice}:{n.Tick - bar.Tick}:{n.Pitch}")))
            .Where(bar => bar != "").ToList();
        return Percent(bars.Count - bars.Distinct().Count(), bars.Count);
    }

    /// <summary>The leading line of a bar is that of the written voice which sounds longest and loudest in it.</summary>
    int RepeatedLead()
    {
        var bars = piece.Bars.Select(bar =>
        {
            var lead = tune.Where(n => n.Tick >= bar.Tick && n.Tick < bar.Tick + piece.BarTicks).GroupBy(n => n.Voice)
                .MaxBy(voice => voice.Sum(n => n.Ticks * n.Force) * piece.Score.Voices[voice.Key].Volume);
            return lead is null ? "" : string.Join(' ', lead.OrderBy(n => n.Tick).Select(n => $"{n.Tick - bar.Tick}:{((int)n.Pitch - bar.Key + 24) % 12}"));
        }).Where(bar => bar != "").ToList();
        return Percent(bars.Count - bars.Distinct().Count(), bars.Count);
    }

    Chord ChordAt(int tick) => piece.Chords.Last(c => c.Tick <= tick).Chord;

    string VoiceOf(Note note) => piece.Score.Voices[note.Voice].Name;

    string Place(int tick)
    {
        var bar = piece.Bars.Last(b => b.Tick <= tick);
        return $"{bar.Part}{bar.Number}.{(tick - bar.Tick) / Arranger.Quarter + 1}";
    }

    static int Percent(int part, int whole) => 100 * part / Math.Max(1, whole);

    static string Name(double pitch) => $"{Names[(int)pitch % 12]}{(int)pitch / 12 - 1}";
}
