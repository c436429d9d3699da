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
        foreach (var rule in Find.All<IContentRule>().Where(r => r.GetType().FullName!.Contains(word, StringComparison.OrdinalIgnoreCase)))
        {
            var found = rule.Check().ToList();
            Console.WriteLine($"{(found.Count == 0 ? "ok " : "BAD")} {rule.About}");
            foreach (var p in found) Console.WriteLine($"    {p.File}{(p.Where == "" ? "" : $", {p.Where}")}: {p.What}");
            problems += found.Count;
        }
        Console.WriteLine(problems == 0 ? word == "" ? "all content is well" : $"well by the rules of {word}" : $"{problems} problems");
        return problems == 0 ? 0 : 1;
    }
}
