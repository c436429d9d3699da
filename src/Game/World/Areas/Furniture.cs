using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>A place in a house that shows one piece of furniture.</summary>
public class Furniture : Component
{
    const int Empty = -1;

    /// <summary>Small things have the pictures of items, which are placed by their middle. Here they touch the ground.</summary>
    static readonly Vector2 iconFoot = new(0.5f, 0.08f);

    protected int m_itemID = Empty;

    /// <summary>The images that show the piece; a house has two windows, for instance.</summary>
    internal List<Image> m_spriteList { get; } = [];

    /// <summary>What blocks the way while something stands here.</summary>
    public GameObject? m_collider;

    /// <summary>The piece stands on the floor: it neither hangs nor lies.</summary>
    internal bool Stands { get; set; }

    public int itemID => m_itemID;

    public void Init() => Show(false);

    /// <summary>Shows an item in this place; -1 empties it.</summary>
    public virtual void SetItem(int id)
    {
        Show(id != Empty);
        if (id == m_itemID) return;
        m_itemID = id;
        var sprite = GameMasterData.Instance.itemData.GetItemSprite(id);
        foreach (var image in m_spriteList)
        {
            image.Sprite = sprite;
            if (!Stands || sprite is null) continue;
            image.SetNativeSize();
            image.Object.Pivot = sprite.Pivot.Y == 0.5f ? iconFoot : sprite.Pivot;
        }
    }

    protected void Show(bool isActive)
    {
        Active = isActive;
        if (m_collider is not null) m_collider.Active = isActive;
    }
}

/// <summary>Covers a wall or a floor. What has no picture leaves it as it was.</summary>
public sealed class FurnitureCover : Furniture
{
    public override void SetItem(int id)
    {
        Show(id != -1);
        if (id == m_itemID) return;
        m_itemID = id;
        if (GameMasterData.Instance.itemData.GetItemSprite(id) is { } sprite) foreach (var image in m_spriteList) image.Sprite = sprite;
    }
}
