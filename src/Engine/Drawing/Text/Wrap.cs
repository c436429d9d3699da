using System.Buffers;

namespace Engine;

/// <summary>Where lines may end: between Japanese letters and behind spaces, but never before a 、 or behind a 「.</summary>
static class Wrap
{
    static readonly SearchValues<char> notFirst = SearchValues.Create(
        "、。，．,.・：:；;？?！!ー～〜…‥’”'\"）)〕]］｝}〉》」』】々ゝゞヽヾぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ%％℃♪★☆");
    static readonly SearchValues<char> notLast = SearchValues.Create("‘“（(〔[［｛{〈《「『【￥¥#＃");
    static readonly SearchValues<char> hanging = SearchValues.Create("、。，．");

    /// <summary>Spaces and marks behind which a phrase has ended.</summary>
    static readonly SearchValues<char> closing = SearchValues.Create(" 、。，．・：；？?！!…‥’”）)〕］｝〉》」』】♪★☆");

    /// <summary>Second halves of names like さんじ町, which begin with hiragana.</summary>
    static readonly SearchValues<char> placeNouns = SearchValues.Create(
    [
        '浜', '村', '町', '丘', '港', '台', '灯', '沼', '岬', '坂', '森', '島',
        '桟', '道', '街', '岩', '庭', '磯', '畑', '谷', '塔', '邸', '湾',
    ]);

    /// <summary>Whether a line may end between two characters.</summary>
    public static bool Between(int a, int b)
    {
        if (b == ' ') return false;
        if (a == ' ') return !Is(notFirst, b);
        if (Is(notFirst, b) || Is(notLast, a)) return false;
        return IsWide(a) || IsWide(b);
    }

    /// <summary>Whether a line may end there, and a space or punctuation parts the characters.</summary>
    public static bool BehindMarks(int a, int b) => Between(a, b) && (Is(closing, a) || Is(notLast, b));

    /// <summary>
    /// Whether a line may end there, and a word does, as far as letters alone tell it: at a mark, behind を, where other
    /// letters follow hiragana, or between kanji and katakana.
    /// </summary>
    public static bool BetweenPhrases(int a, int b)
    {
        if (!Between(a, b)) return false;
        if (BehindMarks(a, b) || a == 'を') return true;
        if (IsHiragana(b) || Is(placeNouns, b)) return false;
        return IsHiragana(a) ? a is not ('お' or 'ご') : IsKanji(a) && IsKatakana(b) || IsKatakana(a) && IsKanji(b);
    }

    /// <summary>Whether a character may hang beyond the edge, rather than take the letter before it to the next line.</summary>
    public static bool Hangs(int rune) => Is(hanging, rune);

    /// <summary>Whether a character is full-width, as Japanese letters are.</summary>
    public static bool IsWide(int rune) => rune >= 0x2E80 && rune is not (>= 0xFF61 and <= 0xFFDC);

    public static bool IsKatakana(int rune) => rune is >= 'ァ' and <= 'ヺ' or 'ー';

    static bool IsHiragana(int rune) => rune is >= 'ぁ' and <= 'ゖ';
    static bool IsKanji(int rune) => rune is >= 0x4E00 and <= 0x9FFF;

    static bool Is(SearchValues<char> set, int rune) => rune <= char.MaxValue && set.Contains((char)rune);
}
