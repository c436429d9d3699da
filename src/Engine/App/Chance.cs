namespace Engine;

/// <summary>All chance of the game. It shares one seed, so a play can be repeated.</summary>
public static class Chance
{
    static Random random = new();

    public static void Seed(int seed) => random = new Random(seed);

    /// <summary>A whole number from <paramref name="least"/> to <paramref name="most"/>, both included.</summary>
    public static int Int(int least, int most) =>
        most <= least ? least : (int)random.NextInt64(least, (long)most + 1);

    /// <summary>A number from <paramref name="least"/> to <paramref name="most"/>, both included.</summary>
    public static float Float(float least, float most) =>
        least + (most - least) * (random.Next(0, 1 << 24) / (float)((1 << 24) - 1));
}
