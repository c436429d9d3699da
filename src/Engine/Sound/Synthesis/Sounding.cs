/*
 * Renders one sounding of a layer into an array of mono samples. Render works in strides of 16:
 * Turn sets the mouth, the filters and the shares of the ring once for each stride, while pitch
 * and loudness slide in a straight line across it. Next makes each sample, from noise or from
 * Waves, and passes it through mouth, drive and filters in that order. Phases, filters and dice
 * run on from sample to sample, so a second Render would not begin from the same state.
 */
namespace Engine.Synthesis;

/// <summary>One of the times that a layer sounds. Its curves are read at every 16th sample and go straight between.</summary>
/// <param name="pitchBy">How much higher than written it is.</param>
sealed class Sounding(Layer of, double pitchBy, uint seed)
{
    const int Stride = 16;

    /// <summary>
    /// One entry for each tone of the ring. Phases count turns and are kept between 0 and 1; shares
    /// are zero until Turn has run, so Turn must come before Next.
    /// </summary>
    readonly double[] phases = new double[of.Ring.Length], shares = new double[of.Ring.Length];
    readonly Filter[] filters = new Filter[of.Filters.Count];
    readonly Mouth? mouth = of.Source == "voice" ? new Mouth(of.Say, Math.Sqrt(pitchBy)) : null;
    Dice dice = new(seed);
    double fmPhase;

    public float[] Render()
    {
        var samples = new float[(int)(of.Volume.Seconds * Basics.Rate)];
        double hertz = Hertz(0), loud = Loud(0);
        for (int from = 0; from < samples.Length; from += Stride)
        {
            double time = (double)from / Basics.Rate, later = (double)(from + Stride) / Basics.Rate;
            // A loudness that goes from 0.2 to 0.36 rises by 0.01 a sample. After the stride both
            // values are set to the exact curve again, so rounding does not pile up.
            double hertzStep = (Hertz(later) - hertz) / Stride, loudStep = (Loud(later) - loud) / Stride;
            double fm = of.Fm.Ratio > 0 ? of.Fm.Depth.Swell(time) : 0;
            // Turn gets the volume without the tremble, so trembling does not change the colour. A
            // ring tone of ratio 4 has a share of 0.5 at full volume, but 0.25 / 2 = 0.125 at a
            // quarter of it.
            Turn(time, of.Volume.Swell(time) / 100);
            for (int i = from; i < Math.Min(from + Stride, samples.Length); i++, hertz += hertzStep, loud += loudStep)
                samples[i] = (float)(Next(hertz, fm) * loud * 0.5);
            (hertz, loud) = (Hertz(later), Loud(later));
        }
        // A few samples of slope at both ends: no click, whatever the curves say.
        for (int i = 0; i < 40 && i < samples.Length / 2; i++)
        {
            samples[i] *= i / 40f;
            samples[^(i + 1)] *= i / 40f;
        }
        return samples;
    }

    double Hertz(double time)
    {
        double hertz = of.Pitch.Glide(time) * pitchBy;
        // 1200 cents are an octave, so a wobble of 1200 swings between half and double the pitch.
        return of.Wobble.Hertz > 0 ? hertz * Math.Pow(2, of.Wobble.Cents / 1200 * Math.Sin(2 * Math.PI * of.Wobble.Hertz * time)) : hertz;
    }

    double Loud(double time)
    {
        double loud = of.Volume.Swell(time) / 100;
        // With a Part of 0.4 the factor starts at 1, sinks to 0.6 after half a turn and comes
        // back.
        return of.Tremble.Hertz > 0 ? loud * (1 - of.Tremble.Part * (0.5 - 0.5 * Math.Cos(2 * Math.PI * of.Tremble.Hertz * time))) : loud;
    }

    /// <summary>Turns the filters and the tones of a ringing body to where they are now.</summary>
    void Turn(double time, double loud)
    {
        mouth?.Move(time);
        for (int i = 0; i < filters.Length; i++)
        {
            var (kind, edge, follows) = of.Filters[i];
            // An edge that follows moves with pitchBy and keeps its distance from the tone; the
            // others stay at their written hertz.
            filters[i].Become(kind(edge.Glide(time) * (follows ? pitchBy : 1), of.Sharpness));
        }
        // High tones are softer and die first.
        for (int i = 0; i < shares.Length; i++)
            shares[i] = i == 0 ? 1 : Math.Pow(Math.Max(loud, 0), Math.Sqrt(of.Ring[i]) - 1) / Math.Sqrt(of.Ring[i]);
    }

    double Next(double hertz, double fm)
    {
        if (fm > 0)
        {
            fmPhase += hertz * of.Fm.Ratio / Basics.Rate;
            // With ratio 1 and depth 2 the factor runs from -1 to 3. The pitch can thus turn
            // negative, which is why Waves wraps with Floor (-0.1 becomes 0.9) and gives Wave the
            // absolute step.
            hertz *= 1 + of.Fm.Ratio * fm * Math.Sin(2 * Math.PI * fmPhase);
        }
        double sample = of.Source == "noise" ? dice.Next() : Waves(hertz);
        if (mouth is not null) sample = mouth.Next(sample + dice.Next() * 0.12);
        // The division brings an input of 1 out as 1 again, however strong the drive is.
        if (of.Drive > 0) sample = Math.Tanh(sample * (1 + of.Drive)) / Math.Tanh(1 + of.Drive);
        for (int i = 0; i < filters.Length; i++) sample = filters[i].Next((float)sample);
        return sample;
    }

    double Waves(double hertz)
    {
        double sum = 0;
        for (int i = 0; i < phases.Length; i++)
        {
            double step = hertz * of.Ring[i] / Basics.Rate;
            phases[i] += step;
            phases[i] -= Math.Floor(phases[i]);
            // A tone at 0.45 turns a sample or more is left out, as it would come near half the
            // sample rate; its phase still moves on.
            if (step < 0.45) sum += Wave(phases[i], Math.Abs(step)) * shares[i];
        }
        return sum;
    }

    double Wave(double phase, double step) => of.Source switch
    {
        "sine" => Math.Sin(2 * Math.PI * phase),
        "triangle" => 1 - 4 * Math.Abs(Math.Round(phase - 0.25) - (phase - 0.25)),
        "saw" or "voice" => 2 * phase - 1 - Corner(phase, step),
        _ => (phase < 0.5 ? 1 : -1) + Corner(phase, step) - Corner((phase + 0.5) % 1, step)
    };

    /// <summary>Rounds the jump of a wave just so much that no false overtones appear.</summary>
    static double Corner(double phase, double step)
    {
        // With a step of 0.1 this gives -1 at phase 0 and -0.25 at 0.05, and the next line nears
        // +1 just before phase 1. A saw therefore passes through 0 where it would jump from 1 to
        // -1. A step of 0 reaches neither division.
        if (phase < step) return (phase / step - 1) * (1 - phase / step);
        if (phase > 1 - step) return ((phase - 1) / step + 1) * ((phase - 1) / step + 1);
        return 0;
    }
}
