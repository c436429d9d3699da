using System.Globalization;
using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>The outdoor island map. It knows in which of its numbered sub-areas the player is.</summary>
public sealed class OutsideArea : AreaBase
{
    public const int OUTSIDE_AREA_ID = -1, TILE_SIZE = 64;

    /// <summary>あまやどり海岸: how long one waits out the rain there is counted.</summary>
    const int Pikagoro = 20;

    /// <summary>ながゆの湯, a bath under the open sky.</summary>
    const int Spring = 71;

    /// <summary>So far beyond a drawing one sees water.</summary>
    public const float SeaAround = 1200;

    readonly MapDrawing island = Maps.Island;
    Tilemap m_baseMap = null!, m_sandMap = null!, m_otherMap = null!, m_ladderMap = null!, m_bridgeMap = null!, m_areaMap = null!;
    MoveableBridgeManager m_moveableBridgeManager = null!;
    HouseExterior m_houseExterior = null!;
    GameObject m_npcLayer = null!, m_spring = null!;
    AreaManager? m_areaManager;
    int m_nowAreaID = -1;
    DateTime _stayTime;

    public HouseExterior houseExterior => m_houseExterior;

    public int nowAreaID
    {
        get
        {
            UpdateAreaID();
            return m_nowAreaID;
        }
    }

    /// <summary>Column and row of the cell at a place, from the world's middle.</summary>
    public static (int X, int Y) CellOf(Vector2 at) => ((int)MathF.Floor(at.X / TILE_SIZE), (int)MathF.Floor(at.Y / TILE_SIZE));

    protected override void Awake()
    {
        m_id = OUTSIDE_AREA_ID;
        (m_baseMap, m_sandMap, m_otherMap) = (MakeMap(island, "land"), MakeMap(island, "sand"), MakeMap(island, "other"));
        (m_ladderMap, m_bridgeMap, m_areaMap) = (MakeMap(island, "ladder"), MakeMap(island, "bridge"), MakeMap(island, "areas"));

        var look = new GameObject("Look", Object) { Local = new(0, -MapLayer.SOLES) };
        var sea = island.View.Grow(SeaAround);
        look.Add<Ground>().Init(Maps.IslandName, sea);
        look.Add<Ripples>().IsOpen = at => sea.Contains(at) && GetAreaTag(at.X, at.Y) == TileTag.SEA;
        _ = new IslandThings(Object, look.Add<Scenery>());
        m_spring = MakeSpring(look);
        m_houseExterior = look.All<HouseExterior>()[0];
        m_moveableBridgeManager = new GameObject("Bridge", Object).Add<MoveableBridgeManager>();
        m_moveableBridgeManager.Build(island);
        m_npcLayer = new GameObject("Npcs", Object);
    }

    /// <summary>Watches who stands in a bath, while the player is near enough to see it.</summary>
    GameObject MakeSpring(GameObject look)
    {
        const int fine = 8;                 // parts of a cell, because the banks are round
        CellGrid[] baths = [.. island.Shapes("paving").Where(shape => shape["look"] == "bath").Select(shape => new CellGrid([shape], TILE_SIZE / fine))];
        var spring = new GameObject("Spring", look) { Active = false };
        var wading = spring.Add<Wading>();
        wading.Surface = "waded-in-the-spring";
        wading.IsWater = at => Array.Exists(baths, bath => bath.Has((int)MathF.Floor(at.X * fine / TILE_SIZE), (int)MathF.Floor(at.Y * fine / TILE_SIZE)));
        return spring;
    }

    public void Init(AreaManager areaManager)
    {
        m_areaManager = areaManager;
        m_moveableBridgeManager.Init();
        foreach (var ride in Object.All<Ride>()) ride.Open();
        SetExterior();
    }

    public override void AddNpc(IPlaced npc) => npc.Object.SetParent(m_npcLayer, keepWorld: true);

    public override int GetTileSize() => TILE_SIZE;

    public override TileTag GetAreaTag(float x, float y)
    {
        var at = new Vector2(x, y);
        if (m_bridgeMap.Has(at)) return m_moveableBridgeManager.GetTile();
        if (m_baseMap.Has(at) || m_otherMap.Has(at)) return TileTag.BASE;
        return m_ladderMap.Has(at) || m_sandMap.Has(at) ? TileTag.SAND : TileTag.SEA;
    }

    public override Vector2 GetAreaPos(float x, float y) => m_baseMap.Centre(new(x, y));

    /// <summary>The sub-area at a place, 0 where there is none.</summary>
    public int GetAreaID(float x, float y) => int.TryParse(m_areaMap.Name(new(x, y)), NumberStyles.None, CultureInfo.InvariantCulture, out int id) ? id : 0;

    public override void _update() => UpdateAreaID();

    /// <summary>Follows the player. Between two sub-areas the last one stays.</summary>
    public void UpdateAreaID()
    {
        if (m_areaManager is not { IsOutSide: true }) return;
        var player = m_areaManager.gameManager.player.GetPos();
        int id = GetAreaID(player.X, player.Y);
        if (id == 0 || id == m_nowAreaID) return;
        int old = m_nowAreaID;
        m_nowAreaID = id;
        m_spring.Active = id == Spring;
        m_areaManager.ChangeAreaEffect(2);
        if (id == Pikagoro) _stayTime = ServerClock.Now;
        if (old == Pikagoro) CountStay((int)(ServerClock.Now - _stayTime).TotalMinutes);
    }

    public void MoveableBridgeSetActive(bool isActive) => m_moveableBridgeManager.SetActive(isActive);

    public void TeaCupAnim(bool isEvent)
    {
        if (isEvent) Ride<TeaCupAnim>().StartUmiAnim();
        else Ride<TeaCupAnim>().StartDefaultAnim();
    }

    public void VikingAnim(bool isEvent)
    {
        if (isEvent) Ride<VikingAnim>().StartErrorAnim();
        else Ride<VikingAnim>().StartDefaultAnim();
    }

    public void SeatVikingGuest(Sprite? picture, bool isBeside) => Ride<VikingAnim>().SeatGuest(picture, isBeside);
    public void StartVikingRound() => Ride<VikingAnim>().StartVikingJump();
    public void SetVikingVisual(bool isEvent, bool isDouble) => Ride<VikingAnim>().SetVisual(isEvent, isDouble);
    public void SetJetVisual(bool isEvent) => Ride<JetCoasterAnim>().SetVisual(isEvent);

    T Ride<T>() where T : Ride => Object.All<T>()[0];

    public void SetExterior() => m_houseExterior.SetHouseExterior();

    static void CountStay(int minutes)
    {
        Log.Debug($"ぴかごろに{minutes}分滞在");
        UserData.Instance.achieveData.UpdateAchieveMaxCount(AchieveType.AfkPikagoro, minutes, true);
    }
}
