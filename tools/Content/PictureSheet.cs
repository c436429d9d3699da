using System.Text.RegularExpressions;
using Art;
using Engine;

namespace ContentTool;

/// <summary>Paints all pictures of a family on one sheet, with their names.</summary>
sealed class PictureSheet : ICommand
{
    public string Name => "sheet";
    public string About => "paints a contact sheet: sheet FAMILY or NAMES [--only PATTERN] [--ground #RRGGBB] [--zoom 2] [--out FILE]";

    public int Run(string[] args)
    {
        string? Option(string name) => Array.IndexOf(args, name) is >= 0 and var i && i + 1 < args.Length ? args[i + 1] : null;
        var painter = new Painter(Content.Roots);
        string family = args.FirstOrDefault() ?? "", only = Option("--only") ?? "";
        var names = painter.Names.Where(n => n.Family == family && Regex.IsMatch(n.Name, only)).Select(n => n.Name).ToList();
        if (names.Count == 0) names = args.TakeWhile(a => !a.StartsWith('-')).Where(a => painter.Find(a) != null).ToList();
        if (names.Count == 0)
        {
            Console.WriteLine($"no pictures. Families: {string.Join(" ", painter.Names.Select(n => n.Family).Distinct())}");
            return 1;
        }
        string file = Option("--out") ?? Path.Combine("artifacts", $"sheet-{family.Replace('/', '-')}.png");
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(file))!);
        string font = Path.Combine(Content.Roots[^1], "fonts", "medium.ttf");
        File.WriteAllBytes(file, Sheet.Paint(painter, names, font, Option("--ground") ?? "#9BDDF2", float.Parse(Option("--zoom") ?? "1")));
        Console.WriteLine($"{names.Count} pictures in {file}");
        return 0;
    }
}
