using Engine;

namespace ContentTool;

/// <summary>Every text that a player reads is spelled as docs/story/spelling.txt says.</summary>
sealed class SpellingRule : IContentRule
{
    static readonly string home = Path.GetDirectoryName(Content.Roots[^1])!;
    static readonly Lazy<List<PlayerTexts.Found>> texts = new(() => [.. PlayerTexts.All(home)]);

    public string About => $"{texts.Value.Count} texts keep to the house spelling";

    public IEnumerable<Problem> Check()
    {
        const string file = "docs/story/spelling.txt";
        var list = new SpellingList(Path.Combine(home, file));
        return
            from found in texts.Value.Concat(list.Spellings.Select(word => new PlayerTexts.Found(file, 0, "", word)))
            from fault in list.Faults(found)
            select new Problem(found.File, $"line {found.Line}", $"{fault}: {found.Text.Trim()}");
    }
}
