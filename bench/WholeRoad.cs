using System.Diagnostics;
using System.Globalization;

namespace Bench;

/// <summary>
/// One ordinary player from an empty folder to the title behind the last credits, in one piece: the scripted player does it, and
/// tells what each chapter has cost him. The simulation's figures stand in brackets.
/// </summary>
static class WholeRoad
{
    const int LastEvent = 17704;

    /// <summary>The average seconds of game time after which the game is killed.</summary>
    const int Life = 120;

    const double MostOfSimulated = 2, MostGrinding = 30, MostGrowth = 1.2;

    /// <param name="words">"kill", and a number for the seed.</param>
    public static int Run(string[] words)
    {
        string seed = words.FirstOrDefault(word => int.TryParse(word, out _)) ?? "1";
        bool kills = words.Contains("kill");
        string script = Path.Combine(Directory.CreateTempSubdirectory("road").FullName, "road.play");
        File.WriteAllLines(script, [$"road {LastEvent} ordinary {(kills ? $"kill {Life} " : "")}report", "until scene TitleScene within 60"]);
        using var play = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList = { Path.Combine(AppContext.BaseDirectory, "Play.dll"), script, "--seed", seed },
            RedirectStandardOutput = true,
        })!;
        var chapters = new List<Chapter>();
        while (play.StandardOutput.ReadLine() is { } line)
        {
            Console.WriteLine(line);
            if (Chapter.Read(line) is { } chapter) chapters.Add(chapter);
        }
        play.WaitForExit();
        Directory.Delete(Path.GetDirectoryName(script)!, recursive: true);
        if (play.ExitCode != 0) return play.ExitCode;

        var slowest = chapters.MaxBy(chapter => chapter.Minutes / chapter.Simulated)!;
        var dullest = chapters.MaxBy(chapter => chapter.Grinding)!;
        double slowness = slowest.Minutes / slowest.Simulated;
        double early = chapters.First(chapter => chapter.Hours >= 1).Megabytes;
        Console.WriteLine("\n| what | bar | found |\n|---|---|---|");
        Console.WriteLine($"| a chapter by its simulated time | {MostOfSimulated} | {slowness:0.0} in chapter {slowest.Number} |");
        Console.WriteLine($"| minutes of grinding in a chapter | {MostGrinding} | {dullest.Grinding} in chapter {dullest.Number} |");
        if (!kills) Console.WriteLine($"| memory at the end by that after the first hour | {MostGrowth} | {chapters[^1].Megabytes / early:0.00} |");
        return 0;
    }

    /// <summary>A row of the player's report.</summary>
    sealed record Chapter(int Number, double Hours, double Minutes, double Simulated, double Grinding, double Megabytes)
    {
        public static Chapter? Read(string line)
        {
            string[][] cells = [.. line.Split('|', StringSplitOptions.RemoveEmptyEntries)
                .Select(cell => cell.Split([' ', '(', ')'], StringSplitOptions.RemoveEmptyEntries))];
            if (!line.StartsWith('|') || !int.TryParse(cells[0][0], out int number)) return null;
            return new(number, Figure(1), Figure(2), Figure(2, 1), Figure(^3), Figure(^1));

            double Figure(Index column, int part = 0) => double.Parse(cells[column][part], CultureInfo.InvariantCulture);
        }
    }
}
