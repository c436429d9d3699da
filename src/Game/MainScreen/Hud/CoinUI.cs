using Engine;
using Game.Save;

namespace Game.MainScreen;

/// <summary>What the player has to spend.</summary>
public sealed class CoinUI : Component
{
    [Wired] Label coinNum, diaNum, ticketNum;

    RunningNumber coins = null!, dia = null!, tickets = null!;

    protected override void Awake() =>
        (coins, dia, tickets) = (new(coinNum, GAME_DEF.COIN_NUM_MAX), new(diaNum, GAME_DEF.DIA_NUM_MAX), new(ticketNum, GAME_DEF.TICKET_NUM_MAX));

    protected override void Step()
    {
        var user = UserData.Instance;
        coins.Show(user.mainData.GetMoney());
        dia.Show(user.mainData.GetDia());
        tickets.Show(user.itemData.GetItemCount(ItemData.NORMAL_TICKET));
    }
}
