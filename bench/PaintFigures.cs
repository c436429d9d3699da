using System.Diagnostics;
using Art;
using Engine;

namespace Bench;

/// <summary>How long the painters take, without the window that shows their pictures.</summary>
static class PaintFigures
{
    const int Screen = 150, Threads = 4;

    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        Content.FindRoots();
        var painter = new Painter(Content.Roots);
        // as many of each family as a screen mixes them, not as the tables do
        var chance = new Random(1);
        string[] names = [.. painter.Names.Where(n => n.Family is "people" or "animals" or "fish" or "items" or "things" or "kit")
            .GroupBy(n => n.Family).SelectMany(family => family.OrderBy(_ => chance.Next()).Take(300)).Select(n => n.Name)];
        chance.Shuffle(names);
        foreach (string name in names.Take(300)) painter.Paint(name, 1);

        long start = Stopwatch.GetTimestamp();
        Parallel.ForEach(names.Skip(300).Take(Screen), new ParallelOptions { MaxDegreeOfParallelism = Threads }, name => painter.Paint(name, 1));
        double screen = Stopwatch.GetElapsedTime(start).TotalSeconds;

        var times = names.Skip(300 + Screen).Take(1000).Select(name =>
        {
            long begun = Stopwatch.GetTimestamp();
            painter.Paint(name, 1);
            return Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
        }).Order().ToList();
        yield return ("painting one picture, median on one core", "1 ms", $"{times[times.Count / 2]:0.00} ms");
        yield return ($"{Screen} new pictures on {Threads} threads", "0.3 s", $"{screen:0.00} s");
    }
}
