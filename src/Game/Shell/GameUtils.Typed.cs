using System.Globalization;
using System.Text;
using Engine;

namespace Game.Shell;

/// <summary>What is wrong with a typed text.</summary>
public enum InputTextError { PROHIBITED, BLANK, OVER_FLOW, NONE }

/// <summary>Texts that players type: names, introductions, names of ponds, phrases.</summary>
public static partial class GameUtils
{
    /// <summary>Syllables in the order in which they are replaced: a later, shorter one sees only what the earlier ones left.</summary>
    static readonly (string Romaji, string Katakana)[] romaji =
    [
        ("kya", "キャ"), ("kyu", "キュ"), ("kyo", "キョ"), ("gya", "ギャ"), ("gyu", "ギュ"), ("gyo", "ギョ"), ("sya", "シャ"),
        ("syu", "シュ"), ("syo", "ショ"), ("sha", "シャ"), ("shu", "シュ"), ("sho", "ショ"), ("ja", "ジャ"), ("ju", "ジュ"),
        ("jo", "ジョ"), ("zya", "ジャ"), ("zyu", "ジュ"), ("zyo", "ジョ"), ("tha", "テャ"), ("thi", "ティ"), ("thu", "テュ"),
        ("the", "テェ"), ("tho", "テョ"), ("cha", "チャ"), ("chu", "チュ"), ("cho", "チョ"), ("tya", "チャ"), ("tyu", "チュ"),
        ("tyo", "チョ"), ("nya", "ニャ"), ("nyu", "ニュ"), ("nyo", "ニョ"), ("hya", "ヒャ"), ("hyu", "ヒュ"), ("hyo", "ヒョ"),
        ("bya", "ビャ"), ("byu", "ビュ"), ("byo", "ビョ"), ("pya", "ピャ"), ("pyu", "ピュ"), ("pyo", "ピョ"), ("fa", "ファ"),
        ("fi", "フィ"), ("fu", "フ"), ("fe", "フェ"), ("fo", "フォ"), ("mya", "ミャ"), ("myu", "ミュ"), ("myo", "ミョ"),
        ("rya", "リャ"), ("ryu", "リュ"), ("ryo", "リョ"), ("shi", "シ"), ("chi", "チ"), ("tsu", "ツ"), ("ka", "カ"), ("ki", "キ"),
        ("ku", "ク"), ("ke", "ケ"), ("ko", "コ"), ("co", "コ"), ("ga", "ガ"), ("gi", "ギ"), ("gu", "グ"), ("ge", "ゲ"),
        ("go", "ゴ"), ("sa", "サ"), ("si", "シ"), ("su", "ス"), ("se", "セ"), ("so", "ソ"), ("ze", "ゼ"), ("zu", "ズ"),
        ("za", "ザ"), ("zi", "ジ"), ("zo", "ゾ"), ("ta", "タ"), ("ti", "チ"), ("tu", "ツ"), ("te", "テ"), ("to", "ト"),
        ("da", "ダ"), ("di", "ヂ"), ("du", "ヅ"), ("de", "デ"), ("do", "ド"), ("na", "ナ"), ("ni", "ニ"), ("nu", "ヌ"),
        ("ne", "ネ"), ("no", "ノ"), ("ha", "ハ"), ("hi", "ヒ"), ("hu", "フ"), ("he", "ヘ"), ("ho", "ホ"), ("ba", "バ"),
        ("bi", "ビ"), ("bu", "ブ"), ("be", "ベ"), ("bo", "ボ"), ("pa", "パ"), ("pi", "ピ"), ("pu", "プ"), ("pe", "ペ"),
        ("po", "ポ"), ("ma", "マ"), ("mi", "ミ"), ("mu", "ム"), ("me", "メ"), ("mo", "モ"), ("ya", "ヤ"), ("yu", "ユ"),
        ("yo", "ヨ"), ("ra", "ラ"), ("ri", "リ"), ("ru", "ル"), ("re", "レ"), ("ro", "ロ"), ("wa", "ワ"), ("wo", "ヲ"),
        ("vu", "ヴ"), ("a", "ア"), ("i", "イ"), ("u", "ウ"), ("e", "エ"), ("o", "オ"), ("n", "ン"),
    ];

    /// <summary>Checks a typed text: first for forbidden words, in kana or Latin letters, then for its length.</summary>
    public static InputTextError CheckInputText(string text, int maxLen)
    {
        string folded = Fold(text);
        if (IsForbidden(folded) || IsForbidden(RomajiToKatakana(folded))) return InputTextError.PROHIBITED;
        if (string.IsNullOrWhiteSpace(text)) return InputTextError.BLANK;
        return text.Length > maxLen ? InputTextError.OVER_FLOW : InputTextError.NONE;
    }

    /// <summary>The text as it may be kept and shown: cleaned, cut to its length, or the default in its place.</summary>
    /// <param name="failure">Told when the text was cut or replaced.</param>
    public static string FormatInputText(string text, string defaultText, int maxLen, Action? failure = null)
    {
        text = CleanInputText(text);
        var error = CheckInputText(text, maxLen);
        if (error == InputTextError.NONE) return text;

        failure?.Invoke();
        if (error != InputTextError.OVER_FLOW) return defaultText;
        // What is left can hold a forbidden word that the whole did not: its last syllable may have been cut in two.
        string cut = CutText(text, maxLen);
        return CheckInputText(cut, maxLen) == InputTextError.NONE ? cut : defaultText;
    }

    /// <summary>Takes out what would break saved lists, placeholders and colours. A comma becomes a wide one.</summary>
    public static string CleanInputText(string text)
    {
        StringBuilder clean = new(text.Length);
        foreach (char c in text.Replace(',', '，'))
            if (!char.IsControl(c) && !GAME_DEF.PROHIBITED_STRING.Any(s => s[0] == c)) clean.Append(c);
        return clean.ToString();
    }

    public static string HalfToFullKatakana(string input)
    {
        StringBuilder full = new(input.Length);
        for (int i = 0; i < input.Length; i++)
        {
            char c = input[i];
            char mark = i + 1 < input.Length && c is >= 'ｦ' and <= 'ﾝ' ? input[i + 1] : default;
            if (mark is 'ﾞ' or 'ﾟ')
            {
                bool combines = c is >= 'ﾊ' and <= 'ﾎ' || mark == 'ﾞ' && c is >= 'ｶ' and <= 'ﾄ';
                full.Append(combines ? [Kana.Widen(c, mark)] : input.AsSpan(i, 2));
                i++;
            }
            else if (c is >= 'ｦ' and <= 'ﾝ' and not 'ｧ') full.Append(Kana.Widen(c));
            else full.Append(c);
        }
        return full.ToString();
    }

    public static string ChangeHiragana(string text) =>
        string.Create(text.Length, text, (to, from) =>
        {
            for (int i = 0; i < to.Length; i++) to[i] = from[i] is >= 'ぁ' and <= 'ゖ' ? (char)(from[i] + ('ァ' - 'ぁ')) : from[i];
        });

    public static string RomajiToKatakana(string input)
    {
        foreach (var (latin, katakana) in romaji) input = input.Replace(latin, katakana);
        return input;
    }

    /// <summary>Turns all kana into wide katakana.</summary>
    static string Fold(string text) => ChangeHiragana(HalfToFullKatakana(text));

    static bool IsForbidden(string folded)
    {
        foreach (string word in GameMasterData.Instance.NgListData.GetNgList())
            if (folded.Contains(Fold(word))) return true;
        return false;
    }

    /// <summary>The longest beginning of whole characters; one character may take several code units.</summary>
    static string CutText(string text, int maxLen)
    {
        int length = 0;
        while (length < text.Length && length + StringInfo.GetNextTextElementLength(text, length) is var next && next <= maxLen) length = next;
        return text[..length];
    }
}
