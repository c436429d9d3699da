/*
 * Judges typed text with CheckInputText and tidies it with FormatInputText, both at a limit of
 * six, and pins down the folding into katakana. The forbidden words are a global table that
 * TestTables.Use puts in place until the using block ends.
 */
namespace Game.Tests;

/// <summary>What players type.</summary>
public class TypedTextTests
{
    /// <summary>
    /// The bar becomes a tab, so a row's first cell is empty and the word stands in the second.
    /// </summary>
    const string Forbidden = "|ダメ\n|バカパン\n|つり太郎";

    /// <summary>
    /// Romaji count in small letters only: xdamex holds ダメ, DAME passes.
    /// </summary>
    [Theory]
    [InlineData("だめだよ", InputTextError.PROHIBITED)]
    [InlineData("つり太郎", InputTextError.PROHIBITED)]
    [InlineData("ばかパン", InputTextError.PROHIBITED)]
    [InlineData("ﾊﾞｶﾊﾟﾝ", InputTextError.PROHIBITED)]
    [InlineData("xdamex", InputTextError.PROHIBITED)]
    [InlineData("DAME", InputTextError.NONE)]
    [InlineData("", InputTextError.BLANK)]
    [InlineData(" 　", InputTextError.BLANK)]
    [InlineData("七文字のなまえ", InputTextError.OVER_FLOW)]
    [InlineData("うみ", InputTextError.NONE)]
    public void Forbidden_words_are_found_in_every_script(string text, InputTextError error)
    {
        using var _ = TestTables.Use(("ngList", Forbidden));
        Assert.Equal(error, GameUtils.CheckInputText(text, 6));
    }

    /// <summary>
    /// Told means that the callback ran, once. Stripped characters alone do not call it, unless
    /// nothing is left and the default steps in.
    /// </summary>
    [Theory]
    [InlineData("うみ", "うみ", false)]
    [InlineData("七文字のなまえ", "七文字のなま", true)]
    [InlineData("12345😀", "12345", true)]                           // two code units, one character
    [InlineData("だめ", "つり太郎", true)]                            // the default holds a forbidden word itself, and stays
    [InlineData("a,b\t<@>", "a，b", false)]
    [InlineData("\n<>", "つり太郎", true)]
    public void A_text_is_cleaned_cut_or_replaced_once(string typed, string kept, bool told)
    {
        using var _ = TestTables.Use(("ngList", Forbidden));
        int failures = 0;
        Assert.Equal(kept, GameUtils.FormatInputText(typed, GAME_DEF.DEFAULT_NAME, 6, () => failures++));
        Assert.Equal(told ? 1 : 0, failures);
    }

    /// <summary>
    /// ｳﾞｧ stays half-width, and the capitals of shikyaKAn stay Latin.
    /// </summary>
    [Fact]
    public void Katakana_folds_as_far_as_the_list_of_forbidden_words_expects()
    {
        Assert.Equal("パンガーｳﾞｧ", GameUtils.HalfToFullKatakana("ﾊﾟﾝｶﾞｰｳﾞｧ"));
        Assert.Equal("ヴカァ漢", GameUtils.ChangeHiragana("ゔかぁ漢"));
        Assert.Equal("シキャKAン", GameUtils.RomajiToKatakana("shikyaKAn"));
    }
}
