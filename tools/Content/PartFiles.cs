using System.Text.Json;
using Art;
using Engine;

namespace ContentTool;

/// <summary>The game reads a part when it first draws it, and leaves out pieces with a mistake; here all are read at once.</summary>
sealed class PartFiles : IContentRule
{
    static readonly string root = Content.Roots[^1], folder = Path.Combine(root, "art", "parts");
    static readonly string[] files = Directory.GetFiles(folder, "*.json", SearchOption.AllDirectories);

    public string About => $"{files.Length} files of parts can be read";

    public IEnumerable<Problem> Check()
    {
        var trees = new Dictionary<string, JsonElement>();
        foreach (string file in files.Order(StringComparer.Ordinal))
        {
            Problem? problem = null;
            try
            {
                trees[file] = JsonElement.Parse(File.ReadAllBytes(file));
            }
            catch (JsonException mistake)
            {
                problem = new(Path.GetRelativePath(root, file), $"line {mistake.LineNumber + 1}", mistake.Message);
            }
            if (problem is not null) yield return problem;
        }
        foreach (var (file, tree) in trees)
            foreach (var (piece, mistake) in Mistakes(tree)) yield return new(Path.GetRelativePath(root, file), $"line {LineOf(piece, file)}", mistake);
        foreach (string file in trees.Keys)
            if (Path.GetRelativePath(folder, file).Split(Path.DirectorySeparatorChar) is [var tree, var group, var name]
                && trees.TryGetValue(Path.Combine(folder, tree + ".json"), out var shared)
                && shared.TryGetProperty(group, out var parts) && parts.TryGetProperty(Path.GetFileNameWithoutExtension(name), out _))
                yield return new(Path.GetRelativePath(root, file), "", $"{tree}.json has it too, and hides it");
    }

    static IEnumerable<(JsonElement Piece, string Mistake)> Mistakes(JsonElement part) => part.ValueKind switch
    {
        JsonValueKind.Array when part.EnumerateArray().Any(HasKind) =>
            from piece in part.EnumerateArray()
            let mistake = MistakeIn(piece)
            where mistake is not null
            select (piece, mistake),
        JsonValueKind.Array => part.EnumerateArray().SelectMany(Mistakes),
        JsonValueKind.Object => part.EnumerateObject().SelectMany(inner => Mistakes(inner.Value)),
        _ => [],
    };

    static bool HasKind(JsonElement piece) => piece.ValueKind == JsonValueKind.Object && piece.TryGetProperty("k", out _);

    static string? MistakeIn(JsonElement piece)
    {
        if (!HasKind(piece)) return "a piece has no kind";
        try
        {
            new Piece(piece).Try();
            return null;
        }
        catch (Exception mistake) when (mistake is FormatException or InvalidOperationException)
        {
            return mistake.Message;
        }
    }

    static int LineOf(JsonElement piece, string file)
    {
        string text = File.ReadAllText(file);
        return text.AsSpan(0, text.IndexOf(piece.GetRawText(), StringComparison.Ordinal)).Count('\n') + 1;
    }
}
