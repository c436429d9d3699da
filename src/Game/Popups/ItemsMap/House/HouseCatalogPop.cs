using System.Globalization;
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

    /// <summary>Stays between openings.</summary>
    int currentTag;

    /// <summary>The design that was touched last.</summary>
    public HouseParam? Chosen { get; private set; }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        base.Open(willCloseCallback, didCloseCallback);
        SetTag(currentTag);
    }

    public void SetTag(int tag)
    {
        currentTag = tag;
        for (int i = 0; i < sc.Count; i++)
        {
            btnImage[i].Sprite = Content.Sprite(i == tag ? "ショップボタン2_選択" : "ショップボタン2");
            sc[i].Active = i == tag;
        }
        sc[tag].Reset(GameMasterData.Instance.HouseData.GetHouseNum(), toTop: false);
    }

    /// <summary>One may look at what one cannot pay for yet.</summary>
    public void Choose(HouseParam design)
    {
        if (!design.IsCurrent && !design.IsLocked) (Chosen, onButtonFlag) = (design, BtnNode);
    }

    protected override void Init() => SetButtons(BtnClose, BtnHouse, BtnItem, BtnPresent);
}

/// <summary>A design in the catalogue.</summary>
public sealed class HouseCatalogNode : Component, INode
{
    [Wired] HouseCatalogPop pop;
    [Wired] HousePicture house;
    [Wired] Label houseName, coinNum;
    [Wired] GameObject buildNotice, exteriorNotice, lockObj;
    [Wired] List<HouseItemNode> resourceList;

    HouseParam? design;

    public void OnUpdateData(int index, int range)
    {
        design = index < range ? GameMasterData.Instance.HouseData.GetHouseDataByIndex(index) : null;
        Active = design is not null;
        if (design is null) return;
        house.Show(design);
        houseName.Text = design.IsLocked ? "設計図がありません" : design.name;
        coinNum.Text = design.coin.ToString("#,0", CultureInfo.InvariantCulture);
        coinNum.Color = HouseItemNode.InkOf(UserData.Instance.mainData.GetMoney() >= design.coin);
        HouseItemNode.ShowAll(resourceList, design);
        (lockObj.Active, exteriorNotice.Active, buildNotice.Active) = (design.IsLocked, design.IsCurrent, design.IsAffordable && !design.IsCurrent);
    }

    protected override void Start() => RowTap.Listen(Object, () => pop.Choose(design!));
}
