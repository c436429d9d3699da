using System.Text.Json;
using Engine;

namespace ContentTool;

/// <summary>The game reads a part when it first draws it; here all are read at once.</summary>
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
        foreach (string file in trees.Keys)
            if (Path.GetRelativePath(folder, file).Split(Path.DirectorySeparatorChar) is [var tree, var group, var name]
                && trees.TryGetValue(Path.Combine(folder, tree + ".json"), out var shared)
                && shared.TryGetProperty(group, out var parts) && parts.TryGetProperty(Path.GetFileNameWithoutExtension(name), out _))
                yield return new(Path.GetRelativePath(root, file), "", $"{tree}.json has it too, and hides it");
    }
}
