using System.IO.Enumeration;
using Engine;

namespace Art;

/// <summary>
/// Finished drawings: every .svg below an art folder, by its file name, or by "folder/name" where two folders
/// have the same one. The first folder wins. Those in lord/ have their full names only: the fish fit them to their size.
/// </summary>
sealed class Drawings : IFamily
{
    readonly Dictionary<string, string> files = [];

    public Drawings(IEnumerable<string> folders)
    {
        foreach (var folder in folders)
            foreach (var file in FilesIn(folder).Order(StringComparer.Ordinal))
            {
                string path = Kana.Join(Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/'));
                files.TryAdd(path, file);
                if (!path.StartsWith(SeaLife.Lords, StringComparison.Ordinal)) files.TryAdd(Path.GetFileName(path), file);
            }
    }

    /// <summary>The drawings of a folder. Its many parts are passed over: this happens while somebody waits for the first picture.</summary>
    static FileSystemEnumerable<string> FilesIn(string folder) =>
        new(folder, (ref FileSystemEntry entry) => entry.ToFullPath(), new() { RecurseSubdirectories = true })
        {
            ShouldIncludePredicate = (ref FileSystemEntry entry) => !entry.IsDirectory && entry.FileName.EndsWith(".svg"),
            ShouldRecursePredicate = (ref FileSystemEntry entry) => entry.FileName is not "parts",
        };

    public string? Name => null;
    public IEnumerable<string> Names => files.Keys.Where(name => name.Contains('/'));

    public Picture? Find(string name) => files.TryGetValue(name, out var file) ? Svg.Open(file) : null;
}
