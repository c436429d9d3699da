using Engine;
using Game.Save;

namespace Game.MainScreen;

/// <summary>What the player has to spend.</summary>
public sealed class CoinUI : Component
{
    const int COIN_LIMIT = 99_999_999, DIA_LIMIT = 99_999, TICKET_LIMIT = 9_999;

    [Wired] Label coinNum, diaNum, ticketNum;

    RunningNumber coins = null!, dia = null!, tickets = null!;

    protected override void Awake() => (coins, dia, tickets) = (new(coinNum, COIN_LIMIT), new(diaNum, DIA_LIMIT), new(ticketNum, TICKET_LIMIT));

    protected override void Step()
    {
        var user = UserData.Instance;
        coins.Show(user.mainData.GetMoney());
        dia.Show(user.mainData.GetDia());
        tickets.Show(user.itemData.GetItemCount(ItemData.NORMAL_TICKET));
    }
}
