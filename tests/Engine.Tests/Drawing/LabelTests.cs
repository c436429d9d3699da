using System.Numerics;

namespace Engine.Tests;

/// <summary>Letters are squares of 20 here, so widths can be counted.</summary>
public sealed class LabelTests : Stage
{
    public LabelTests() => Content.FindRoots();

    [Theory]
    [InlineData("あいうえおかきくけこ", "あいうえお/かきくけこ")]
    [InlineData("あいうえお、かきくけ", "あいうえお、/かきくけ")]            // a 、 hangs over the edge
    [InlineData("あいうえ「かき」く", "あいうえ/「かき」く")]                // no line ends with 「
    [InlineData("あいうえおー、かき", "あいうえ/おー、かき")]                // none begins with ー
    [InlineData("あいうえおっっ", "あいうえ/おっっ")]
    [InlineData("あ\nいうえおかき", "あ/いうえおか/き")]
    [InlineData("Lv and HP 1000", "Lv and HP/1000")]                           // words stay whole, the space goes
    [InlineData("<size=50%>あいうえおかきくけこ</size>さし", "あいうえおかきくけこ/さし")]
    [InlineData("Wwwwwwwwwwwwww", "Wwwwww/wwwwww/ww")]                       // what has no end is cut
    public void Lines_end_where_Japanese_allows(string text, string lines)
    {
        Assert.Equal(lines, string.Join('/', Lines(text, new(100, 200))));
    }

    [Theory]
    [InlineData(5, 2, "しゃべるツボ", "しゃべる/ツボ")]
    [InlineData(9, 2, "スタイリッシュな壁紙です", "スタイリッシュな/壁紙です")]
    [InlineData(11, 2, "旅は、きょうから。まだ、げんかん。", "旅は、きょうから。/まだ、げんかん。")]         // a sentence before a pause
    [InlineData(9, 2, "サカナのかげを見つける", "サカナのかげを/見つける")]
    [InlineData(8, 2, "木がたおれるのをまつ", "木がたおれるのを/まつ")]                                     // a particle in mere hiragana
    [InlineData(5, 2, "むかしのお茶", "むかしの/お茶")]                                                     // an お belongs to its word
    [InlineData(7, 2, "カフェのついたて", "カフェの/ついたて")]
    [InlineData(7, 2, "しんじゅのかんむり", "しんじゅの/かんむり")]
    [InlineData(11, 2, "ちがうよ！　ピグは、こっちだ", "ちがうよ！/ピグは、こっちだ")]
    [InlineData(5, 2, "ももいろさんご", "ももいろ/さんご")]
    [InlineData(8, 2, "ダイヤを1,000こもらう", "ダイヤを/1,000こもらう")]
    [InlineData(9, 2, "だれもいません。……いました。", "だれもいません。/……いました。")]
    [InlineData(5, 2, "サカナカレンダー", "サカナカレ/ンダー")]                                             // no good place: as it comes
    [InlineData(11, 3, "少し大きいサカナが釣れる。やる気。", "少し大きいサカナが/釣れる。やる気。")]
    [InlineData(11, 2, "少し大きいサカナが釣れる。ミミズは、やる気。", "少し大きいサカナが釣れ/る。ミミズは、やる気。")]
    [InlineData(11, 3, "少し大きいサカナが釣れる。ミミズは、やる気。", "少し大きい/サカナが釣れる。/ミミズは、やる気。")]
    public void Lines_end_between_phrases_and_one_more_is_used_where_it_fits(int letters, int rows, string text, string lines) =>
        Assert.Equal(lines, string.Join('/', Lines(text, new(letters * 20, rows * 28 + 1))));

    [Fact]
    public void Lines_before_the_last_stay_as_they_are_while_somebody_writes()
    {
        const string text = "きのう釣りをしていたら、ピグが海の上をふわふわ浮いていました。もう一度はじめてもなおりません。HP 1000です。";
        string[] before = [];
        for (int i = 1; i <= text.Length; i++)
        {
            string[] lines = [.. Lines(text[..i], new(240, 600), isTyped: true)];
            Assert.True(lines.Length <= 2 || lines[..^2].SequenceEqual(before[..(lines.Length - 2)]), string.Join('/', lines));
            before = lines;
        }
        Assert.Equal("きのう釣りをしていたら、", before[0]);
        Assert.Equal("ピグが海の上をふわふわ浮", before[1]);
    }

    /// <summary>A rare kanji, an emoji, a family of three, a hand with a skin tone, and a heart that asks for colour.</summary>
    [Theory]
    [InlineData("渡邉", 2)]
    [InlineData("\U0001F41F", 1)]
    [InlineData("\U0001F468\u200D\U0001F469\u200D\U0001F467", 3)]
    [InlineData("\U0001F44D\U0001F3FD", 1)]
    [InlineData("♥\uFE0F", 1)]
    public void A_letter_that_the_font_lacks_is_a_box_and_what_only_joins_letters_is_nothing(string text, int shown)
    {
        Assert.Equal(shown * 20, Label(text, new(200, 100)).Preferred.X);
        var (font, last) = (Font.Of(500)!, text.EnumerateRunes().Last());
        if (text == "渡邉") Assert.Equal(font['□'], font[last.Value]);
    }

    [Fact]
    public void Preferred_is_exact_at_once()
    {
        var label = Label("あいう", new(200, 100));
        Assert.Equal(new(60, 28), label.Preferred);
        label.LineSpacing = 46;
        label.Text = "あいう\n<size=150%>えお</size>";
        Assert.Equal(new(60, 46 + 69), label.Preferred);
        label.Object.Size = new(40, 300);
        Assert.Equal(new(60, 46 * 2 + 69 * 2), label.Preferred);
        label.Text = "";
        Assert.Equal(0, label.Preferred.X);
    }

    [Fact]
    public void A_label_as_high_as_its_text_does_not_hold_the_next_text_to_that_height()
    {
        var label = Label("少し大きいサカナが釣れ", new(220, 500));
        label.FitHeight();
        Assert.Equal(28, label.Object.Size.Y);
        label.Text = "少し大きいサカナが釣れる。ミミズは、やる気。";
        label.FitHeight();
        Assert.Equal(3 * 28, label.Object.Size.Y);
        label.FitHeight();
        Assert.Equal(3 * 28, label.Object.Size.Y);
    }

    [Fact]
    public void A_long_name_is_drawn_narrower_and_then_cut()
    {
        var layout = Set("あいうえおか", new(100, 30));
        Assert.Equal((6, 0.8f), (layout.Letters.Count, MathF.Round(layout.Narrow, 2)));
        layout = Set("あいうえおかき", new(100, 30));
        Assert.Equal(6, layout.Letters.Count);
        Assert.InRange(layout.Letters[^1].Place.X + 20 * layout.Narrow, 0, 50.1f);
        Assert.Equal(1, Set("あいうえお", new(100, 30)).Narrow);
    }

    [Fact]
    public void Tags_color_and_a_players_words_are_no_tags()
    {
        var letters = Set("<color=#FF0000>あ</color>い<b>", new(0, 0)).Letters;
        Assert.Equal([new Color(1, 0, 0), null, null, null, null], letters.Select(l => l.Color));
        Assert.Equal(16, Set(Engine.Label.Plain("<color=#FF0000>あ"), new(0, 0)).Letters.Count);
    }

    [Fact]
    public void The_caret_stands_before_its_letter()
    {
        var label = Label("あいう", new(200, 100));
        Assert.Equal([-30, -10, 30], new[] { 0, 1, 3 }.Select(at => MathF.Round(label.CaretAt(at).X)));
        Assert.Equal(0, label.CaretAt(0).Y, 3);

        label.Text = "あ\n\nい\n";
        var carets = Enumerable.Range(0, 6).Select(label.CaretAt).ToArray();
        Assert.Equal([2, 1, 2, 1], carets.GroupBy(caret => MathF.Round(caret.Y)).Select(line => line.Count()));
    }

    [Theory]
    [InlineData("あいうえおかきくけこさしすせ", "あいうえおかき/くけこさしすせ")]
    [InlineData("Congratulations friend", "Congratulations/friend")]
    [InlineData("あしたは、ゆっくり来ます", "あしたは、/ゆっくり来ます")]      // even lines would cut ゆっくり
    [InlineData("さんじ町まであるいて行く", "さんじ町まであるいて/行く")]         // no name is cut before its 町
    [InlineData("お店のひとにありがとうと", "お店の/ひとにありがとうと")]        // a phrase ends, though not in the middle
    [InlineData("しるしがあります。\nしるしのない所へ行くのも正かいです", "しるしがあります。/しるしのない所へ/行くのも正かいです")]
    [InlineData("オーケストラオーケストラ", "オーケストラオーケストラ")]        // one word: drawn narrower
    [InlineData("かんようしょくぶつえん", "かんようしょくぶつえん")]          // no good place, but hardly too wide
    public void Centred_lines_keep_words_whole_and_are_about_as_long_as_each_other(string text, string lines) =>
        Assert.Equal(lines, string.Join('/', Lines(text, new(200, 200), Align.Centre)));

    static IEnumerable<string> Lines(string text, Vector2 room, Align align = Align.Left, bool isTyped = false) =>
        Set(text, room, align, isTyped).Letters.GroupBy(l => l.Place.Y).Select(line => string.Concat(line.Select(l => text[l.At])).TrimEnd());

    static TextLayout Set(string text, Vector2 room, Align align = Align.Centre, bool isTyped = false)
    {
        var layout = new TextLayout();
        layout.Set(new(text, 500, 20, 0, 0, room, align, isTyped));
        return layout;
    }

    static Label Label(string text, Vector2 size)
    {
        var label = new GameObject { Size = size }.Add<Label>();
        (label.Text, label.FontSize) = (text, 20);
        return label;
    }
}
