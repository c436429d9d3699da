using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;

namespace Game.Popups.GachaShop.Shops;

/// <summary>What an item is, at the top of a question about it: small beside its words, or large above them.</summary>
public sealed class ItemCard : Component
{
    [Wired] GameObject small, large;
    [Wired] Image stage;
    [Wired] RarityIcon rarity;
    /// <summary>Of the small form, then of the large one.</summary>
    [Wired] List<ItemIcon> icons;
    [Wired] List<Label> nameText, itemText, noteText, numText;
    [Wired] Label healText;

    public void Show(ItemParam item, bool isLarge)
    {
        (small.Active, large.Active) = (!isLarge, isLarge);
        int form = isLarge ? 1 : 0;
        Object.Size = (isLarge ? large : small).Size;
        stage.Sprite = Content.Sprite($"showcase-{item.rarity}".ToLowerInvariant());
        rarity.SetRarity(item.rarity);
        icons[form].SetItem(item.id);
        nameText[form].Text = item.name;
        itemText[form].Text = GameUtils.ReplaceText(item.text);
        (noteText[form].Text, numText[form].Text) = Fact(item);
        ShowHeal(healText, item);
    }

    /// <summary>Shows on a plate how much HP a dish gives; other things have no such plate.</summary>
    public static void ShowHeal(Label onPlate, ItemParam item)
    {
        onPlate.Object.Parent!.Active = item.category is ItemCategory.EAT;
        onPlate.Text = $"{GAME_DEF.HP}+{item.value:0}";
    }

    /// <summary>What a buyer wants to know first: how strong a tool is, how many he has, or else what kind of thing it is.</summary>
    public static (string Note, string Number) Fact(ItemParam item) => item.category switch
    {
        ItemCategory.ROD => ("釣りパワー", $"+{item.value:0}"),
        ItemCategory.HAMMER => ("採掘パワー", $"{item.value:0}"),
        _ when UserItemData.IsHeldInQuantity(item.category) =>
            ("もっている数", "×" + Pro.FromNumberToStringWithLimit(UserData.Instance.itemData.GetItemCount(item.id))),
        _ => (GAME_DEF.ITEM_CATEGORY[(int)item.category].Replace('_', 'の'), ""),
    };
}
