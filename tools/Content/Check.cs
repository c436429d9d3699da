using Engine;

namespace ContentTool;

/// <summary>Reads all content and says what is wrong before a player finds it.</summary>
sealed class Check : ICommand
{
    public string Name => "check";
    public string About => "checks all content, or by rules whose names hold a word: check Table; exit 1 if anything is wrong";

    public int Run(string[] args)
    {
        int problems = 0;
        string word = args.FirstOrDefault() ?? "";
        var logged = new List<string>();
        Console.SetError(TextWriter.Null);
        string[] drawings = [Path.Combine(Content.Roots[^1], "art", "looks"), Path.Combine(Content.Roots[^1], "art", "parts")];
        Log.Written += (level, line) =>
        {
            // Of mistakes in looks and parts the game's code complains wherever it draws them. Two rules name them once, with their lines.
            if (level is not LogLevel.Debug && !drawings.Any(folder => line.StartsWith(folder, StringComparison.Ordinal))) logged.Add(line.Split('\n')[0]);
        };
        if (IslandFault() is { } fault)
        {
            Console.WriteLine($"BAD the island does not load\n    {fault}");
            return 1;
        }
        foreach (var rule in Find.All<IContentRule>().Where(r => r.GetType().FullName!.Contains(word, StringComparison.OrdinalIgnoreCase)))
        {
            var (about, found) = Apply(rule);
            // What the game's own code complains of meanwhile counts too, unless the rule has said it better.
            if (found.Count == 0) found.AddRange(logged.Distinct().Select(line => new Problem("the log", "", line)));
            logged.Clear();
            Console.WriteLine($"{(found.Count == 0 ? "ok " : "BAD")} {about}");
            foreach (var p in found) Console.WriteLine($"    {p.File}{(p.Where == "" ? "" : $", {p.Where}")}: {p.What}");
            problems += found.Count;
        }
        Console.WriteLine(problems == 0 ? word == "" ? "all content is well" : $"well by the rules of {word}" : $"{problems} problems");
        return problems == 0 ? 0 : 1;
    }

    /// <summary>Content that cannot be loaded at all throws. That is one more problem, and the other rules are still checked.</summary>
    static (string About, List<Problem> Found) Apply(IContentRule rule)
    {
        try
        {
            var found = rule.Check().ToList();
            return (rule.About, found);
        }
        catch (Exception e)
        {
            return ($"{rule.GetType().Name} could not be checked", [new Problem("loading", "", Cause(e))]);
        }
    }

    /// <summary>Why the island's ground cannot be painted, if so. The rules would try it again for every picture, for minutes.</summary>
    static string? IslandFault()
    {
        try
        {
            new Art.Painter(Content.Roots).Find($"ground/{Game.World.Maps.IslandName}");
            return null;
        }
        catch (Exception e)
        {
            return Cause(e);
        }
    }

    static string Cause(Exception e)
    {
        var cause = e.GetBaseException();
        return $"{cause.Message} {cause.StackTrace?.Split('\n').FirstOrDefault(line => line.Contains(".cs:"))?.Trim()}";
    }
}
