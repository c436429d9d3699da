using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ShopData;

namespace Game.Popups.GachaShop.Shops;

/// <summary>The shops with a keeper: marts, the fancy shop, the furniture shop and the ticket counters.</summary>
public sealed class ShopPop : WaresPop
{
    public const int BtnWatch = 3;

    /// <summary>The first rod that the player buys; the story waits for it.</summary>
    const int TutorialRodId = 3002, TutorialEvent = 10231;

    [Wired] Storefront front;
    /// <summary>The two forms of the list: rows for a mart's wares and for rods, cells with larger pictures for the rest.</summary>
    [Wired] Shelf rows, cells;
    [Wired] GameObject targetObj, premiumPurse;

    ShopParam shop = null!;
    bool buyFlag;

    static UserData User => UserData.Instance;

    int TutorialRod => Entries.ToList().FindIndex(ware => ware is { ItemID: TutorialRodId, IsSoldOut: false });

    public void SetShopInitData(ShopParam shown)
    {
        (shop, buyFlag) = (shown, false);
        front.Show($"SHOP {shop.id}", shop.name);
        premiumPurse.Active = shop.id == Shelves.CatPre;
        ReUpdateNodes(toTop: true);
    }

    /// <summary>Chooses the rod that the guide points at.</summary>
    public Ware Watch() => Entries[onButtonNo = TutorialRod];

    public override void Sold(int count)
    {
        buyFlag = true;
        ReUpdateNodes(toTop: false);
        front.Thank();
    }

    public override void Close()
    {
        if (!buyFlag && shop.category is not ShopCategory.TICKET) User.achieveData.AddAchieveCount(AchieveType.WINDOW_SHOPING, 1);
        base.Close();
    }

    protected override void Init() => SetButtons(BtnClose, BtnWatch);

    void ReUpdateNodes(bool toTop)
    {
        Entries = Shelves.Shop(shop);
        rows.Active = shop.category is ShopCategory.TURI || Entries.All(ware => ware.IsRod);
        cells.Active = !rows.Active;
        (rows.Active ? rows : cells).Show(Entries.Count, toTop);
        targetObj.Active = User.eventData.GetEventState(TutorialEvent) is UserEventData.EventState.READY && TutorialRod >= 0;
        front.SetBusy(targetObj.Active);
    }
}

/// <summary>The vending machine. It has three slots, whatever its table says.</summary>
public sealed class ZihankiPop : WaresPop
{
    [Wired] List<WareNode> shopObj;
    [Wired] ItemIcon dropped;
    [Wired] Clip drop;

    public void SetShopData(ShopParam shop)
    {
        Entries = Shelves.Shop(shop);
        dropped.Active = false;
        SetItemNum();
    }

    public override void Sold(int count)
    {
        SetItemNum();
        dropped.Active = true;
        dropped.SetItem(Chosen.ItemID);
        drop.Play();
    }

    void SetItemNum()
    {
        foreach (var (index, slot) in shopObj.Index()) slot.OnUpdateData(index, Entries.Count);
    }
}

/// <summary>Goods for fans, each to be had only so many times.</summary>
public sealed class FanShopPop : WaresPop
{
    [Wired] Storefront front;
    [Wired] MyInfiniteScroller sc;

    List<int> idList = [];

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        front.Show("FAN", "ファンショップ");
        ShowOffers(toTop: true);
        base.Open(willCloseCallback, didCloseCallback);
    }

    public override void Sold(int count)
    {
        UserData.Instance.FanShopData.SetFanShopState(idList[onButtonNo], count);
        ShowOffers(toTop: false);
        front.Thank();
    }

    void ShowOffers(bool toTop)
    {
        var offers = Shelves.FanShop();
        (idList, Entries) = (offers.ConvertAll(offer => offer.ID), offers.ConvertAll(offer => offer.Ware));
        sc.Reset(Entries.Count, toTop);
    }
}

/// <summary>The exchange beside the premium capsules: prizes for premium tickets on one tab, for rod coins on the other.</summary>
public sealed class TicketTradePop : WaresPop
{
    public const int BtnTicket = 2, BtnCoin = 3;

    const string UsualView = "7001";

    public enum TICKET_TAB { COIN, TICKET }

    [Wired] Storefront front;
    [Wired] MyInfiniteScroller sc;
    [Wired] List<Image> tabs;
    [Wired] GameObject noItemObj;

    public void SetTab(TICKET_TAB tab)
    {
        var seasons = GameMasterData.Instance.seasonalEventData;
        bool isTicket = tab is TICKET_TAB.TICKET;
        Entries = isTicket ? Shelves.ForPremiumTickets() : Shelves.ForRodCoins();
        front.Show($"EXCHANGE {tab}", "交換所");
        var season = !isTicket && seasons.GetCurrentState() is SeasonEventState.START
            ? seasons.GetSeasonSprite(SeasonSpriteType.BACK, seasons.currentEventID) : null;
        front.SetView(season ?? Content.Sprite(UsualView));
        tabs.ShowChosen(isTicket ? 0 : 1);
        noItemObj.Active = Entries.Count == 0;
        sc.Reset(Entries.Count, toTop: true);
    }

    public override void Sold(int count)
    {
        sc.Reset(Entries.Count, toTop: false);
        front.Thank();
    }

    protected override void Init() => SetButtons(BtnClose, BtnTicket, BtnCoin);
}
