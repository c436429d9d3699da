using Engine;
using Game.Popups.SocialQuest;
using Game.Ui;

namespace Game.Tests.MainScreen;

/// <summary>The guide, and what is told to those who come back.</summary>
public sealed class PhoneTests : IslandStage
{
    const int OpeningOver = 10015, House = 10100, PictureBook = 10102;

    public PhoneTests()
    {
        Finish(OpeningOver, House);
        EnterIsland();
    }

    [Fact]
    public void The_game_lets_nobody_out_of_the_guide_before_its_last_page()
    {
        main.TutrialPopOpen((int)TutorialType.FISH_B, false);
        var guide = main.pops.Get<TutorialPop>();
        bool CanClose() => guide.Object.All<Button>().Any(button => button.Object is { Name: "Close", Active: true });
        Assert.False(CanClose());
        guide.AddPage(1);
        Assert.False(CanClose());
        guide.AddPage(1);
        Assert.True(CanClose());
        guide.AddPage(-1);
        Assert.True(CanClose());

        main.TutrialPopOpen((int)TutorialType.FISH_B, true);
        Assert.True(CanClose());
    }

    [Theory]
    [InlineData(false, "1/3", 0.5f)]
    [InlineData(true, "1/4", 0.25f)]
    public void The_guide_has_its_own_pages_and_its_own_way_of_coming_for_the_game_and_for_the_menu(bool fromMenu, string page, float seconds)
    {
        main.TutrialPopOpen((int)TutorialType.FISH_B, fromMenu);
        var guide = main.pops.Get<TutorialPop>().Object;
        var next = guide.All<Button>().First(button => button.Object.Name == "Next");
        Assert.Contains(guide.All<Label>(), label => label.Text == page);
        Seconds(seconds - 0.1f);
        Assert.Equal((fromMenu, false), (guide.Get<Group>()!.Alpha == 1, next.TakesPresses));
        Seconds(0.2f);
        Assert.Equal((1, true), (guide.Get<Group>()!.Alpha, next.TakesPresses));
    }

    /// <summary>Nobody has to read news before he may go to town.</summary>
    [Fact]
    public void After_the_opening_news_comes_one_at_a_time_and_tickets_once()
    {
        Assert.Empty(Heard());
        Finish(PictureBook);
        Assert.Equal([typeof(NewsPop), typeof(Game.Popups.ItemsMap.TrialTicketPop)], Heard().Take(2));
        Assert.Equal(5, User.itemData.GetItemCount(ItemData.ADSKIP_TRIAL));
        Assert.Equal(0, main.popUpFlag);
        Assert.Empty(Heard());
    }

    [Fact]
    public void No_news_falls_into_the_last_night()
    {
        const int neighbours = 17711;
        Finish(PictureBook);
        User.eventData.ResetEventState(neighbours, Game.Save.UserEventData.EventState.READY);
        Assert.Empty(Heard());
        Finish(neighbours);
        Assert.NotEmpty(Heard());
    }

    /// <summary>The windows that open by themselves, each closed again.</summary>
    List<Type> Heard()
    {
        Seconds(1);
        var seen = new List<Type>();
        for (int i = 0; i < 5; i++)
        {
            if (main.popLayer.Children.SingleOrDefault(o => o.Active)?.Get<PopBase>() is not { } shown) break;
            seen.Add(shown.GetType());
            shown.onButtonFlag = NewsPop.BtnClose;
            Seconds(0.6f);
        }
        return seen;
    }
}
