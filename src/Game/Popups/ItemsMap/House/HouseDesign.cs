using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>Whether the player can build a design of the house, or lives in it.</summary>
public static class HouseDesign
{
    static UserData User => UserData.Instance;

    extension(HouseParam design)
    {
        /// <summary>The player has never had the design's blueprint.</summary>
        public bool IsLocked => design.receip != 0 && !User.itemData.IsGetItem(design.receip);

        public bool IsCurrent => design.id == User.systemData.GetHouseExteriorID();

        public (int Item, int Count)[] Materials => [.. design.itemIDs.Zip(design.itemCounts).Where(material => material.First > 0)];

        public bool IsAffordable =>
            !design.IsLocked && User.mainData.GetMoney() >= design.coin
                && design.Materials.All(material => User.itemData.GetItemCount(material.Item) >= material.Count);
    }
}

/// <summary>A design in a window: it stands on the lower edge of its place, as large as fits.</summary>
public sealed class HousePicture : Component
{
    [Wired] Image houseImage, doorImage;

    public void Show(HouseParam design)
    {
        var houses = GameMasterData.Instance.HouseData;
        (houseImage.Sprite, doorImage.Sprite) = (houses.GetHouseExteriorSprite(design.id), houses.GetDoorSprite(design.id));
        houseImage.Color = Inks.Picture(!design.IsLocked);
        doorImage.Active = !design.IsLocked;
        if (houseImage.Sprite is { } house)
            houseImage.Object.Scale = new(MathF.Min(Object.Size.X / house.Size.X, Object.Size.Y / (house.Size.Y * (1 - house.Pivot.Y))));
    }
}

/// <summary>One of the materials of a design, with as much of it as its layout has room for.</summary>
public sealed class HouseItemNode : Component
{
    [Wired] ItemIcon itemImage;
    [Wired] Label itemNeedNum;
    [Wired] Label? itemNum, itemName;

    public static void ShowAll(List<HouseItemNode> nodes, HouseParam design)
    {
        var materials = design.Materials;
        for (int i = 0; i < nodes.Count; i++)
        {
            nodes[i].Active = i < materials.Length;
            if (nodes[i].Active) nodes[i].Show(materials[i].Item, materials[i].Count);
        }
    }

    void Show(int item, int needed)
    {
        int held = UserData.Instance.itemData.GetItemCount(item);
        itemImage.SetItem(item);
        itemName?.Text = GameMasterData.Instance.itemData.GetItemData(item)?.name ?? "";
        itemNeedNum.Text = MyUtil.numberFormat(needed);
        itemNum?.Text = Pro.FromNumberToStringWithLimit(held);
        (itemNum ?? itemNeedNum).Color = Inks.Amount(held >= needed);
    }
}
