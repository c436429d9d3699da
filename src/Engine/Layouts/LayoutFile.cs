using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>One file of content/layouts/, read once.</summary>
sealed partial class LayoutFile
{
    const string Folder = "layouts";

    static readonly Dictionary<string, LayoutFile?> known = [];
    static Dictionary<string, string>? paths;

    LayoutFile(string name, string path)
    {
        Name = System.IO.Path.GetFileName(name);
        Path = path;
        try
        {
            Root = XDocument.Load(System.IO.Path.Combine(FolderOf(path), path), LoadOptions.SetLineInfo).Root!;
            Count = Root.DescendantsAndSelf().Count();
            HasSlot = Root.Descendants("Slot").Any();
            foreach (Match m in Placeholder().Matches(Root.ToString())) Asks.Add(m.Groups[1].Value);
        }
        catch (XmlException e)
        {
            Root = new XElement("Panel");
            Broken = new(path, e.LineNumber, e.Message);
        }
    }

    public string Name { get; }

    /// <summary>The file's path from content/ on, for messages.</summary>
    public string Path { get; }

    public XElement Root { get; }
    public int Count { get; }

    /// <summary>The file has a slot, where the elements of whoever uses it go.</summary>
    public bool HasSlot { get; }

    /// <summary>Why the file cannot be read; null when it can.</summary>
    public LayoutProblem? Broken { get; }

    /// <summary>What an element that uses this file may say: the names that stand in braces in it.</summary>
    public HashSet<string> Asks { get; } = [];

    public static IReadOnlyList<string> Names => [.. Paths.Keys.Order(StringComparer.Ordinal)];

    public static LayoutFile? Find(string name)
    {
        if (known.TryGetValue(name, out var file)) return file;
        return known[name] = Paths.TryGetValue(name, out var path) ? new(name, path) : null;
    }

    /// <summary>Drops the cached files, so that they are read from disk again.</summary>
    public static void Forget()
    {
        known.Clear();
        paths = null;
    }

    /// <summary>"{look}" or, with what holds when nothing is said, "{look|main}".</summary>
    [GeneratedRegex(@"\{([a-zA-Z]\w*)(?:\|([^{}]*))?\}")]
    public static partial Regex Placeholder();

    /// <summary>The files by name. A piece of the kit goes before another layout of its name, an earlier root before a later one.</summary>
    static Dictionary<string, string> Paths
    {
        get
        {
            if (paths is not null) return paths;
            paths = [];
            foreach (string root in Content.Roots)
            {
                string folder = System.IO.Path.Combine(root, Folder);
                if (!Directory.Exists(folder)) continue;
                foreach (string path in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
                    .Select(f => System.IO.Path.GetRelativePath(root, f).Replace('\\', '/'))
                    .OrderBy(f => !f.StartsWith($"{Folder}/kit/")).ThenBy(f => f, StringComparer.Ordinal))
                {
                    string name = System.IO.Path.GetFileNameWithoutExtension(path);
                    paths.TryAdd(path.StartsWith($"{Folder}/scenes/") ? $"scenes/{name}" : name, path);
                }
            }
            return paths;
        }
    }

    static string FolderOf(string path) => Content.Roots.First(root => File.Exists(System.IO.Path.Combine(root, path)));
}
