using Engine;

namespace ContentTool;

/// <summary>A drawing is asked for without its folder: of two with one name, the second would never show.</summary>
sealed class DrawingNames : IContentRule
{
    public string About => "no drawing hides another of its name";

    public IEnumerable<Problem> Check() =>
        from root in Content.Roots
        let art = Path.Combine(root, "art")
        where Directory.Exists(art)
        from same in Directory.EnumerateFiles(art, "*.svg", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Where(file => Path.GetFileName(Path.GetDirectoryName(file)) != "lord")        // these go by their full names only
            .GroupBy(Path.GetFileName)
        from hidden in same.Skip(1)
        select new Problem(Path.GetRelativePath(root, hidden), "", $"has the name of {Path.GetRelativePath(root, same.First())}");
}
