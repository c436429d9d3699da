using System.Globalization;
using System.Text;

namespace Play;

/// <summary>One line of a play: its words, texts in quotes being one word.</summary>
sealed record Line(int Number, string Text, IReadOnlyList<string> Words)
{
    public string Command => Words[0];
    public int Count => Words.Count - 1;

    /// <summary>The nth word after the command.</summary>
    public string this[int n] => n < Count ? Words[n + 1] : throw new PlayFailed($"{Command} wants more words");

    public float Float(int n) =>
        float.TryParse(this[n], CultureInfo.InvariantCulture, out float value) ? value : throw new PlayFailed($"{this[n]} is no number");

    public bool IsNumber(int n) => n < Count && float.TryParse(Words[n + 1], CultureInfo.InvariantCulture, out _);

    /// <summary>The nth word as FIRST-LAST; a single number is both.</summary>
    public (int First, int Last) Range(int n) =>
        this[n].Split('-').Select(word => int.TryParse(word, CultureInfo.InvariantCulture, out int number) ? number : -1).ToList() is [>= 0, ..] ends
            ? (ends[0], ends[^1]) : throw new PlayFailed($"{this[n]} is no range");

    /// <summary>All words from the nth on, as one text.</summary>
    public string Rest(int n) => string.Join(' ', Words.Skip(n + 1));

    /// <summary>Seconds after the word "within" at its end, if it is there; the words before it.</summary>
    public (Line Line, float Seconds) Within(float otherwise) =>
        Count >= 2 && Words[^2] == "within"
            ? (this with { Words = [.. Words.SkipLast(2)] }, float.Parse(Words[^1], CultureInfo.InvariantCulture))
            : (this, otherwise);
}

/// <summary>A play does not hold; the message says why.</summary>
class PlayFailed(string why) : Exception(why);

static class Script
{
    public static IReadOnlyList<Line> Read(string file) =>
    [
        .. File.ReadAllLines(file).Select((text, i) => Parse(i + 1, text)).Where(l => l.Words.Count > 0),
    ];

    public static Line Parse(int number, string text) => new(number, text.Trim(), Split(text));

    static List<string> Split(string text)
    {
        var words = new List<string>();
        var word = new StringBuilder();
        bool quoted = false, any = false;
        foreach (char c in text + " ")
        {
            if (c == '"')
            {
                quoted = !quoted;
                any = true;
            }
            else if (c == '#' && !quoted && !any && word.Length == 0) break;
            else if (char.IsWhiteSpace(c) && !quoted)
            {
                if (any || word.Length > 0) words.Add(word.ToString());
                word.Clear();
                any = false;
            }
            else word.Append(c);
        }
        return words;
    }
}
