using System.Numerics;
using Engine;
using Game.Save;
using Game.World;

namespace Game.Battle;

/// <summary>The world's way to its fights: starts and ends them, and knows which items work in them.</summary>
public sealed partial class BattleManager : Component
{
    [Wired] FishingBattle m_fishingBattleManager;
    [Wired] MiningBattle m_miningBattleManager;
    [Wired] BattleUI m_battleUI;

    GameManager m_gameManager;

    public GameManager gameManager => m_gameManager;

    /// <summary>The fight that belongs to the place where the player is.</summary>
    public BattleBase Current => m_gameManager.IsMining ? m_miningBattleManager : m_fishingBattleManager;

    public IReadOnlyList<FishSpawner> Spots => ((FishSpawnerManager)m_fishingBattleManager.Spawner).All;
    public MiningSpawnerManager MineFloor => m_miningBattleManager.Floor;

    public bool IsBattle => Current.IsBattle;

    static UserData User => UserData.Instance;

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        IsRadarEffect = User.effectData.IsRadar();
        IsSprinkleEffect = User.effectData.IsSprinkle();
        IsStaminaEffect = User.effectData.IsStamina();
        m_battleUI.Init(this);
        m_fishingBattleManager.Init(this, m_battleUI);
        m_miningBattleManager.Init(this, m_battleUI);
    }

    public void _update()
    {
        m_fishingBattleManager._update();
        m_miningBattleManager._update();
        EndBuffs();
    }

    public void _lateUpdate() => m_fishingBattleManager._lateUpdate();

    public void StartBattle() => Current.StartBattle();
    public void MiningRetry() => m_miningBattleManager.Retry();
    public void FishingRetry() => m_fishingBattleManager.Retry();
    public void CoelacanthRetry() => Run(m_fishingBattleManager.CoelacanthRetry());
    public void MegalodonRetry() => Run(m_fishingBattleManager.MegalodonRetry());

    /// <summary>Ends the running fight or cast, without a catch.</summary>
    /// <param name="isEventStart">An event that waits may start then.</param>
    public IEnumerator<Wait> CancelBattle(bool isEventStart) => Current.CancelBattle(isEventStart);

    /// <summary>The fish that is fought; -1: none.</summary>
    public int GetTargetID() => m_fishingBattleManager is { IsFight: true, target: { } target } ? target.id : -1;

    // A tap is judged at once, by where the player has just seen the pointer.
    public void OnTapBtn(MouseEvent _)
    {
        m_battleUI.TapBtnDown();
        Run(Current.DamageCheck());
    }

    public void OnCancelBtn(MouseEvent _) => Run(CancelBattle(true));

    /// <summary>The story also opens fishing spots while the player is in the mine; only one number means the stones there.</summary>
    public void SetSpawnerEventState(int areaID, SpawnArea.EventState state) =>
        (areaID == MiningSpawnerManager.SPAWNER_ID ? Current : m_fishingBattleManager).Spawner.SetEventState(areaID, state);

    public void SetSpawnerEventIcon(int areaID, EventData.EventCategory category, int wantedFish) =>
        m_fishingBattleManager.Spawner.SetEventIcon(areaID, category, wantedFish);
    public Vector2 GetSpawnAreaPos(int areaID) => m_fishingBattleManager.Spawner.GetSpawnAreaPos(areaID);
    public bool HasSpawner(int areaID) => areaID == MiningSpawnerManager.SPAWNER_ID || m_fishingBattleManager.Spawner.Has(areaID);
    public int GetSpawnerID() => m_fishingBattleManager.Spawner.GetSpawnerID();
    public bool IsDeepSpawnItem() => m_fishingBattleManager.Spawner.IsDeepSpawnItem();

    /// <summary>Replaces the fish, in all spots or in one.</summary>
    public void UpdateSpawner() => m_fishingBattleManager.Spawner.AllEnemyDestroy();
    public void UpdateSpawner(int areaID) => m_fishingBattleManager.Spawner.TargetSpawnerReset(areaID);
}
