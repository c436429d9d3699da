using Engine;
using static Game.MasterData.ItemData;

namespace Game.Ui;

public enum ItemFilter { None, Have, NotHave }

/// <summary>All items that there are of four kinds, a tab for each, ten to a page. Tab and filter stay between openings.</summary>
public abstract class CatalogPop : PagedPop
{
    /// <summary>Numbers of the first filter's and the first tab's button; the others count on from them.</summary>
    public const int BtnFirstFilter = 2, BtnFirstTab = 9;

    public const int Tabs = 4;
    protected const int Columns = 5, Lines = 2, NODE_NUM = Columns * Lines;

    [Wired] List<Image> tabImages;
    [Wired] List<Image>? filterImages;

    ItemFilter filter;

    protected int currentTab { get; private set; }

    /// <summary>All items of the tab.</summary>
    protected List<int> itemIDList { get; private set; } = [];

    /// <summary>The tab's items that pass the filter.</summary>
    protected List<int> sortItemIDList { get; private set; } = [];

    /// <summary>The item category of each tab.</summary>
    protected abstract IReadOnlyList<ItemCategory> Categories { get; }

    public ItemCategory category => Categories[currentTab];

    /// <summary>The item whose cell was pressed last.</summary>
    public int selectID => sortItemIDList[selIndex];

    protected override int Count => sortItemIDList.Count;

    public void SetTab(int tab)
    {
        if (tab != currentTab) currentPage = 0;
        currentTab = tab;
        List();
    }

    public void SetSort(ItemFilter sort)
    {
        if (sort != filter) currentPage = 0;
        filter = sort;
        List();
    }

    /// <summary>Whether the player has an item, as far as the filter is concerned.</summary>
    protected abstract bool Has(int id);

    protected virtual bool IsListed(int id) => true;

    /// <summary>The page that shows after an opening or a tap on a tab or filter.</summary>
    protected virtual int StartPage => currentPage;

    protected void List()
    {
        itemIDList = GameMasterData.Instance.itemData.GetCategoryItemIDs(category).FindAll(IsListed);
        sortItemIDList = itemIDList.FindAll(id => filter is ItemFilter.None || Has(id) == (filter is ItemFilter.Have));
        tabImages.ShowChosen(currentTab);
        filterImages?.ShowChosen((int)filter);
        currentPage = StartPage;
        UpdateNodes();
    }

    /// <summary>Adds the tabs and filters to the buttons. A subclass calls this after it has numbered its own.</summary>
    protected override void Init()
    {
        foreach (var (i, tab) in tabImages.Index()) Join(tab.Object, BtnFirstTab + i);
        foreach (var (i, button) in (filterImages ?? []).Index()) Join(button.Object, BtnFirstFilter + i);
    }
}
