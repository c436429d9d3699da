using System.Text;

namespace Engine;

/// <summary>What the game needs to know of Japanese syllables. It asks no library of the system, which some systems lack.</summary>
public static class Kana
{
    /// <summary>The wide forms of ｦ to ﾝ, in their order.</summary>
    const string Wide = "ヲァィゥェォャュョッーアイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモヤユヨラリルレロワン";

    /// <summary>The plain forms of ァ to ヶ: large, without a sound mark.</summary>
    const string Plain = "アアイイウウエエオオカカキキククケケココササシシススセセソソタタチチツツツテテトト"
        + "ナニヌネノハハハヒヒヒフフフヘヘヘホホホマミムメモヤヤユユヨヨラリルレロワワヰヱヲンウカケ";

    const string Vowels = "アイウエオ", FiveByFive = "アイウエオカキクケコサシスセソタチツテトナニヌネノハヒフヘホマミムメモラリルレロ";
    const char VoicedMark = '\u3099', HalfVoicedMark = '\u309A';

    /// <summary>The order of a dictionary: ガ stands beside カ, and ー counts as the vowel that it lengthens.</summary>
    public static IComparer<string> Order { get; } = Comparer<string>.Create((a, b) =>
        string.CompareOrdinal(Reading(a), Reading(b)) is not 0 and var order ? order : string.CompareOrdinal(a, b));

    /// <summary>The wide form of ｦ to ﾝ.</summary>
    /// <param name="mark">ﾞ or ﾟ, if one follows.</param>
    public static char Widen(char half, char mark = default) => Marked(Wide[half - 'ｦ'], mark == 'ﾞ' ? 1 : mark == 'ﾟ' ? 2 : 0);

    /// <summary>The usual form of a text in which sound marks stand behind their syllables, as some Macs store the names of files.</summary>
    public static string Join(string text)
    {
        if (text.AsSpan().IndexOfAny(VoicedMark, HalfVoicedMark) < 0) return text;
        var joined = new StringBuilder(text.Length);
        foreach (char c in text)
        {
            if (c is VoicedMark or HalfVoicedMark && joined.Length > 0) joined[^1] = Marked(joined[^1], c - VoicedMark + 1);
            else joined.Append(c);
        }
        return joined.ToString();
    }

    static char Marked(char plain, int mark) => (plain, mark) switch
    {
        (_, 0) => plain,
        ('う', _) => 'ゔ',
        ('ウ', _) => 'ヴ',
        _ => (char)(plain + mark),
    };

    static string Reading(string text) => string.Create(text.Length, text, (to, from) =>
    {
        for (int i = 0; i < to.Length; i++)
        {
            char c = from[i] is >= 'ぁ' and <= 'ゖ' ? (char)(from[i] + ('ァ' - 'ぁ')) : from[i];
            to[i] = c is >= 'ァ' and <= 'ヶ' ? Plain[c - 'ァ'] : c == 'ー' && i > 0 ? VowelOf(to[i - 1]) : c;
        }
    });

    static char VowelOf(char plain) => plain switch
    {
        'ヤ' or 'ワ' => 'ア',
        'ユ' => 'ウ',
        'ヨ' or 'ヲ' => 'オ',
        _ => FiveByFive.IndexOf(plain) is >= 0 and var place ? Vowels[place % 5] : plain,
    };
}
