using System.Buffers;

namespace Engine;

/// <summary>Where lines may end: between Japanese letters and behind spaces, but never before a 、 or behind a 「.</summary>
static class Wrap
{
    static readonly SearchValues<char> notFirst = SearchValues.Create(
        "、。，．,.・：:；;？?！!ー～〜…‥’”'\"）)〕]］｝}〉》」』】々ゝゞヽヾぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ%％℃♪★☆");
    static readonly SearchValues<char> notLast = SearchValues.Create("‘“（(〔[［｛{〈《「『【￥¥#＃");
    static readonly SearchValues<char> hanging = SearchValues.Create("、。，．");

    /// <summary>Whether a line may end between two characters.</summary>
    public static bool Between(int a, int b)
    {
        if (b == ' ') return false;
        if (a == ' ') return !Is(notFirst, b);
        if (Is(notFirst, b) || Is(notLast, a)) return false;
        return IsWide(a) || IsWide(b);
    }

    /// <summary>Whether a character may hang beyond the edge, rather than take the letter before it to the next line.</summary>
    public static bool Hangs(int rune) => Is(hanging, rune);

    /// <summary>Whether a character is full-width, as Japanese letters are.</summary>
    public static bool IsWide(int rune) => rune >= 0x2E80 && rune is not (>= 0xFF61 and <= 0xFFDC);

    static bool Is(SearchValues<char> set, int rune) => rune <= char.MaxValue && set.Contains((char)rune);
}
