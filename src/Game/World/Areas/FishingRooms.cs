using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>A room with water in which one can fish.</summary>
public class InsideFishArea : InsideArea
{
    /// <summary>The room's water; while null it reads as a wall, and no cast can land.</summary>
    protected Tilemap? m_seaMap;

    public override void Init()
    {
        base.Init();
        m_seaMap = MakeMap(Drawing, "water");
    }

    public override TileTag GetAreaTag(float x, float y) =>
        m_seaMap?.Has(new(x, y)) == true ? TileTag.SEA : m_floorMap.Has(new(x, y)) ? TileTag.BASE : TileTag.BLOCK;
}

/// <summary>The lake under the manor: a chapter takes its water away and gives it back.</summary>
public sealed class InsideArea1117 : InsideFishArea
{
    Tilemap? _seaMap;

    public override void ChangeFishAreaJudge(bool flag)
    {
        if (flag) Move(ref _seaMap, ref m_seaMap, "復元");
        else Move(ref m_seaMap, ref _seaMap, "消滅");
    }

    static void Move(ref Tilemap? from, ref Tilemap? to, string what)
    {
        Log.Debug($"46話テスト：つりば{what}{(from is null ? "失敗" : "")}");
        if (from is null) return;
        (to, from) = (from, null);
    }
}

/// <summary>The top of the tower: nobody fishes there once its master has been met.</summary>
public sealed class InsideArea1424 : InsideFishArea
{
    const int LastMaster = 15111;

    public override void Init()
    {
        base.Init();
        FishAreaDelete();
    }

    public void FishAreaDelete()
    {
        if (UserData.Instance.eventData.IsOver(LastMaster)) m_seaMap = null;
    }
}

/// <summary>The company's hall gets another look at the end of the story.</summary>
public sealed class InsideAreaOffice : InsideFishArea
{
    const int NewOffice = 17704;

    static bool IsNew => UserData.Instance.eventData.IsOver(NewOffice);

    protected override string GroundName => IsNew ? $"{m_id}-second" : base.GroundName;

    protected override void Furnish() => MakeThings().PutAll(except: thing => thing["only"] == (IsNew ? "first" : "second"));
}

/// <summary>Islets in a grey sea, between which one goes by boat.</summary>
public sealed class InsideArea1704 : InsideArea
{
    /// <summary>The last lord waits off the first strand: under its dark name, and once more when the rod has changed.</summary>
    const int LordWaits = 17702, LordWaitsAgain = 17703;

    /// <summary>The share of the way back that the current carries a boat in a step.</summary>
    const float Pull = 0.15f, FastestCurrent = 9;

    /// <summary>The water from which one still sees that strand or the whirl before it.</summary>
    static readonly Rect inSight =
        new(AreaManager.INSIDE_POS + new Vector2(1, -17.5f) * TILE_SIZE, AreaManager.INSIDE_POS + new Vector2(20, -4.5f) * TILE_SIZE);

    Tilemap seaMap = null!, sandMap = null!;

    public override void Init()
    {
        base.Init();
        (seaMap, sandMap) = (MakeMap(Drawing, "water"), MakeMap(Drawing, "sand"));
    }

    public override TileTag GetAreaTag(float x, float y) =>
        m_floorMap.Has(new(x, y)) ? TileTag.BASE
        : sandMap.Has(new(x, y)) ? TileTag.SAND
        : seaMap.Has(new(x, y)) ? TileTag.SEA : TileTag.BLOCK;

    /// <summary>Nobody gets lost before the last fight: the sea brings him back into sight of it.</summary>
    public override Vector2 Current(Vector2 at)
    {
        var events = UserData.Instance.eventData;
        if (!events.IsUnderWay(LordWaits) && !events.IsUnderWay(LordWaitsAgain)) return Vector2.Zero;
        var way = Vector2.Clamp(at, inSight.Min, inSight.Max) - at;
        return way.Length() * Pull <= FastestCurrent ? way * Pull : Vector2.Normalize(way) * FastestCurrent;
    }
}

/// <summary>An island that one visits by boat, or the boat itself.</summary>
public sealed class MysteryIslandArea : InsideArea
{
    Tilemap m_seaMap = null!, customFloor = null!;

    public override void Init()
    {
        base.Init();
        (m_seaMap, customFloor) = (MakeMap(Drawing, "water"), MakeMap(Drawing, "sand"));
    }

    public override TileTag GetAreaTag(float x, float y) =>
        m_floorMap.Has(new(x, y)) || customFloor.Has(new(x, y)) ? TileTag.BASE : m_seaMap.Has(new(x, y)) ? TileTag.SEA : TileTag.BLOCK;
}
