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

    public void Show(ItemParam item, bool isLarge)
    {
        (small.Active, large.Active) = (!isLarge, isLarge);
        int form = isLarge ? 1 : 0;
        Object.Size = (isLarge ? large : small).Size;
        stage.Sprite = Content.Sprite($"showcase-{item.rarity}".ToLowerInvariant());
        rarity.SetRarity(item.rarity);
        icons[form].SetItem(item.id);
        nameText[form].Text = item.name;
        itemText[form].Text = InTwoLines(GameUtils.ReplaceText(item.text), itemText[form], "。", "、");
        (noteText[form].Text, numText[form].Text) = Fact(item);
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

    /// <summary>Breaks a name that is too long for a line between two words, if the label is high enough for two lines.</summary>
    public static string NameInTwoLines(string name, Label label)
    {
        const string rod = "ロッド";
        var room = label.Object.Size;
        if (room.Y < 2 * label.FontSize) return name;
        return name.EndsWith(rod, StringComparison.Ordinal) && name.Length * label.FontSize > room.X
            ? name.Insert(name.Length - rod.Length, "\n") : InTwoLines(name, label, "・", "の", "な");
    }

    /// <summary>Breaks what is too long for a line where a reader would, if both halves fit then.</summary>
    /// <param name="signs">Behind which it may break, the best first.</param>
    public static string InTwoLines(string text, Label label, params string[] signs)
    {
        int room = (int)(label.Object.Size.X / label.FontSize);
        if (text.Length <= room || text.AsSpan().ContainsAny('\n', '<')) return text;
        int at = signs.Select(sign => text.LastIndexOf(sign, room - 1, StringComparison.Ordinal) + 1)
            .FirstOrDefault(end => end > 0 && text.Length - end <= room);
        return at > 0 ? text.Insert(at, "\n") : text;
    }
}
