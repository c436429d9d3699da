namespace Tables.Balance;

/// <summary>How somebody taps: the pointer runs to and fro over the gauge, and the tap comes a little early or late.</summary>
sealed class Hand(double milliseconds, Random chance)
{
    /// <summary>Units that the pointer covers in a second.</summary>
    const double PointerSpeed = 760;
    const double CriticalHalf = 25, GaugeHalf = 253.5, CriticalRange = 203.5;

    readonly double spread = milliseconds / 1000 * PointerSpeed;

    /// <summary>Chances of one tap, by rank.</summary>
    public readonly record struct Chances(double Critical, double Great, double Nice)
    {
        public double Bad => Math.Max(0, 1 - Critical - Great - Nice);

        public Rank Draw(Random chance)
        {
            double r = chance.NextDouble();
            return r < Critical ? Rank.Critical : r < Critical + Great ? Rank.Great : r < Critical + Great + Nice ? Rank.Nice : Rank.Bad;
        }
    }

    public enum Rank { Critical, Great, Nice, Bad }

    /// <summary>Where the CRITICAL bar of a new fight lies; from a gauge of 100 on there is none.</summary>
    public double? DrawCritical(Fish fish) => (chance.NextDouble() * 2 - 1) * CriticalRange is var place && fish.Gauge < 100 ? place : null;

    /// <summary>Of the two things that a player can aim at, the CRITICAL bar and the middle, that which costs him less.</summary>
    public (double At, Chances Chances) Aim(Fish fish, double? critical, bool drink, int level, int power, double fullHp)
    {
        double width = Math.Max(50, 2 * GaugeHalf - 5 * fish.Gauge) * (drink ? 1.4 : 1);
        double nice = Math.Min(GaugeHalf, width / 2), great = Math.Min(GaugeHalf, width * 0.3 / 2);
        double[] aims = critical is { } bar ? [bar, 0] : [0];
        return aims.Select(at => (At: at, Chances: Chance(at, nice, great, critical))).MinBy(aim => Taps(aim.Chances) * Cost(aim.Chances));

        double Taps(Chances c) =>
            Math.Ceiling(fish.Hp / Math.Max(c.Critical * Deal(Rank.Critical) + c.Great * Deal(Rank.Great) + c.Nice * Deal(Rank.Nice), 0.01));
        double Cost(Chances c) => c.Great * Hurt(Rank.Great) + c.Nice * Hurt(Rank.Nice) + c.Bad * Hurt(Rank.Bad) + 0.004 * fullHp;
        int Deal(Rank rank) => Formulas.Dealt(rank, power, fish);
        int Hurt(Rank rank) => Formulas.Taken(rank, level, fish);
    }

    /// <summary>Chance to hit the CRITICAL bar itself.</summary>
    public double Sharpness => Erf(CriticalHalf / spread / Math.Sqrt(2));

    Chances Chance(double aim, double nice, double great, double? critical)
    {
        double Below(double x) => 0.5 * (1 + Erf((x - aim) / spread / Math.Sqrt(2)));
        double Between(double a, double b) => b > a ? Below(b) - Below(a) : 0;
        double Outside(double half) => Between(-half, half) -
            (critical is { } c ? Between(Math.Max(-half, c - CriticalHalf), Math.Min(half, c + CriticalHalf)) : 0);

        double greatChance = Outside(great);
        return new Chances(critical is { } at ? Between(at - CriticalHalf, at + CriticalHalf) : 0, greatChance, Outside(nice) - greatChance);
    }

    /// <summary>Error function, right to seven digits.</summary>
    static double Erf(double x)
    {
        double t = 1 / (1 + 0.3275911 * Math.Abs(x));
        double series = ((((1.061405429 * t - 1.453152027) * t + 1.421413741) * t - 0.284496736) * t + 0.254829592) * t;
        return Math.Sign(x) * (1 - series * Math.Exp(-x * x));
    }
}
