using System.Numerics;
using Engine;
using Game.Save;
using Game.World;

namespace Game.Battle;

/// <summary>A fishing spot: a square of water, and the fish that live in it.</summary>
public partial class FishSpawner : SpawnArea
{
    /// <summary>Spots up to this number are always open, those of the story wait for their event.</summary>
    public const int EVENT_AREA = 200, LastEventArea = 1999;

    /// <summary>The spot that all trip islands share.</summary>
    public const int MYSTERY_AREA = 2001;

    /// <summary>A fish bites within this distance of the line's end.</summary>
    const float HIT_RANGE = 150;

    const float StrokeMin = 50, StrokeMax = 200;
    const int StrokeTries = 30;

    /// <summary>Water that a hooked fish needs on either side of its spine.</summary>
    const float SideRoom = 40;

    /// <summary>Distance between the points at which a fish's way is checked for water.</summary>
    const float LookAhead = 32;

    /// <summary>From the middle of a place in open water to either end.</summary>
    static readonly Vector2 openWater = new(64, 0);

    /// <summary>All fish of the spot, also those that are gone and wait to be reused.</summary>
    readonly List<FishShadow> m_spawnFishList = [];

    FishSpawnerManager m_fishSpawnerManager = null!;

    /// <summary>The map or room in whose water the spot lies.</summary>
    AreaBase place = null!;

    /// <summary>While the map is set out, what scripts make of the spot is only noted: else its fish would come up anew after every talk.</summary>
    EventState? noted;

    Routine? m_enemySpawnRoutine;

    /// <summary>Half the side of the spot's square.</summary>
    public float m_spawnRange = 300;

    IEnumerable<FishShadow> Fish => m_spawnFishList.Where(fish => !fish.IsDestroy);

    /// <summary>Places the spot as a map's drawing says.</summary>
    public static void Put(GameObject parent, MapThing thing)
    {
        var spot = new GameObject($"Fish {thing["id"]}", parent) { Local = thing.At, Active = false }.Add<FishSpawner>();
        (spot.m_areaID, spot.m_spawnRange) = (thing.Int("id"), thing.Size.X / 2);
    }

    public void SetParent(FishSpawnerManager manager, AreaBase place)
    {
        (m_fishSpawnerManager, this.place) = (manager, place);
        SpawnEventState = UsualState;
        Active = false;
    }

    /// <summary>How the spot is while no script says anything of it.</summary>
    EventState UsualState => m_areaID is > EVENT_AREA and <= LastEventArea ? EventState.INACTIVE : EventState.NONE;

    public void BeginSetOut()
    {
        noted = UsualState;
        wantedFish = 0;
        m_eventIcon?.Active = false;
    }

    public void EndSetOut()
    {
        var state = noted ?? SpawnEventState;
        noted = null;
        SetEventState(state);
    }

    /// <summary>Switches the spot with its room: all rooms lie at the same place, so fish must not stay active in one that the player has left.</summary>
    /// <param name="flag">The player is near.</param>
    public void SetActive(bool flag)
    {
        bool isOn = place.Object.ActiveInHierarchy && (flag || SpawnEventState is EventState.ACTIVE) && SpawnEventState is not EventState.INACTIVE;
        if (isOn) Init();
        if (isOn == Active) return;
        Active = isOn;
        if (isOn) SetInfo(UserData.Instance.effectData.IsRadar());
    }

    public override void SetEventState(EventState eventState)
    {
        if (noted is not null) noted = eventState;
        if (noted is not null || eventState == SpawnEventState) return;
        SpawnEventState = eventState;
        SetActive(true);
        if (!Active) return;
        foreach (var fish in Fish) fish.EnemySpawnAnime();
    }

    public override void SetInfo(bool isShow)
    {
        foreach (var fish in Fish) fish.SetInfo(isShow);
    }

    public override int ExistEnemyCount() => Fish.Count();

    /// <summary>Removes all fish; new ones come at the spot's next update.</summary>
    public override IEnumerator<Wait> AllEnemyDestroy()
    {
        foreach (var fish in Fish.ToArray()) m_fishSpawnerManager.Run(fish.EnemyDestroyAnime(isEscape: true, isReplenish: false));
        yield return 1f;
        InitFlag = false;
    }

    public override void EnemySpawn(bool animFlag)
    {
        m_enemySpawnRoutine?.Stop();
        m_enemySpawnRoutine = m_fishSpawnerManager.Run(Fill());
    }

    /// <summary>The fish whose head is nearest to a point, if it is in reach.</summary>
    public FishShadow? NearTarget(Vector2 target)
    {
        var nearest = Fish.MinBy(fish => Vector2.DistanceSquared(fish.GetPos(), target));
        return nearest is not null && Vector2.DistanceSquared(nearest.GetPos(), target) <= HIT_RANGE * HIT_RANGE ? nearest : null;
    }

    /// <summary>
    /// Where a fish swims next. It stays within its spot, no land lies on its way, and there is room for all of it if the water has any;
    /// without such a place it stays.
    /// </summary>
    public Vector2 SelectMovePos(Vector2 nowPos, float length)
    {
        Vector2? narrow = null;
        for (int i = 0; i < StrokeTries; i++)
        {
            var next = nowPos + new Vector2(Stroke(), Stroke());
            var from = IsWater(nowPos) ? nowPos : Vector2.Lerp(nowPos, next, 0.4f);       // off a bank on which its head lies
            if (!IsInside(next) || !IsWater(next + new Vector2(0, OutsideArea.TILE_SIZE)) || !IsWater(from, next)) continue;
            if (WaterAround(next, next - Vector2.Normalize(next - nowPos) * length) == AllWater) return next;
            narrow ??= next;
        }
        return narrow ?? nowPos;

        static float Stroke() => Chance.Float(StrokeMin, StrokeMax) * (Chance.Int(0, 1) == 0 ? -1 : 1);
    }

    /// <summary>Whether there is water all the way between two points.</summary>
    public bool IsWater(Vector2 from, Vector2 to)
    {
        int looks = (int)(Vector2.Distance(from, to) / LookAhead) + 1;
        for (int i = 0; i <= looks; i++)
            if (!IsWater(Vector2.Lerp(from, to, i / (float)looks))) return false;
        return true;
    }

    /// <summary>What <see cref="WaterUnder"/> counts where a fish has all the room that it needs.</summary>
    public const int AllWater = 15;

    /// <summary>How many points of a fish that lies between these two have water under them, with room at its sides for thrashing.</summary>
    public int WaterUnder(Vector2 head, Vector2 tail)
    {
        var aside = Vector2.Normalize(new(head.Y - tail.Y, tail.X - head.X)) * SideRoom;
        int count = 0;
        for (float along = 0; along <= 1; along += 0.25f)
            for (int side = -1; side <= 1; side++)
                if (IsWater(Vector2.Lerp(head, tail, along) + aside * side)) count++;
        return count;
    }

    /// <summary>The same with room before and behind it too: a bank hangs over the water.</summary>
    public int WaterAround(Vector2 head, Vector2 tail)
    {
        var beyond = Vector2.Normalize(head - tail) * SideRoom;
        return WaterUnder(head + beyond, tail - beyond);
    }

    protected FishShadow InstantiateFish()
    {
        if (m_spawnFishList.Find(fish => fish.IsDestroy) is { } gone) return gone;
        var made = m_fishSpawnerManager.fishShadow.Object.Clone(Object).Get<FishShadow>()!;
        m_spawnFishList.Add(made);
        return made;
    }

    /// <summary>Adds fish one after the other, each at a place in the water, until the spot is full.</summary>
    IEnumerator<Wait> Fill()
    {
        if (Spots.GetAreaFishesData(m_areaID) is not { } spot) yield break;
        while (ExistEnemyCount() < spot.SpawnMax && SelectSpawnFish(m_areaID) is { } fish)
        {
            Vector2 pos;
            while (!IsWater(pos = PlaceInOpenWater())) yield return Wait.Step;
            var shadow = InstantiateFish();
            shadow.Init(fish, pos, this);
            shadow.EnemySpawnAnime();
            yield return Wait.Step;
        }
    }

    bool IsWater(Vector2 at) => place.GetAreaTag(at.X, at.Y) is TileTag.SEA;

    Vector2 AnyPlace() => Object.World + new Vector2(Chance.Float(-m_spawnRange, m_spawnRange), Chance.Float(-m_spawnRange, m_spawnRange));

    /// <summary>A place with water all round, as far as there is one: a shadow must not lie half on the bank.</summary>
    Vector2 PlaceInOpenWater()
    {
        var (best, most) = (AnyPlace(), -1);
        for (int i = 0; i < StrokeTries && most < AllWater; i++)
        {
            var pos = AnyPlace();
            int water = IsWater(pos) ? WaterUnder(pos - openWater, pos + openWater) : 0;
            if (water > most) (best, most) = (pos, water);
        }
        return best;
    }

    bool IsInside(Vector2 at)
    {
        var away = Vector2.Abs(at - Object.World);
        return Math.Max(away.X, away.Y) <= m_spawnRange;
    }
}
