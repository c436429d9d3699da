using Engine;
using Game.Save;

namespace Game.MainScreen;

/// <summary>What the player has to spend.</summary>
public sealed class CoinUI : Component
{
    const int COIN_LIMIT = 99_999_999, DIA_LIMIT = 99_999, TICKET_LIMIT = 9_999;
    const int CAPSULE_TICKET = 5;

    [Wired] Label coinNum, diaNum, ticketNum;

    (int Coins, int Dia, int Tickets) shown = (-1, -1, -1);

    protected override void Step()
    {
        var user = UserData.Instance;
        var now = (user.mainData.GetMoney(), user.mainData.GetDia(), user.itemData.GetItemCount(CAPSULE_TICKET));
        if (now == shown) return;
        shown = now;
        coinNum.Text = Pro.FromNumberToStringWithLimit(shown.Coins, COIN_LIMIT);
        diaNum.Text = Pro.FromNumberToStringWithLimit(shown.Dia, DIA_LIMIT);
        ticketNum.Text = Pro.FromNumberToStringWithLimit(shown.Tickets, TICKET_LIMIT);
    }
}
