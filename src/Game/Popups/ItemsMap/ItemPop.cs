using Engine;
using Game.Popups.GachaShop.Shops;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;
using static Game.MasterData.ItemData.ItemCategory;

namespace Game.Popups.ItemsMap;

/// <summary>What the bag was opened for: on the shore, to recover, in a fight, for somebody who asks, only to look.</summary>
public enum ItemTiming { Main, Heal, Fishing, Pass, ReadOnly }

/// <summary>The bag. What can be used now comes first.</summary>
public sealed class ItemPop : PopBase
{
    /// <summary>The first tab's button; the others follow in their order.</summary>
    public const int BtnFirstTab = 2, BtnNode = 100;

    public enum ItemTab { Fish, Food, Material, Other }

    /// <summary>The item categories of each tab. Those left out, such as clothes and furniture, have windows of their own.</summary>
    static readonly ItemCategory[][] TabItemList = [[FISHING, FOOD], [EAT], [MATERIAL, FOOD_STUFF, GIFT], [OTHER, TREASURE]];

    [Wired] MyInfiniteScroller sc;
    [Wired] Label infoText;
    [Wired] GameObject noItem, elsewhere;
    [Wired] List<Image> tabImages;
    [Wired] WishCard wish;

    List<int> itemIDList = [];
    ItemTab itemTab;

    public ItemTiming itemTiming { get; private set; }

    /// <summary>The item that somebody asks for, and how many; -1: nobody does.</summary>
    public int passItem { get; private set; } = -1;
    public int passNum { get; private set; } = -1;

    static ItemData Items => GameMasterData.Instance.itemData;

    /// <summary>Says what the bag is opened for; called before every opening.</summary>
    public void SetData(ItemTiming timing, int id = -1, int num = -1)
    {
        (itemTiming, passItem, passNum) = (timing, id, num);
        itemTab = timing switch
        {
            ItemTiming.Main or ItemTiming.Fishing => ItemTab.Fish,
            ItemTiming.Heal => ItemTab.Food,
            ItemTiming.Pass => TabOf(id) ?? ItemTab.Other,
            _ => ItemTab.Other,
        };
    }

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        wish.Active = itemTiming is ItemTiming.Pass;
        if (wish.Active) wish.SetItem(passItem, passNum);
        sc.Bottom = sc.Gap.Y + (wish.Active ? wish.Object.Size.Y : 0);
        SelectTab(itemTab);
        base.Open(willCloseCallback, didCloseCallback);
    }

    public void SelectTab(ItemTab tab)
    {
        itemTab = tab;
        itemIDList = [.. UserData.Instance.itemData.GetItemList().Select(held => held.m_id).Where(id => TabOf(id) == tab).OrderBy(id => !ComesFirst(id))];
        tabImages.ShowChosen((int)tab);
        infoText.Text = GAME_DEF.ITEM_EXP_TEXT[(int)tab];
        noItem.Active = itemIDList.Count == 0;
        elsewhere.Active = noItem.Active && tab is ItemTab.Food
            && UserData.Instance.itemData.GetItemList().Any(held => Items.GetItemData(held.m_id) is { category: FOOD });
        sc.Reset(itemIDList.Count, toTop: true);
    }

    /// <summary>The item in a row; 0: there is no such row.</summary>
    public int GetItemID(int index) => itemIDList.ElementAtOrDefault(index);

    protected override void Init() => SetButtons(BtnClose, BtnFirstTab, BtnFirstTab + 1, BtnFirstTab + 2, BtnFirstTab + 3);

    bool ComesFirst(int id) => itemTiming is ItemTiming.Pass ? id == passItem : ItemUse.Suits(Items.GetItemData(id)!, itemTiming);

    static ItemTab? TabOf(int id) =>
        Items.GetItemData(id) is { } item && Array.FindIndex(TabItemList, listed => listed.Contains(item.category)) is >= 0 and var tab ? (ItemTab)tab : null;
}

/// <summary>An item in the bag, with the button that uses it or hands it over.</summary>
public sealed class ItemNode : Component, INode
{
    [Wired] ItemPop pop;
    [Wired] ItemIcon icon;
    [Wired] Label itemName, itemText, itemNum, buttonText, hintText, healText;
    [Wired] Button button;

    public void OnUpdateData(int index, int range)
    {
        var item = GameMasterData.Instance.itemData.GetItemData(pop.GetItemID(index));
        Active = item is not null;
        if (item is null) return;

        var use = pop.itemTiming is ItemTiming.Pass ? ItemUse.ForPass(item.id, pop.passItem, pop.passNum)
            : ItemUse.At(pop.itemTiming, item, GameObject.First<World.GameManager>()!);
        icon.SetItem(item.id);
        itemName.Text = item.name;
        itemText.Text = GameUtils.ReplaceText(item.text);
        itemNum.Text = "×" + Pro.FromNumberToStringWithLimit(UserData.Instance.itemData.GetItemCount(item.id));
        ItemCard.ShowHeal(healText, item);
        (buttonText.Text, hintText.Text) = (use.Word, use.Hint);
        button.Active = use.Word != "";
        button.IsDead = !use.IsEnabled;
        button.Key = pop.itemTiming is ItemTiming.Pass ? Key.Enter : Key.None;
        RowTap.Presses(button.Object, ItemPop.BtnNode, index);
    }
}
