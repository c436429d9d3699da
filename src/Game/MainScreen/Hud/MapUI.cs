using System.Numerics;
using Engine;
using Game.Popups.ItemsMap;
using Game.World;
using static Game.World.MyInput;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.MainScreen;

/// <summary>
/// The mini-map: the island with the player always in its middle, an arrow for the way he goes, and marks for all that one
/// may look for.
/// </summary>
public sealed class MapUI : Component
{
    /// <summary>World units in a unit of the map.</summary>
    public const float ICON_SCALE = 20;

    /// <summary>The picture that pans under the frame.</summary>
    public const string Chart = "chart/island";

    const int AREAID_MINING = 19990, RefreshInterval = 60;

    /// <summary>Steps to wait before the large map is ordered from the painters.</summary>
    const int Settled = 240;

    /// <summary>How much of the map stays while it would hide where the story goes on.</summary>
    const float Glassy = 0.3f;

    const float FieldSize = 18, PlaceSize = 22, QuestSize = 24, PersonSize = 7;

    /// <summary>In the world, round a place: what is there, and the sign that floats over it.</summary>
    static readonly Rect roundGoal = new(new(-40, -30), new(40, 100));

    [Wired] public GameObject button;
    [Wired] Image miniMap;
    [Wired] GameObject cursor;
    [Wired] Label areaName;
    [Wired] MapMarks marks;
    [Wired] Group look;

    GameManager World = null!;
    Vector2? goal;
    int stepCount;

    static GameMasterData Master => GameMasterData.Instance;

    public void Init(GameManager gameManager) => World = gameManager;

    /// <summary>Shows the place's name; a place without one has no plate.</summary>
    public void UpdateAreaName(string name)
    {
        areaName.Text = name;
        areaName.Object.Parent!.Active = name != "";
    }

    public void UpdateIcon()
    {
        Pan();
        List<MapPlace> places = [.. Places()];
        marks.Show(places, ICON_SCALE);
        goal = places.FindLast(place => place.Quest is { eventCategory: EventData.EventCategory.MAIN }) is { Quest: not null } main ? main.At : null;
    }

    /// <summary>
    /// Keeps the map's picture painted while it is hidden. In a long scene it would make room for others, and take a second to come back.
    /// </summary>
    public void KeepPicture() => miniMap.Sprite?.Prepare();

    protected override void Awake()
    {
        UpdateAreaName(areaName.Text);
        miniMap.Sprite = Content.Sprite(Chart);
    }

    protected override void Step()
    {
        if (++stepCount % RefreshInterval == 0) UpdateIcon();
        else Pan();
        look.Alpha = Scenery.Toward(HidesGoal() ? Glassy : 1, look.Alpha);
        if (stepCount == Settled) MapPop.Prepare();
        if (state == TouchState.None || isTouchGUI || pos == startPos) return;
        cursor.Angle = GameUtils.GetAngle(pos - startPos) - 90;
    }

    bool HidesGoal() =>
        goal is { } at && World.IsOutSide && Object.Bounds.Overlaps(new(Camera.Main.ToCanvas(at + roundGoal.Min), Camera.Main.ToCanvas(at + roundGoal.Max)));

    void Pan() => miniMap.Object.Local = -World.player.GetPos() / ICON_SCALE;

    /// <summary>All marks, from back to front.</summary>
    IEnumerable<MapPlace> Places() =>
    [
        .. MapPlaces.Fields(World, FieldSize), .. MapPlaces.Dairy(World, FieldSize), .. MapPlaces.Trees(World, FieldSize),
        .. Shops(), .. Trades(), .. People(), .. MapPlaces.Quests(World, QuestSize),
    ];

    IEnumerable<MapPlace> Shops() =>
        from id in World.GetEventIDList(EventType.SHOP)
        let picture = Master.shopData.GetShopData(id)?.category switch
        {
            ShopData.ShopCategory.TURI => "場所マーク_つりショップ",
            ShopData.ShopCategory.FANCY => "場所マーク_アクセショップ",
            ShopData.ShopCategory.HOUSE => "場所マーク_家具屋",
            _ => "",
        }
        where picture != ""
        select Place(picture, Spot(EventType.SHOP, id) + MapPlaces.ShopRoof);

    IEnumerable<MapPlace> Trades()
    {
        foreach (int id in World.GetEventIDList(EventType.SELL)) yield return Place("場所マーク_売却", Spot(EventType.SELL, id));
        foreach (int id in World.GetEventIDList(EventType.TRADE))
        {
            if (Master.tradeShopData.GetTradeShopData(id)?.tradeItem is not [var first, ..]) continue;
            string picture = Master.itemData.GetItemData(first.id)?.category switch
            {
                ItemData.ItemCategory.FOOD or ItemData.ItemCategory.EAT or ItemData.ItemCategory.FOOD_STUFF => "場所マーク_料理",
                ItemData.ItemCategory.BOAT => "場所マーク_ボート交換",
                _ => "",
            };
            if (picture != "") yield return Place(picture, Spot(EventType.TRADE, id));
        }
        if (World.GetInsideAreaPos(AREAID_MINING) is var mine && mine != Vector2.Zero) yield return Place("場所マーク_鉱山", mine);
    }

    /// <summary>The marks of the islanders who are out of doors.</summary>
    IEnumerable<MapPlace> People() =>
        from id in Master.npcData.GetNpcIDList()
        let npc = World.GetNPC(id)
        where npc is { Active: true }
        let at = npc.GetPos()
        where Master.areaData.GetAreaData(World.m_areaManager.GetOutsideAreaID(at.X, at.Y)) is { type: AreaData.AreaType.OUTSIDE }
        select new MapPlace(Content.Sprite("dot"), at, PersonSize);

    static MapPlace Place(string picture, Vector2 at) => new(Content.Sprite(picture), at, PlaceSize);

    Vector2 Spot(EventType type, int id) => World.GetTouchEventPos(type, id);
}
