using System.Numerics;
using Engine;
using Game.Save;
using Game.World;
using static Game.World.MyInput;
using EventType = Game.MasterData.EventData.EventType;
using HarvestType = Game.Save.UserHarvestData.HarvestType;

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

    const int AREAID_MINING = 19990, REFRESH_INTERVAL = 60;

    /// <summary>Shops stand so far above their counter.</summary>
    const float ShopY = 230;

    const float FieldSize = 18, PlaceSize = 22, QuestSize = 24, PersonSize = 7;

    /// <summary>Cows, sheep and hens, and the events at whose places they are.</summary>
    static readonly (int Harvest, int Event)[] dairy = [(2001, 82), (2002, 85), (2003, 196)];

    [Wired] public GameObject button;
    [Wired] Image miniMap;
    [Wired] GameObject cursor;
    [Wired] Label areaName;

    /// <summary>All marks are copies of it.</summary>
    [Wired] MapMark mark;

    readonly List<MapMark> marks = [];
    GameManager World = null!;
    int stepCount;

    static GameMasterData Master => GameMasterData.Instance;
    static UserData User => UserData.Instance;

    public void Init(GameManager gameManager) => World = gameManager;

    /// <summary>A place without a name has no plate.</summary>
    public void UpdateAreaName(string name)
    {
        areaName.Text = name;
        areaName.Object.Parent!.Active = name != "";
    }

    public void UpdateIcon()
    {
        Pan();
        int count = 0;
        foreach (var place in Places())
        {
            if (count == marks.Count) marks.Add(mark.Object.Clone(mark.Object.Parent).Get<MapMark>()!);
            marks[count++].Show(place);
        }
        foreach (var left in marks.Skip(count)) left.Active = false;
    }

    protected override void Awake()
    {
        mark.Active = false;
        UpdateAreaName(areaName.Text);
        miniMap.Sprite = Content.Sprite(Chart);
    }

    protected override void Step()
    {
        if (++stepCount % REFRESH_INTERVAL == 0) UpdateIcon();
        else Pan();
        if (state == TouchState.None || isTouchGUI || pos == startPos) return;
        cursor.Angle = GameUtils.GetAngle(pos - startPos) - 90;
    }

    void Pan() => miniMap.Object.Local = -World.player.GetPos() / ICON_SCALE;

    /// <summary>From back to front.</summary>
    IEnumerable<MapPlace> Places() => [.. Fields(), .. Trees(), .. Shops(), .. Trades(), .. People(), .. Quests()];

    IEnumerable<MapPlace> Fields()
    {
        var fields = World.GetEventIDList(EventType.HARVEST).Select(id => (id, Spot(EventType.HARVEST, id)));
        var stables = dairy.Select(animal => (animal.Harvest, Master.eventData.GetEventData(animal.Event) is { } e ? PlaceOf(e) : default));
        return from field in fields.Concat(stables)
               where Master.harvestData.GetHarvestData(field.Item1) is { harvestItem: [_, ..] }
               let first = Master.harvestData.GetHarvestData(field.Item1)!.harvestItem[0]
               select new MapPlace(Master.itemData.GetItemSprite(first.id), field.Item2, FieldSize, Left(field.Item1, HarvestType.HAVEST, GAME_DEF.Instance.HARVEST_RESPAWN_MIN));
    }

    IEnumerable<MapPlace> Trees() =>
    [
        .. from id in World.GetEventIDList(EventType.MONEY_TREE)
           select new MapPlace(Content.Sprite("thing-coin"), Spot(EventType.MONEY_TREE, id), FieldSize, Left(id, HarvestType.MONEY_TREE, GAME_DEF.Instance.HARVEST_RESPAWN_MIN)),
        .. from id in World.GetEventIDList(EventType.DIA_FOUNTAIN)
           select new MapPlace(Content.Sprite("thing-dia"), Spot(EventType.DIA_FOUNTAIN, id), FieldSize, Left(id, HarvestType.DIA_FOUNTAIN, 60)),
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
        select Place(picture, Spot(EventType.SHOP, id) + new Vector2(0, ShopY));

    IEnumerable<MapPlace> Trades()
    {
        foreach (int id in World.GetEventIDList(EventType.SELL)) yield return Place("場所マーク_売却", Spot(EventType.SELL, id));
        foreach (int id in World.GetEventIDList(EventType.TRADE))
        {
            if (Master.tradeShopData.GetTradeShopData(id)?.tradeItem is not [var first, ..]) continue;
            string picture = Master.itemData.GetItemData(first.id)?.category switch
            {
                ItemData.ItemCategory.FOOD or ItemData.ItemCategory.FOOD_STUFF => "場所マーク_料理",
                ItemData.ItemCategory.BOAT => "場所マーク_ボート交換",
                _ => "",
            };
            if (picture != "") yield return Place(picture, Spot(EventType.TRADE, id));
        }
        if (World.GetInsideAreaPos(AREAID_MINING) is var mine && mine != Vector2.Zero) yield return Place("場所マーク_鉱山", mine);
    }

    /// <summary>Who is out of doors.</summary>
    IEnumerable<MapPlace> People() =>
        from id in Master.npcData.GetNpcIDList()
        let npc = World.GetNPC(id)
        where npc is { Active: true }
        let at = npc.GetPos()
        where Master.areaData.GetAreaData(World.m_areaManager.GetOutsideAreaID(at.X, at.Y)) is { type: AreaData.AreaType.OUTSIDE }
        select new MapPlace(Content.Sprite("dot"), at, PersonSize);

    /// <summary>Where the quests that are under way go on.</summary>
    IEnumerable<MapPlace> Quests() =>
        from id in User.questData.GetMapIDList()
        let quest = Master.questData.GetQuestData(id)
        where quest is not null && (quest.eventCategory != EventData.EventCategory.LIMITED || quest.seasonID == Master.seasonalEventData.currentEventID)
        let step = Master.eventData.GetEventData(User.questData.GetInProgressEventID(id))
        where step is not null && step.id != GAME_DEF.EVENT_UPDATE1_ID
        let picture = quest.eventCategory switch
        {
            EventData.EventCategory.MAIN => "全体マップ_メインクエスト_マーク",
            EventData.EventCategory.SUB => "全体マップ_サブクエスト_マーク",
            EventData.EventCategory.LIMITED => "全体マップ_限定クエスト_マーク",
            _ => "",
        }
        where picture != ""
        select new MapPlace(Content.Sprite(picture), PlaceOf(step), QuestSize);

    static MapPlace Place(string picture, Vector2 at) => new(Content.Sprite(picture), at, PlaceSize);

    Vector2 Spot(EventType type, int id) => World.GetTouchEventPos(type, id);

    /// <summary>Of what happens in a house its door.</summary>
    Vector2 PlaceOf(EventParam e) => e.areaID >= 1 ? World.GetInsideAreaPos(e.areaID) : World.GetEventPos(e);

    /// <summary>The part of the time that is left until it can be picked again.</summary>
    static float Left(int id, HarvestType type, long minutes) => Math.Min(1, User.harvestData.GetPickupTime(id, type) / (minutes * 60));
}

/// <summary>Something on the map.</summary>
/// <param name="Size">Its longer edge, in units of the map.</param>
/// <param name="Left">What still has to grow, 0 to 1.</param>
public readonly record struct MapPlace(Sprite? Picture, Vector2 At, float Size, float Left = 0);

/// <summary>A mark on the map. While something grows, a shadow over its picture gets shorter.</summary>
public sealed class MapMark : Component
{
    [Wired] Image icon, shadow;

    public void Show(MapPlace place)
    {
        Active = place.Picture is not null;
        if (place.Picture is not { } picture) return;
        Object.Anchored = place.At / MapUI.ICON_SCALE;
        icon.Sprite = shadow.Sprite = picture;
        icon.Object.Size = shadow.Object.Size = picture.Size * (place.Size / MathF.Max(picture.Size.X, picture.Size.Y));
        shadow.Fill = place.Left;
    }
}
