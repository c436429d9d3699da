/*
 * Draws from the gacha machine and checks the odds, the better last draw of ten, the exchange of
 * duplicates for tickets and the payment. Select prepares the shared Machine, PlayGacha then fills
 * GetItemIds and NewItemIds, and SaveGachaResult books the result in the player's save. Most tests
 * replace the item and gacha tables with tiny ones, so that the outcome depends on a few known
 * items.
 */
using Engine;
using Game.Save;

namespace Game.Tests.Save;

public sealed class GachaTests : PlayerSave
{
    static UserGachaData Machine => UserGachaData.Instance;

    public override void Dispose()
    {
        // Goes before the base call, which ends in an assertion that may throw and would leave
        // this machine to the next test.
        Machine.Object.Destroy();
        base.Dispose();
    }

    void Select(int id, bool isTen)
    {
        // The fixed seed makes the draws the same in each run, so the tolerances below cannot fail
        // by chance.
        Chance.Seed(1);
        MySqlLiteManager.so.data["MainState.FreeDia"] = 10_000;
        (Machine.SelectedGachaId, Machine.IsSelected10Ren) = (id, isTen);
    }

    /// <summary>Over many draws each rarity comes as often as the machine says.</summary>
    [Theory]
    [InlineData(GachaData.CapsuleCategory.PREMIUM_ROD, 87, 10, 3)]
    [InlineData(GachaData.CapsuleCategory.SKIN, 60, 30, 10)]
    [InlineData(GachaData.CapsuleCategory.HOUSE, 50, 30, 20)]
    public void Rarities_come_as_announced(GachaData.CapsuleCategory category, double r, double sr, double ur)
    {
        const int Draws = 100_000;
        using var tables = Tables(
            ("itemData", "|21|0||0|1||R\n|22|0||0|2||SR\n|23|0||0|2||SR picked\n|24|0||0|3||UR"),
            ("gachaData", $"|5|{(int)category}|Machine|21|||0\n||||22|||0\n||||23|||1\n||||24|||0"));
        Select(5, isTen: false);
        var found = new Dictionary<int, double> { [21] = 0, [22] = 0, [23] = 0, [24] = 0 };
        for (int n = 0; n < Draws; n++)
        {
            Machine.PlayGacha();
            found[Machine.GetItemIds[0]] += 100.0 / Draws;
        }
        Assert.Equal(r, found[21], 0.3);
        Assert.Equal(sr, found[22] + found[23], 0.3);
        Assert.Equal(ur, found[24], 0.3);
        // Items 22 and 23 share the SR part, but the picked one comes twice as often: of 10
        // percent, about 3.3 and 6.7.
        Assert.InRange(found[23] / found[22], 1.9, 2.1);
    }

    [Fact]
    public void Of_ten_premium_draws_the_last_is_a_good_one_and_what_one_has_becomes_tickets()
    {
        using var tables = Tables(
            ("itemData", $"|{GAME_DEF.PRE_TICKET_ID}|0||0|0||Ticket\n|21|0||0|1||R\n|22|0||0|2||SR\n|24|0||0|3||UR"),
            ("gachaData", "|5|4|Machine|21|||0\n||||22|||0\n||||24|||0"));
        Select(5, isTen: true);
        for (int n = 0; n < 100; n++)
        {
            Machine.PlayGacha();
            Assert.Equal(10, Machine.GetItemIds.Count);
            // Item 21 is the only R in the table, so the tenth draw must be SR or better.
            Assert.NotEqual(21, Machine.GetItemIds[9]);
        }

        // Tickets by rarity, for each copy after the first: three of item 21 give 2 * 20 = 40.
        // Item 24 has rarity 3 and needs its own case, since 24 - 20 would be 4.
        int[] worth = [0, 20, 160, 500];
        int tickets = Machine.GetItemIds.GroupBy(id => id).Sum(same => (same.Count() - 1) * worth[same.Key == 24 ? 3 : same.Key - 20]);
        Assert.Equal(Machine.GetItemIds.Distinct().Count(), Machine.NewItemIds.Count(isNew => isNew));
        Machine.SaveGachaResult();
        // Saving the same result again must add nothing.
        Machine.SaveGachaResult();
        Assert.Equal((tickets, 1, 10), (User.itemData.GetItemCount(GAME_DEF.PRE_TICKET_ID), User.itemData.GetItemCount(21),
            User.achieveData.GetAchieveCount(AchieveType.ROD_GACHA)));

        Machine.PlayGacha();
        Assert.DoesNotContain(true, Machine.NewItemIds.Where((_, n) => User.itemData.IsGetItem(Machine.GetItemIds[n])));
    }

    [Fact]
    public void Every_machine_of_the_game_can_be_drawn_from()
    {
        foreach (var category in Enum.GetValues<GachaData.CapsuleCategory>())
            foreach (int id in GameMasterData.Instance.gachaData.GetGachaList(category))
            {
                Select(id, isTen: true);
                Machine.PlayGacha();
                Assert.Equal(10, Machine.GetItemIds.Count);
            }
    }

    [Fact]
    public void Nothing_is_drawn_that_cannot_be_paid()
    {
        Select(GAME_DEF.PreGachaRod1, isTen: true);
        MySqlLiteManager.so.data["MainState.FreeDia"] = 2999;
        Assert.Throws<InvalidOperationException>(Machine.PlayGacha);
        // One ticket pays for all ten draws, although the diamonds are still too few.
        User.itemData.AddItem(GAME_DEF.GACHA_TICKET, 1);
        Machine.PlayGacha();
        Assert.Equal((10, 0), (Machine.GetItemIds.Count, Machine.GetTicketNum));
    }
}
