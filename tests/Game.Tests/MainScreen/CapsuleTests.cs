using Engine;
using Game.Popups.GachaShop;
using Game.Save;
using Game.Server;
using static Game.MasterData.GachaData;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Tests.MainScreen;

/// <summary>The capsule machines of the real island, with the real tables and a server that counts the diamonds.</summary>
public sealed class CapsuleTests : IslandStage
{
    public CapsuleTests()
    {
        Finish(Opening);
        LogIn();
        Grant(DiaAdd.ZukanCompReward);
        EnterIsland();
        Seconds(1);
    }

    static UserGachaData Draw => UserGachaData.Instance;
    static GachaData Machines => Master.gachaData;

    void AskForPremium(int button)
    {
        main.PreGachaPopOpen();
        Seconds(0.5f);
        Press<PremiumGachaPop>(button);
    }

    [Fact]
    public void Every_small_machine_stands_on_the_island_and_gives_one_of_its_own_prizes()
    {
        var events = main.gameManager.m_eventManager;
        int[] small = [.. Machines.Records.Values.Where(gacha => !UserGachaData.IsPremium(gacha.category)).Select(gacha => gacha.id).Order()];
        Assert.Equal(small, events.GetEventIDList(EventType.GACHA).Order());
        int news = main.popUpFlag;
        foreach (var (index, id) in small.Index())
        {
            events.TouchEventStart(events.GetTouchEvent(EventType.GACHA, id)!);
            Seconds(1);
            Press<GachaPop>(GachaPop.BtnGacha);
            Press<DiaUsePop>(DiaUsePop.BtnPlay, seconds: 3);
            Press<GachaResultPop>(GachaResultPop.BtnClose, seconds: 1);

            int prize = Assert.Single(Draw.GetItemIds);
            Assert.Contains(Machines.GetGachaData(id)!.gachaItem, item => item.id == prize);
            Assert.True(User.itemData.IsExistItem(prize));
            Assert.Equal((3000 - 50 * (index + 1), false, news), (FreeDia, main.gameManager.IsEvent, main.popUpFlag));
        }
    }

    [Fact]
    public void A_draw_that_the_server_refuses_gives_nothing()
    {
        Spend(DiaUse.PremiumRodGacha);
        So["MainState.FreeDia"] = 9000;
        AskForPremium(PremiumGachaPop.BtnGacha10);
        Press<DiaUsePop>(DiaUsePop.BtnPlay);

        Assert.Equal(10, Draw.GetItemIds.Count);
        Assert.DoesNotContain(Draw.GetItemIds, User.itemData.IsGetItem);
        Assert.Null(main.pops.Shown<PremiumGachaAnimPop>());
    }

    [Fact]
    public void A_draw_that_fails_costs_nothing()
    {
        Forgive("ガチャの抽選処理");
        (Draw.SelectedGachaId, Draw.IsSelected10Ren) = (GAME_DEF.PreGachaRod1, false);
        So["MainState.FreeDia"] = 0;
        main.PlayGacha(() => Assert.Fail("there was no draw"));
        Seconds(1);

        Assert.Contains("ガチャの抽選処理でエラーが発生した。", LogText);
        Assert.Equal(ApiResult.Success, Spend(DiaUse.PremiumRodGacha10));       // the server still has all 3000
    }

    /// <summary>However fast the player taps, he sees each prize once.</summary>
    [Theory]
    [InlineData(PremiumGachaPop.BtnGacha, 1)]
    [InlineData(PremiumGachaPop.BtnGacha10, 10)]
    public void Two_taps_for_each_capsule_lead_to_the_result(int button, int count)
    {
        AskForPremium(button);
        Press<DiaUsePop>(DiaUsePop.BtnPlay);
        Press<PremiumGachaAnimPop>(PremiumGachaAnimPop.BtnPlay, seconds: 0.1f);
        foreach (int id in Draw.GetItemIds)
        {
            Assert.Null(main.pops.Shown<PremiumGachaResultPop>());
            Press<PremiumGachaAnimPop>(PremiumGachaAnimPop.BtnNext, seconds: 0.1f);
            Assert.Contains(main.pops.Get<PremiumGachaAnimPop>().Object.All<Label>(),
                label => label.Object.ActiveInHierarchy && label.Text == Prize.Of(id).name);
            Press<PremiumGachaAnimPop>(PremiumGachaAnimPop.BtnNext, seconds: 0.1f);
        }
        Assert.NotNull(main.pops.Shown<PremiumGachaResultPop>());
        Assert.Equal((3000 - 300 * count, count), (FreeDia, User.achieveData.GetAchieveCount(AchieveType.GACHA_COUNT)));
    }

    [Fact]
    public void The_odds_of_every_machine_add_up_and_every_premium_one_has_pick_ups_to_show()
    {
        foreach (var gacha in Machines.Records.Values.Where(gacha => gacha.id != GAME_DEF.TUTORIAL_GACHA_ID))
        {
            Assert.Equal(100, UserGachaData.OddsOf(gacha, isTenth: false).Sum(), 6);
            if (!UserGachaData.IsPremium(gacha.category)) continue;
            Assert.Equal(100, UserGachaData.OddsOf(gacha, isTenth: true).Sum(), 6);
            Assert.Contains(gacha.gachaItem, prize => prize.isPickup);
        }
    }

    /// <summary>5011 to 5013 are R; 3070 to 3072 are UR, 3053 is R. A star marks a pick-up.</summary>
    [Theory]
    [InlineData(CapsuleCategory.SKIN, "5011* 5012 5013", "30.00% 15.00% 15.00%")]
    [InlineData(CapsuleCategory.ACCESSORY, "10001 10004 10005", "33.33% 33.33% 33.33%")]
    [InlineData(CapsuleCategory.ACCESSORY, "10001 10002 10003 10004 10005 10006", "16.66% 16.66% 16.66% 16.66% 16.66% 16.66%")]
    [InlineData(CapsuleCategory.PREMIUM_ROD, "3070* 3071 3072 3053", "- 1.50% 0.75% 0.75% 87.00% - 1.50% 0.75% 0.75% 0.00%")]
    public void Odds_count_a_pick_up_twice_and_are_cut_not_rounded(CapsuleCategory category, string prizes, string expected)
    {
        var gacha =
            new GachaParam(1, category, [.. prizes.Split(' ').Select(prize => new GachaItemParam(int.Parse(prize.TrimEnd('*')), 1, prize.EndsWith('*')))], "");
        Assert.Equal(expected, string.Join(' ', GachaRateList.LinesOf(gacha).Select(line => line.Title is null ? GachaRateList.Percent(line.Rate) : "-")));
    }
}
