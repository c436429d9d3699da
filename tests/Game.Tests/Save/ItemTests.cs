/*
 * Checks what happens to items as they come into the bag and leave it: notices, side effects of
 * AddItem, gifts, shop purchases and crafting. Everything goes through User.itemData or, where a
 * price or ingredients are involved, through User, which checks first and then books. Several
 * tests try a refused action before one that succeeds, and the amounts left at the end show that
 * the refusal took nothing.
 */
using Game.Save;
using static Game.MasterData.ItemData;

namespace Game.Tests.Save;

public sealed class ItemTests : PlayerSave
{
    [Fact]
    public void What_comes_is_new_until_it_is_seen_and_again_after_there_was_none()
    {
        var items = User.itemData;
        items.AddItem(201, 2);
        Assert.True(items.GetNoticeFlag(201));
        items.CheckNotice(201);
        // More of an item that has been seen and is still there raises no new notice. Only after
        // the count has fallen to 0 does the next one count as new, although IsGetItem stays true
        // throughout.
        items.AddItem(201, 1);
        Assert.False(items.GetNoticeFlag(201));

        Assert.False(items.RemoveItem(201, 4));
        Assert.True(items.RemoveItem(201, 3));
        Assert.Equal((0, false, true), (items.GetItemCount(201), items.IsExistItem(201), items.IsGetItem(201)));
        items.AddItem(201, 1);
        Assert.True(items.GetNoticeFlag(201));
    }

    [Fact]
    public void Batteries_become_the_radar_that_they_drive()
    {
        var items = User.itemData;
        items.AddItem(GAME_DEF.GOOD_BATTERY, 4);
        items.AddItem(GAME_DEF.RAG_BATTERY, 2);
        items.AddItem(GAME_DEF.RADER_BODY, 1);
        items.AddItem(GAME_DEF.GOOD_BATTERY, 1);
        // Batteries turn into radars whether they came before the body or after it. Asking for the
        // count of a battery then gives that of its radar, but there is no battery left to remove.
        Assert.Equal((5, 2), (items.GetItemCount(GAME_DEF.RADER_100), items.GetItemCount(GAME_DEF.RADER_50)));
        Assert.Equal((5, 2), (items.GetItemCount(GAME_DEF.GOOD_BATTERY), items.GetItemCount(GAME_DEF.RAG_BATTERY)));
        Assert.False(items.RemoveItem(GAME_DEF.GOOD_BATTERY, 1));
    }

    [Fact]
    public void Some_things_do_more_than_lie_in_the_bag()
    {
        User.itemData.AddItem(MONEY_ID, 3);
        Assert.Equal(3, User.mainData.GetMoney());

        var hammers = GameMasterData.Instance.itemData.GetCategoryItemDataList(ItemCategory.HAMMER).OrderByDescending(item => item.value).ToList();
        User.itemData.AddItem(hammers[0].id, 1);
        // The weaker hammer comes second and must not replace the better one in use.
        User.itemData.AddItem(hammers[1].id, 1);
        Assert.Equal(hammers[0].id, User.systemData.GetHammerSkinID());

        int power = User.mainData.GetPower();
        // A rod not owned before, so that adding it is a first time, and with a value that raises
        // the power by at least 1 after the cast.
        var rod = GameMasterData.Instance.itemData.GetCategoryItemDataList(ItemCategory.ROD).First(item => !User.itemData.IsGetItem(item.id) && item.value > 1);
        User.itemData.AddItem(rod.id, 1);
        Assert.Equal(power + (int)rod.value, User.mainData.GetPower());

        // Items in this list are not remembered as received, even after they were added.
        User.itemData.AddItem(NoGetItemList[0], 1);
        Assert.False(User.itemData.IsGetItem(NoGetItemList[0]));
    }

    [Fact]
    public void Gifts_of_versions_come_once()
    {
        Assert.Equal(1, User.itemData.GetItemCount(WabiSkinList[0]));
        User.itemData.RemoveItem(WabiSkinList[0], 1);
        Restart();
        Assert.Equal(0, User.itemData.GetItemCount(WabiSkinList[0]));
        User.Save();
        // This key marks the gift as given. Without it LoadAllState hands the skin out again,
        // which brings the count from 0 back to 1.
        MySqlLiteManager.so_item.data.Remove("ItemState.Ver510");
        User.LoadAllState();
        Assert.Equal(1, User.itemData.GetItemCount(WabiSkinList[0]));
    }

    [Fact]
    public void Shops_sell_what_can_be_paid()
    {
        var food = GameMasterData.Instance.itemData.GetCategoryItemDataList(ItemCategory.FISHING).First(item => item.coinPrice > 0);
        // One coin short of three pieces. The refused purchase takes nothing, so a single coin
        // more makes the sum exact and leaves 0.
        User.mainData.AddMoney(food.coinPrice * 3 - 1);
        Assert.Equal(ShopBuyState.INSUFFCIENT, User.GetShopBuyState(food.id, 3, ShopPayCase.Coin));
        Assert.False(User.BuyItem(food.id, 3, ShopPayCase.Coin));
        User.mainData.AddMoney(1);
        Assert.True(User.BuyItem(food.id, 3, ShopPayCase.Coin));
        // Three pieces bought at once count as one purchase.
        Assert.Equal((0, 3, 1), (User.mainData.GetMoney(), User.itemData.GetItemCount(food.id), User.achieveData.GetAchieveCount(AchieveType.SHOP_COUNT)));

        Assert.Equal(ShopBuyState.PURCHASED, User.GetShopBuyState(3001, 1, ShopPayCase.Coin));
        Assert.Equal(ShopBuyState.NO_RADER, User.GetShopBuyState(GAME_DEF.RAG_BATTERY, 1, ShopPayCase.Dia, DiaUse.BuyRadar50));
        Assert.Equal(ShopBuyState.NOT_BUY_ITEM, User.GetShopBuyState(food.id, 1, ShopPayCase.Dia));
        Assert.Equal(ShopBuyState.ITEM_NOT_FIND, User.GetShopBuyState(-5, 1, ShopPayCase.Coin));
    }

    [Fact]
    public void Several_for_diamonds_cost_several_times_as_much_and_count_when_they_are_there()
    {
        int bait = DiaUse.BuyPremiumFishingBait.ItemId(), price = DiaUse.BuyPremiumFishingBait.Dia();
        // Enough for two but one diamond short of three, so the check must multiply the price by
        // the count.
        MySqlLiteManager.so.data["MainState.FreeDia"] = price * 3 - 1;
        Assert.Equal(ShopBuyState.NONE, User.GetShopBuyState(bait, 2, ShopPayCase.Dia, DiaUse.BuyPremiumFishingBait));
        Assert.Equal(ShopBuyState.INSUFFCIENT, User.GetShopBuyState(bait, 3, ShopPayCase.Dia, DiaUse.BuyPremiumFishingBait));

        // True means only that the purchase was begun: neither the item nor the shop count is
        // booked without an answer.
        Assert.True(User.BuyItem(bait, 2, ShopPayCase.Dia, DiaUse.BuyPremiumFishingBait));      // no server answers
        Assert.Equal((0, 0), (User.itemData.GetItemCount(bait), User.achieveData.GetAchieveCount(AchieveType.SHOP_COUNT)));
    }

    [Fact]
    public void Crafting_takes_all_ingredients_or_none()
    {
        User.itemData.AddItem(1001, 5);
        User.itemData.AddItem(1002, 1);
        // Two pieces need 4 of item 1001, which are there, and 2 of 1002, of which there is one.
        // Nothing may be taken.
        Assert.False(User.TradeItem(401, 2, [new(1001, 2), new(1002, 1)]));
        // The same ingredient listed twice must be added up: 4 and 2 would each be covered by the
        // 5 in the bag, but together they make 6.
        Assert.False(User.TradeItem(401, 2, [new(1001, 2), new(1001, 1)]));
        Assert.Equal((5, 1), (User.itemData.GetItemCount(1001), User.itemData.GetItemCount(1002)));
        Assert.True(User.TradeItem(401, 1, [new(1001, 2), new(1002, 1)]));
        Assert.Equal((3, 0, 1), (User.itemData.GetItemCount(1001), User.itemData.GetItemCount(1002), User.itemData.GetItemCount(401)));
    }
}
