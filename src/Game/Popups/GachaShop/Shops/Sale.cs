using Game.Save;
using static Game.MasterData.ItemData;

namespace Game.Popups.GachaShop.Shops;

/// <summary>Something in the bag that a counter would buy, and how many of it the player has put aside.</summary>
public sealed class ItemSellParam(ItemParam item)
{
    public ItemParam Item { get; } = item;
    public int SellNum { get; set; }

    public int Held => UserData.Instance.itemData.GetItemCount(Item.id);
    public long Price => (long)SellNum * Item.sell;
}

/// <summary>What the player can sell, on its tabs, and what he has chosen of it.</summary>
public sealed class Sale
{
    public enum SortKey { ID, Num, Price, Select }

    static readonly ItemCategory[][] categories =
    [
        [ItemCategory.FISHING, ItemCategory.FOOD], [ItemCategory.EAT], [ItemCategory.MATERIAL, ItemCategory.FOOD_STUFF], [ItemCategory.TREASURE],
    ];

    List<ItemSellParam>[] itemList = [];

    public SortKey Key { get; private set; }
    public bool IsDescending { get; private set; } = true;

    public IReadOnlyList<ItemSellParam> this[int tab] => itemList[tab];

    /// <summary>The items chosen for sale, tab by tab.</summary>
    public List<ItemSellParam> Chosen => [.. itemList.SelectMany(tab => tab).Where(entry => entry.SellNum > 0)];

    public long TotalPrice => Chosen.Sum(entry => entry.Price);

    /// <summary>Reads the bag again, and clears the choice.</summary>
    public void SetItemIDs()
    {
        var held = UserData.Instance.itemData.GetItemList().Select(state => GameMasterData.Instance.itemData.GetItemData(state.m_id))
            .OfType<ItemParam>().ToList();
        itemList =
            [.. categories.Select(tab => held.Where(item => item.sell > 0 && tab.Contains(item.category)).Select(item => new ItemSellParam(item)).ToList())];
        SetSort(SortKey.ID);
    }

    /// <summary>Sorts the items; equal ones keep their order.</summary>
    public void SetSort(SortKey key)
    {
        Key = key;
        itemList = [.. itemList.Select(tab => tab.OrderBy(entry => IsDescending ? -Value(entry) : Value(entry)).ToList())];

        int Value(ItemSellParam entry) => key switch
        {
            SortKey.Num => entry.Held,
            SortKey.Price => entry.Item.sell,
            SortKey.Select => Math.Sign(entry.SellNum),
            _ => entry.Item.id,
        };
    }

    public void SetOrder()
    {
        IsDescending = !IsDescending;
        SetSort(Key);
    }

    public void SellAction()
    {
        foreach (var entry in Chosen) UserData.Instance.SellItem(entry.Item.id, entry.SellNum);
        SetItemIDs();
    }
}
