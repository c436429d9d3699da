using System.Diagnostics;
using System.Globalization;
using Figures = System.Collections.Generic.Dictionary<string, double>;

namespace Bench;

/// <summary>
/// What drawing and steps cost. Times of one machine say little: the ratios to a bare MonoGame program, measured in
/// the same run, are what counts. Each part is a fresh process that prints its figures as "name value".
/// </summary>
static class PictureFigures
{
    const int Starts = 9;

    public static int Run(string part, string[] more)
    {
        switch (part)
        {
            case "busy": BusyScene.Run(); return 0;
            case "street": BusyStreet.Run(); return 0;
            case "parade": StoryScenes.RunParade(); return 0;
            case "above": StoryScenes.RunFromAbove(); return 0;
            case "walk": LongWalk.Run(); return 0;
            case "fight": FishingFight.Run(); return 0;
            case "steps": StepSpeed.Run(); return 0;
            case "start": FirstPicture.Run(); return 0;
            case "game": GameStart.Run(more[0]); return 0;
            case "island": EnterIsland.Run(); return 0;
            case "tour": MemoryTour.Run(); return 0;
            case "empty": FirstPicture.RunEmpty(); return 0;
            case "tables": ReadTables(); return 0;
            default: return 2;
        }
    }

    public static IEnumerable<(string What, string Bar, string Found)> Measure()
    {
        var busy = Measure("busy");
        yield return ("picture of 2000 sprites, 60 texts, 300 tweens", "1.5 × bare", Ratio(busy["ours"], busy["bare"], "ms"));
        yield return ("of that, without the device's own work", "", Ratio(busy["ours-cpu"], busy["bare-cpu"], "ms"));
        yield return ("garbage of a step and its picture, at rest", "0 bytes", $"{busy["garbage"]:0} bytes");
        yield return ("memory in that scene", "", $"{busy["memory"]:0} MB");

        var street = Measure("street");
        yield return ("the busiest street, 40 islanders, rain", "1.5 × bare, 16.7 ms", Ratio(street["ours"], street["bare"], "ms"));
        yield return ("its slowest picture of a hundred", "16.7 ms", Ratio(street["slow"], street["bare-slow"], "ms"));
        yield return ("the same from far away", "33 ms", Ratio(street["far"], street["far-bare"], "ms"));
        yield return ("memory in the street", "", $"{street["memory"]:0} MB");

        var parade = Measure("parade");
        yield return ("the parade under the third credits, 45 figures", "as the street", Ratio(parade["ours"], parade["bare"], "ms"));
        var above = Measure("above");
        yield return ("the island from far above, before the sea takes it", "33 ms, as the street", Ratio(above["ours"], above["bare"], "ms"));
        yield return ("the same while its ground is still being painted", "33 ms",
            $"{above["painting"]:0.0} ms; the slowest of a hundred {above["painting-slow"]:0.0} ms");

        var walk = Measure("walk");
        yield return ("pictures over 16.7 ms on a walk into new ground", "none",
            $"{walk["dropped"]} of {walk["pictures"]}, the slowest {walk["slowest"]:0.0} ms; bare {walk["bare-dropped"]}");
        yield return ("pictures of that walk in which something waited for the painters", "", $"{walk["unpainted"]}");

        var fight = Measure("fight");
        yield return ("a fishing fight", "16.7 ms", $"{fight["fight"]:0.0} ms; the beach alone {fight["beach"]:0.0} ms");
        yield return ("its slowest picture of a hundred", "16.7 ms", $"{fight["fight-slow"]:0.0} ms; the beach alone {fight["beach-slow"]:0.0} ms");

        yield return ("200 objects without a window", "100 × real time", $"{Measure("steps")["speed"]:0} × real time");

        yield return ("reading all tables in a fresh process, time on one core", "250 ms", $"{Measure("tables")["tables"]:0} ms");

        var starts = Enumerable.Range(0, Starts).Select(_ => StartEach()).ToArray();
        yield return ("start to first picture", "2 × bare",
            Ratio(Median(starts.Select(s => s.Ours["picture"])), Median(starts.Select(s => s.Bare["picture"])), "ms"));
        yield return ("start of the whole game until the title shows", "3.5 × bare",
            Ratio(Median(starts.Select(s => s.Game["picture"])), Median(starts.Select(s => s.Bare["picture"])), "ms"));
        yield return ("the very first start, until the greeting shows", "",
            Ratio(Median(starts.Select(s => s.First["picture"])), Median(starts.Select(s => s.Bare["picture"])), "ms"));
        yield return ("until the cover has faded and the title reacts", "2500 ms", $"{Median(starts.Select(s => s.Game["reacts"])):0} ms");
        var island = Measure("island");
        yield return ("full cover between title and island", "800 ms", $"{island["covered"]:0} ms");
        yield return ("memory on the island", "", $"{island["memory"]:0} MB");
        yield return ("memory at the first picture", "", Ratio(starts[0].Ours["memory"], starts[0].Bare["memory"], "MB"));
    }

    static (Figures Ours, Figures First, Figures Game, Figures Bare) StartEach()
    {
        var folder = Directory.CreateTempSubdirectory("bench-");
        var starts = (Measure("start"), Measure("game", folder.FullName), Measure("game", folder.FullName), Measure("empty"));
        folder.Delete(recursive: true);
        return starts;
    }

    static void ReadTables()
    {
        Engine.Content.FindRoots();
        var before = Environment.CpuUsage.TotalTime;
        _ = Game.MasterData.GameMasterData.Instance;
        Part.Print("tables", (Environment.CpuUsage.TotalTime - before).TotalMilliseconds);
    }

    public static string Ratio(double ours, double bare, string unit) => $"{ours / bare:0.00} × bare ({ours:0.0} to {bare:0.0} {unit})";

    static double Median(IEnumerable<double> values) => values.Order().ElementAt(Starts / 2);

    /// <summary>
    /// A line of one word, such as "picture", is timed here, from before the process begins. The log's lines are passed over.
    /// </summary>
    public static Figures Measure(string part, params string[] more)
    {
        var figures = new Figures();
        var watch = Stopwatch.StartNew();
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["part", part, .. more]) { RedirectStandardOutput = true })!;
        while (process.StandardOutput.ReadLine() is { } line)
        {
            if (!line.Contains(' ')) figures[line] = watch.Elapsed.TotalMilliseconds;
            else if (line.Split(' ') is [var name, var value] && double.TryParse(value, CultureInfo.InvariantCulture, out double figure))
                figures[name] = figure;
        }
        process.WaitForExit();
        return process.ExitCode == 0 ? figures : throw new InvalidOperationException($"{part} failed");
    }
}
