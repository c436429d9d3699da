using System.Globalization;
using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;

namespace Game.Popups.GachaShop;

/// <summary>Something that lies in a capsule machine. Its layout chooses how much is told of it.</summary>
public sealed class Prize : Component
{
    [Wired] ItemIcon itemImage;
    [Wired] RarityIcon? icon;
    /// <summary>Grounds in the colour of its rarity: that of a cell, and the large one with slanting light.</summary>
    [Wired] Image? cell, back;
    [Wired] Image? rarityImage;
    [Wired] Label? itemName, categoryText, effect, description;

    static ItemData Items => GameMasterData.Instance.itemData;

    public static ItemParam Of(int id) => Items.GetItemData(id)!;

    /// <summary>What a rod adds to the player's power.</summary>
    public static string PowerOf(ItemParam rod) => rod.value.ToString(CultureInfo.InvariantCulture);

    public void Show(int id)
    {
        var item = Of(id);
        var shown = item.rarity is Rarity.N ? Rarity.R : item.rarity;
        itemImage.SetItem(id);
        if (back != null && item.category is ItemCategory.SKIN)      // on the large card the player wears it himself
            itemImage.SetPicture(UserData.Instance.systemData.GetBodySkinIcon(id));
        icon?.SetRarity(item.rarity);
        cell?.Sprite = Content.Sprite($"もようがえ_アイコン_ベース_{item.rarity}");
        back?.Sprite = Content.Sprite(shown is Rarity.SR ? "ガチャ結果_背景" : $"ガチャ結果_背景{shown}");
        rarityImage?.Active = item.rarity is not Rarity.N;
        rarityImage?.Sprite = Content.Sprite($"ガチャ_レア度{shown}");
        itemName?.Text = item.name;
        categoryText?.Text = KindOf(item);
        effect?.Text = item.category is ItemCategory.ROD ? $"パワー＋{PowerOf(item)}"
            : Items.GetSeriesName(item.seriesID) is not "" and var series ? $"{KindOf(item)}: {series}" : KindOf(item);
        description?.Text = item.text;
    }

    static string KindOf(ItemParam item) => GAME_DEF.ITEM_CATEGORY[(int)item.category];
}
