using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>The builder's catalogue: all designs of the house as pictures, and as a list of what they take.</summary>
public sealed class HouseCatalogPop : PopBase
{
    public const int BtnHouse = 2, BtnItem = 3, BtnPresent = 4, BtnNode = 5, TagHouse = 0, TagItem = 1;

    /// <summary>One of each for a tab.</summary>
    [Wired] List<MyInfiniteScroller> sc;
    [Wired] List<Image> btnImage;

    /// <summary>The chosen tab, which stays between openings.</summary>
    int currentTag;

    /// <summary>The design that was touched last.</summary>
    public HouseParam Chosen => GameMasterData.Instance.HouseData.GetHouseDataByIndex(onButtonNo)!;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        SetTag(currentTag);
    }

    public void SetTag(int tag)
    {
        currentTag = tag;
        btnImage.ShowChosen(tag);
        foreach (var (i, list) in sc.Index()) list.Active = i == tag;
        sc[tag].Reset(GameMasterData.Instance.HouseData.GetHouseNum(), toTop: false);
    }

    protected override void Init() => SetButtons(BtnClose, BtnHouse, BtnItem, BtnPresent);
}

/// <summary>A design in the catalogue. One may look at what one cannot pay for yet.</summary>
public sealed class HouseCatalogNode : Component, INode
{
    [Wired] HouseCatalogPop pop;
    [Wired] HousePicture house;
    [Wired] Label houseName, coinNum;
    [Wired] GameObject buildNotice, exteriorNotice, lockObj;
    [Wired] List<HouseItemNode> resourceList;

    public void OnUpdateData(int index, int range)
    {
        var design = index < range ? GameMasterData.Instance.HouseData.GetHouseDataByIndex(index) : null;
        Active = design is not null;
        if (design is null) return;
        house.Show(design);
        houseName.Text = design.IsLocked ? "設計図がありません" : design.name;
        coinNum.Text = MyUtil.numberFormat(design.coin);
        coinNum.Color = Inks.Amount(UserData.Instance.mainData.GetMoney() >= design.coin);
        HouseItemNode.ShowAll(resourceList, design);
        (lockObj.Active, exteriorNotice.Active, buildNotice.Active) = (design.IsLocked, design.IsCurrent, design.IsAffordable && !design.IsCurrent);
        RowTap.Listen(Object, () => { if (!design.IsCurrent && !design.IsLocked) pop.PressRow(HouseCatalogPop.BtnNode, index); });
    }
}
