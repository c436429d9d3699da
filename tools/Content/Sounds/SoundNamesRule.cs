/*
 * Gathers everything that is written like a sound's name and reports those that Content.Sound does
 * not answer. Code reads the strings of the built Game.dll, Texts reads the files under the
 * content roots, and both pass them to Find, which applies one pattern.
 */
using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;
using Engine;

namespace ContentTool.Sounds;

/// <summary>Whatever looks like a sound's name, in the game's code or in its texts and layouts, must be one.</summary>
sealed partial class SoundNamesRule : IContentRule
{
    /// <summary>
    /// Gathered when the rule is made, because About already needs the count. Pairs are distinct,
    /// so a missing name is reported once for each file that uses it.
    /// </summary>
    readonly List<(string File, string Name)> used = [.. Code().Concat(Texts()).Distinct()];

    public string About => $"{used.Select(u => u.Name).Distinct().Count()} names of sounds in code, texts and layouts are answered";

    public IEnumerable<Problem> Check() => used.Where(u => Content.Sound(u.Name) is null).Select(u => new Problem(u.File, "", $"no sound {u.Name}"));

    /// <summary>
    /// The look-behind refuses a match in the middle of a word: SE18_ok is found, but not in
    /// XSE18_ok. SE1_ok has too few digits.
    /// </summary>
    [GeneratedRegex(@"(?<![A-Za-z0-9])(SE\d{2,3}|bgm\d{2})_[A-Za-z0-9_]+")]
    private static partial Regex SoundName { get; }

    static IEnumerable<(string, string)> Code()
    {
        string file = Path.Combine(AppContext.BaseDirectory, "Game.dll");
        using var program = new PEReader(File.OpenRead(file));
        var reader = program.GetMetadataReader();
        var texts = new List<string>();
        // Walks the heap of string literals that the methods load; handle 1 is the first, as
        // offset 0 holds the empty entry.
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = reader.GetNextHandle(text)) texts.Add(reader.GetUserString(text));
        // Constants stand apart from the texts in calls.
        texts.AddRange(Assembly.LoadFrom(file).GetTypes().SelectMany(t => t.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
            .Where(f => f.IsLiteral).Select(f => f.GetRawConstantValue()).OfType<string>());
        // The library does not tell which source file a string came from, so the folder stands for
        // all of them.
        return Find("src/Game", texts);
    }

    /// <summary>
    /// Paths that begin with "sound" are left out, so the sounds' own texts are not searched.
    /// </summary>
    static IEnumerable<(string, string)> Texts() =>
        from root in Content.Roots
        from file in Directory.EnumerateFiles(root, "*", SearchOption.AllDirectories)
        where Path.GetExtension(file) is ".xml" or ".txt" or ".tsv"
        let path = Path.GetRelativePath(root, file)
        where !path.StartsWith("sound")
        from found in Find(path, [File.ReadAllText(file)])
        select found;

    static IEnumerable<(string, string)> Find(string file, IEnumerable<string> texts) =>
        texts.SelectMany(t => SoundName.Matches(t)).Select(m => (file, m.Value));
}
