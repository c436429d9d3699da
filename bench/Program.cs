using Bench;

if (args is ["play-until-killed", var folder]) return KillFigures.Play(folder);
if (args is ["road", .. var words]) return WholeRoad.Run(words);
if (args is ["part", var part, .. var more]) return PictureFigures.Run(part, more);

var figures = new Dictionary<string, Func<IEnumerable<(string What, string Bar, string Found)>>>
{
    ["picture"] = PictureFigures.Measure,
    ["memory"] = MemoryTour.Measure,
    ["paint"] = PaintFigures.Measure,
    ["sound"] = SoundFigures.Measure,
    ["save"] = SaveFigures.Measure,
    ["kill"] = KillFigures.Measure,
    ["damage"] = DamageFigures.Measure,
    ["server"] = ServerLoad.Measure,
    ["strangers"] = StrangerFigures.Measure,
};

if (args.Length == 0 || !args.All(figures.ContainsKey))
{
    Console.Error.WriteLine($"Say what to measure: {string.Join(", ", figures.Keys)}; or road [kill] [SEED]");
    return 2;
}
Console.WriteLine("| what | bar | found |\n|---|---|---|");
foreach (var (what, bar, found) in args.SelectMany(name => figures[name]())) Console.WriteLine($"| {what} | {bar} | {found} |");
return 0;
