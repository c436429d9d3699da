namespace Engine.Synthesis;

/// <summary>Stiff strings in threes, struck by felt that hardens with the blow.</summary>
public sealed record Piano : Instrument
{
    const int Overtones = 16, Lasting = 8;

    public override Tone Start(Strike strike)
    {
        double pitch = strike.Pitch, hertz = Basics.Hertz(pitch);
        // A stiff string's overtones lie higher than whole multiples: in the middle by little, at the ends by more.
        double stiff = Math.Exp(0.0926 * pitch - 13.64) + Math.Exp(-0.0847 * pitch - 5.82);
        double felt = (550 + 1150 * strike.Force * strike.Force) * Math.Pow(2, (pitch - 60) / 12 * 0.35);
        double seconds = 13 * Math.Pow(2, -(pitch - 60) / 12 * 0.7);

        Span<Mode> modes = stackalloc Mode[Overtones + Lasting];
        for (int n = 1; n <= Overtones; n++)
        {
            double ratio = n * Math.Sqrt((1 + stiff * n * n) / (1 + stiff));
            // The hammer stands at an eighth of the string and leaves out what rests there.
            double level = Basics.Decibels(Math.Abs(Math.Sin(Math.PI * n / 8.2)) + 0.03) - 4.5 * Math.Log2(n) - 8.7 * ratio * hertz / felt
                + (pitch - 60) * 0.2;
            double ring = seconds / (1 + 0.25 * (n - 1));
            // The strings push together at first and lose much; what is left between them lasts.
            modes[n - 1] = new(ratio, level, ring * 0.3);
            if (n <= Lasting) modes[Overtones + n - 1] = new(ratio * 1.0004, level - 11, ring);
        }
        var key = new Knock(300, 0.6, 0.16 * strike.Force, 0.9975f, strike.Seed);
        return new StruckTone(hertz, strike.Force, modes, key, stop: 0.18);
    }
}
