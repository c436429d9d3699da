namespace Engine.Synthesis;

/// <summary>Small repeatable chance: the same score always sounds the same.</summary>
public struct Dice(uint seed)
{
    uint state = seed * 2654435761u | 1;

    /// <summary>The next random number between -1 and 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state * (1f / 2147483648f);
    }
}
