using Bench;

Console.WriteLine("| what | bar | found |\n|---|---|---|");
foreach (var (what, bar, found) in SoundFigures.Measure()) Console.WriteLine($"| {what} | {bar} | {found} |");
