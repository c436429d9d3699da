using Engine;
using Game.Ui;

namespace Game.Tests.MainScreen;

/// <summary>Windows are built at their first use; here all are.</summary>
public sealed class AllWindowsTests : IslandStage
{
    /// <summary>A number without a button is an error in the log, as is a missing picture.</summary>
    [Fact]
    public void Every_window_is_built_with_a_button_for_each_of_its_numbers()
    {
        EnterIsland();
        var windows = typeof(PopBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PopBase)) && !type.IsAbstract);
        Assert.All(windows, window => Assert.IsType(window, Content.Make(window.Name, main.popLayer)?.Get<PopBase>()));
    }

    /// <summary>Letters get narrower to fit, by a fifth at most, or the name takes a second line; after that it would be cut.</summary>
    [Fact]
    public void The_longest_names_fit_into_lists_and_banners()
    {
        EnterIsland();
        var items = Master.itemData.Records.Values;
        var fish = Master.fishData.Records.Values.Select(one => one.name).ToList();
        var quests = Master.questData.Records.Values.Select(quest => quest.title).ToList();
        string[] sold = [.. items.Where(item => item.category is ItemData.ItemCategory.ROD or ItemData.ItemCategory.SKIN).Select(item => item.name)];
        (string Layout, string Label, IEnumerable<string> Names)[] places =
        [
            ("TicketTradePop", "nameText", sold),
            ("ItemPop", "itemName", items.Where(item => item.category <= ItemData.ItemCategory.FOOD_STUFF).Select(item => item.name)),
            ("AquaFishListPop", "fishName", fish), ("PassFishPop", "fishName", fish), ("TankPop", "fishName", fish), ("TuriResultPop", "fishName", fish),
            ("QuestPop", "title", quests), ("QuestTitleAnime", "m_questName", quests),
        ];
        var cut =
            from place in places
            from label in Content.Make(place.Layout, main.popLayer)!.All<Label>()
            where label.Object.Name == place.Label && label.Object.Size.X > 0
            from name in place.Names
            where !Fits(label, name)
            select $"{place.Layout}/{place.Label}: {name}";
        Assert.Empty(cut);

        static bool Fits(Label label, string name)
        {
            label.Text = name;
            var (room, wanted) = (label.Object.Size, label.Preferred);
            return wanted.X * 0.8f <= room.X + 0.1f || wanted.Y > 1.5f * label.FontSize && wanted.Y <= room.Y;
        }
    }
}
