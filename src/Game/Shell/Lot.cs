using Engine;

namespace Game.Shell;

/// <summary>Draws by weight.</summary>
public static class Lot
{
    /// <summary>One entry, the likelier the more it weighs; null when nothing weighs anything.</summary>
    public static T? Draw<T>(IReadOnlyList<T> entries, Func<T, float> weight) where T : class =>
        At(entries, weight, Chance.Float(0, entries.Sum(weight)));

    /// <summary>The entry at a mark from 0 to the sum of all weights. The sum itself belongs to the last.</summary>
    internal static T? At<T>(IReadOnlyList<T> entries, Func<T, float> weight, float mark) where T : class
    {
        T? last = null;
        foreach (var entry in entries)
        {
            if (weight(entry) <= 0) continue;
            last = entry;
            mark -= weight(entry);
            if (mark < 0) break;
        }
        return last;
    }
}
