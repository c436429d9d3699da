namespace Tables.Balance;

/// <summary>A model of a player: fights by the rules of the game, eats when low, sells what is caught.</summary>
sealed class Angler(double milliseconds, Random chance)
{
    const double TapLocks = 1.25, WaitForPointer = 0.95, Meal = 6, FullAgainAfter = 600;

    /// <summary>Share of the bar that a meal restores, and coins for a point of it.</summary>
    const double MealRestores = 0.45, MealPrice = 0.8;

    /// <summary>The friends' cheers raise the bar in the last fight.</summary>
    const int Cheers = 1000;

    readonly Hand hand = new(milliseconds, chance);
    double exp;

    public int Level { get; private set; } = 1;
    public int MiningLevel { get; set; } = 1;
    public double Hp { get; private set; } = Formulas.MaxHp(1, 1);
    public double Rods { get; set; } = 4;
    public double Coins { get; set; }
    public double Earned { get; private set; }
    public double Seconds { get; private set; }
    public double SecondsOfRest { get; private set; }

    /// <summary>Coins that are kept for a garden on the way.</summary>
    public double Reserve { get; set; }
    public HashSet<int> Species { get; } = [];

    public int Power => (int)Rods + Formulas.LevelPower(Level);

    public void Pass(double seconds, bool fighting = false)
    {
        Seconds += seconds;
        if (!fighting) Hp = Math.Min(Full, Hp + Full * seconds / FullAgainAfter);
    }

    public void Eat(double below)
    {
        while (Hp < below * Full)
        {
            double heals = MealRestores * Full, price = (int)(heals * MealPrice);
            if (Coins >= price + Reserve)
            {
                Coins -= price;
                Hp = Math.Min(Full, Hp + heals);
                Pass(Meal);
            }
            else
            {
                SecondsOfRest += 60;
                Pass(60);
            }
        }
    }

    /// <summary>Simulates a fight. Prepared, as before a lord, the player drinks tea and packs two rice balls.</summary>
    public (bool Won, int Taps) Fight(Fish fish, bool prepared)
    {
        var aim = hand.Aim(fish, hand.DrawCritical(fish), prepared, Level, Power, Full).Chances;
        double left = fish.Hp;
        int taps = 0, rice = prepared ? 2 : 0;
        while (left > 0 && taps < 200)
        {
            taps++;
            Hand.Rank rank = aim.Draw(chance);
            left -= Formulas.Dealt(rank, Power, fish);
            if (rank == Hand.Rank.Bad && rice > 0) rice--;
            else Hp -= Formulas.Taken(rank, Level, fish);
            if (left > 0 && Hp < 1) break;
        }
        return End(left <= 0, taps);
    }

    /// <summary>Only CRITICAL reaches the last fish; in its second half that bar fills the gauge.</summary>
    public (bool Won, int Taps) FightTheLast(Fish fish)
    {
        double left = fish.Hp;
        int taps = 0;
        Hp = Full + Cheers;
        while (left > 0)
        {
            taps++;
            if (left <= 6000 || chance.NextDouble() < hand.Sharpness) left -= (int)(3.0 * Power / 10);
            else Hp -= (4 * fish.Level - 1.1 * Level + 10) / 1.5 * 0.18;
            if (Hp < 1) break;
        }
        return End(left <= 0, taps);
    }

    public void Enter(Fish fish)
    {
        exp += Formulas.Experience(Level, fish);
        while (exp >= Formulas.NeededFor(Level)) exp -= Formulas.NeededFor(Level++);
        Species.Add(fish.Id);
    }

    public void Sell(Fish fish)
    {
        int price = Formulas.Price(fish, grown: Math.Pow(chance.NextDouble(), 2) * 0.9);
        Coins += price;
        Earned += price;
    }

    double Full => Formulas.MaxHp(Level, MiningLevel);

    (bool, int) End(bool won, int taps)
    {
        Pass(taps * (TapLocks + WaitForPointer), fighting: true);
        Hp = Math.Clamp(Hp, 0, Full);
        return (won, taps);
    }
}
