using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;

namespace Game.Popups.Aquarium.Tank;

/// <summary>The decorations that the player has. The tank uses none of them up: one accessory can stand there many times.</summary>
public sealed class TankRemodelPop : CatalogPop
{
    public const int BtnRemove = 7, BtnMove = 8;

    [Wired] Label tankName, acceNum;
    [Wired] GameObject moveButton, removeButton;

    protected override IReadOnlyList<ItemCategory> Categories { get; } =
        [ItemCategory.IKESU_BACK, ItemCategory.IKESU_FLOOR, ItemCategory.IKESU_THEME, ItemCategory.IKESU_ACCESSORY];

    static UserTankData Own => UserData.Instance.tankData;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        int placed = Own.GetAcceIDs().Count(id => id > 0);
        tankName.Text = Label.Plain(UserData.Instance.systemData.GetPlayerName()) + "の水槽";
        acceNum.Text = $"{placed} / {UserTankData.ACCE_MAX}";
        moveButton.Active = removeButton.Active = placed > 0;
        List();
        base.Open(willCloseCallback, didCloseCallback);
    }

    /// <summary>Puts the pressed item into the tank.</summary>
    public void SetTankVisual()
    {
        Own.SetTankVisual(selectID);
        UpdateNodes();
    }

    protected override void Init()
    {
        SetButtons(BtnMove, BtnRemove, BtnClose);
        base.Init();
        MakePages(Columns, Lines, new(110, 174));
    }

    protected override bool Has(int id) => UserData.Instance.itemData.IsExistItem(id);

    protected override bool IsListed(int id) => Has(id);

    protected override void Fill(GameObject cell, int index) =>
        cell.Get<MoyougaeNode>()!.Show(sortItemIDList[index], sortItemIDList[index] == Own.GetItemIDFromCategory(category), Own.GetBackID());
}

/// <summary>Shows while the tank's accessories are dragged about.</summary>
public sealed class TankAcceMovePop : PopBase;

/// <summary>Shows while the tank's accessories are tapped away.</summary>
public sealed class TankAcceRemovePop : PopBase
{
    public const int BtnOk = 2;

    protected override void Init() => SetButtons(BtnClose, BtnOk);
}
