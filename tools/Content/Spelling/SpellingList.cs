using System.Text.RegularExpressions;

namespace ContentTool;

/// <summary>How words are written: docs/story/spelling.txt, which says itself how it is to be read.</summary>
sealed partial class SpellingList
{
    /// <param name="Write">The house spelling, as the writer reads it.</param>
    /// <param name="Wrong">Other spellings of it.</param>
    /// <param name="Other">Words in which such letters stand for something else.</param>
    sealed record Word(string Write, Regex Wrong, Regex? Other);

    /// <param name="File">The beginning of a path.</param>
    /// <param name="Part">As in <see cref="PlayerTexts.Found"/>; empty for all.</param>
    sealed record Exemption(Regex File, string Part, Regex Text)
    {
        public bool Holds(PlayerTexts.Found found) => File.IsMatch(found.File) && (Part == "" || Part == found.Part);
    }

    /// <summary>What "$P" in a pattern stands for. Words have no spaces between them, but most begin behind a particle, a sign or another script.</summary>
    const string Beginning = @"(?<![\p{IsHiragana}-[をがはもにでとのへ]])";

    readonly HashSet<char> kanji = ['々', '〇'];
    readonly List<Word> words = [];
    readonly List<Exemption> exemptions = [];

    public SpellingList(string file)
    {
        string section = "";
        foreach (var (index, line) in File.ReadLines(file).Index())
        {
            if (line.Length == 0 || line[0] == '#') continue;
            string[] cells = [.. Gap().Split(line.TrimEnd())];
            if (line.StartsWith("== ")) section = line[3..];
            else if (section == "kanji") kanji.UnionWith(line.Where(IsKanji));
            else if (section == "words" && cells.Length is 2 or 3) words.Add(new(cells[0], AnyOf(cells[1]), cells.Length > 2 ? AnyOf(cells[2]) : null));
            else if (section == "exceptions" && cells.Length >= 2)
            {
                string[] place = cells[0].Split(' ', 2);
                exemptions.Add(new(new("^" + place[0]), place.ElementAtOrDefault(1) ?? "", AnyOf(cells[1])));
            }
            else throw new InvalidDataException($"{file}, line {index + 1}: not understood");
        }
    }

    /// <summary>The words as the list wants them written, for it must not contradict itself.</summary>
    public IEnumerable<string> Spellings => words.Select(word => word.Write);

    /// <summary>What is written otherwise in a text than the list says.</summary>
    public IEnumerable<string> Faults(PlayerTexts.Found found)
    {
        string text = found.Text.Replace("@@", "\n").Replace("\\n", "\n");
        foreach (var exemption in exemptions.Where(exemption => exemption.Holds(found))) text = exemption.Text.Replace(text, Blank);
        foreach (var word in words)
            foreach (string wrong in word.Wrong.Matches(word.Other?.Replace(text, Blank) ?? text).Select(match => match.Value).Distinct())
                yield return $"「{wrong}」 is written {word.Write}";
        string hard = string.Concat(text.Where(letter => IsKanji(letter) && !kanji.Contains(letter)).Distinct());
        if (hard != "") yield return $"{hard} is not among the kanji that a child reads";
    }

    static string Blank(Match match) => new('\a', match.Length);

    static Regex AnyOf(string spellings) => new(string.Join('|', spellings.Split(' ', StringSplitOptions.RemoveEmptyEntries)).Replace("$P", Beginning));

    static bool IsKanji(char letter) => letter is >= '\u4e00' and <= '\u9fff';

    [GeneratedRegex(@"\t+")] private static partial Regex Gap();
}
