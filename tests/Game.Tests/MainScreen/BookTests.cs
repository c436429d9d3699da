using Engine;
using Game.Popups.SocialQuest;
using Game.Ui;

namespace Game.Tests.MainScreen;

/// <summary>The picture book.</summary>
public sealed class BookTests : IslandStage
{
    /// <summary>Numbers 1, 2, 3 and 23 of the book.</summary>
    const int Aji = 1, Haze = 29, Kisu = 25, Madai = 96;

    readonly ZukanPop book;

    public BookTests()
    {
        EnterIsland();
        Catch(Aji, fish => fish.sizeMin);
        Catch(Aji, fish => fish.sizeMax);
        Catch(Haze, fish => fish.sizeMin);
        Catch(Kisu, fish => fish.sizeMin + 1);
        Catch(Madai, fish => fish.sizeMax);
        book = main.Open<ZukanPop>();
    }

    static FishData Kinds => Master.fishData;

    List<int> Grid => [.. Enumerable.Range(0, 1000).Select(book.GetFishID).TakeWhile(id => id != 0)];

    [Theory]
    [InlineData(new[] { ZukanFilterType.Register }, new[] { Aji, Haze, Kisu, Madai })]
    [InlineData(new[] { ZukanFilterType.Small }, new[] { Aji, Haze })]
    [InlineData(new[] { ZukanFilterType.Rainbow }, new[] { Aji })]
    [InlineData(new[] { ZukanFilterType.Big, ZukanFilterType.Small }, new[] { Aji, Haze, Madai })]
    public void A_fish_shows_once_when_it_passes_any_filter(ZukanFilterType[] filters, int[] shown)
    {
        book.SetFilter(filters);
        Assert.Equal(shown, Grid);
    }

    [Fact]
    public void Names_stand_in_the_order_of_the_syllables_and_equals_turn_round_with_the_rest()
    {
        book.SetFilter([ZukanFilterType.Register]);
        book.SetSortList(1);
        Assert.Equal([Kisu, Aji, Madai, Haze], Grid);
        book.SetSortList(3);
        book.SetOrder();
        Assert.Equal([Aji, Madai, Kisu, Haze], Grid);
    }

    [Fact]
    public void Pages_turn_past_what_was_not_caught_and_are_new_no_more()
    {
        var page = main.Open<ZukanFishPop>();
        page.SetIndex(book, Grid.IndexOf(Kisu));
        page.AddPage(1);
        Seconds(1.6f);
        Assert.Equal("マダイ を釣り上げた！", page.GetShareText());
        Assert.True(page.Object.Find("frame/Next")!.Get<Button>()!.IsDead);
        Assert.Equal([Aji, Haze], Grid.Where(id => User.fishData.GetNoticeFlag(id) == (int)NOTICE_FLAG.READY));
    }

    [Fact]
    public void Every_page_has_its_pictures() => Assert.All(Kinds.GetAllFishIDList(), id =>
        Assert.DoesNotContain(null, (Sprite?[])[Kinds.GetFishSprite(id), Kinds.GetFishIconSprite(id), Kinds.GetFishBg(id), Kinds.GetFishRankImage(id, false)]));

    [Theory]
    [InlineData(new int[0], false)]
    [InlineData(new[] { 17302 }, true)]
    [InlineData(new[] { 17302, 17401 }, false)]
    public void While_the_story_has_taken_the_book_the_phone_says_so(int[] over, bool isLost)
    {
        book.Close();
        Seconds(0.5f);
        Finish(over);
        main.Open<SumapoPop>().onButtonFlag = SumapoPop.BtnZukan;
        Steps(2);
        Assert.Equal((isLost, !isLost), (main.pops.Shown<ActionErrorPop>() is not null, book.Active));
    }

    [Theory]
    [InlineData(945, "試作一号a", "ナナシウナギa")]
    [InlineData(953, "せかせかのヌシa", "メガネモチノウオa")]
    [InlineData(903, "キアンコウa", "キアンコウa")]
    [InlineData(900, "マハゼa", "マハゼa")]
    public void A_hurried_fish_is_dark_in_its_scene_and_calm_in_the_book(int id, string inScene, string inBook)
    {
        Assert.Equal(inScene, Kinds.GetFishSprite(id)?.Name);
        Assert.Equal(inBook, Kinds.GetFishSprite(Kinds.GetEventFish(Kinds.Records[id])!.id)?.Name);
    }

    static void Catch(int id, Func<FishParam, float> size) => User.fishData.SetFishState(id, size(Kinds.Records[id]));
}
