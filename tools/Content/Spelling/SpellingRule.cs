using Engine;

namespace ContentTool;

/// <summary>Every text that a player reads keeps to docs/story/spelling.txt.</summary>
sealed class SpellingCommand : ICommand
{
    public string Name => "spelling";
    public string About => "[WORD]: holds every text that a player reads, or those of files with this word, against docs/story/spelling.txt";

    public int Run(string[] args)
    {
        string home = Path.GetDirectoryName(Content.Roots[^1])!;
        var list = new SpellingList(Path.Combine(home, "docs/story/spelling.txt"));
        int count = 0;
        foreach (var found in PlayerTexts.All(home).Where(found => found.File.Contains(args.FirstOrDefault() ?? "")))
            foreach (string fault in list.Faults(found))
            {
                Console.WriteLine($"{found.File}, line {found.Line}: {fault}: {found.Text}");
                count++;
            }
        Console.WriteLine($"{count} spellings to mend");
        return count == 0 ? 0 : 1;
    }
}
