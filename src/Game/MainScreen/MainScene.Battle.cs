using System.Numerics;

namespace Game.MainScreen;

// What a fight asks of the screen.
public sealed partial class MainScene
{
    /// <summary>In a fight the bag stands beside the large button.</summary>
    static readonly Vector2 bagInFight = new(232, -444);

    Vector2 bag;

    public void StartBattle()
    {
        SetUIAble(false);
        SetHeaderActive(false);
        bag = item.Object.Anchored;
        item.Object.Anchored = bagInFight;
        _gameManager.StartBattle();
        itemUI.CheckNextEsa();
    }

    public void EndBattle()
    {
        item.Object.Anchored = bag;
        SetUIAble(true);
        SetHeaderActive(true);
        itemUI.CheckNextEsa();
    }

    /// <summary>The player sees what he has caught.</summary>
    /// <param name="animFlag">From there it goes into its pond.</param>
    public void FishingResultPopOpen(int fishID, float size, long preExp, long nowExp, bool animFlag, bool isMysteryIsland) =>
        _gameManager.EndBattle(true, false);

    /// <summary>Another try, for a price.</summary>
    public void FishingRetryPopOpen() => _gameManager.CanselBattle();
}
