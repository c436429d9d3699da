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
    [Wired] Image btnImage;

    bool rebuildFlag;

    public int houseID { get; private set; }

    public void Open(HouseParam design)
    {
        Open();
        (houseID, rebuildFlag) = (design.id, design.IsAffordable);
        bool hasCoins = UserData.Instance.mainData.GetMoney() >= design.coin;
        house.Show(design);
        houseName.Text = design.name;
        HouseItemNode.ShowAll(nodeList, design);
        noMaterials.Active = design.Materials.Length == 0;
        (coinNum.Text, coinNum.Color) = ($"{design.coin:D2}", HouseItemNode.InkOf(hasCoins));
        question.Text = rebuildFlag ? "この家に、たてかえますか？" : hasCoins ? "ざいりょうが、たりません。" : "コインが、たりません。";
        btnImage.Sprite = Content.Sprite(rebuildFlag ? "ボタン_06_黄" : "ボタン_06_グレー");
    }

    protected override void Init() => SetButtons(BtnClose, BtnRebuild);

    protected override void Opened()
    {
        base.Opened();
        MyClickManager.Instance.SetMouseEnable(btnImage.Object, rebuildFlag);
    }
}
