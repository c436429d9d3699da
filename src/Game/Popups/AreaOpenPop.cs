using System.Globalization;
using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups;

/// <summary>Asks whether the player wants to pay for opening an area.</summary>
public sealed class AreaOpenPop : PopBase
{
    public const int BtnOpen = 2;

    [Wired] Label costText, areaName;
    [Wired] Button openButton;

    public int areaID { get; private set; } = -1;

    public void SetInitData(int areaID)
    {
        this.areaID = areaID;
        var area = GameMasterData.Instance.areaUnlockData.GetAreaUnlockData(areaID);
        areaName.Text = area?.name ?? "";
        costText.Text = (area?.price ?? 0).ToString(CultureInfo.InvariantCulture);
        openButton.IsDead = area is null || UserData.Instance.mainData.GetMoney() < area.price;
    }

    protected override void Init() => SetButtons(BtnClose, BtnOpen);
}
