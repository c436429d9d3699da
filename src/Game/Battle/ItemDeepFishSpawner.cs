using Engine;

namespace Game.Battle;

/// <summary>Where an item has called a fish. It waits there, whatever else comes and goes.</summary>
public sealed class ItemDeepFishSpawner : FishSpawner
{
    /// <summary>The called fish is gone, so another can be called.</summary>
    public bool IsDestroy => ExistEnemyCount() == 0;

    public override IEnumerator<Wait> AllEnemyDestroy() { yield break; }

    /// <summary>No fish comes here unless an item calls it.</summary>
    public override void EnemySpawn(bool animFlag) { }

    /// <summary>Calls a deep fish. False: there is none that the player could master.</summary>
    public bool DeepFishSpawn() => Call(new(SelectAreaFish(DEEP_AREA, true), DeepFlag: true));

    public bool RainbowFishSpawn() => Call(new(SelectAreaFish(RainbowArea, false), RainbowFlag: true));

    bool Call(SpawnFishState fish)
    {
        if (fish.ID < 0) return false;
        var shadow = InstantiateFish();
        shadow.Init(fish, Object.World, this, isItem: true);
        SoundManager.Instance.playSE(GAME_DEF.SE_1_BASHA);
        shadow.EnemySpawnAnime();
        return true;
    }
}
