using Engine;

namespace Game.World;

// Fishing and mining.
public sealed partial class GameManager
{
    /// <summary>A fight runs.</summary>
    public bool IsBattle { get; private set; }

    /// <summary>The line goes out and comes back: nothing bites yet.</summary>
    public void StartBattle()
    {
        if (!IsBattle && m_player.IsCast) Run(Cast());
    }

    IEnumerator<Wait> Cast()
    {
        IsBattle = true;
        IsOperation = false;
        m_player.FishingStart();
        yield return 2f;
        m_player.BattleEnd();
        IsBattle = false;
        IsOperation = !IsEvent;
        if (IsReadyEvent()) EventStart(0);
    }

    /// <summary>The player leaves the mine: nothing of the visit is left.</summary>
    void MiningExit() => m_player.SetMiningMode(false);
}
