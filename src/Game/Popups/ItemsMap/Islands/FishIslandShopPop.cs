using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;

namespace Game.Popups.ItemsMap;

/// <summary>One ticket of each kind a day: the rainbow one for nothing, the others for diamonds.</summary>
public sealed class FishIslandShopPop : PopBase
{
    public const int BtnBuy = 2;

    [Wired] List<FishIslandPackNode> packs;

    /// <summary>The offer whose button was pressed last.</summary>
    public FishIslandPackNode Chosen { get; private set; } = null!;

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        Refresh();
        base.Open(willCloseCallback, didCloseCallback);
    }

    protected override void Init()
    {
        base.Init();
        foreach (var pack in packs)
        {
            buttons.Add(pack.buyButton);
            MyClickManager.Instance.addEventListener(pack.buyButton, _ =>
            {
                if (pack.GetBuyFlag()) (Chosen, onButtonFlag) = (pack, BtnBuy);
            });
        }
    }

    /// <summary>Keeps the offers up to date: midnight may come while the window is open.</summary>
    protected override void Step() => Refresh();

    void Refresh()
    {
        foreach (var pack in packs) pack.OnUpdate();
    }
}

/// <summary>An offer of the day, or the time until it comes back.</summary>
public sealed class FishIslandPackNode : Component
{
    public IslandProduct islandProduct;

    [Wired] public GameObject buyButton;
    [Wired] ItemIcon icon;
    [Wired] Label itemName, ticketNum, price, resetTime;
    [Wired] GameObject soldOutObj, diaImage;
    [Wired] GameObject? noticeMark;

    public int ItemID => Offer.Item;

    (int Item, DiaUse Cost) Offer => islandProduct switch
    {
        IslandProduct.DailyRed => (RED_ISLAND_TICKET, DiaUse.RedShipTicket),
        IslandProduct.DailyGreen => (GREEN_ISLAND_TICKET, DiaUse.GreenShipTicket),
        _ => (RaindowIslandTicket, DiaUse.None),
    };

    static UserIslandData Islands => UserData.Instance.islandData;

    public bool GetBuyFlag() => Islands.GetTicketFlag(islandProduct);

    public void OnUpdate()
    {
        var left = Islands.GetTicketState(islandProduct).resetTime - ServerClock.Now;
        // More than a day is left when the computer's clock has been set back.
        if (!GetBuyFlag() && (left <= TimeSpan.Zero || left > TimeSpan.FromDays(1))) Islands.ResetTicketState(islandProduct);
        soldOutObj.Active = !GetBuyFlag();
        buyButton.Active = GetBuyFlag();
        noticeMark?.Active = GetBuyFlag();
        resetTime.Text = "更新まで：" + GameUtils.TimeLeftText((int)left.TotalSeconds);
        ticketNum.Text = Pro.FromNumberToStringWithLimit(UserData.Instance.itemData.GetItemCount(ItemID));
    }

    protected override void Start()
    {
        icon.SetItem(ItemID);
        itemName.Text = GameMasterData.Instance.itemData.GetItemData(ItemID)!.name;
        diaImage.Active = Offer.Cost is not DiaUse.None;
        price.Text = diaImage.Active ? MyUtil.numberFormat(Offer.Cost.Dia()) : "もらう";
    }
}
