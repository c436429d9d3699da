/*
 * Plays sustained tones by mixing a dark and a bright wave table, the brighter the louder the
 * note. Blown holds the settings and the tables, which its tones share; Start makes one BlownTone
 * for each note. Each call of Add moves the clock on by one block, works out level, pitch and
 * colour once, and glides to them sample by sample. After Release the level falls, and Add returns
 * false when the tone has died away.
 */
namespace Engine.Synthesis;

/// <summary>Wind, bow, reed and voice: a wave that lasts as long as the player wants.</summary>
public sealed record Blown(Spectrum Spectrum) : Instrument
{
    public double Attack { get; init; } = 0.05;
    public double Sustain { get; init; } = 0.85;
    public double Settle { get; init; } = 0.25;
    public double Release { get; init; } = 0.09;

    /// <summary>Depth of the vibrato in cents; it begins after a while.</summary>
    public double Vibrato { get; init; }
    public double VibratoRate { get; init; } = 5.2;
    public double VibratoDelay { get; init; } = 0.22;
    public double Tremolo { get; init; }

    /// <summary>Cents below the note at which a tone starts.</summary>
    public double Scoop { get; init; }
    public double Breath { get; init; }

    /// <summary>How much a loud note shines, in decibels for each octave of overtones.</summary>
    public double Tilt { get; init; } = 5;
    public double Brightness { get; init; } = 0.7;
    public double Bite { get; init; }

    /// <summary>1: a soft note shines nearly as much as a loud one. Brass has 3 and more: soft is round, loud blares.</summary>
    public double Opening { get; init; } = 1;

    /// <summary>Cents by which pitch, and with it loudness and colour, wander: nobody holds a note quite still.</summary>
    public double Drift { get; init; } = 2;
    public int Players { get; init; } = 1;
    public double Detune { get; init; } = 7;

    /// <summary>
    /// Built at the first note that needs it, then kept for later ones.
    /// </summary>
    public Waves Dark => dark ??= new Waves(Spectrum, 0, Players > 1);
    public Waves Bright => bright ??= new Waves(Spectrum, Tilt, Players > 1);
    Waves? dark, bright;

    public override Tone Start(Strike strike) => new BlownTone(this, strike);
}

sealed class BlownTone : Tone
{
    readonly Blown of;
    readonly float[] dark, bright;
    readonly double step, force, attack, scoop;
    readonly uint[] phases;
    Filter breath;
    Dice dice;
    double time, released = -1, drift;
    float lastLevel, lastShine;

    public BlownTone(Blown of, Strike strike)
    {
        this.of = of;
        // The seed fixes all random draws, so another draw anywhere shifts those that follow.
        dice = new Dice(strike.Seed);
        double pitch = strike.Pitch + dice.Next() * 0.03;
        dark = of.Dark.At(pitch);
        bright = of.Bright.At(pitch);
        // The full range of a uint is one period of the wave, so a phase wraps by plain overflow.
        // 440 Hz gives about 42.85 million for each sample.
        step = Basics.Hertz(pitch) / Basics.Rate * 4294967296.0;
        force = strike.Force;
        // A softer note rises more slowly: with an Attack of 0.05, force 1 takes 45 ms and force
        // 0.2 takes 65 ms. A joined note takes at most 30 ms.
        attack = strike.Joined ? Math.Min(of.Attack, 0.03) : of.Attack * (1.4 - 0.5 * force);
        scoop = strike.Joined ? 0 : of.Scoop;
        phases = new uint[of.Players];
        // Several players start at scattered phases, for in step they would sound like one.
        for (int i = 0; i < phases.Length; i++)
            phases[i] = of.Players == 1 ? 0 : (uint)((dice.Next() + 1) * 2e9);
        if (of.Breath > 0)
            breath = Filter.Band(Math.Clamp(Basics.Hertz(pitch) * 2, 800, 5000), 0.8);
    }

    /// <summary>
    /// From this moment Level counts the fall; -1 means the note is still held.
    /// </summary>
    public override void Release() => released = time;

    public override bool Add(Span<float> left, Span<float> right)
    {
        time += Basics.BlockSeconds;
        double level = Level();
        // The previous block must have ended at zero too, or its glide down would be cut off with
        // a click.
        if (level == 0 && lastLevel == 0 && released >= 0)
            return false;

        // The vibrato grows over 0.35 s once its delay is over, so by default it is full after
        // 0.57 s.
        double wave = Math.Sin(2 * Math.PI * of.VibratoRate * time) * Math.Clamp((time - of.VibratoDelay) / 0.35, 0, 1);
        // Each block goes 3 % of the way to a new random target, which turns noise into a slow
        // wander.
        drift += (dice.Next() * 14 - drift) * 0.03;
        double cents = wave * of.Vibrato - scoop * Math.Exp(-time / 0.035) + drift * of.Drift;
        float loud = (float)(level * force * (1 + wave * of.Tremolo + drift * of.Drift * 0.012));
        // At full level, force 0.2 gives 0.4 with an Opening of 1, but only 0.064 with 3.
        double open = Math.Pow((0.25 + 0.75 * force) * (0.3 + 0.7 * level), of.Opening);
        float shine = (float)Math.Clamp(of.Brightness * open * (1 + drift * of.Drift * 0.03) + of.Bite * Math.Exp(-time / 0.06), 0, 1);

        // Players and breath both glide from lastLevel and lastShine, so these may change only
        // after both have run.
        for (int player = 0; player < phases.Length; player++)
            AddPlayer(player, cents, loud, shine, left, right);
        if (of.Breath > 0)
            AddBreath(loud, left, right);
        (lastLevel, lastShine) = (loud, shine);
        return true;
    }

    double Level()
    {
        double rise = Math.Min(1, time / attack);
        // Stays at 1 during the attack, then sinks towards Sustain.
        double swell = of.Sustain + (1 - of.Sustain) * Math.Exp(-Math.Max(0, time - attack) / of.Settle);
        double fall = released < 0 ? 1 : Math.Max(0, 1 - (time - released) / of.Release);
        // The rise is an S-curve without corners; the squared fall is down to a quarter halfway
        // through Release.
        return rise * rise * (3 - 2 * rise) * swell * fall * fall;
    }

    void AddPlayer(int player, double cents, float loud, float shine, Span<float> left, Span<float> right)
    {
        // The first player stands left, the last right.
        float place = phases.Length == 1 ? 0.5f : (float)player / (phases.Length - 1);
        // Dividing by the root of the number of players keeps the power about even. The first
        // player gets 1.3 left and 0.7 right, a lone one 1 on both sides.
        float share = 1f / MathF.Sqrt(phases.Length), toLeft = share * (1.3f - 0.6f * place), toRight = share * (0.7f + 0.6f * place);
        // Detuning runs from -Detune for the first player to +Detune for the last.
        double spread = phases.Length == 1 ? 0 : of.Detune * (2 * place - 1);
        uint add = (uint)(step * Math.Pow(2, (cents + spread) / 1200)), phase = phases[player];
        float volume = lastLevel, volumeStep = (loud - volume) / left.Length;
        float mix = lastShine, mixStep = (shine - mix) / left.Length;
        for (int i = 0; i < left.Length; i++)
        {
            // The top 11 bits pick one of 2048 places and the other 21 the fraction between two.
            // Since at + 1 is read as well, a table needs 2049 entries.
            int at = (int)(phase >> 21);
            float part = (phase & 0x1FFFFF) * (1f / 0x200000);
            float a = dark[at] + (dark[at + 1] - dark[at]) * part;
            float b = bright[at] + (bright[at + 1] - bright[at]) * part;
            float sample = (a + (b - a) * mix) * volume;
            left[i] += sample * toLeft;
            right[i] += sample * toRight;
            phase += add;
            volume += volumeStep;
            mix += mixStep;
        }
        phases[player] = phase;
    }

    void AddBreath(float loud, Span<float> left, Span<float> right)
    {
        // Air is strongest at the onset and fades within some 40 ms: it starts near 3.5 times
        // Breath for a scooped note, and 1.5 times for others.
        float air = (float)(of.Breath * (1 + 2.5 * Math.Exp(-time / 0.04) * (scoop > 0 ? 1 : 0.2)));
        float slope = (loud - lastLevel) / left.Length;
        for (int i = 0; i < left.Length; i++)
        {
            float sample = breath.Next(dice.Next()) * (lastLevel + slope * i) * air;
            left[i] += sample;
            right[i] += sample;
        }
    }
}
