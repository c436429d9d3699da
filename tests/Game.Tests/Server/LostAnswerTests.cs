/*
 * Takes each way of spending or earning diamonds through a request whose answer is lost, then
 * through what the player may do next. The server's Faults drop the answer, the error popup is
 * retried or closed, or the game is started anew on the same folder, and LogIn settles what was
 * left open. Balance, goods and counters are noted before and compared after, so a payment without
 * goods, goods without payment and a double settlement all fail.
 */
using Game.Event;
using Game.Popups;
using Game.Save;
using GameServer;

namespace Game.Tests.Server;

/// <summary>Diamonds and goods add up, whatever becomes of a request whose answer is lost.</summary>
public sealed class LostAnswerTests : IslandStage
{
    public enum Then { Retry, GiveUp, Kill, NeverArrived }

    /// <param name="Diamonds">What it does to the balance.</param>
    /// <param name="Goods">How much of what it brings the player holds.</param>
    sealed record Way(int Diamonds, Action<LostAnswerTests> Ask, Func<int> Goods);

    const int Fountain = 1, SideQuest = 74;
    const DiaUse Bait = DiaUse.BuyPremiumFishingBait;

    /// <summary>Counts the fights that went on, which are no part of the save.</summary>
    static int retries;

    /// <summary>
    /// Goods is measured so that one success adds 1: two baits bought together are halved, and
    /// "another try" counts either a fight that went on or an ADSKIP item. Negative Diamonds mark a
    /// purchase, positive ones a gift, and the test chooses script and expectations by that sign.
    /// </summary>
    static Dictionary<string, Way> Ways => new()
    {
        ["shop"] = new(-100, _ => User.BuyItem(Bait.ItemId(), 2, ShopPayCase.Dia, Bait), () => Held(Bait.ItemId()) / 2),
        ["fan shop"] = new(-FanOffer.DiaUse.Dia(), _ => User.BuyItem(FanOffer.ItemID, 1, ShopPayCase.Dia, FanOffer.DiaUse), () => Held(FanOffer.ItemID)),
        ["capsule"] = new(-50, test => test.Draw(),
            () => Master.gachaData.GetGachaData(SkinMachine)!.gachaItem.DistinctBy(prize => prize.id).Sum(prize => Held(prize.id))),
        ["ship ticket"] = new(-DiaUse.RedShipTicket.Dia(), _ => User.BuyItem(ItemData.RED_ISLAND_TICKET, 1, ShopPayCase.Dia, DiaUse.RedShipTicket,
            () => User.islandData.SetTicketFlag(IslandProduct.DailyRed)), () => Held(ItemData.RED_ISLAND_TICKET)),
        ["another try"] = new(-100, _ => User.mainData.UseDia(DiaUse.FishingRetry, 1, () => retries++), () => retries + Held(ItemData.ADSKIP_ID)),
        ["fountain"] = new(100, test => test.Drink(), () => User.harvestData.IsPick(Fountain, UserHarvestData.HarvestType.DIA_FOUNTAIN) ? 0 : 1),
        ["quest"] = new(DiaAdd.SubQuestReward.FreeDia(), _ => User.SetQuestComplete(SideQuest),
            () => User.questData.CheckQuestState(SideQuest, UserQuestData.QuestState.COMPLETE) ? 1 : 0),
    };

    /// <summary>One of several offers at the same price.</summary>
    static FanShopState FanOffer => Master.FanShopData.GetFanShopParam(14)!;

    static int SkinMachine => Master.gachaData.GetGachaList(GachaData.CapsuleCategory.SKIN)[0];

    /// <summary>
    /// Seven ways times the four outcomes give 28 cases.
    /// </summary>
    public static IEnumerable<object[]> Cases =>
        from name in (string[])["shop", "fan shop", "capsule", "ship ticket", "another try", "fountain", "quest"]
        from then in Enum.GetValues<Then>()
        select new object[] { name, then };

    [Theory]
    [MemberData(nameof(Cases))]
    public void He_has_the_goods_or_the_diamonds(string name, Then then)
    {
        Finish(Opening);
        LogIn();
        // Gives him diamonds to spend, and the next line puts the quest into the state from which
        // it can be completed.
        Grant(DiaAdd.ZukanCompReward);
        User.questData.SetQuestState(SideQuest, UserQuestData.QuestState.CLEAR);
        EnterIsland();
        var way = Ways[name];
        var (diamonds, goods, counted, script) = (User.mainData.GetDia(), way.Goods(), Counted, way.Diamonds < 0 ? "daiya_use" : "daiya_add");

        // With NG1 the request counts as refused; without a code the server carries it out. In
        // both cases the client hears nothing and cannot tell which it was.
        Server.Faults[script] = then is Then.NeverArrived ? new Fault { Code = "NG1", Drop = true } : new Fault { Drop = true };
        way.Ask(this);
        Seconds(1);
        Assert.True(Screen.Error?.IsOpen);
        // Nothing may be handed over while the outcome is unknown.
        Assert.Equal(goods, way.Goods());
        Server.Faults[script] = null;

        if (then is Then.Retry) Screen.Error!.PressRetry();
        else
        {
            if (then is Then.Kill) StartGame(Folder);
            else Screen.Error!.PressClose();
            _ = User;
            LogIn();
            LogIn();                                    // nothing is settled twice
            if (way.Diamonds > 0)                       // a gift still waits where it was
            {
                // The restarted game has no island open, which asking for the gift again needs.
                if (then is Then.Kill) EnterIsland();
                way.Ask(this);
            }
        }
        Seconds(1);

        // A purchase that never arrived must leave no trace. A gift is asked for a second time, so
        // it still counts once. For "shop", Retry gives 100 diamonds less and one purchase more,
        // NeverArrived no change.
        int times = then is Then.NeverArrived && way.Diamonds < 0 ? 0 : 1;
        LogIn();
        Assert.Equal((diamonds + times * way.Diamonds, goods + times), (User.mainData.GetDia(), way.Goods()));
        Assert.Equal(name is "shop" or "fan shop" or "capsule" or "ship ticket" ? counted + times : counted, Counted);
        // The flag turns false only through a paid ship ticket. After a restart the purchase's
        // callback is gone, so settling at login has to set it too.
        Assert.Equal(name is not "ship ticket" || times == 0, User.islandData.GetTicketFlag(IslandProduct.DailyRed));
        // Several offers share this price, so settling by price alone could credit the wrong one.
        Assert.All(Master.FanShopData.GetIDList().Where(id => id != FanOffer.ID), id => Assert.Equal(0, User.FanShopData.GetBuyCount(id)));
    }

    /// <summary>Purchases and draws, as achievements count them.</summary>
    static int Counted => User.achieveData.GetAchieveCount(AchieveType.SHOP_COUNT) + User.achieveData.GetAchieveCount(AchieveType.GACHA_COUNT);

    static int Held(int item) => User.itemData.GetItemCount(item);

    void Draw()
    {
        UserGachaData.Instance.SelectedGachaId = SkinMachine;
        main.PlayGacha(() => { });
    }

    void Drink()
    {
        var pop = main.pops.Get<DiaFountainPop>();
        // The popup must be given its fountain event before it is closed, because closing it is
        // what asks for the diamonds.
        pop.SetData((RipeningEvent)world.m_eventManager.GetTouchEvent(EventData.EventType.DIA_FOUNTAIN, Fountain)!, RipeningPop.ShowNow);
        main.DiaFountainPopClose(pop, () => { });
    }
}
