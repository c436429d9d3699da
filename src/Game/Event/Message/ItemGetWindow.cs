using Engine;
using Game.Ui;

namespace Game.Event.Message;

/// <summary>Shows an item that the player gets.</summary>
public sealed class ItemGetWindow : MessageWindowBase
{
    const int ItemMelodyBox = 229;

    /// <summary>The picture's largest width and height.</summary>
    const float THUMB_MAX = 90;

    [Wired] Label m_itemName;
    [Wired] Label m_messageText;
    [Wired] Label m_categoryText;
    [Wired] GameObject m_categoryPlate;
    [Wired] Image m_itemImage;

    /// <param name="type">How it came to the player: number of a word in <see cref="GAME_DEF.ITEM_GET_TEXT"/>, from 1.</param>
    /// <param name="hp">What it has cost him.</param>
    public void SetItem(int itemID, int count, int type, int hp = 0)
    {
        var items = GameMasterData.Instance.itemData;
        var item = items.GetItemData(itemID);
        m_itemImage.Sprite = item is null ? null : items.GetItemSprite(itemID);
        m_itemImage.SetNativeSize();
        if (m_itemImage.Sprite is { Size: var size }) m_itemImage.Object.Size = size * Math.Min(1, THUMB_MAX / Math.Max(size.X, size.Y));
        if (item is null)
        {
            m_itemName.Text = m_categoryText.Text = "???";
            return;
        }
        string got = GAME_DEF.ITEM_GET_TEXT[type >= 1 && type <= GAME_DEF.ITEM_GET_TEXT.Length ? type - 1 : 0];
        m_itemName.Text = item.name;
        m_messageText.Text = GAME_DEF.ITEM_GET_TEXT_WO + (count > 1 ? $"{count}{GAME_DEF.ITEM_COUNT}" : "") + got
            + (hp > 0 ? $"　<color={Inks.Alarm}>HP-{hp}</color>" : "");
        string category = GAME_DEF.ITEM_CATEGORY.ElementAtOrDefault((int)item.category) ?? "";
        m_categoryText.Text = itemID == ItemMelodyBox ? GAME_DEF.ITEM_CATEGORY[1] : category;
        m_categoryPlate.Active = category != "";
    }
}
