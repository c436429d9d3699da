/*
 * Carries out the "sounds" command: Run picks a report by the first argument, and each report
 * reads its sounds from SoundLibrary, renders them in memory and prints figures or writes WAV
 * files. Measure, Harmony, Playing, Meeting and Fourier do the reckoning; the methods here prepare
 * samples for them and lay out the tables. Measure and Fourier expect left and right in turn, so
 * mono effects go through Stereo first.
 */
using System.Diagnostics;
using System.Globalization;
using Engine.Synthesis;

namespace ContentTool.Sounds;

/// <summary>What can be said of the sounds without ears: tables of figures, and WAV files for those who have some.</summary>
sealed class Reports : ICommand
{
    const string Usage = """
        sounds [NAMES]                  figures of the music and the effects
        sounds wav FOLDER [NAMES]       writes them as WAV files
        sounds mix [NAMES]              loudness of each voice of the music alone
        sounds meet                     how effects stand out of the music they meet
        sounds loudness FILE            a recording's loudness over time
        sounds instruments [NAMES]      loudness, brightness and tuning of the instruments
        NAMES are parts of file names; none means all.
        """;

    public string Name => "sounds";
    public string About => "figures of all music and effects; any of them as WAV (\"sounds help\" tells more)";

    public int Run(string[] args)
    {
        try
        {
            // The order of the cases matters: "wav" without a folder fails the first test and
            // lands on the usage text. In the default case the arguments themselves are the names,
            // and none at all means everything.
            switch (args.FirstOrDefault())
            {
                case "wav" when args.Length > 1: Render(args[1], args[2..]); break;
                case "wav" or "help" or "--help": Console.WriteLine(Usage); return 1;
                case "loudness" when args.Length > 1: Loudness(args[1]); break;
                case "meet": Meet(); break;
                case "mix": Mix(args[1..]); break;
                case "instruments": Instruments(args[1..]); break;
                default:
                    Music(args);
                    Effects(args);
                    break;
            }
            return 0;
        }
        catch (SoundTextException mistake)
        {
            // A mistake in a sound's text ends the whole command, but what was printed or written
            // before it stays.
            Console.Error.WriteLine(mistake.Message);
            return 1;
        }
    }

    /// <summary>
    /// Compares digits as numbers, so that SE9 would come before SE10.
    /// </summary>
    static readonly StringComparer ByNumber = StringComparer.Create(CultureInfo.InvariantCulture, CompareOptions.NumericOrdering);

    /// <summary>
    /// A name is wanted if it contains any of the given parts, with upper and lower case told
    /// apart.
    /// </summary>
    static IEnumerable<string> Names(string kind, string[] wanted) =>
        SoundLibrary.Names(kind).Where(n => wanted.Length == 0 || wanted.Any(n.Contains)).Order(ByNumber);

    static void Render(string folder, string[] names)
    {
        Directory.CreateDirectory(folder);
        foreach (string name in Names(SoundLibrary.Music, names))
        {
            var piece = SoundLibrary.ReadMusic(name);
            // Stops at the end of the piece, so the file holds it once without the loop. Times 2
            // for left and right.
            var samples = new float[(int)(piece.End * Basics.Rate) * 2];
            new MusicStream(piece).Read(samples);
            Write(name, samples, 2);
        }
        // Effects are rendered in mono and written with one channel, without the doubling that
        // Measure needs.
        foreach (string name in Names(SoundLibrary.Effects, names))
            Write(name, SoundLibrary.ReadEffect(name).Render(), 1);

        void Write(string name, float[] samples, int channels)
        {
            // Disposed at the end of each call, so one file is closed before the next is opened.
            using var file = new WavFile(Path.Combine(folder, name + ".wav"), channels);
            file.Write(samples);
        }
    }

    static void Music(string[] names)
    {
        // Rows of the second table are gathered here while the first is printed, so that each
        // piece is rendered only once and the tables do not mix.
        var notes = new List<string>();
        Heading("piece", "bars", "seconds", "loop from", "LUFS", "RMS", "peak", "limiter", "clipped", "balance", "seam",
            "core %", "in chord, colour, rub %", "repeated, lead %", "steps %, widest", "under jingles");
        foreach (string name in Names(SoundLibrary.Music, names))
        {
            var piece = SoundLibrary.ReadMusic(name);
            var playing = new Playing(piece);
            var m = new Measure(playing.Samples);
            var h = new Harmony(piece);
            // The cells have to stand in the order of the heading above; nothing checks that they
            // match.
            Row(name, piece.Bars.Length, $"{piece.End:0.0}", $"{piece.Loop:0.0}", $"{m.Loudness:0.0}", $"{m.Rms:0.0}", $"{m.Peak:0.0}",
                $"{Basics.Decibels(playing.LowestGain):0.0}", m.Clipped, m.Balance, $"{playing.Seam:0.0}", $"{playing.CoreShare * 100:0.0}",
                $"{h.InChord}, {h.Colour}, {h.Rub}", $"{h.Repeated}, {h.LeadRepeated}", $"{h.Steps}, {h.Widest}", $"{h.JingleRub:0.0}");
            notes.Add($"| {name} | {string.Join(", ", h.Ranges)} | {h.Covered} | {h.Parallels} | {string.Join("; ", h.Clashes.Distinct())} |");
        }
        Heading("piece", "ranges of the voices", "covered %", "parallels", "clashes");
        notes.ForEach(Console.WriteLine);
    }

    static void Effects(string[] names)
    {
        Heading("effect", "seconds", "loudest LUFS", "peak", "clipped", "balance", "ms to work out");
        foreach (string name in Names(SoundLibrary.Effects, names))
        {
            // The time covers reading the text as well as rendering, but not the measuring.
            var watch = Stopwatch.StartNew();
            var effect = SoundLibrary.ReadEffect(name);
            float[] samples = effect.Render();
            double spent = watch.Elapsed.TotalMilliseconds;
            var m = new Measure(Stereo(samples));
            Row(name, $"{m.Seconds:0.00}{(effect.Loops ? " loop" : "")}", $"{m.Loudest:0.0}", $"{m.Peak:0.0}", m.Clipped, m.Balance, $"{spent:0}");
        }
    }

    /// <summary>Prints a file's loudness, a line for each half second.</summary>
    static void Loudness(string file)
    {
        float[] stereo = WavFile.Read(file);
        // One second's worth of samples is half a second of sound, since each frame has two.
        int half = Basics.Rate;
        // A rest shorter than half a second at the end is left out.
        for (int from = 0; from + half <= stereo.Length; from += half)
        {
            var m = new Measure(stereo.AsSpan(from, half));
            // Loudest is used because it has no gate, so quiet stretches keep their true level.
            // The bar has a sign for each decibel above -60: -20 LUFS draws 40, and anything from
            // 0 up draws 60.
            Console.WriteLine(
                $"{from / 2.0 / Basics.Rate,6:0.0} s {m.Loudest,6:0.0} LUFS {m.Peak,6:0.0} peak  {new string('#', (int)Math.Clamp(m.Loudest + 60, 0, 60))}");
        }
    }

    static void Meet()
    {
        foreach (var meeting in Meeting.All)
        {
            Heading(meeting.What, $"decibels out of the music, {meeting.Least} to {meeting.Most}");
            foreach (var (effect, decibels) in meeting.Measure()) Row(effect, $"{decibels:0.0}");
        }
    }

    /// <summary>Prints how loud each voice is: the tune should lead, the rest should be heard.</summary>
    static void Mix(string[] names)
    {
        foreach (string name in Names(SoundLibrary.Music, names))
        {
            var piece = SoundLibrary.ReadMusic(name);
            // Plays the piece once for each voice with the notes of the others taken out, so a
            // piece of six voices is rendered six times. The index i has to be the place in
            // Score.Voices, as that is what Note.Voice refers to.
            var voices = piece.Score.Voices.Select((voice, i) =>
                $"{voice.Name} {new Measure(new Playing(piece with { Notes = [.. piece.Notes.Where(n => n.Voice == i)] }).Samples).Loudness:0.0}");
            Console.WriteLine($"{name}: {string.Join(", ", voices)}");
        }
    }

    /// <summary>
    /// One note in several places of the range. The mean loudness sets an instrument's gain, the cents show false notes;
    /// the centre of the spectrum at three strengths shows how it opens when it is played harder.
    /// </summary>
    static void Instruments(string[] names)
    {
        foreach (var (name, instrument) in Engine.Synthesis.Instruments.All.Where(i => i.Value is not Kit && (names.Length == 0 || names.Contains(i.Key))))
        {
            var levels = new List<double>();
            var tuning = new List<string>();
            // Goes up in half octaves, from the lowest note to as much as an octave above the
            // highest.
            for (int pitch = instrument.Low; pitch <= instrument.High + 12; pitch += 6)
            {
                float[] samples = Note(instrument, pitch, 0.8);
                // Takes the loudest 400 ms, so that the silence after the note does not weigh on
                // the figure.
                levels.Add(new Measure(samples).Loudest);
                tuning.Add($"{pitch}:{levels[^1]:0.0}dB{Cents(samples, pitch):+0;-0}c");
            }
            int middle = (instrument.Low + instrument.High) / 2;
            var centres = new[] { 0.4, 0.7, 1.0 }.Select(force => $"{Fourier.Centre(Note(instrument, middle, force)):0}");
            // The mean takes in only the four lowest pitches tried, or fewer if the range is
            // small.
            Console.WriteLine($"{name,-12}{string.Join(' ', tuning)}  mean {levels.Take(4).Average():0.0}  centre {string.Join(' ', centres)} Hz");
        }
    }

    /// <summary>
    /// Arranges a one-note phrase only to get a complete piece with this instrument in it, then
    /// puts the wanted note in place of the arranged one. The buffer holds two seconds in stereo,
    /// and the stream is told not to loop.
    /// </summary>
    static float[] Note(Instrument instrument, int pitch, double force)
    {
        var piece = Arranger.Arrange(Score.Phrase("", 0, new VoiceSetting("M", instrument) { Volume = 100, Room = 0 }, "C1", 120));
        var samples = new float[Basics.Rate * 2 * 2];
        var note = piece.Notes[0] with { Pitch = pitch, Start = 0, End = 1, Force = force };
        new MusicStream(piece with { Notes = [note] }, loop: false, raw: true).Read(samples);
        return samples;
    }

    /// <summary>How far the strongest tone near the wanted one is off.</summary>
    static double Cents(float[] stereo, int pitch)
    {
        const int size = 32768;
        // Starts 6000 frames in, past the beginning of the note.
        var power = Fourier.Power(stereo, 6000, size);
        double hertz = Basics.Hertz(pitch), unit = (double)Basics.Rate / size;
        // Searches about a half step to either side, 6 % in frequency. A note that is further off
        // shows the strongest bin within these bounds, not its true distance.
        int from = (int)(hertz * 0.94 / unit), to = (int)(hertz * 1.06 / unit) + 1;
        int best = Enumerable.Range(from, to - from + 1).MaxBy(i => power[i]);
        // Lays a parabola through the logarithms of the best bin and its neighbours, to find the
        // top between bins. With 1, 3 and 2 the top lies 0.5 * (1 - 2) / (1 - 6 + 2), a sixth of a
        // bin above the best; equal neighbours give no shift.
        double a = Math.Log(power[best - 1]), b = Math.Log(power[best]), c = Math.Log(power[best + 1]);
        return 1200 * Math.Log2((best + 0.5 * (a - c) / (a - 2 * b + c)) * unit / hertz);
    }

    /// <summary>
    /// Doubles each sample, so that a mono sound fits where left and right are expected in turn.
    /// </summary>
    public static float[] Stereo(float[] mono) => [.. mono.SelectMany(s => new[] { s, s })];

    /// <summary>
    /// The empty line first sets the table off from the one before, as Markdown needs it.
    /// </summary>
    static void Heading(params string[] columns)
    {
        Console.WriteLine($"\n| {string.Join(" | ", columns)} |");
        Console.WriteLine($"|{string.Concat(columns.Select(_ => "---|"))}");
    }

    static void Row(params object[] cells) => Console.WriteLine($"| {string.Join(" | ", cells)} |");
}
