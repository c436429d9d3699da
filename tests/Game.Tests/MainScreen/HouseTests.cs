using Engine;
using Game.Popups.ItemsMap;
using Game.Tests.Save;
using Game.World;

namespace Game.Tests.MainScreen;

/// <summary>Furniture and designs of the player's house.</summary>
public sealed class HouseTests : PlayerSave
{
    [Fact]
    public void The_editor_offers_for_each_slot_what_the_drawings_of_both_houses_take_there()
    {
        var offered = HousingPop.ITEM_CATEGORY.SelectMany((slots, space) => slots.Select((category, slot) => $"{space} {slot} {category}"));
        foreach (int room in (int[])[AreaManager.PLAYER_HOUSE, AreaManager.FRIEND_HOUSE])
        {
            var drawn = from layer in (string[])["wall", "mats", "things"]
                        from thing in Maps.Room(room).Things(layer)
                        where thing["slot"] is not null
                        select $"{thing["slot"]} {thing["category"]}";
            Assert.Equal(offered.Order(), drawn.Concat(["0 0 WALL", "1 0 FLOOR_H"]).Distinct().Order());
        }
    }

    [Fact]
    public void Furnishing_counts_once_however_much_changed_and_not_when_nothing_did()
    {
        var slots = new FurnitureSlots(new GameObject("Room"), Maps.Room(AreaManager.PLAYER_HOUSE));
        slots.ShowAll(User.systemData.GetHousingItemID);
        slots.SaveItem();
        Assert.Equal(0, User.achieveData.GetAchieveCount(AchieveType.HOUSE_MOYOUGAE));

        slots[0, 0].SetItem(20002);
        slots[6, 1].SetItem(HousingPop.Empty);
        slots.SaveItem();
        Assert.Equal(1, User.achieveData.GetAchieveCount(AchieveType.HOUSE_MOYOUGAE));
        Assert.Equal((20002, HousingPop.Empty), (User.systemData.GetHousingItemID(0, 0), User.systemData.GetHousingItemID(6, 1)));
    }

    [Theory]
    [InlineData(true, 1, 300, true)]
    [InlineData(false, 1, 300, false)]
    [InlineData(true, 0, 300, false)]
    [InlineData(true, 1, 299, false)]
    public void A_design_needs_its_blueprint_once_and_all_materials_and_coins(bool hadBlueprint, int scales, int coins, bool isAffordable)
    {
        var design = GameMasterData.Instance.HouseData.GetHouseData(2)!;
        if (hadBlueprint)
        {
            User.itemData.AddItem(design.receip, 1);
            User.itemData.RemoveItem(design.receip, 1);
        }
        if (scales > 0) User.itemData.AddItem(design.itemIDs[0], scales);
        User.mainData.SetMoney(coins);
        Assert.Equal(isAffordable, design.IsAffordable);
    }
}
