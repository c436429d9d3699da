/*
 * Holds the one table that turns an instrument's name into the settings and the kind of sound
 * source that play it. Each entry is a recipe, not a sounding note: Start makes a new Tone for
 * every strike, so one entry can serve many notes and voices at once. Plucked, Struck, Blown and
 * Piano entries differ in their numbers, while the drums come from effect files through Kit.
 * EffectReader looks here for the first word after "notes" and reports a name that it does not
 * find.
 */
namespace Engine.Synthesis;

/// <summary>All instruments by the names that scores use.</summary>
public static class Instruments
{
    /// <summary>
    /// Names are case-sensitive, and texts depend on them: renaming a key makes effects that use it
    /// fail to load. An entry written twice raises no error; the later one silently replaces the
    /// earlier. Every entry but the drums sets its own Gain, Low and High, since the defaults of 1,
    /// 55 and 76 would suit few of them: the bass plays chords from 31 to 52, the glocken from 72
    /// to 96. Negative decibels in Body lower a region, as at 2600 hertz in the sanshin. Building
    /// the table reads no drum files, because Kit loads them at the first strike.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Instrument> All = new Dictionary<string, Instrument>
    {
        // Plucked strings
        ["ukulele"] = new Plucked(0.28, -5)
        {
            Gain = 0.61, Ring = 1.7, RingFall = 0.45, Damp = 0.36, Nail = 0.10, NailHertz = 1900, Low = 57, High = 72, Stop = 0.09,
            Body = [(260, 5), (560, 4), (1150, 2)]
        },
        ["guitar"] = new Plucked(0.22, -6)
        {
            Gain = 0.48, Ring = 3.6, RingFall = 0.5, Damp = 0.36, Nail = 0.07, NailHertz = 2200, Low = 50, High = 71, Stop = 0.14,
            Body = [(105, 4), (215, 4), (420, 2)]
        },
        ["harp"] = new Plucked(0.4, -9)
        {
            Gain = 0.51, Ring = 5, RingFall = 0.6, Damp = 0.34, Nail = 0.02, Low = 55, High = 79, Stop = 0.8, Rings = true,
            Body = [(200, 3), (480, 2)]
        },
        ["koto"] = new Plucked(0.1, -5)
        {
            Gain = 0.61, Ring = 2.8, RingFall = 0.5, Damp = 0.26, Nail = 0.16, NailHertz = 3200, Low = 57, High = 76, Stop = 0.4, Rings = true,
            Body = [(320, 4), (900, 3), (1900, 2)]
        },
        ["sanshin"] = new Plucked(0.09, -5)
        {
            Gain = 0.86, Ring = 1.0, RingFall = 0.4, Damp = 0.34, Nail = 0.18, NailHertz = 2100, Low = 55, High = 74, Stop = 0.1,
            Body = [(420, 6), (1050, 4), (2600, -3)]
        },
        ["harpsichord"] = new Plucked(0.13, -3)
        {
            Gain = 0.68, Ring = 3.4, Pair = 3, RingFall = 0.5, Damp = 0.16, Nail = 0.08, NailHertz = 4000, Low = 52, High = 74, Stop = 0.08,
            Body = [(240, 3), (5500, -4)]
        },
        ["banjo"] = new Plucked(0.12, -4)
        {
            Gain = 0.69, Ring = 1.1, RingFall = 0.4, Damp = 0.3, Nail = 0.14, NailHertz = 3000, Low = 57, High = 76, Stop = 0.08,
            Body = [(380, 5), (820, 5), (2400, 2)]
        },
        ["pizzicato"] = new Plucked(0.33, -10)
        {
            Gain = 0.77, Ring = 0.7, RingFall = 0.4, Damp = 0.5, Nail = 0.05, NailHertz = 900, Low = 50, High = 74, Stop = 0.12,
            Body = [(290, 4), (480, 3), (1300, 2)]
        },
        ["bass"] = new Plucked(0.3, -10)
        {
            Gain = 0.58, Ring = 3.2, RingFall = 0.3, Damp = 0.46, Nail = 0.05, NailHertz = 700, Low = 31, High = 52, Stop = 0.07,
            Body = [(100, 3), (190, 3), (700, 3)]
        },
        // Struck
        ["piano"] = new Piano { Gain = 0.335, Low = 52, High = 74, Body = [(110, 2), (2400, 1)] },
        ["marimba"] = new Struck(new(1, 0, 1.1), new(3.95, -13, 0.32), new(9.4, -24, 0.1), new(1.01, -14, 0.6))
            { Gain = 0.35, Mallet = 0.25, MalletHertz = 700, RingFall = 0.7, Low = 53, High = 77, Rings = true },
        ["xylophone"] = new Struck(new(1, 0, 0.5), new(3, -9, 0.25), new(6.1, -16, 0.12), new(10.2, -24, 0.05))
            { Gain = 0.56, Mallet = 0.3, MalletHertz = 2200, Low = 65, High = 88, Rings = true },
        ["vibes"] = new Struck(new(1, 0, 4), new(4, -16, 1.4), new(10.1, -30, 0.3), new(1.003, -8, 3.2))
            { Gain = 0.26, Mallet = 0.05, MalletHertz = 1200, Tremolo = 0.3, Stop = 0.3, Low = 55, High = 76 },
        ["kalimba"] = new Struck(new(1, 0, 1.5), new(2.02, -26, 0.9), new(5.4, -17, 0.22), new(8.6, -26, 0.08), new(1.004, -12, 1.0))
            { Gain = 0.34, Mallet = 0.12, MalletHertz = 1500, Low = 60, High = 80, Rings = true },
        ["musicbox"] = new Struck(new(1, 0, 2.0), new(2.0, -24, 1.2), new(4.2, -20, 0.6), new(6.3, -18, 0.35), new(11.5, -28, 0.1))
            { Gain = 0.35, Mallet = 0.06, MalletHertz = 4500, RingFall = 0.4, Low = 67, High = 88, Rings = true },
        ["glocken"] = new Struck(new(1, 0, 2.2), new(2.76, -12, 1.0), new(5.4, -18, 0.5), new(8.9, -26, 0.2))
            { Gain = 0.33, Mallet = 0.05, MalletHertz = 5000, RingFall = 0.4, Low = 72, High = 96, Rings = true },
        ["bells"] = new Struck(new(0.5, -12, 4), new(1, 0, 3.4), new(1.19, -14, 2.2), new(1.5, -16, 1.8),
            new(2, -6, 2.4), new(2.74, -16, 1), new(4.1, -20, 0.6))
            { Gain = 0.25, Mallet = 0.04, MalletHertz = 2500, RingFall = 0.4, Low = 60, High = 84, Rings = true },
        ["steelpan"] = new Struck(new(1, 0, 0.9), new(2.003, -5, 0.7), new(3.01, -14, 0.4), new(4.02, -17, 0.3), new(1.006, -9, 0.7), new(5.9, -26, 0.1))
            { Gain = 0.42, Mallet = 0.14, MalletHertz = 1100, Softness = 12, Low = 60, High = 79, Rings = true },
        ["epiano"] = new Struck(new(1, 0, 3.2), new(2, -15, 1.6), new(3, -22, 0.9), new(7.1, -22, 0.12), new(1.002, -6, 2.6))
            { Gain = 0.23, Mallet = 0.05, MalletHertz = 400, Softness = 14, Stop = 0.14, Low = 52, High = 74 },

        // Wind
        ["flute"] = new Blown(new([0, -11, -19, -30, -37, -44], -14))
            { Gain = 0.50, Attack = 0.055, Vibrato = 14, Tremolo = 0.12, Scoop = 18, Breath = 0.035, Tilt = 4, Low = 67, High = 86 },
        ["fife"] = new Blown(new([0, -8, -13, -24, -28, -36], -13))
            { Gain = 0.46, Attack = 0.035, Vibrato = 26, VibratoRate = 5.0, Tremolo = 0.14, Scoop = 60, Breath = 0.09, Tilt = 4, Low = 69, High = 88 },
        ["whistle"] = new Blown(new([0, -25, -32, -46], -18))
            { Gain = 0.48, Attack = 0.03, Vibrato = 22, VibratoRate = 5.8, Tremolo = 0.06, Scoop = 45, Breath = 0.035, Tilt = 3, Low = 72, High = 91 },
        ["ocarina"] = new Blown(new([0, -30, -27, -44, -46], -18))
            { Gain = 0.52, Attack = 0.035, Vibrato = 16, Tremolo = 0.08, Scoop = 35, Breath = 0.03, Tilt = 3, Low = 65, High = 84 },
        ["recorder"] = new Blown(new([0, -19, -15, -28, -27, -36], -14))
            { Gain = 0.51, Attack = 0.022, Vibrato = 5, Tremolo = 0.05, Scoop = 20, Breath = 0.035, Tilt = 3, Low = 65, High = 84 },
        ["clarinet"] = new Blown(new([0, -36, -11, -34, -20, -33, -27, -36, -33, -40, -38], -18, new Formant(1500, 500, 3)))
            { Gain = 0.52, Attack = 0.045, Vibrato = 5, Tremolo = 0.04, Breath = 0.012, Tilt = 3, Low = 55, High = 76 },
        ["oboe"] = new Blown(new([-4, 0, -3, -6, -11, -16, -21], -15, new Formant(1100, 350, 6), new Formant(2900, 600, 5)))
            { Gain = 0.44, Attack = 0.04, Vibrato = 12, Tremolo = 0.08, Breath = 0.008, Tilt = 3, Low = 62, High = 80 },
        ["bassoon"] = new Blown(new([0, 0, -2, -6, -11, -15, -19], -13, new Formant(470, 160, 10), new Formant(1200, 300, 5)))
            { Gain = 0.58, Attack = 0.03, Sustain = 0.7, Vibrato = 6, Tremolo = 0.06, Breath = 0.01, Tilt = 4, Low = 41, High = 62, Release = 0.06 },
        ["horn"] = new Blown(new([0, -5, -12, -20, -28, -36], -24, new Formant(430, 220, 5)))
            { Gain = 0.57, Attack = 0.07, Vibrato = 3, Tilt = 12, Brightness = 0.9, Opening = 3.8, Scoop = 20,
                Breath = 0.006, Drift = 3, Low = 50, High = 70, Release = 0.14 },
        ["trumpet"] = new Blown(new([0, -1, -5, -10, -15, -20, -25, -30], -19, new Formant(1250, 500, 6)))
            { Gain = 0.51, Attack = 0.028, Vibrato = 9, Tilt = 12, Brightness = 1.1, Opening = 4, Scoop = 25, Breath = 0.008, Drift = 3, Low = 58, High = 77 },
        ["trombone"] = new Blown(new([0, -2, -7, -14, -21, -27], -22, new Formant(550, 250, 5)))
            { Gain = 0.58, Attack = 0.04, Vibrato = 5, Tilt = 12, Brightness = 1.05, Opening = 4, Scoop = 35, Breath = 0.008, Drift = 3, Low = 46, High = 65 },
        ["tuba"] = new Blown(new([0, -4, -11, -18, -26, -33], -18, new Formant(240, 120, 5)))
            { Gain = 0.655, Attack = 0.03, Sustain = 0.75, Vibrato = 2, Tilt = 9, Brightness = 0.9, Opening = 2.5,
                Scoop = 15, Breath = 0.006, Drift = 3, Low = 33, High = 52, Release = 0.06 },
        ["accordion"] = new Blown(new([0, -4, -7, -10, -14, -17, -20, -24], -17, new Formant(900, 500, 3)))
            { Gain = 0.46, Drift = 0, Attack = 0.035, Sustain = 0.9, Tremolo = 0.04, VibratoRate = 1.1, Players = 2,
                Detune = 6, Tilt = 3, Low = 55, High = 76, Release = 0.05 },
        ["harmonica"] = new Blown(new([0, -3, -6, -11, -14, -18, -22], -16, new Formant(1700, 700, 4)))
            { Gain = 0.47, Attack = 0.04, Vibrato = 6, Tremolo = 0.22, VibratoRate = 5.6, Scoop = 25, Breath = 0.01, Tilt = 3, Low = 60, High = 81 },
        ["organ"] = new Blown(new([0, -4, -14, -11, -34, -24, -44, -24], -20))
            { Gain = 0.45, Drift = 0, Attack = 0.015, Sustain = 1, Players = 2, Detune = 3, Tilt = 2, Low = 52, High = 74, Release = 0.05 },

        // Bowed and sung
        ["strings"] = new Blown(new([0, -4, -8, -12, -15, -18, -22, -25], -16, new Formant(320, 160, 3), new Formant(700, 250, 2)))
            { Gain = 0.47, Attack = 0.16, Sustain = 0.92, Release = 0.3, Players = 3, Detune = 9, Vibrato = 6, Tilt = 3, Low = 53, High = 76 },
        ["violin"] = new Blown(new([0, -3, -6, -10, -13, -16, -20, -23], -15, new Formant(450, 150, 4), new Formant(1100, 400, 3), new Formant(2700, 700, 4)))
            { Gain = 0.46, Attack = 0.07, Vibrato = 18, VibratoRate = 5.7, Tremolo = 0.08, Scoop = 20, Tilt = 3, Low = 62, High = 84, Release = 0.14 },
        ["cello"] = new Blown(new([0, -2, -5, -8, -12, -15, -18, -21], -12, new Formant(220, 100, 4), new Formant(600, 220, 3)))
            { Gain = 0.52, Attack = 0.09, Vibrato = 14, Tremolo = 0.07, Scoop = 20, Tilt = 3, Low = 45, High = 64, Release = 0.16 },
        ["choir"] = new Blown(new([0, -5, -9, -13, -17, -22], -15, new Formant(380, 110, 9), new Formant(820, 160, 5), new Formant(2700, 500, 3)))
            { Gain = 0.46, Attack = 0.18, Sustain = 0.95, Release = 0.35, Players = 3, Detune = 11, Vibrato = 12,
                Breath = 0.015, Tilt = 2, Low = 53, High = 74 },

        // Game machines and the company
        ["square"] = new Blown(new([0, -60, -9.5, -60, -14, -60, -19, -60, -23, -60, -27, -60, -30], -18))
            { Gain = 0.59, Drift = 0, Attack = 0.004, Sustain = 0.7, Settle = 0.12, Release = 0.02, Vibrato = 8, Tilt = 0, Low = 57, High = 79 },
        ["pulse"] = new Blown(new([0, -3, -9.5, -40, -14, -12.5, -19, -40, -23, -22, -26, -40, -29], -18))
            { Gain = 0.65, Drift = 0, Attack = 0.004, Sustain = 0.6, Settle = 0.1, Release = 0.02, Vibrato = 6, Tilt = 0, Low = 57, High = 79 },
        ["synth"] = new Blown(new([0, -6, -9.5, -13, -16, -18.5, -21, -23], -14))
            { Gain = 0.67, Drift = 0, Attack = 0.008, Sustain = 0.55, Settle = 0.15, Release = 0.08, Players = 2,
                Detune = 7, Tilt = 1, Bite = 0.6, Low = 52, High = 76 },

        ["drums"] = new Kit(),
    };
}
