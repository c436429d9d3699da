using System.Numerics;
using Engine;
using Game.World;

namespace Game.Battle;

/// <summary>All enemies of one kind on the map, and the one that the player has to do with.</summary>
public abstract class SpawnerManager : Component
{
    protected GameManager m_gameManager;
    protected Enemy? m_target;

    public GameManager gameManager => m_gameManager;

    /// <summary>The enemy in reach.</summary>
    public Enemy? GetTarget => m_target;

    public virtual void Init(GameManager gameManager) => m_gameManager = gameManager;
    public virtual void _update() { }
    public virtual void EndBattle() => m_target = null;

    /// <summary>Looks for an enemy in reach.</summary>
    public virtual void TargetUpdate() { }

    /// <summary>Shows or hides the level of every enemy.</summary>
    public abstract void RadarMode(bool isShow);
    public virtual bool Has(int areaID) => false;
    public abstract void SetEventState(int areaID, SpawnArea.EventState eventState);
    public virtual void SetEventIcon(int areaID, EventData.EventCategory eventCategory, int wantedFish) { }

    /// <summary>Replaces all enemies with new ones.</summary>
    public virtual void AllEnemyDestroy() { }
    public virtual void TargetSpawnerReset(int areaID) { }

    public virtual Vector2 GetSpawnAreaPos(int areaID) => m_gameManager.player.GetPos();

    /// <summary>The area of the last enemy in reach.</summary>
    public virtual int GetSpawnerID() => -1;

    // Items call one to where the line ends. False: there is no room for it.

    public virtual bool IsDeepSpawnItem() => false;
    public virtual bool DeepFishSpawn() => false;
    public virtual bool RainbowFishSpawn() => false;
}
