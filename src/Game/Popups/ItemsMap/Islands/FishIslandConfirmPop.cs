using Engine;
using Game.Save;
using Game.Ui;
using static Game.MasterData.ItemData;

namespace Game.Popups.ItemsMap;

/// <summary>Asks before a trip, and with which tickets it is paid. The island that is chosen already costs nothing.</summary>
public sealed class FishIslandConfirmPop : PopBase
{
    public const int BtnGo = 2, BtnShop = 4;

    const string CONFIRM_MSG = "ISLAND<color=#0F204A> に行きますか？</color>";

    [Wired] Label islandTitle, powerNum, currentPower, NormalTicketNum, rainTicketNum, btnTicketNum, btnRainbowNum, btnticketName;
    [Wired] Image islandImage, ticketImage, btnTicketImage;
    [Wired] Button ownButton, rainbowButton;
    [Wired] GameObject islandNote, defaultObj, againObj, shopObj, againButton;

    MysteryIslandParam island = null!;
    Action? closeAct;

    public int islandID => island.id;

    /// <summary>The ticket that the player has chosen.</summary>
    public int selectTicket { get; private set; } = -1;

    /// <summary>The window offers another trip to the island on which the player has just caught a fish.</summary>
    public bool retryFlag { get; private set; }

    static MysteryIslandData Islands => GameMasterData.Instance.MysteryIslandData;
    static UserData User => UserData.Instance;

    /// <param name="closeCallback">Called when the window has closed without a trip.</param>
    public void SetInitData(int id, bool retry, Action? closeCallback) => (island, retryFlag, closeAct) = (Islands.GetIslandData(id)!, retry, closeCallback);

    public override void Open(Action? willCloseCallback, Action? didCloseCallback)
    {
        var items = GameMasterData.Instance.itemData;
        islandTitle.Text = CONFIRM_MSG.Replace("ISLAND", island.name);
        islandImage.Sprite = Islands.GetIslandImage(islandID);
        (powerNum.Text, currentPower.Text) = (MyUtil.numberFormat(island.needLv), MyUtil.numberFormat(User.mainData.GetPower()));
        ticketImage.Sprite = btnTicketImage.Sprite = items.GetItemSprite(island.ticketID);
        btnticketName.Text = items.GetItemData(island.ticketID)?.name + GAME_DEF.ISLAND_GO_TEXT;
        (btnTicketNum.Text, btnRainbowNum.Text) = ($"×{island.ticketNum}", $"×{Islands.GetRainbowNum(islandID)}");
        ResetData();
        base.Open(willCloseCallback, () =>
        {
            closeAct?.Invoke();
            didCloseCallback?.Invoke();
        });
    }

    /// <summary>Shows the player's tickets anew.</summary>
    public void ResetData()
    {
        int chosen = User.islandData.m_islandState.selectID;
        againObj.Active = chosen == islandID;
        defaultObj.Active = !againObj.Active && CanPay(-1);
        shopObj.Active = !againObj.Active && !defaultObj.Active;
        islandNote.Active = chosen != UserIslandData.NON_ID;
        Show(island.ticketID, NormalTicketNum, ownButton);
        Show(RaindowIslandTicket, rainTicketNum, rainbowButton);

        void Show(int ticket, Label held, Button button)
        {
            held.Text = "：" + Pro.FromNumberToStringWithLimit(User.itemData.GetItemCount(ticket));
            button.IsDead = !CanPay(ticket);
        }
    }

    /// <summary>Closes the window once the trip is paid.</summary>
    public void CloseToGo()
    {
        closeAct = null;
        Close();
    }

    protected override void Init()
    {
        SetButtons(BtnShop, BtnClose);
        Goes(ownButton.Object, () => island.ticketID);
        Goes(rainbowButton.Object, () => RaindowIslandTicket);
        Goes(againButton, () => -1);

        void Goes(GameObject button, Func<int> ticket)
        {
            buttons.Add(button);
            MyClickManager.Instance.addEventListener(button, _ => (selectTicket, onButtonFlag) = (ticket(), BtnGo));
        }
    }

    /// <param name="ticket">-1: with either kind.</param>
    bool CanPay(int ticket) => User.GetIslandTicketEnough(islandID, ticket);
}
