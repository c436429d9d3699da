using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;

namespace Game.Popups.Aquarium;

/// <summary>What a pond can be decorated with. It hangs over the upper half of the pond, so that one sees every change.</summary>
public sealed class MoyougaePop : CatalogPop
{
    public const int BtnRemove = 7, BtnMove = 8, BtnUI = 13, BtnShare = 14;

    [Wired] Label aquaName, acceNum, uiText;
    [Wired] GameObject moveButton, removeButton;

    UserAquaState pond;

    protected override IReadOnlyList<ItemCategory> Categories { get; } =
        [ItemCategory.IKESU_BACK, ItemCategory.IKESU_FLOOR, ItemCategory.IKESU_THEME, ItemCategory.IKESU_ACCESSORY];

    /// <summary>How many of an accessory the player has that stand in no pond.</summary>
    public static int GetFreeCount(int id) => UserData.Instance.itemData.GetItemCount(id) - UserData.Instance.aquaData.GetAcceUseCount(id);

    /// <summary>Before every opening, and when the pond has changed. The page stays.</summary>
    public void SetAquaData(int aquaNo)
    {
        pond = UserData.Instance.aquaData.GetAquaData(aquaNo)!;
        int placed = pond.accessoryID.Count(id => id > 0);
        aquaName.Text = $"{aquaNo + 1:00}. {Label.Plain(pond.name)}";
        acceNum.Text = GAME_DEF.GetFractionText(placed, GAME_DEF.ACCE_MAXNUM);
        moveButton.Active = removeButton.Active = placed > 0;
        ShowFrame(true);
        List();
    }

    /// <summary>Hides the window for a look at the whole pond, or brings it back.</summary>
    public void ChangeVisibleForUI() => ShowFrame(!frame!.Active);

    protected override void Init()
    {
        SetButtons(BtnMove, BtnRemove, BtnUI, BtnShare, BtnClose);
        base.Init();
        MakePages(Columns, Lines, new(110, 174));
    }

    protected override bool Has(int id) => UserData.Instance.itemData.IsGetItem(id);

    protected override void Fill(GameObject cell, int index)
    {
        int id = sortItemIDList[index];
        cell.Get<MoyougaeNode>()!.Show(id, id == pond.m_backID || id == pond.m_floorID || id == pond.m_themeID
            || pond.accessoryID.Contains(id), pond.m_backID, GetFreeCount(id));
    }

    void ShowFrame(bool flag)
    {
        frame!.Active = flag;
        uiText.Text = flag ? GAME_DEF.UI_OFF_TEXT : GAME_DEF.UI_ON_TEXT;
        uiText.Object.Above<Button>()!.Key = flag ? Key.None : Key.Escape;
    }
}

/// <summary>A decoration. Waters and floors show as a small picture of the pond that they would make.</summary>
public sealed class MoyougaeNode : Component
{
    const int NumLimit = 99;

    [Wired] ItemIcon icon;
    [Wired] Label itemName, itemNum;
    [Wired] GameObject sample, unknown, numPlate;
    [Wired] Image sampleBack, sampleFloor;

    /// <param name="backID">The water before which a floor shows.</param>
    /// <param name="freeCount">How many more of an accessory can be placed; none: any number.</param>
    public void Show(int id, bool isUsed, int backID, int? freeCount = null)
    {
        var item = GameMasterData.Instance.itemData.GetItemData(id)!;
        bool isGot = UserData.Instance.itemData.IsGetItem(item.id);
        icon.SetItem(item.id, isUsed);
        icon.SetOwned(isGot);
        itemName.Text = isGot ? item.name : "？？？";
        numPlate.Active = isGot && freeCount is not null && item.category is ItemCategory.IKESU_ACCESSORY;
        itemNum.Text = "×" + Pro.FromNumberToStringWithLimit(freeCount ?? 0, NumLimit);

        sample.Active = item.category is ItemCategory.IKESU_BACK or ItemCategory.IKESU_FLOOR;
        if (!sample.Active) return;
        icon.SetPicture(null);
        unknown.Active = !isGot;
        sampleBack.Sprite = isGot ? Content.Sprite($"{(item.category is ItemCategory.IKESU_BACK ? item.id : backID)}_smn") : null;
        sampleFloor.Sprite = isGot && item.category is ItemCategory.IKESU_FLOOR ? GameMasterData.Instance.itemData.GetItemSprite(item.id) : null;
        (sampleBack.Active, sampleFloor.Active) = (sampleBack.Sprite is not null, sampleFloor.Sprite is not null);
    }
}

/// <summary>Shows while a pond's accessories are dragged about.</summary>
public sealed class MovePop : PopBase;

/// <summary>Shows while a pond's accessories are tapped away.</summary>
public sealed class RemovePop : PopBase
{
    public const int BtnDec = 3;

    protected override void Init() => SetButtons(BtnClose, BtnDec);
}
