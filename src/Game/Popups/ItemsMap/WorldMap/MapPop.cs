using System.Globalization;
using System.Numerics;
using Engine;
using Game.MainScreen;
using Game.Save;
using Game.Ui;
using Game.World;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.Popups.ItemsMap;

/// <summary>The map of the world: a chart on a wall, with the names of all places that the player knows and pins to jump to.</summary>
public sealed class MapPop : PopBase
{
    public const int BtnLayer = 2, BtnPin = 3, BtnNearer = 4, BtnFarther = 5, BtnGoal = 6;

    /// <summary>World units in a unit of the map.</summary>
    public const float MAP_SCALE = 10.5f;

    public const string Chart = "chart/wall";

    const int ChartPieces = 20;
    const float MarkSize = 36, QuestSize = 48, Coarse = 0.25f;

    /// <summary>How far the middle of the pointer to the goal stays from the map's edges and the zoom panel, and its arrow from there.</summary>
    const float GoalInset = 68, GoalArrow = 47, GoalSize = 46;

    /// <summary>To the right of here and below, the panel with the zoom slider lies over the map.</summary>
    static readonly Vector2 panelCorner = new(244, -123);

    /// <summary>Half the height of a quest's mark together with the word above it, in units of the map.</summary>
    const float HalfMark = 38;

    /// <summary>A pin's height on the screen.</summary>
    const float PinHeight = 54;

    /// <summary>Known names never look smaller than this share of their size, however far the map is zoomed out.</summary>
    const float LeastNameScale = 0.78f;

    /// <summary>Where a name may stand, in lines above its place; unknown ones try only the first.</summary>
    static readonly float[] shifts = [0, -0.6f, 0.6f, -1.2f, 1.2f, -1.8f, 1.8f, -2.4f, 2.4f, -3, 3];
    const int UnknownShifts = 7;

    /// <summary>The item whose picture stands for counters at which things are traded.</summary>
    const int TradeItem = 402;

    [Wired] MultiDraggable md;
    [Wired] ZoomSlider slider;
    [Wired] GameObject mapMoveArea, chart, mainTarget, playerBase;
    [Wired] MapMarks layerMarks, questMarks, labelledMarks;
    [Wired] MapPin pinBase;
    [Wired] Label nameBase, buttonText, placeText;
    [Wired] Image showImage, playerImage, goalPicture, goalArrow;
    [Wired] GameObject goalButton;

    readonly Dictionary<int, (Label Label, Vector2 At)> areaNames = [];
    readonly List<GameObject> pins = [];
    List<JumpTarget> targets = [];
    List<MapPlace> quests = [];
    GameManager world = null!;

    /// <summary>Which layer shows; stays between openings.</summary>
    int displayNum;

    /// <summary>The map's scale for which the names are placed.</summary>
    float namesScale;

    /// <summary>The pin that was touched last.</summary>
    public JumpTarget Chosen => targets[onButtonNo];

    /// <summary>Where the main quest goes on, or the season's while there is none.</summary>
    MapPlace? Goal => quests.Exists(quest => quest.Label is not null) ? quests.Last(quest => quest.Label is not null) : null;

    static GameMasterData Master => GameMasterData.Instance;

    static IEnumerable<Sprite?> Pieces => Enumerable.Range(0, ChartPieces).Select(i => Content.Sprite($"{Chart}/{i}"));

    /// <summary>Starts to paint the chart before the map is opened, since that takes a moment.</summary>
    public static void Prepare()
    {
        foreach (var piece in Pieces) piece?.Prepare(Coarse);
    }

    /// <summary>Name of a picture of the chart around a place of the world.</summary>
    public static string ViewOf(Vector2 at) => FormattableString.Invariant($"{Chart}/{at.X:0},{at.Y:0}");

    public void Open(GameManager gameManager)
    {
        world = gameManager;
        Open();
        ShowNames();
        ShowPins();
        ShowLayer();
        quests = [.. MapPlaces.Quests(world, QuestSize)];
        var looks = UserData.Instance.systemData;
        playerImage.Sprite = looks.GetBodySkinFrontSprite();
        playerBase.Anchored = PlayerPlace() / MAP_SCALE;
        placeText.Text = world.m_areaManager.GetAreaName();
        md.setScale((md.SCALE_MIN + md.SCALE_MAX) / 2);
        md.setPosition(playerBase.Anchored);
    }

    public void SetChangeImage()
    {
        displayNum = (displayNum + 1) % GAME_DEF.MAP_DISPLAY_TEXT.Length;
        ShowLayer();
    }

    public void Zoom(float notches) => md.Zoom(notches);

    /// <summary>Brings the place at which the story goes on into the middle.</summary>
    public void ShowGoal()
    {
        if (Goal is { } goal) md.GoTo(MarkOf(goal));
    }

    protected override void Init()
    {
        expositionY = 0;
        SetButtons(BtnGoal, BtnFarther, BtnNearer, BtnClose, BtnLayer);
        slider.Init(md);
        pinBase.Active = nameBase.Active = false;
        if (Content.Sprite(Chart) is { } whole) (mapMoveArea.Size, mapMoveArea.Pivot, chart.Parent!.Anchor) = (whole.Size, whole.Pivot, whole.Pivot);
        foreach (var piece in Pieces) new GameObject("", chart).Add<Image>().Sprite = piece;
        foreach (var area in Maps.Island.Groups("areas"))
        {
            var name = nameBase.Object.Clone(nameBase.Object.Parent).Get<Label>()!;
            areaNames[int.Parse(area.Name, CultureInfo.InvariantCulture)] = (name, area.Point("label") / MAP_SCALE);
        }
    }

    /// <summary>Keeps the pins the same size on the screen at every zoom.</summary>
    protected override void LateStep()
    {
        foreach (var pin in pins) pin.Scale = new(1 / md.lastScale);

        // Side quests leave the names of places in sight; the mark of the main quest must never be hidden by one.
        questMarks.Show(quests.Where(quest => quest.Label is null).Select(ClearOfPins), MAP_SCALE);
        labelledMarks.Show(quests.Where(quest => quest.Label is not null).Select(ClearOfPins), MAP_SCALE);
        if (namesScale != md.lastScale) PlaceNames();
        PointToGoal();
    }

    void PointToGoal()
    {
        var way = Goal is { } goal ? mapMoveArea.Local + MarkOf(goal) * md.lastScale : default;
        var room = md.Object.Size / 2;
        bool isCovered = way.X > panelCorner.X && way.Y < panelCorner.Y;
        bool isInSight = !isCovered && Math.Abs(way.X) < room.X && Math.Abs(way.Y) < room.Y;
        goalButton.Active = goalArrow.Active = !isInSight;
        if (isInSight) return;
        if (Goal?.Picture is { } picture) (goalPicture.Sprite, goalPicture.Object.Size) = (picture, picture.Size * (GoalSize / picture.Size.Y));
        var at = Vector2.Clamp(way, new Vector2(GoalInset) - room, room - new Vector2(GoalInset));
        if (at.X > panelCorner.X - GoalInset && at.Y < panelCorner.Y + GoalInset) at.X = panelCorner.X - GoalInset;
        var ahead = Vector2.Normalize(way - at);
        goalButton.Anchored = at;
        goalArrow.Object.Anchored = at + ahead * GoalArrow;
        goalArrow.Object.Angle = GameUtils.GetAngle(ahead);
    }

    /// <summary>Places the names clear of pins, main quest and each other. Where room is short, unknown and far ones are left out first.</summary>
    void PlaceNames()
    {
        namesScale = md.lastScale;
        float large = Math.Max(1, LeastNameScale / namesScale), line = nameBase.FontSize * large;
        var (left, right) = (-mapMoveArea.Pivot.X * mapMoveArea.Size.X + line, (1 - mapMoveArea.Pivot.X) * mapMoveArea.Size.X - line);
        var pin = new Vector2(0.35f, 0.5f) * PinHeight / namesScale;
        var taken = targets.ConvertAll(target => target.Picture == JumpTargets.StonePicture
            ? (At: target.MarkAt / MAP_SCALE, Half: new Vector2(pin.X * 0.8f))
            : (At: target.MarkAt / MAP_SCALE + pin with { X = 0 }, Half: pin));
        taken.AddRange(
            from quest in quests
            where quest.Label is not null
            select (MarkOf(quest), new Vector2(quest.Label!.Size.X / 2, HalfMark)));
        var nearestFirst = areaNames.OrderBy(area => Vector2.Distance(area.Value.At, playerBase.Anchored));
        foreach (var (id, (name, home)) in nearestFirst.OrderByDescending(area => JumpTargets.IsNamed(area.Key)))
        {
            float scale = JumpTargets.IsNamed(id) ? large : 1;
            var half = new Vector2(name.Preferred.X, name.FontSize) * scale / 2;
            var inside = home with { X = Math.Clamp(home.X, left + half.X, right - half.X) };
            var free = shifts.Take(JumpTargets.IsNamed(id) ? shifts.Length : UnknownShifts).Select(lines => inside + new Vector2(0, lines * line))
                .Where(at => !taken.Exists(other => Math.Abs(other.At.X - at.X) < other.Half.X + half.X && Math.Abs(other.At.Y - at.Y) < other.Half.Y + half.Y))
                .ToList();
            name.Active = free.Count > 0;
            if (!name.Active) continue;
            (name.Object.Anchored, name.Object.Scale) = (free[0], new(scale));
            taken.Add((free[0], half));
        }
    }

    /// <summary>The middle of a quest's mark, which stands above its place.</summary>
    Vector2 MarkOf(MapPlace quest) => ClearOfPins(quest).At / MAP_SCALE + new Vector2(0, HalfMark);

    /// <summary>Moves a quest's mark that a pin would hide to the top of that pin.</summary>
    MapPlace ClearOfPins(MapPlace quest)
    {
        float height = PinHeight / md.lastScale * MAP_SCALE;
        var middle = quest.At + new Vector2(0, QuestSize / 2 * MAP_SCALE);
        var pin = targets.Find(target => target.Picture != JumpTargets.StonePicture
            && Vector2.Distance(target.MarkAt + new Vector2(0, height / 2), middle) < height / 2);
        return pin is null ? quest : quest with { At = pin.MarkAt + new Vector2(0, height) };
    }

    void ShowNames()
    {
        namesScale = 0;
        foreach (var (id, (name, _)) in areaNames)
        {
            bool isKnown = JumpTargets.IsNamed(id);
            name.Text = isKnown ? $"<size=75%>{id:00}.</size>{Master.areaData.GetAreaData(id)?.name}" : "？？？";
            name.Color = Color.Parse(isKnown ? "#0F204A" : "#5A6788");
        }
    }

    void ShowPins()
    {
        foreach (var pin in pins) pin.Destroy();
        pins.Clear();
        targets = [.. new JumpTargets(world).Open()];
        foreach (var (i, target) in targets.Index())
        {
            pins.Add(pinBase.Object.Clone(mainTarget));
            pins[^1].Get<MapPin>()!.Init(target, () => PressRow(BtnPin, i));
        }
    }

    void ShowLayer()
    {
        (showImage.Sprite, var places) = displayNum switch
        {
            // A tree that is not ripe is drawn dark altogether, not in part.
            0 => (Content.Sprite("全体マップ_表示切り替え_コインダイヤ"), Seen(MapPlaces.Trees(world, MarkSize)).Select(tree => tree with { Left = MathF.Ceiling(tree.Left) })),
            1 => (Content.Sprite("全体マップ_表示切り替え_畑"), Seen(MapPlaces.Fields(world, MarkSize)).Concat(MapPlaces.Dairy(world, MarkSize))),
            _ => (Master.itemData.GetItemSprite(TradeItem), Seen(Trades())),
        };
        buttonText.Text = GAME_DEF.MAP_DISPLAY_TEXT[displayNum];
        layerMarks.Show(places, MAP_SCALE);
    }

    IEnumerable<MapPlace> Seen(IEnumerable<MapPlace> places) => places.Where(place => JumpTargets.IsVisited(world.GetOutsideAreaID(place.At)));

    /// <summary>Marks each trading counter with the first thing that it offers.</summary>
    IEnumerable<MapPlace> Trades() =>
        from id in world.GetEventIDList(EventType.TRADE)
        let picture = Master.tradeShopData.GetTradeShopData(id) is { tradeItem: [var first, ..] } ? Master.itemData.GetItemSprite(first.id) : null
        select new MapPlace(picture, world.GetTouchEventPos(EventType.TRADE, id), MarkSize);

    /// <summary>The player's place on the map: in a room its door, on a trip where he set out.</summary>
    Vector2 PlayerPlace()
    {
        var (area, at) = world.IsFriendHome ? (world.GetLastPlayerArea(), world.GetLastPlayerPos()) : (world.nowAreaID, world.player.GetPos());
        if (area == OutsideArea.OUTSIDE_AREA_ID) return at;
        return world.GetInsideAreaPos(area) is var door && door != Vector2.Zero ? door : world.GetInsideAreaPos(AreaManager.MYSTERY_OUTSIDE);
    }
}
