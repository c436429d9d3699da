using Engine;
using static Game.MasterData.ItemData;

namespace Game.Ui;

/// <summary>An item's picture, made smaller where it would not fit, on the ground of its rarity.</summary>
public sealed class ItemIcon : Component
{
    const string SPRITE_NAME = "もようがえ_アイコン_ベース_";

    [Wired] Image itemImage;
    /// <summary>What the picture has to fit into.</summary>
    [Wired] GameObject room;
    [Wired] Image? bg;
    [Wired] RarityIcon? rarity;
    [Wired] GameObject? frame;

    /// <param name="flag">It is the chosen one.</param>
    public void SetItem(int id, bool flag = false)
    {
        var items = GameMasterData.Instance.itemData;
        if (items.GetItemData(id) is not { } item) return;
        SetPicture(item.category switch
        {
            ItemCategory.IKESU_BACK => Content.Sprite($"{id}_smn"),
            ItemCategory.WALL or ItemCategory.FLOOR_H => Content.Sprite($"{id}_sample"),       // their own picture is a single tile
            ItemCategory.SKIN => Content.Sprite($"{id}_icon"),
            _ => items.GetItemSprite(id),
        });
        bg?.Sprite = Content.Sprite(SPRITE_NAME + item.rarity);
        rarity?.SetRarity(item.rarity);
        frame?.Active = flag;
    }

    /// <summary>Another picture than an item's own: a fish, or somebody who wears it.</summary>
    public void SetPicture(Sprite? picture)
    {
        itemImage.Sprite = picture;
        itemImage.SetNativeSize();
        Pro.ChangeRectSize(itemImage.Object, room);
    }

    /// <summary>An item that the player does not own shows as a silhouette.</summary>
    public void SetOwned(bool isOwned) => itemImage.Color = Inks.Picture(isOwned);
}

/// <summary>The letters of a rarity. What is ordinary has none.</summary>
public sealed class RarityIcon : Component
{
    const string SPRITE_NAME = "着せ替え_枠_";

    [Wired] Label m_name;

    public void SetRarity(Rarity rarity)
    {
        Active = rarity is not Rarity.N;
        if (!Active) return;
        Object.Get<Image>()!.Sprite = Content.Sprite(SPRITE_NAME + rarity);
        m_name.Text = $"{rarity}";
        m_name.Color = Color.Parse(rarity is Rarity.UR ? "#FFFFFF" : "#0F204A");
    }
}
