/*
 * Plays the road with 40 seeded players, prints one row of averages for each chapter and collects
 * the places where a limit is broken. Run lets Road do the playing, then reads the plays across:
 * the same chapter index of every player makes one row. Its result, 0 or 1, says whether faults
 * count against the balance.
 */
using System.Globalization;

namespace Tables.Balance;

/// <summary>Prints what the story's road takes for a player of some skill, and whether the balance still holds.</summary>
static class Simulation
{
    const int Players = 40;

    /// <summary>The road is made for this hand; slower ones lose more often, and are never stuck.</summary>
    public const double AverageHand = 50;

    public static int Run(Sources sources, double milliseconds)
    {
        // Makes the table print with a decimal point whatever the machine's language.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        var road = new Road(sources);
        // Seeds 1 to 40 are fixed, so two runs over the same tables can be compared.
        List<Road.Stand>[] plays = Enumerable.Range(1, Players).AsParallel().AsOrdered().Select(seed => road.Play(milliseconds, seed)).ToArray();

        Console.WriteLine($"{Players} players with a timing error of {milliseconds} ms");
        Console.WriteLine("chapter  hours minutes level    HP power species  won taps lords   earned   short  rest");
        var faults = new List<string>();
        for (int i = 0; i < road.Chapters.Count; i++)
        {
            Chapter chapter = road.Chapters[i];
            Road.Stand[] all = plays.Select(p => p[i]).ToArray();
            double won = all.Average(s => s.Wins), taps = all.Average(s => s.Taps), missing = all.Average(s => s.Short);
            // Average skips nulls and is null when there is nothing else; the test against 0.8 is
            // then false and no fault arises.
            double? lords = all.Average(s => s.Lords);
            Console.WriteLine($"{chapter.Number,7}{all.Average(s => s.Hours),7:0.0}{all.Average(s => s.Minutes),8:0}{all.Average(s => s.Level),6:0}" +
                $"{all.Average(s => s.Hp),6:0}{all.Average(s => s.Power),6:0}{all.Average(s => s.Species),8:0}{won,5:0%}{taps,5:0.0}" +
                $"{(lords is { } l ? $"{l:0%}" : "-"),6}{all.Average(s => s.Earned),9:#,0}{missing,8:#,0}{all.Average(s => s.Rest),6:0.0}");

            if (won < 0.92) faults.Add($"chapter {chapter.Number}: only {won:0%} of the fights are won");
            if (lords < 0.8) faults.Add($"chapter {chapter.Number}: only {lords:0%} of the lords are caught at the first try");
            if (taps > 4) faults.Add($"chapter {chapter.Number}: a fish takes {taps:0.0} taps");
            if (missing > 0) faults.Add($"chapter {chapter.Number}: {missing:#,0} coins are missing for its garden");
            int fewest = all.Min(s => s.Species);
            // The lowest player counts here, not the average. An empty gate is null and never
            // compares as true.
            if (fewest < chapter.Gate) faults.Add($"chapter {chapter.Number}: somebody has {fewest} species where {chapter.Gate} are asked for");
        }
        // A slower hand than 50 gets the table only; its faults are neither printed nor counted.
        if (milliseconds > AverageHand) return 0;
        faults.ForEach(Console.WriteLine);
        Console.WriteLine(faults.Count == 0 ? "the road is well balanced" : $"{faults.Count} faults");
        return faults.Count == 0 ? 0 : 1;
    }
}
