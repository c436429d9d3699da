using Engine;
using Game.Save;
using Game.Ui;
using Game.World;
using static Game.MasterData.ItemData;

namespace Game.Popups.ItemsMap;

/// <summary>Dress-up: outfit, rod, boat and the pig's looks. What is chosen is worn at once.</summary>
public sealed class KisekaePop : CatalogPop
{
    public const int BtnLeft10 = 7, BtnRight10 = 8;

    /// <summary>One for each tab, with the tab's kind of thing in front.</summary>
    [Wired] List<DressingStage> stages;

    [Wired] Label itemName, compPer;
    [Wired] Button left10Button, right10Button;
    [Wired] GameObject noItem;

    /// <summary>One on each tab.</summary>
    [Wired] List<GameObject> newMarks;

    /// <summary>Something has been put on since the window opened.</summary>
    bool isChangeFlag;

    protected override IReadOnlyList<ItemCategory> Categories { get; } = [ItemCategory.SKIN, ItemCategory.ROD, ItemCategory.BOAT, ItemCategory.PIG];

    /// <summary>The page on which the worn item stands.</summary>
    protected override int StartPage => Math.Max(0, sortItemIDList.IndexOf(Worn)) / NODE_NUM;

    static UserData User => UserData.Instance;
    static UserSystemData Looks => User.systemData;
    static ItemData Items => GameMasterData.Instance.itemData;

    DressingStage Stage => stages[currentTab];

    int Worn => category switch
    {
        ItemCategory.SKIN => Looks.GetBodySkinID(),
        ItemCategory.ROD => Looks.GetRodSkinID(),
        ItemCategory.BOAT => Looks.GetBoatSkinID(),
        _ => Looks.GetPigSkinID(),
    };

    /// <summary>Shows an item in a place; an outfit on the player himself.</summary>
    public static void Show(Fitted place, ItemParam item, bool isHeld) =>
        place.Show(item.category is ItemCategory.SKIN ? Looks.GetBodySkinIcon(item.id) : Items.GetItemSprite(item.id), isHeld);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        isChangeFlag = false;
        List();
        base.Open(willCloseCallback, didCloseCallback);
    }

    public override void Close()
    {
        if (isChangeFlag) User.achieveData.AddAchieveCount(AchieveType.KISEKAE, 1);
        base.Close();
    }

    /// <summary>Puts on an item of the tab that shows: in the save, on the map and on the stage.</summary>
    public void SetSelectItem(int id, GameManager world)
    {
        switch (category)
        {
            case ItemCategory.SKIN:
                Looks.SetBodySkinID(id);
                world.player.SetBodySkin(null);
                break;
            case ItemCategory.ROD:
                Looks.SetRodSkinID(id);
                world.player.SetRodSkin();
                break;
            case ItemCategory.BOAT:
                Looks.SetBoatSkinID(id);
                world.player.SetBoatSkin();
                break;
            default:
                Looks.SetPigSkinID(id);
                world.pig.ChangePigSkin();
                break;
        }
        isChangeFlag = true;
        UpdateNodes();
        Stage.Hop(category);
    }

    protected override void Init()
    {
        expositionY = 0;
        SetButtons(BtnLeft10, BtnRight10, BtnClose);
        base.Init();
        MakePages(Columns, Lines, new(120, 126));
    }

    protected override bool Has(int id) => User.itemData.IsExistItem(id);

    /// <summary>Whether the list shows an item; special ones show only once they are owned.</summary>
    protected override bool IsListed(int id) => !Items.GetEspecialItem(id) || User.itemData.IsGetItem(id);

    protected override void Fill(GameObject cell, int index) =>
        cell.Get<KisekaeNode>()!.Show(Items.GetItemData(sortItemIDList[index])!, sortItemIDList[index] == Worn);

    protected override void UpdateNodes()
    {
        base.UpdateNodes();
        foreach (var stage in stages) stage.Active = stage == Stage;
        Stage.ShowWorn();
        (left10Button.IsDead, right10Button.IsDead, noItem.Active) = (leftButton.IsDead, rightButton.IsDead, Count == 0);
        compPer.Text = GAME_DEF.GetFractionText(itemIDList.Count(User.itemData.IsGetItem), itemIDList.Count);
        foreach (var (i, mark) in newMarks.Index()) mark.Active = User.itemData.GetCategoryNoticeFlag(Categories[i]);
        itemName.Text = Items.GetItemData(Worn) switch
        {
            { category: ItemCategory.ROD, value: > 0 } rod => $"{rod.name}({GAME_DEF.POWER}＋{MyUtil.numberFormat((int)rod.value)})",
            { category: ItemCategory.ROD } rod => $"{rod.name}(着せ替え専用)",
            var other => other?.name ?? "",
        };
    }
}

/// <summary>The player's outfit, rod, boat and pig side by side, each as its list shows it.</summary>
public sealed class DressingStage : Component
{
    const float HopHeight = 22, HopSeconds = 0.32f;

    [Wired] Fitted outfit, rod, boat, pig;

    Tween? hop;

    public void ShowWorn()
    {
        var (looks, items) = (UserData.Instance.systemData, GameMasterData.Instance.itemData);
        hop?.Complete();
        outfit.Show(looks.GetBodySkinIcon(looks.GetBodySkinID()));
        rod.Show(items.GetItemSprite(looks.GetRodSkinID()));
        boat.Show(Content.Sprite($"{looks.GetBoatSkinID()}_a"));       // on the water; lists tilt it
        pig.Show(items.GetItemSprite(looks.GetPigSkinID()));
    }

    /// <summary>What has just been put on jumps.</summary>
    public void Hop(ItemCategory kind) => hop = (kind switch
    {
        ItemCategory.SKIN => outfit,
        ItemCategory.ROD => rod,
        ItemCategory.BOAT => boat,
        _ => pig,
    }).Hop(HopHeight, HopSeconds);
}

/// <summary>A cell with something to wear. Its "new" mark stays until the cell shows something else.</summary>
public sealed class KisekaeNode : Component
{
    [Wired] ItemIcon icon;
    [Wired] Fitted picture;
    [Wired] GameObject noticeMark;

    int shownID = -1;

    public void Show(ItemParam item, bool isWorn)
    {
        var bag = UserData.Instance.itemData;
        bool isHeld = bag.IsExistItem(item.id);
        noticeMark.Active = !isWorn && (isHeld && bag.GetNoticeFlag(item.id) || item.id == shownID && noticeMark.Active);
        shownID = item.id;
        icon.SetItem(item.id, isWorn);
        icon.SetPicture(null);
        KisekaePop.Show(picture, item, isHeld);
        if (isHeld) bag.CheckNotice(item.id);
    }

    protected override void OnDisable() => shownID = -1;
}

/// <summary>The shape of something that the player does not have yet, and where to get it.</summary>
public sealed class KisekaeSyousaiPop : PopBase
{
    [Wired] Fitted playerImage;
    [Wired] RarityIcon rarity;
    [Wired] Label itemText;

    public void SetCosData(int id)
    {
        var item = GameMasterData.Instance.itemData.GetItemData(id)!;
        KisekaePop.Show(playerImage, item, isHeld: false);
        rarity.SetRarity(item.rarity);
        itemText.Text = GAME_DEF.OBTAIN_TEXT[item.obtain];
    }
}
