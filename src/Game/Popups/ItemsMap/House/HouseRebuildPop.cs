using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>A design with what it takes and what the player has of that. Who has it all can have it built.</summary>
public sealed class HouseRebuildPop : PopBase
{
    public const int BtnRebuild = 2;

    [Wired] HousePicture house;
    [Wired] Label houseName, coinNum, question;
    [Wired] List<HouseItemNode> nodeList;
    [Wired] GameObject noMaterials;
    [Wired] Button buildButton;

    public int houseID { get; private set; }

    public void Open(HouseParam design)
    {
        Open();
        houseID = design.id;
        bool hasCoins = UserData.Instance.mainData.GetMoney() >= design.coin;
        house.Show(design);
        houseName.Text = design.name;
        HouseItemNode.ShowAll(nodeList, design);
        noMaterials.Active = design.Materials.Length == 0;
        (coinNum.Text, coinNum.Color) = ($"{design.coin:D2}", Inks.Amount(hasCoins));
        question.Text = design.IsAffordable ? "この家に、たてかえますか？" : hasCoins ? "材料が、足りません。" : "コインが、足りません。";
        buildButton.IsDead = !design.IsAffordable;
    }

    protected override void Init() => SetButtons(BtnClose, BtnRebuild);
}
