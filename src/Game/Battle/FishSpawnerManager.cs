using System.Numerics;
using Engine;
using Game.World;

namespace Game.Battle;

/// <summary>The fish in the water. One comes to whoever casts.</summary>
public sealed class FishSpawnerManager : SpawnerManager
{
    const float Patience = 1.2f, Distance = 120;

    /// <summary>Home waters.</summary>
    const int Area = 1;

    [Wired] FishShadow m_fishShadow;

    double cast;

    public override void Init(GameManager gameManager)
    {
        base.Init(gameManager);
        m_fishShadow.Active = false;
    }

    public override void TargetUpdate()
    {
        if (m_fishShadow.IsDestroy)
        {
            var fish = GameMasterData.Instance.fishAreaData.GetAreaFishesData(Area)!.AreaFishList;
            float angle = Chance.Float(0, MathF.Tau);
            m_fishShadow.Init(fish[Chance.Int(0, fish.Count - 1)].ID, gameManager.player.GetCastPos() + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Distance);
            m_fishShadow.EnemySpawnAnime();
            cast = Clock.Now;
        }
        m_target = Clock.Now - cast > Patience ? m_fishShadow : null;
    }

    public override void RadarMode(bool isShow) => m_fishShadow.SetInfo(isShow);
    public override void SetEventState(int areaID, SpawnArea.EventState eventState) { }
    public override void SetEventIcon(int areaID, EventData.EventCategory eventCategory) { }
    public override void AllEnemyDestroy() { }
}
