using System.Numerics;
using Game.Battle;

namespace Game.MainScreen;

// What fights and their windows ask of the screen.
public sealed partial class MainScene
{
    /// <summary>With no more than this share of his HP left, the player cannot cast.</summary>
    const float Tired = 0.1f;

    /// <summary>In a fight the bag stands beside the large button.</summary>
    static readonly Vector2 bagInFight = new(232, -444);

    /// <summary>The bag button's usual place, kept during a fight.</summary>
    Vector2? bag;

    /// <summary>Spends a ticket that spares the player a notice.</summary>
    public static void UseSkipTicket()
    {
        if (User.itemData.GetRvSkipTicketNum() > 0) User.mainData.UseAdSkipTicket();
    }

    public void StartBattle()
    {
        if (!_gameManager.IsOperation) return;
        if (User.mainData.GetMaxHP() * Tired >= User.mainData.GetHP())
        {
            HpPopOpen();
            return;
        }
        SetUIAble(false);
        SetHeaderActive(false);
        bag ??= item.Object.Anchored;
        item.Object.Anchored = bagInFight;
        _gameManager.StartBattle();
        itemUI.CheckNextEsa();
    }

    public void EndBattle()
    {
        item.Object.Anchored = bag ?? item.Object.Anchored;
        SetUIAble(true);
        SetHeaderActive(true);
        itemUI.CheckNextEsa();
    }

    public void HpPopOpen() => Open<HpPop>();

    /// <summary>Opens the card that shows a catch.</summary>
    /// <param name="animFlag">From there it goes into its pond.</param>
    public void FishingResultPopOpen(int fishID, float size, long preExp, long nowExp, bool animFlag, bool isMysteryIsland)
    {
        var card = pops.Get<TuriResultPop>();
        card.tecUpPop = pops.Get<TuriTecPop>();
        card.Pond = _uiList.Find(part => part.ui == ikesu.Object) is { isActive: true } pond ? pond.ui : null;
        card.SetInitData(fishID, size, preExp, nowExp, animFlag, isMysteryIsland, isMysteryIsland ? () => _gameManager.BackPortFromIsland(null) : null);
        card.Open();
    }

    public void FishingResultPopClose()
    {
        var card = pops.Get<TuriResultPop>();
        card.Close();
        _gameManager.EndBattle(true, card.animFlag);
    }

    /// <summary>Offers another try at a lost fish, for a price.</summary>
    public void FishingRetryPopOpen() => Open<RetryPop>();
}
