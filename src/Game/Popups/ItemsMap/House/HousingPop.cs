using Engine;
using Game.Save;
using Game.Server;
using Game.Ui;
using Game.World;
using static Game.MasterData.ItemData;
using static Game.MasterData.ItemData.ItemCategory;

namespace Game.Popups.ItemsMap;

/// <summary>Furnishing: a copy of the player's room in which he tries things out. What stands there when it closes is kept.</summary>
public sealed class HousingPop : PopBase
{
    public enum SPACE { WALL, FLOOR, TABLE, FISH_TANK, TROPHY, FIGURE_S, FIGURE_L }

    public const int BtnUI = 2, BtnFirstSpace = 3, Empty = -1;

    /// <summary>For each space, what its slots take.</summary>
    public static readonly ItemCategory[][] ITEM_CATEGORY =
    [
        [WALL, WINDOW, LIGHT], [FLOOR_H, MATTE_L, MATTE_S], [TABLE, TABLETOP], [FISH_TANK],
        [TROPHY_SHELF, TROPHY, TROPHY, TROPHY], [FIGURE_S, FIGURE_S, FIGURE_S, FIGURE_S], [FIGURE_L, PARTITION],
    ];

    const int ThumbWidth = 100, ThumbHeight = 200;
    const float MoveSeconds = 0.25f, HopHeight = 16;

    [Wired] GameObject room, furniture, m_uiLayer, uiButton, capArea, pointer;
    [Wired] Label m_uiText;

    /// <summary>Where the room stands and how large: between the controls, without them, and over the chooser.</summary>
    [Wired] GameObject between, alone, above;

    FurnitureSlots slots = null!;
    Tween? moving, hop;

    public static bool MayBeEmpty(ItemCategory category) => category is not (WALL or FLOOR_H or TABLE or FISH_TANK or TROPHY_SHELF);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        slots.ShowAll(UserData.Instance.systemData.GetHousingItemID);
        SetUIActive(true);
        moving?.Complete();
    }

    /// <summary>Takes the room's picture for friends and closes; it closes also when no picture can be taken or kept.</summary>
    public override void Close()
    {
        slots.SaveItem();
        moving?.Complete();
        Capture.Take(picture =>
        {
            if (SysUtil.SaveImageFile("HouseThumb", picture.Cut(capArea).Fit(ThumbWidth, ThumbHeight))) ServerAccessManager.Instance.SendHouseImageRequest();
        }, hide: [m_uiLayer, uiButton]);
        base.Close();
    }

    public void ChangeUIActive() => SetUIActive(!m_uiLayer.Active);

    public int GetHousingItemID(SPACE space, int tag) => slots[(int)space, tag].itemID;

    /// <summary>Puts an item into a slot; choosing what stands there takes it away, if the room can do without.</summary>
    public void Choose(SPACE space, int tag, int itemID)
    {
        var slot = slots[(int)space, tag];
        slot.SetItem(itemID == slot.itemID && MayBeEmpty(ITEM_CATEGORY[(int)space][tag]) ? Empty : itemID);
        hop?.Complete();
        if (slot is not FurnitureCover) hop = slot.Hop(HopHeight, MoveSeconds);
    }

    /// <summary>Makes room for the chooser, and points at the slot that it fills.</summary>
    public void ShowSlot(SPACE space, int tag)
    {
        var slot = slots[(int)space, tag];
        pointer.Active = slot is not FurnitureCover;
        pointer.Local = slot.m_spriteList[0].Object.Local;
        MoveRoom(above);
    }

    public void HideSlot()
    {
        pointer.Active = false;
        MoveRoom(between);
    }

    protected override void Init()
    {
        expositionY = 0;
        SetButtons([.. Enumerable.Range(BtnFirstSpace, ITEM_CATEGORY.Length), BtnClose, BtnUI]);
        slots = new(furniture, Maps.Room(AreaManager.PLAYER_HOUSE));
    }

    void SetUIActive(bool active)
    {
        m_uiLayer.Active = active;
        m_uiText.Text = active ? "UI OFF" : "UI ON";
        uiButton.Get<Button>()!.Key = active ? Key.None : Key.Escape;
        MoveRoom(active ? between : alone);
    }

    void MoveRoom(GameObject to)
    {
        moving?.Kill();
        moving = new Sequence(this).Append(room.MoveTo(to.Anchored, MoveSeconds)).Join(room.ScaleTo(to.Scale, MoveSeconds));
    }
}
