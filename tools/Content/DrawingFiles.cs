using Art;
using Engine;

namespace ContentTool;

/// <summary>The game reads a drawing when it first shows it, and shows nothing if it cannot; here all are read at once.</summary>
sealed class DrawingFiles : IContentRule
{
    static readonly string folder = Path.Combine(Content.Roots[^1], "art");
    static readonly string[] files = Directory.GetFiles(folder, "*.svg", SearchOption.AllDirectories);
    static readonly Painter painter = new(Content.Roots);

    public string About => $"{files.Length} finished drawings can be drawn";

    public IEnumerable<Problem> Check() =>
        from file in files.Order(StringComparer.Ordinal)
        let mistake = MistakeIn(file)
        where mistake is not null
        select new Problem(Path.GetRelativePath(Content.Roots[^1], file), "", mistake);

    static string? MistakeIn(string file)
    {
        try
        {
            painter.Paint(Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'), scale: 0.1f);
            return null;
        }
        catch (Exception mistake)
        {
            return mistake.Message.Replace($"{file}: ", "", StringComparison.Ordinal);
        }
    }
}
