namespace Engine.Tests;

public sealed class KanaTests
{
    [Fact]
    public void Names_stand_in_the_order_of_a_dictionary()
    {
        string[] order = ["アイゴ", "ガーラ", "かい", "カイ", "ガイ", "カニ", "キス", "チョウ", "ツバメ", "ッメ", "ハゼ", "バラ", "パン", "ヒメ", "ヴォ", "ン", "鯛"];
        Assert.Equal(["アイゴ", "ヴォ", "ガーラ", "かい", "カイ", "ガイ", "カニ", "キス", "チョウ", "ツバメ", "ッメ", "ハゼ", "バラ", "パン", "ヒメ", "ン", "鯛"],
            order.Reverse().Order(Kana.Order));
    }

    [Theory]
    [InlineData("か\u3099く は\u309Aん", "がく ぱん")]
    [InlineData("ウ\u3099 ホ\u3099ート", "ヴ ボート")]
    [InlineData("うみ", "うみ")]
    public void A_sound_mark_behind_its_syllable_joins_it(string apart, string joined) => Assert.Equal(joined, Kana.Join(apart));
}
