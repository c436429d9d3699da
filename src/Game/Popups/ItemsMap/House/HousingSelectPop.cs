using Engine;
using Game.Save;
using Game.Ui;

namespace Game.Popups.ItemsMap;

/// <summary>A drawer under the room: the slots of one space as tabs, and all that the player has for the chosen one.</summary>
public sealed class HousingSelectPop : PopBase
{
    public const int CATEGORY_BTN_MAX = 4, BtnFirstTab = 2, BtnNode = BtnFirstTab + CATEGORY_BTN_MAX;

    [Wired] MyInfiniteScroller m_sc;
    [Wired] List<CategoryButton> m_categoryButtonList;
    [Wired] Label title, hint;
    [Wired] GameObject nothing;

    HousingPop editor = null!;
    HousingPop.SPACE m_space;
    int m_tag;
    List<int> m_furnitureIDList = [];

    ItemData.ItemCategory[] Categories => HousingPop.ITEM_CATEGORY[(int)m_space];

    public void Open(HousingPop housing, HousingPop.SPACE space)
    {
        (editor, m_space) = (housing, space);
        Open(editor.HideSlot, null);
        SetTagData(0);
    }

    public void SetTagData(int tag)
    {
        if (tag >= Categories.Length) return;
        m_tag = tag;
        foreach (var (i, tab) in m_categoryButtonList.Index()) tab.Show(Categories, i);
        m_categoryButtonList.Select(tab => tab.Object.Get<Image>()!).ShowChosen(tag);
        m_furnitureIDList = UserData.Instance.itemData.GetCategoryItemList(Categories[tag]);
        title.Text = GAME_DEF.ITEM_CATEGORY[(int)Categories[tag]];
        nothing.Active = m_furnitureIDList.Count == 0;
        editor.ShowSlot(m_space, tag);
        ShowList(toTop: true);
    }

    public void Choose(int index)
    {
        editor.Choose(m_space, m_tag, GetItemID(index));
        ShowList(toTop: false);
    }

    public int GetItemID(int index) => m_furnitureIDList[index];

    public bool IsSelectItem(int itemID) => itemID == editor.GetHousingItemID(m_space, m_tag);

    protected override void Init()
    {
        (repositionY, expositionY) = (200, 0);
        SetButtons([BtnClose, .. Enumerable.Range(BtnFirstTab, CATEGORY_BTN_MAX)]);
    }

    void ShowList(bool toTop)
    {
        hint.Text = !HousingPop.MayBeEmpty(Categories[m_tag]) || IsSelectItem(HousingPop.Empty) ? "" : "もう一度おすと、かたづけます";
        m_sc.Reset(m_furnitureIDList.Count, toTop);
    }
}

/// <summary>The tab of a slot. Several of one kind are numbered.</summary>
public sealed class CategoryButton : Component
{
    [Wired] Image m_categoryImage;
    [Wired] Label number;

    public void Show(ItemData.ItemCategory[] slots, int index)
    {
        Active = index < slots.Length;
        if (!Active) return;
        m_categoryImage.Sprite = Content.Sprite($"アイテムタブイラスト_{slots[index]}");
        number.Active = slots.Count(slots[index]) > 1;
        number.Text = $"{index - slots.IndexOf(slots[index]) + 1}";
    }
}

/// <summary>A piece of furniture in the drawer.</summary>
public sealed class HousingNode : Component, INode
{
    [Wired] HousingSelectPop pop;
    [Wired] ItemIcon icon;
    [Wired] Label m_itemName;

    public void OnUpdateData(int index, int range)
    {
        Active = index < range;
        if (!Active) return;
        int id = pop.GetItemID(index);
        icon.SetItem(id, pop.IsSelectItem(id));
        m_itemName.Text = GameMasterData.Instance.itemData.GetItemData(id)!.name;
        RowTap.Presses(Object, HousingSelectPop.BtnNode, index);
    }
}
