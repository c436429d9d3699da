/*
 * Checks how numbers from the server and item IDs are turned into reasons for spending or gaining
 * dia, and which counts a reason allows.
 */
namespace Game.Tests;

public class DiaTests
{
    [Fact]
    public void Reasons_are_found_by_the_servers_number()
    {
        Assert.Equal(DiaUse.PremiumHouseGacha, DiaUseUtil.FindDiaUseFromID(13));
        Assert.Equal(DiaUse.PremiumFashionGacha, DiaUseUtil.FindDiaUseFromID(14));
        // A number without a reason gives None and does not throw.
        Assert.Equal(DiaUse.None, DiaUseUtil.FindDiaUseFromID(36));
        Assert.Equal(DiaUse.GreenShipTicket, DiaUseUtil.FindDiaUseFromItemId(53));
        Assert.Equal(DiaAdd.ZukanCompReward, DiaAddUtil.FindDiaAdd(107));
        Assert.Equal(DiaAdd.None, DiaAddUtil.FindDiaAdd(1));
    }

    /// <summary>
    /// A single purchase passes for HpRecharge, two do not. FanShop12 takes five but still refuses
    /// 0 and -3.
    /// </summary>
    [Theory]
    [InlineData(DiaUse.HpRecharge, 1, true)]
    [InlineData(DiaUse.HpRecharge, 2, false)]
    [InlineData(DiaUse.FanShop12, 5, true)]
    [InlineData(DiaUse.FanShop13, 2, false)]
    [InlineData(DiaUse.FanShop12, 0, false)]
    [InlineData(DiaUse.FanShop12, -3, false)]
    public void Only_some_are_bought_by_the_dozen_and_none_by_less_than_one(DiaUse reason, int count, bool allowed) =>
        Assert.Equal(allowed, DiaUseUtil.IsAllowMultipleUseDia(reason, count));
}
