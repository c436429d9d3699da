/*
 * Checks weighted draws, quiz questions, hints and fish prices on tiny tables made for each test.
 * Where the result is random, the draw is repeated 100 or 200 times, so that a missing or
 * forbidden result shows up.
 */
namespace Game.Tests;

/// <summary>What is drawn by chance.</summary>
public class DrawTests
{
    [Fact]
    public void Every_mark_up_to_the_sum_of_weights_draws_something()
    {
        LostItemRate[] rates = [new(1, 10), new(2, 30), new(3, 60), new(4, 0)];
        int At(float mark) => Lot.At(rates, rate => rate.percent, mark)?.id ?? 0;
        // The weights add up to 100. Marks below 10 draw 1, those from 10 to below 40 draw 2, and
        // the rest draw 3. The full sum still draws 3, not the row of weight zero.
        Assert.Equal((1, 2, 2, 3, 3), (At(0), At(10), At(35), At(40), At(100)));
        Assert.Null(Lot.Draw([new LostItemRate(1, 0)], rate => rate.percent));
    }

    [Fact]
    public void The_quiz_asks_everything_and_never_offers_the_answer_as_wrong()
    {
        // The last column holds five different words. For question 1 its own answer is among them,
        // leaving just the four needed. Rows with ID 0 or none supply words but are never asked.
        var quiz = TestTables.Of(("interQuizData", "|1|海星|ひとで|うみぼし\n|2|海月|くらげ|ひとで\n|9|河豚|ふぐ|かわぶた\n|0|||くらげ\n||||くらげ\n||||いるか")).interQuizData;
        HashSet<int> asked = [];
        for (int i = 0; i < 200; i++)
        {
            var question = quiz.GetQuiz()!;
            asked.Add(question.id);
            var wrong = question.GetErrorTexts();
            Assert.DoesNotContain(question.yomi, wrong);
            Assert.Equal(4, wrong.Distinct().Count());
        }
        Assert.Equal([1, 2, 9], asked.Order());
        Assert.Null(TestTables.Of().interQuizData.GetQuiz());
    }

    [Fact]
    public void Hints_come_from_those_that_exist()
    {
        var tips = TestTables.Of(("tipsData", "|5|a||0\n|0|no||0\n|70|b||0")).tipsData;
        Assert.Equal([5, 70], Enumerable.Range(0, 100).Select(_ => tips.GetTipsData()!.id).Distinct().Order());
        Assert.Null(TestTables.Of().tipsData.GetTipsData());
    }

    [Fact]
    public void Fish_sell_by_size_and_rank()
    {
        var fish = TestTables.Of(("fishData_def",
            "1||a||1|1|1|1|1|100|2|10|20||0||1|1|1\n2||b||1|1|1|1|1|100|99|10|10||7||1|1|1")).fishData;
        // Size 15 lies midway between 10 and 20, and 175 midway between 120 and 230. Sizes outside
        // the range count as its nearer end.
        Assert.Equal((120, 175, 230, 230), (fish.CheckFishValue(1, 5), fish.CheckFishValue(1, 15), fish.CheckFishValue(1, 20), fish.CheckFishValue(1, 90)));
        // Smallest and largest size are both 10 here, so the price must come out even with a range
        // of zero width.
        Assert.Equal(1090, fish.CheckFishValue(2, 99));
        Assert.Equal(("2", "LR"), (fish.GetFishData(1)!.rankStr, fish.GetFishData(2)!.rankStr));
        Assert.Equal(("S", "XS", "XS"), (fish.GetSizeString(1), fish.GetSizeString(2), fish.GetSizeString(3)));
        Assert.False(fish.GetAnimFlag(2));
    }
}
