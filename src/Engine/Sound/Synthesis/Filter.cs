namespace Engine.Synthesis;

/// <summary>A filter of second order. All kinds are the usual digital forms of one analogue circuit.</summary>
public struct Filter
{
    float b0, b1, b2, a1, a2, s1, s2;

    public float Next(float x)
    {
        float y = b0 * x + s1;
        s1 = b1 * x - a1 * y + s2;
        s2 = b2 * x - a2 * y;
        return y;
    }

    public void Run(Span<float> samples)
    {
        for (int i = 0; i < samples.Length; i++)
            samples[i] = Next(samples[i]);
    }

    /// <summary>Raises or lowers a region, as the wood of an instrument does.</summary>
    public static Filter Peak(double hertz, double q, double decibels)
    {
        double a = Math.Pow(10, decibels / 40), w = Angle(hertz), alpha = Math.Sin(w) / (2 * q);
        return Make(1 + alpha * a, -2 * Math.Cos(w), 1 - alpha * a, 1 + alpha / a, -2 * Math.Cos(w), 1 - alpha / a);
    }

    public static Filter Low(double hertz, double q = 0.707) => Pass(hertz, q, -1);

    public static Filter High(double hertz, double q = 0.707) => Pass(hertz, q, 1);

    public static Filter Band(double hertz, double q)
    {
        double w = Angle(hertz), alpha = Math.Sin(w) / (2 * q);
        return Make(alpha, 0, -alpha, 1 + alpha, -2 * Math.Cos(w), 1 - alpha);
    }

    /// <summary>Raises everything above the given pitch.</summary>
    public static Filter Shelf(double hertz, double decibels)
    {
        double a = Math.Pow(10, decibels / 40), w = Angle(hertz), c = Math.Cos(w);
        double r = 2 * Math.Sqrt(a) * Math.Sin(w) / 2 * Math.Sqrt(2);
        return Make(a * (a + 1 + (a - 1) * c + r), -2 * a * (a - 1 + (a + 1) * c), a * (a + 1 + (a - 1) * c - r),
            a + 1 - (a - 1) * c + r, 2 * (a - 1 - (a + 1) * c), a + 1 - (a - 1) * c - r);
    }

    /// <summary>Takes new settings without losing what rings inside, so that a filter can glide.</summary>
    public void Become(in Filter other) =>
        (b0, b1, b2, a1, a2) = (other.b0, other.b1, other.b2, other.a1, other.a2);

    static Filter Pass(double hertz, double q, int side)
    {
        double w = Angle(hertz), c = Math.Cos(w), alpha = Math.Sin(w) / (2 * q), edge = (1 + side * c) / 2;
        return Make(edge, -side * 2 * edge, edge, 1 + alpha, -2 * c, 1 - alpha);
    }

    static double Angle(double hertz) => 2 * Math.PI * Math.Clamp(hertz, 10, Basics.Rate * 0.45) / Basics.Rate;

    static Filter Make(double b0, double b1, double b2, double a0, double a1, double a2) => new()
    {
        b0 = (float)(b0 / a0), b1 = (float)(b1 / a0), b2 = (float)(b2 / a0),
        a1 = (float)(a1 / a0), a2 = (float)(a2 / a0)
    };
}
