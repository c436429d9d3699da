using System.Numerics;
using Engine;
using Game.Save;
using static Game.Save.UserEventData;

namespace Game.World;

/// <summary>All places of the world. One is current; outdoors the player is also in one of the map's sub-areas.</summary>
public sealed class AreaManager : Component
{
    public const int PLAYER_HOUSE = 1001, FRIEND_ISLAND = 1002, FRIEND_HOUSE = 1003, INSIDE_ID = 1001, MYSTERY_OUTSIDE = 10000, MYSTERY_ISLAND = 10001;

    const int Outside = OutsideArea.OUTSIDE_AREA_ID, NoArea = 1, CharterBoat = 100001, MineDoor = 19991, DeeperFloors = 19201;

    /// <summary>The event from which on the house is the player's.</summary>
    const int MovedIn = 10008;

    /// <summary>The event after which people come out from under the eaves.</summary>
    const int ThunderEnds = 11904;

    /// <summary>Where every room, islet and cave floor is laid out.</summary>
    public static readonly Vector2 INSIDE_POS = new(0, -20000);

    /// <summary>A place far off the map, where scripts park figures that must not be seen.</summary>
    public static readonly Vector2 ANOTHER_POS = new(0, 30000);

    /// <summary>Rooms in which one can fish.</summary>
    public static readonly IReadOnlyList<int> INSIDE_FISHING_IDS =
        [10001, 1104, 1117, 1410, 1420, 1421, 1422, 1423, 1424, 1475, 1476, 1477, 1478, 1481, 1482, 1483, 1613, 1704];

    /// <summary>First and last room of each building that is entered through the first.</summary>
    static readonly (int Entrance, int Last)[] _insideAreaList =
    [
        (1104, 1117), (1410, 1416), (1417, 1419), (1420, 1424), (1425, 1432), (1433, 1441), (1442, 1454), (1455, 1468),
        (1469, 1472), (1473, 1479), (1480, 1483), (1501, 1504), (1601, 1605),
    ];

    /// <summary>The old laboratory's rooms do not follow each other.</summary>
    const int Laboratory = 1608, LaboratoryCellar = 1611;

    readonly Dictionary<int, AreaBase> m_areaList = [];
    GameManager m_gameManager = null!;
    OutsideArea m_outsideArea = null!;
    CaveManager m_caveManager = null!;
    string m_nowAreaBGM = "bgm04_sea_240113";
    int m_nowArea = Outside, m_oldArea = Outside;

    public GameManager gameManager => m_gameManager;

    /// <summary>The area as it was passed to <see cref="ChangeArea"/>.</summary>
    public int nowAreaID => m_nowArea;

    public int oldAreaID => m_oldArea;
    public bool IsOutSide => m_nowArea == Outside;
    public bool IsPlayerHouse => m_nowArea == PLAYER_HOUSE;
    public bool IsMining => CaveManager.IsMining(m_nowArea);
    public bool IsFriendHouse => m_nowArea is FRIEND_ISLAND or FRIEND_HOUSE;

    PlayerHouse m_playerHouse => (PlayerHouse)m_areaList[PLAYER_HOUSE];
    FriendIsland m_friendIsland => (FriendIsland)m_areaList[FRIEND_ISLAND];
    FriendHouse m_friendHouse => (FriendHouse)m_areaList[FRIEND_HOUSE];

    /// <summary>Makes every area with its touch points, before anybody looks for them.</summary>
    protected override void Awake()
    {
        MapLayer.Use();
        m_outsideArea = new GameObject("Outside", Object).Add<OutsideArea>();
        m_areaList[Outside] = m_outsideArea;
        var floors = new List<CaveArea>();
        foreach (int id in Maps.RoomIDs)
        {
            var room = RoomClasses.Make(id, new GameObject($"Room {id}", Object));
            RoomPoints.Put(room);
            if (room is CaveArea floor) floors.Add(floor);
            else m_areaList[id] = room;
        }
        m_caveManager = new(floors);
    }

    public void Init(GameManager gameManager)
    {
        m_gameManager = gameManager;
        (m_nowArea, m_oldArea) = (Outside, Outside);
        m_outsideArea.Init(this);
        foreach (var room in Object.All<InsideArea>()) room.Init();
    }

    /// <summary>Keeps scenery from hiding a figure. Answers a target that follows the figure, for the camera.</summary>
    public GameObject Watch(GameObject who)
    {
        Scenery.Watched = who;
        var target = new GameObject("CameraTarget", Object) { World = who.World }.Add<CameraTarget>();
        (target.Watched, target.Areas) = (who, this);
        return target.Object;
    }

    public AreaBase? GetNowArea() => IsMining ? m_caveManager.nowArea : m_areaList.GetValueOrDefault(m_nowArea);

    public AreaBase? GetArea(int areaID) =>
        CaveManager.IsMining(areaID) ? m_caveManager.GetArea(areaID) : m_areaList.GetValueOrDefault(areaID < INSIDE_ID ? Outside : areaID);

    /// <summary>The current area; outdoors the sub-area in which the player is, in the mine the floor.</summary>
    public int GetNowAreaID() =>
        IsMining && m_caveManager.nowArea is { } floor ? floor.m_id
        : !m_areaList.ContainsKey(m_nowArea) ? NoArea
        : IsOutSide ? m_outsideArea.nowAreaID : m_nowArea;

    public int GetOutsideAreaID(float x, float y) => m_outsideArea.GetAreaID(x, y);

    /// <summary>Makes an area the current one. The outdoor map stays active; every other area hides when it is left.</summary>
    public void ChangeArea(int id)
    {
        if (id == 0 || GetNowArea() is not { } old) return;
        if (!CaveManager.IsMining(id) && !m_areaList.ContainsKey(id))
        {
            Log.Warn($"there is no area {id}");
            return;
        }
        m_oldArea = old.m_id;
        if (m_oldArea == PLAYER_HOUSE) Achievements.StayHouseEnd();
        if (m_oldArea != Outside) old.Active = false;
        Content.LetGo();

        m_nowArea = id;
        if (CaveManager.IsMining(id)) GoDeeper();
        else m_areaList[id].Active = true;
        if (id == PLAYER_HOUSE)
        {
            Achievements.AddAchieveCount(AchieveType.ENTER_HOUSE, 1);
            Achievements.StayHouseStart();
        }
        m_gameManager.mainScene.SetMapActive(IsOutSide, false);
        ChangeAreaEffect(0.01f);
    }

    /// <summary>Sets the name, music and weather of the area in which the player is.</summary>
    /// <param name="fade">Seconds for the weather.</param>
    public void ChangeAreaEffect(float fade)
    {
        m_gameManager.mainScene.UpdateAreaName(GetAreaName());
        if (!m_gameManager.IsEvent) PlayAreaBGM(2);
        int id = GetNowAreaID();
        UserData.Instance.systemData.AddVisitedAreaID(id);
        if (Areas.GetAreaData(id) is not { } area) return;
        m_gameManager.directionManager.ChangeWeather(WeatherOver(area), fade, false);
        if (IsOutSide) m_gameManager.directionManager.StartAreaNameAnime(area.name);
    }

    /// <summary>An area's own weather. The thunder over the coast of shelters ends in the story, and for good.</summary>
    static AreaData.WeatherType WeatherOver(AreaParam area) =>
        area.weatherType is AreaData.WeatherType.THUNDER && UserData.Instance.eventData.IsOver(ThunderEnds) ? AreaData.WeatherType.NONE : area.weatherType;

    /// <summary>Plays the area's music; one without music of its own keeps what played before.</summary>
    public void PlayAreaBGM(float fadeSec)
    {
        int id = GetNowAreaID();
        if (Areas.GetAreaData(id) is { bgmName: not "" } area) m_nowAreaBGM = area.bgmName;
        var events = UserData.Instance.eventData;
        bool isLastStand = id == 46 && events.GetEventState(17203) >= EventState.START && !events.IsOver(17207);
        bool isWaterfall = id == 39 && events.IsUnderWay(13290);
        if (isLastStand || isWaterfall) m_nowAreaBGM = GAME_DEF.BGM_27_MAIN;
        m_gameManager.mainScene.PlayBgm(m_nowAreaBGM, fadeSec, goesOn: true);
    }

    public string GetAreaName() => IsMining ? $"B{m_caveManager.floorNum}F" : NameOf(GetNowAreaID());

    /// <summary>An area's name. The player's house is called after him, once he has it.</summary>
    public static string NameOf(int areaID)
    {
        if (areaID != PLAYER_HOUSE) return Areas.GetAreaData(areaID)?.name ?? "";
        var user = UserData.Instance;
        return user.eventData.IsOver(MovedIn) ? Label.Plain(user.systemData.GetPlayerName()) + GAME_DEF.JUMP_OBJ_NAME[0] : GAME_DEF.JUMP_OBJ_NAME[1];
    }

    /// <summary>Where an area lies on the island: the door through which it is entered.</summary>
    public Vector2 GetInsideAreaPos(int areaID)
    {
        if (areaID < INSIDE_ID) return Vector2.Zero;
        int door = areaID == MYSTERY_OUTSIDE ? CharterBoat : areaID > CaveManager.CAVE_ID ? MineDoor : EntranceOf(areaID) * 10 + 1;
        return m_gameManager.m_eventManager.touchEventManager.GetWarpEvent(door)?.GetPos() ?? Vector2.Zero;
    }

    public void AddNPC(int areaID, IPlaced npc) => GetArea(areaID)?.AddNpc(npc);

    public void ChangeFishAreaJudge(bool flag) => m_areaList.GetValueOrDefault(m_nowArea)?.ChangeFishAreaJudge(flag);

    public void _update() => m_areaList.GetValueOrDefault(m_nowArea)?._update();

    public int GetTileSize() => GetNowArea()?.GetTileSize() ?? 16;

    public TileTag GetAreaTileTag(float x, float y) => GetNowArea()?.GetAreaTag(x, y) ?? TileTag.SEA;

    public Vector2 GetAreaTilePos(float x, float y) => GetNowArea()?.GetAreaPos(x, y) ?? default;

    public bool GetInsideFishingFlag(int id) => INSIDE_FISHING_IDS.Contains(id) || IsMysteryIsland();

    public bool IsMysteryIsland() => GameMasterData.Instance.MysteryIslandData.Records.Values.Any(island => island.areaID == m_nowArea);

    public void PlayerHouseReset() => m_playerHouse.ResetHousingItem();

    /// <summary>Shows the home of the friend whose profile is current.</summary>
    public void FriendHouseReset()
    {
        if (UserData.Instance.profileData.GetUserProfile() is not { } friend) return;
        m_friendIsland.ResetHouseExterior(friend.HouseExterior);
        m_friendHouse.ResetHousingItem(friend);
    }

    public void MoveableBridgeSetActive(bool isActive) => m_outsideArea.MoveableBridgeSetActive(isActive);

    public void SetExterior() => m_outsideArea.SetExterior();
    public HouseExterior GetHouseExterior() => m_outsideArea.houseExterior;

    public void StarTeacupAnim(bool isEvent) => m_outsideArea.TeaCupAnim(isEvent);
    public void StartVikingAnim(bool isEvent) => m_outsideArea.VikingAnim(isEvent);
    public void SeatVikingGuest(Sprite? picture, bool isBeside) => m_outsideArea.SeatVikingGuest(picture, isBeside);
    public void StartVikingRound() => m_outsideArea.StartVikingRound();
    public void SetVikingVisual(bool isEvent, bool isDouble) => m_outsideArea.SetVikingVisual(isEvent, isDouble);
    public void SetJetVisual(bool isEvent) => m_outsideArea.SetJetVisual(isEvent);

    public void StartMining(int floorNum) => m_caveManager.StartMining(floorNum);
    public int GetCaveFloorNum() => m_caveManager.floorNum;
    public void AddCaveResultItem(int itemID, int count) => m_caveManager.AddResultItem(itemID, count);
    public IReadOnlyDictionary<int, int> GetCaveResultItem() => m_caveManager.getItemList;

    static AreaData Areas => GameMasterData.Instance.areaData;
    static UserAchieveData Achievements => UserData.Instance.achieveData;

    static int EntranceOf(int areaID) =>
        areaID == LaboratoryCellar ? Laboratory
        : Array.Find(_insideAreaList, building => areaID >= building.Entrance && areaID <= building.Last) is { Entrance: > 0 } found ? found.Entrance : areaID;

    /// <summary>Each change into the mine leads one floor down; the deepest one counts for a challenge.</summary>
    void GoDeeper()
    {
        m_caveManager.NextArea();
        var events = UserData.Instance.eventData;
        int deepest = UserData.Instance.mainData.GetMiningMaxFloor() - 1;
        if (events.GetCount(DeeperFloors) < deepest) events.SetCount(DeeperFloors, deepest);
    }
}
