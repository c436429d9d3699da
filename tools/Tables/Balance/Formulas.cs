namespace Tables.Balance;

/// <summary>The game's rules as the simulation reckons with them. A test holds them against the game's own.</summary>
static class Formulas
{
    public static int MaxHp(int level, int mining) => (level <= 150 ? 5 * level - 5 : level + 595) + 2 * mining + 148;

    public static int LevelPower(int level) => 6 * Math.Min(level, 150);

    /// <summary>Experience from this level to the next.</summary>
    public static double NeededFor(int level) => level * level * (level <= 100 ? 10.0 : 15.0);

    /// <summary>What a tap takes from the fish.</summary>
    public static int Dealt(Hand.Rank rank, int power, Fish fish) => rank is Hand.Rank.Bad ? 0
        : Math.Max(1, (int)(rank switch { Hand.Rank.Critical => 3, Hand.Rank.Great => 2, _ => 1.5 } * power / 10 - fish.Level + 10));

    /// <summary>What a tap takes from the player.</summary>
    public static int Taken(Hand.Rank rank, int level, Fish fish)
    {
        if (rank is Hand.Rank.Critical) return 0;
        double weight = rank switch { Hand.Rank.Great => 1.5, Hand.Rank.Nice => 2, _ => 4 };
        double factor = (level - fish.Level) switch { >= 11 => 0.9, <= -11 => 1.1, _ => 1 };
        return (int)Math.Max(1, factor * (weight * fish.Level - 1.1 * level + 10) / 1.5);
    }

    public static int Experience(int level, Fish fish) => fish.Exp + (fish.Level - level) switch
    {
        < 1 => 0,
        < 10 and var gap => (int)(fish.Exp * gap * 0.1),
        _ => fish.Exp,
    };

    /// <param name="grown">0 for the smallest of its kind, 1 for the largest.</param>
    public static int Price(Fish fish, double grown) => (int)((fish.Rank * 0.1 + 1) * fish.Sell) + (int)(grown * fish.Sell * fish.Rank * 0.55);
}
