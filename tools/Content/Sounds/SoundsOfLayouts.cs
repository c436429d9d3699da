using System.Text.RegularExpressions;
using Engine;

namespace ContentTool.Sounds;

/// <summary>Clips and buttons in layouts name sounds in their attributes.</summary>
sealed partial class SoundsOfLayouts : IContentRule
{
    public string About => "sounds that layouts name exist";

    public IEnumerable<Problem> Check() =>
        from root in Content.Roots
        let folder = Path.Combine(root, "layouts")
        where Directory.Exists(folder)
        from file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories)
        from Match name in SoundName.Matches(File.ReadAllText(file))
        where Content.Sound(name.Value) is null
        select new Problem(Path.GetRelativePath(root, file), "", $"no sound {name.Value}");

    [GeneratedRegex(@"(?<="")(SE\d{2,3}|bgm\d{2})_\w+")]
    private static partial Regex SoundName { get; }
}
