using System.Buffers;

namespace Engine;

/// <summary>
/// Where lines may end, and where a reader likes it: behind a sentence, a pause or a phrase. Japanese has no spaces, but a word
/// mostly begins where the script changes behind hiragana, and behind a particle.
/// </summary>
static class Wrap
{
    /// <summary>
    /// What it costs to end a line: behind a sentence, a pause or a phrase, between parts of a phrase, behind a の or と that may
    /// belong to a word, within a word, within a name in katakana.
    /// </summary>
    public const float Sentence = 0, Pause = 0.12f, Phrase = 0.25f, Part = 0.5f, Doubtful = 0.9f, Word = 1, Name = 1.5f, Never = 1000;

    static readonly SearchValues<char> notFirst = SearchValues.Create(
        "、。，．,.・：:；;？?！!ー～〜…‥’”'\"）)〕]］｝}〉》」』】々ゝゞヽヾぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ%％℃♪★☆　");
    static readonly SearchValues<char> notLast = SearchValues.Create("‘“（(〔[［｛{〈《「『【￥¥#＃");
    static readonly SearchValues<char> hanging = SearchValues.Create("、。，．");
    static readonly SearchValues<char> sentenceEnd = SearchValues.Create("。．！？!?♪★☆");
    static readonly SearchValues<char> pause = SearchValues.Create("、，,・：:；;…‥～〜　 ");
    static readonly SearchValues<char> closing = SearchValues.Create("’”）)〕]］｝}〉》」』】");

    /// <summary>Hiragana that end a word rather than join it to the next one, as the り of 売り切れ does.</summary>
    static readonly SearchValues<char> wordEnd = SearchValues.Create("はがをにでともへのてただなばどかねよらいうるくずゃ");

    /// <summary>Hiragana that go on with a phrase behind a word in katakana: particles, and endings such as さん and から.</summary>
    static readonly SearchValues<char> joining = SearchValues.Create("のはがをにでともへだよかくさなばねん");

    /// <summary>Nouns that lean on what stands before them, as in 来た時 and 箱の中.</summary>
    static readonly SearchValues<char> leaning = SearchValues.Create("時中上下所分方");

    /// <summary>Second halves of names like さんじ町, which begin with hiragana.</summary>
    static readonly SearchValues<char> placeNouns = SearchValues.Create(
    [
        '浜', '村', '町', '丘', '港', '台', '灯', '沼', '岬', '坂', '森', '島',
        '桟', '道', '街', '岩', '庭', '磯', '畑', '谷', '塔', '邸', '湾',
    ]);

    /// <summary>What it costs to end a line there.</summary>
    /// <param name="before">What stands in front of the last letter, or 0.</param>
    /// <param name="last">The last letter of the line.</param>
    /// <param name="next">The first letter of the next one.</param>
    public static float Cost(int before, int last, int next)
    {
        if (next == '…' && Is(sentenceEnd, last)) return Sentence;
        if (IsSpace(next) || Is(notLast, last) || Is(notFirst, next)) return Never;
        if (!IsWide(last) && !IsWide(next) && last != ' ') return Never;
        if (Is(sentenceEnd, IsSpace(last) ? before : last)) return Sentence;
        if (Is(pause, last)) return Pause;
        if (Is(notLast, next)) return Phrase;
        if (next is 'ん' or 'ン' or 'を') return Name;        // no word begins so
        var (left, right) = (ScriptOf(last), ScriptOf(next));
        if (Is(closing, last)) return right == Script.Hiragana ? Word : Phrase;
        return (left, right) switch
        {
            (Script.Katakana, Script.Katakana) => Name,
            (Script.Katakana, Script.Hiragana) => Is(joining, next) ? Word : Part,
            (Script.Hiragana, Script.Hiragana) => WithinHiragana(before, (char)last, (char)next),
            (Script.Hiragana, _) => BehindHiragana(before, last, next),
            (Script.Kanji, Script.Katakana or Script.Latin) => Part,
            _ => Word,
        };
    }

    /// <summary>Whether a character may hang beyond the edge, rather than take the letter before it to the next line.</summary>
    public static bool Hangs(int rune) => Is(hanging, rune);

    public static bool IsSpace(int rune) => rune is ' ' or '　';

    public static bool IsKatakana(int rune) => rune is >= 'ァ' and <= 'ヺ' or 'ー';

    /// <summary>Whether a character is full-width, as Japanese letters are.</summary>
    public static bool IsWide(int rune) => rune >= 0x2E80 && rune is not (>= 0xFF61 and <= 0xFFDC);

    static float BehindHiragana(int before, int last, int next)
    {
        if (last is 'お' or 'ご' || last == 'か' && ScriptOf(before) == Script.Kanji || last == 'に' && next == '入') return Word;  // お茶, 三か所, 手に入れる
        if (Is(wordEnd, last)) return Is(leaning, next) ? Part : Phrase;
        return IsKatakana(next) || ScriptOf(before) == Script.Hiragana && !Is(placeNouns, next) ? Part : Word;
    }

    /// <summary>
    /// A word begins behind a particle. Whether it is one, the letters beside it tell: behind kanji or katakana it nearly always
    /// is, elsewhere only before letters with which it hardly ever makes up a word.
    /// </summary>
    static float WithinHiragana(int before, char last, char next)
    {
        bool isBehindNoun = ScriptOf(before) is Script.Katakana or Script.Kanji;
        return last switch
        {
            'を' => Phrase,
            'が' when (isBehindNoun ? !"かけだねらりる".Contains(next) : "あおこちつなのはひふほもゆわ".Contains(next)) => Phrase,
            'に' when (isBehindNoun ? !"だはもよ".Contains(next) : "いうかきしすそたつなのひふぶまむやわ".Contains(next)) => Phrase,
            'の' when (isBehindNoun ? !"こだでとびほみもよ".Contains(next) : "あいえおけごしずそちつてなひふぶめやゆわ".Contains(next)) => Phrase,
            'な' when IsKatakana(before) && !"のらん".Contains(next) => Phrase,
            'は' when "おすどまも".Contains(next) => Phrase,
            'も' when "あおすなふまわ".Contains(next) => Phrase,
            'て' when "いおくしみ".Contains(next) => Part,
            'い' or 'う' or 'く' when next == 'お' => Phrase,
            'ろ' when before == 'い' && !"いだとなにのはへもりを".Contains(next) => Part,     // a colour, as in ももいろ
            'の' => Doubtful,
            'と' when "あうおくさしすたひびふまやわ".Contains(next) => Doubtful,
            _ => Word,
        };
    }

    static Script ScriptOf(int rune) => rune switch
    {
        >= 'ぁ' and <= 'ゟ' => Script.Hiragana,
        _ when IsKatakana(rune) => Script.Katakana,
        >= '一' and <= '龥' or '々' => Script.Kanji,
        _ => Script.Latin,
    };

    static bool Is(SearchValues<char> set, int rune) => rune <= char.MaxValue && set.Contains((char)rune);

    enum Script { Hiragana, Katakana, Kanji, Latin }
}
