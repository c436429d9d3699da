/*
 * Plays struck bodies as sums of sine tones that die away. Start fits the modes to one blow, by
 * its pitch, force and seed, and gives them to a new StruckTone with a knock for the mallet.
 * StruckTone keeps each mode as a turning point, four to a vector, and Add moves them on by one
 * block a call. Add returns false once the tone has faded out or its points have almost come to
 * rest.
 */
using System.Numerics;

namespace Engine.Synthesis;

/// <summary>One pure tone of a body: its place above the note, how loud a hard blow makes it, how long it rings.</summary>
public readonly record struct Mode(double Ratio, double Decibels, double Seconds);

/// <summary>Wood, metal, skin and glass: a few pure tones that are struck together and die away each at its own speed.</summary>
public sealed record Struck(params Mode[] Modes) : Instrument
{
    public double RingFall { get; init; } = 0.6;

    /// <summary>How much darker a soft blow sounds.</summary>
    public double Softness { get; init; } = 8;
    public double Mallet { get; init; }
    public double MalletHertz { get; init; } = 900;
    /// <summary>
    /// Time in seconds from the release to silence. At 0 a release does nothing and the tone rings
    /// out.
    /// </summary>
    public double Stop { get; init; }
    public double Tremolo { get; init; }

    public override Tone Start(Strike strike)
    {
        var dice = new Dice(strike.Seed);
        // Ring times shrink with height above note 72: with a RingFall of 0.6, note 84 rings 0.66
        // times as long and note 60 about 1.5 times.
        double pitch = strike.Pitch + dice.Next() * 0.02, shorter = Math.Pow(2, -(pitch - 72) / 12 * RingFall);
        // This memory ends with the call, so StruckTone may only read the modes in its constructor
        // and must not keep the span.
        Span<Mode> modes = stackalloc Mode[Modes.Length];
        for (int i = 0; i < modes.Length; i++)
        {
            var (ratio, decibels, seconds) = Modes[i];
            // At force 0.5 and Softness 8, a mode of ratio 1 loses 4 decibels and one of ratio 3
            // loses 8. At force 1 nothing is lost.
            modes[i] = new(ratio, decibels - (1 - strike.Force) * Softness * Math.Log2(1 + ratio), seconds * shorter);
        }
        var mallet = new Knock(MalletHertz, 0.8, Mallet * strike.Force * strike.Force, 0.992f, strike.Seed + 1);
        return new StruckTone(Basics.Hertz(pitch), strike.Force, modes, mallet, Stop, Tremolo);
    }
}

sealed class StruckTone : Tone
{
    /// <summary>Four tones at a time: each is a point that turns round and comes nearer to the middle.</summary>
    struct Four
    {
        public Vector4 X, Y, TurnX, TurnY;
    }

    readonly Four[] fours;
    readonly double stop, tremolo;
    float fade = 1, fadeStep;
    double time;
    Knock knock;

    public StruckTone(double hertz, double force, ReadOnlySpan<Mode> modes, Knock knock, double stop, double tremolo = 0)
    {
        (this.knock, this.stop, this.tremolo) = (knock, stop, tremolo);
        // Rounded up: five modes need two fours. Places without a mode stay zero and add nothing.
        fours = new Four[(modes.Length + 3) / 4];
        for (int i = 0; i < modes.Length; i++)
        {
            double f = hertz * modes[i].Ratio, turn = 2 * Math.PI * f / Basics.Rate, keep = Basics.Decay(modes[i].Seconds);
            // Modes above 16000 hertz are left out; their place in the vector stays zero.
            if (f > 16000)
                continue;
            ref var four = ref fours[i / 4];
            // Only X is set. The sound is read from Y, which starts at 0, so the tone begins
            // without a jump.
            four.X[i % 4] = (float)(Basics.Gain(modes[i].Decibels) * force);
            // Turn and decay in one factor: each multiplication turns the point by one sample and
            // shortens it by keep.
            four.TurnX[i % 4] = (float)(Math.Cos(turn) * keep);
            four.TurnY[i % 4] = (float)(Math.Sin(turn) * keep);
        }
    }

    public override void Release()
    {
        if (stop > 0)
            fadeStep = (float)(1 / (stop * Basics.Rate));
    }

    public override bool Add(Span<float> left, Span<float> right)
    {
        time += Basics.BlockSeconds;
        // Each call moves the tones by a whole block whatever the length of left, so left and
        // right should be just one block long.
        Span<Vector4> sums = stackalloc Vector4[Basics.Block];
        sums.Clear();
        float rest = 0;
        foreach (ref var four in fours.AsSpan())
        {
            Vector4 x = four.X, y = four.Y, turnX = four.TurnX, turnY = four.TurnY;
            for (int i = 0; i < sums.Length; i++)
            {
                (x, y) = (x * turnX - y * turnY, x * turnY + y * turnX);
                sums[i] += y;
            }
            (four.X, four.Y) = (x, y);
            rest += x.LengthSquared() + y.LengthSquared();
        }
        // Worked out once a block. A tremolo of 0.4 moves the loudness between 0.6 and 1.
        float motor = tremolo > 0 ? (float)(1 - tremolo * (0.5 + 0.5 * Math.Sin(2 * Math.PI * 4.6 * time))) : 1;
        for (int i = 0; i < left.Length; i++)
        {
            // The fade falls in a straight line after the release and is squared here, so it drops
            // fast first and ends gently.
            float sample = Vector4.Dot(sums[i], Vector4.One) * fade * fade * motor;
            fade = MathF.Max(0, fade - fadeStep);
            left[i] += sample;
            right[i] += sample;
        }
        knock.Add(left, right);
        return fade > 0 && rest > 2e-7f;
    }
}
