namespace Engine.Synthesis;

/// <summary>
/// A value that moves: it starts at the first one and then goes to each next one within its time.
/// Written as value, milliseconds, value and so on.
/// </summary>
public readonly struct Curve(params double[] points)
{
    public double Seconds
    {
        get
        {
            double sum = 0;
            for (int i = 1; i < points.Length; i += 2)
                sum += points[i] / 1000;
            return sum;
        }
    }

    /// <summary>The value at a time, interpolated geometrically, as pitches must be.</summary>
    public double Glide(double seconds) => At(seconds, (from, to, part) => from * Math.Pow(to / from, part));

    /// <summary>The value at a time, as a loudness: it rises linearly and decays like a sound in a room.</summary>
    public double Swell(double seconds) => At(seconds, (from, to, part) =>
    {
        if (to >= from)
            return from + (to - from) * part;
        double start = Math.Cbrt(from), root = start + (Math.Cbrt(to) - start) * part;
        return root * root * root;
    });

    double At(double seconds, Func<double, double, double, double> between)
    {
        double value = points[0];
        for (int i = 1; i + 1 < points.Length; i += 2)
        {
            double length = points[i] / 1000, to = points[i + 1];
            if (seconds < length)
                return between(value, to, seconds / length);
            seconds -= length;
            value = to;
        }
        return value;
    }
}
