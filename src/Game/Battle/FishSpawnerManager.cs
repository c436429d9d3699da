using System.Numerics;
using Engine;
using Game.World;

namespace Game.Battle;

/// <summary>All fishing spots of the world. Only those near the player are alive.</summary>
public sealed class FishSpawnerManager : SpawnerManager
{
    const float FIND_X = 1200, FIND_Y = 1500, SPAWER_UPDATE_INTERVAL = 0.2f;
    const int ITEM_DEEP_SPAWN_MAX = 100, ItemArea = 0;

    /// <summary>The template of which every fish is a copy.</summary>
    [Wired] FishShadow m_fishShadow;

    readonly List<FishSpawner> m_spawnAreaList = [];
    readonly List<ItemDeepFishSpawner> m_itemspawnAreaList = [];
    float m_spawerUpdateCount;

    /// <summary>The spot of the last fish in reach.</summary>
    FishSpawner? targetSpot;

    public IReadOnlyList<FishSpawner> All => m_spawnAreaList;
    public FishShadow fishShadow => m_fishShadow;

    public override void Init(GameManager gameManager)
    {
        base.Init(gameManager);
        m_fishShadow.Active = false;
        foreach (var place in gameManager.m_areaManager.Object.All<AreaBase>())
            foreach (var spot in place.Object.All<FishSpawner>()) Add(spot, place);
    }

    public override void _update()
    {
        m_spawerUpdateCount += Clock.Delta;
        if (m_spawerUpdateCount <= SPAWER_UPDATE_INTERVAL) return;
        m_spawerUpdateCount -= SPAWER_UPDATE_INTERVAL;
        LookAround();
    }

    public override void TargetUpdate()
    {
        var line = m_gameManager.player.GetCastPos();
        m_target = null;
        float nearest = float.MaxValue;
        foreach (var spot in m_spawnAreaList)
        {
            if (!spot.Object.ActiveInHierarchy || spot.NearTarget(line) is not { } fish) continue;
            float distance = Vector2.DistanceSquared(fish.GetPos(), line);
            if (distance > nearest) continue;
            (m_target, targetSpot, nearest) = (fish, spot, distance);
        }
    }

    public override void RadarMode(bool isShow)
    {
        foreach (var spot in m_spawnAreaList) if (spot.Active) spot.SetInfo(isShow);
    }

    public override bool Has(int areaID) => Spots(areaID).Any();

    public override void SetEventState(int areaID, SpawnArea.EventState eventState)
    {
        foreach (var spot in Spots(areaID)) spot.SetEventState(eventState);
    }

    public override void SetEventIcon(int areaID, EventData.EventCategory eventCategory, int wantedFish)
    {
        foreach (var spot in Spots(areaID)) spot.SetEventIcon(eventCategory, wantedFish);
    }

    public override void AllEnemyDestroy()
    {
        foreach (var spot in m_spawnAreaList) Run(spot.AllEnemyDestroy());
    }

    public override void TargetSpawnerReset(int areaID)
    {
        foreach (var spot in Spots(areaID)) Run(spot.AllEnemyDestroy());
    }

    /// <summary>The place of a fishing spot. Of several that share a number, the one at which the player has fished.</summary>
    public override Vector2 GetSpawnAreaPos(int areaID) =>
        (targetSpot?.AreaID == areaID ? targetSpot : Spots(areaID).FirstOrDefault())?.Object.World ?? base.GetSpawnAreaPos(areaID);

    public override int GetSpawnerID() => targetSpot?.AreaID ?? base.GetSpawnerID();

    public override bool IsDeepSpawnItem() => m_itemspawnAreaList.Count < ITEM_DEEP_SPAWN_MAX || m_itemspawnAreaList.Exists(spot => spot.IsDestroy);

    public override bool DeepFishSpawn() => MakeRoom()?.DeepFishSpawn() ?? false;
    public override bool RainbowFishSpawn() => MakeRoom()?.RainbowFishSpawn() ?? false;

    /// <summary>Makes a spot for a called fish where the line would end. Null: there are too many already.</summary>
    ItemDeepFishSpawner? MakeRoom()
    {
        if (!IsDeepSpawnItem() || m_gameManager.m_areaManager.GetNowArea() is not { } place) return null;
        var spot = m_itemspawnAreaList.Find(spot => spot.IsDestroy);
        if (spot is null)
        {
            spot = new GameObject("Called fish").Add<ItemDeepFishSpawner>();
            spot.m_areaID = ItemArea;
            m_itemspawnAreaList.Add(spot);
            m_spawnAreaList.Add(spot);
        }
        spot.Object.SetParent(place.Object);
        spot.Object.World = m_gameManager.player.GetCastPos();
        spot.SetParent(this, place);
        LookAround();
        return spot;
    }

    void Add(FishSpawner spot, AreaBase place)
    {
        spot.SetParent(this, place);
        m_spawnAreaList.Add(spot);
    }

    void LookAround()
    {
        var player = m_gameManager.player.GetPos();
        foreach (var spot in m_spawnAreaList)
        {
            var away = Vector2.Abs(spot.Object.World - player);
            spot.SetActive(away.X < FIND_X && away.Y < FIND_Y);
        }
    }

    IEnumerable<FishSpawner> Spots(int areaID) => m_spawnAreaList.Where(spot => spot.AreaID == areaID);
}
