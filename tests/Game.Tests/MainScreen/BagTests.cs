using System.Numerics;
using Engine;
using Game.Popups.Aquarium;
using Game.Popups.ItemsMap;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;

namespace Game.Tests.MainScreen;

/// <summary>What the player has: to use, to hand over, to wear, and to put into ponds.</summary>
public sealed class BagTests : IslandStage
{
    const int RiceBall = 201, Tea = 204, Worm = 207, GroundBait = 210, BetterGroundBait = 211, Battery = 215,
        Whistle = 217, Meal = 401, Wheat = 1001, Sardine = 244;

    public BagTests() => EnterIsland();

    static UserItemData Bag => User.itemData;
    static ItemData Items => Master.itemData;

    [Fact]
    public void An_item_has_its_button_only_where_it_would_do_something()
    {
        string[] Words(ItemTiming timing, params int[] ids) => [.. ids.Select(id => ItemUse.At(timing, Items.GetItemData(id)!, main.gameManager).Word)];

        Assert.Equal(["", "つける", "使う", "", "", ""], Words(ItemTiming.Main, RiceBall, Worm, GroundBait, Battery, Meal, Wheat));
        User.mainData.SetDamage(1);
        Assert.Equal(["使う", ""], Words(ItemTiming.Heal, Meal, Worm));
        Assert.Equal(["食べる", "飲む", "", ""], Words(ItemTiming.Fishing, RiceBall, Tea, Worm, Meal));
        Assert.Equal(["", ""], Words(ItemTiming.ReadOnly, Worm, Meal));

        main.gameManager.m_battleManager.OnigiriEffect = 0;
        Assert.Equal(["", "飲む"], Words(ItemTiming.Fishing, RiceBall, Tea));
        User.effectData.SetEffectState(GroundBait, 60, 5);
        Assert.Equal(["", "使う"], Words(ItemTiming.Main, GroundBait, BetterGroundBait));
    }

    [Fact]
    public void What_can_be_used_or_is_asked_for_comes_first()
    {
        const int souvenir = 50001;
        foreach (int id in (int[])[RiceBall, Worm, Wheat, souvenir]) Bag.AddItem(id, 1);
        int[] Rows(ItemTiming timing, int asked = -1) => [.. Enumerable.Range(0, 3).Select(main.ItemPopOpen(timing, asked, 1).GetItemID)];

        Assert.Equal([Worm, RiceBall, 0], Rows(ItemTiming.Main));
        Assert.Equal([RiceBall, Worm, 0], Rows(ItemTiming.Fishing));
        Assert.Equal([souvenir, Wheat, 0], Rows(ItemTiming.Pass, souvenir));
    }

    [Fact]
    public void A_bag_that_closes_asks_nothing_more()
    {
        Bag.AddItem(Wheat, 6);
        var bag = main.ItemPopOpen(ItemTiming.Pass, Wheat, 3);
        Seconds(0.5f);
        bag.PressRow(ItemPop.BtnNode, 0);
        Seconds(0.5f);
        Press<PassItemPop>(ItemQuestionPop.BtnOk, seconds: 0);
        bag.PressRow(ItemPop.BtnNode, 0);
        Seconds(1);
        Assert.Null(main.pops.Shown<PassItemPop>());
        Assert.Equal(3, Bag.GetItemCount(Wheat));
    }

    [Fact]
    public void Bait_that_is_taken_off_is_not_used_up_and_a_whistle_on_dry_land_is_kept()
    {
        Bag.AddItem(Worm, 2);
        Bag.AddItem(Whistle, 1);
        Assert.False(main.UseItem(Whistle));
        Assert.True(main.UseItem(Worm));
        Seconds(3);
        main.onButtonFlag = 14;             // the cross beside the bait
        Loop.Step();
        Assert.Equal(1, main.gameManager.m_battleManager.GetBaitPower());
        Assert.Equal((2, 1), (Bag.GetItemCount(Worm), Bag.GetItemCount(Whistle)));
    }

    [Theory]
    [InlineData("fishPass_244_1", 10, 12, 14, 16)]
    [InlineData("fishQuiz_244_1_2", 10, 12, 14, 16)]
    [InlineData("fishPass_244_1_14_12", 12, 14)]
    [InlineData("fishPass_244_1_-1_14", 14, 16)]
    public void A_wish_lists_the_fish_of_its_kind_and_size(string command, params int[] sizes)
    {
        foreach (int size in (int[])[10, 12, 14, 16]) User.fishItemData.AddFishItem(Sardine, size);
        User.fishItemData.AddFishItem(1, 14);
        main.gameManager.messageControl.SetTextData(0, new(0, [new("", NpcData.PLAYER_ID, "", "", "", command)]));
        main.gameManager.messageControl.Open();

        var listed = Enumerable.Range(0, 9).Select(main.pops.Shown<PassFishPop>()!.GetFishUid).OfType<UserFishItemState>();
        Assert.Equal(sizes, listed.Select(fish => (int)fish.m_size));
    }

    [Fact]
    public void No_more_fish_are_ticked_than_are_asked_for()
    {
        int[] uids = [.. Enumerable.Range(0, 3).Select(_ => User.fishItemData.AddFishItem(Sardine, 12))];
        main.FishPassPopOpen(Sardine, 2, -1, -1);
        var list = main.pops.Get<PassFishPop>();
        foreach (int row in (int[])[0, 1, 2]) list.Select(row);
        Assert.Equal(uids[..2], list.selectList);
        foreach (int row in (int[])[0, 2]) list.Select(row);
        Assert.Equal(uids[1..], list.selectList);
    }

    [Fact]
    public void Dressing_up_counts_once_a_visit_and_shows_surprises_only_to_their_owners()
    {
        int Visit(params int[] cells)
        {
            main.KisekaePopOpen();
            foreach (int cell in cells) Press<KisekaePop>(KisekaePop.BtnCell, cell, seconds: 0);
            Press<KisekaePop>(KisekaePop.BtnClose, seconds: 0);
            Seconds(0.5f);
            return (int)User.achieveData.GetAchieveCount(AchieveType.KISEKAE);
        }
        Assert.Equal([0, 1, 1, 2], [Visit(), Visit(0, 1, 2), Visit(), Visit(3)]);

        int[] AllRods()
        {
            var wardrobe = main.Open<KisekaePop>();
            wardrobe.SetTab(1);
            wardrobe.AddPage(99);
            return [.. wardrobe.Object.All<KisekaeNode>().Where(cell => cell.Active).Select((_, i) => wardrobe.currentPage * 10 + i)];
        }
        int last = AllRods()[^1];
        Bag.AddItem(FRIEND_ROD, 1);
        Assert.Equal(last + 1, AllRods()[^1]);
    }

    [Fact]
    public void The_wardrobe_shows_outfits_as_its_list_does_and_keeps_everything_apart()
    {
        const int bush = 5015;
        User.systemData.SetBodySkinID(bush);
        var stages = main.Open<KisekaePop>().Object.All<DressingStage>();
        Assert.Equal(CatalogPop.Tabs, stages.Count);
        Assert.Contains(stages[0].Object.All<Image>(), image => image.Sprite == User.systemData.GetBodySkinIcon(bush));
        foreach (var stage in stages)
        {
            List<(Vector2 At, Vector2 Half)> places = [.. stage.Object.All<Fitted>().Select(place => (place.Object.Local, place.Object.Size / 2))];
            Assert.Equal(4, places.Count);
            Assert.All(places, place => Assert.True(Fits(Vector2.Abs(place.At) + place.Half, stage.Object.Size / 2)));
            foreach (var (i, one) in places.Index())
                Assert.All(places[..i], other => Assert.False(Fits(Vector2.Abs(one.At - other.At), one.Half + other.Half)));
        }

        static bool Fits(Vector2 inner, Vector2 outer) => inner.X < outer.X && inner.Y < outer.Y;
    }

    [Fact]
    public void Accessories_keep_their_places_when_others_like_them_go()
    {
        const int coral = 10001, stone = 10006;
        var ponds = User.aquaData;
        if (ponds.GetAquaSize() == 0) ponds.AddAqua();
        for (int i = 0; i < 10; i++) ponds.SetAquaVisual(0, i % 2 == 0 ? coral : stone, new(10 * i, -100));
        var pond = main.Open<AquaPop>();

        pond.AddAcce(coral);                // the oldest makes room
        var shown = pond.Object.All<AcceNode>().Where(node => node.Active).ToList();
        shown[3].Remove();
        shown[8].Remove();
        pond.SaveAcce();

        var saved = ponds.GetAquaData(0)!;
        Assert.Equal([stone, coral, stone, stone, coral, stone, coral, coral], saved.accessoryID);
        Assert.Equal([10, 20, 30, 50, 60, 70, 80, 0], saved.accessoryPosition.Select(at => at.X));
        Assert.Equal(Vector2.Zero, saved.accessoryPosition[^1]);
    }
}
