using System.Globalization;
using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.World;

/// <summary>Puts up all that the island's drawing names: what stands there, what blocks the way, what one can use.</summary>
sealed class IslandThings
{
    const float Cell = OutsideArea.TILE_SIZE;
    const string Castle = "castle";

    /// <summary>Width of a capsule machine's picture with its margin, so that machines stand side by side, one on each cell.</summary>
    const float MachineWidth = 88;

    readonly Scenery scenery;
    readonly GameObject solids, points;

    /// <param name="area">The outdoor map.</param>
    public IslandThings(GameObject area, Scenery scenery)
    {
        this.scenery = scenery;
        (solids, points) = (new("Solids", area), new("Points", area));
        foreach (var thing in Maps.Island.Things("things")) Put(thing);
        new StoryPoints(points, OutsideArea.OUTSIDE_AREA_ID).PutIsland();
        PutGround();
    }

    void Put(MapThing thing)
    {
        int id = thing.Int("id");
        switch (thing.Kind)
        {
            case "prop": PutProp(thing); break;
            case "tree": Stand(thing, thing["picture"]!); Round(thing, 19); break;
            case "whirlpool": PutWhirlpool(thing); break;
            case "lamp": Stand(thing, "street-lamp"); Round(thing, 12); break;
            case "post box": Stand(thing, "thing/mailbox"); Round(thing, 14); break;
            case "house" or "landmark": Stand(thing, thing["picture"]!); Block(thing.Area()); break;
            case "building": PutBuilding(thing); break;
            case "hedge": PutHedge(thing, thing.Area()); break;
            case "hedge ring": PutHedgeRing(thing); break;

            case "shop": Counter<ShopEvent>(EventType.SHOP, thing, ShopPicture(thing["note"]!)); break;
            case "trade": Counter<TradeEvent>(EventType.TRADE, thing, TradePicture(thing["note"]!)); break;
            case "sell": Counter<SellEvent>(EventType.SELL, thing, "selling-counter"); break;
            case "gacha": Counter<GachaEvent>(EventType.GACHA, thing, "capsules-" + thing["note"]!.Replace(' ', '-'), MachineWidth); break;
            case "doorbell": PutDoorbell(thing, id); break;
            case "jump": Counter<JumpEvent>(EventType.JUMP_STONE, thing, "jump-stone"); break;
            case "sign": PutSign(thing, id); break;
            case "box": PutBox(thing, id); break;
            case "money tree": PutRipening<MoneyTreeEvent>(EventType.MONEY_TREE, thing, "prop/money-tree-ripe", "prop/money-tree", "TreeGlitter"); break;
            case "diamond fountain":
                PutRipening<DiaFountainEvent>(EventType.DIA_FOUNTAIN, thing, "diamond-fountain", "diamond-fountain-dry", "FountainSpray"); break;
            case "field": PutField(thing, id); break;
            case "unlock": PutUnlock(thing, id); break;
            case "unlock part": PutPart(thing, id); break;
            case "obstacle": PutObstacle(thing, id); break;
            case "warp": PutWarp(id, thing.At, thing.Area()); break;
            case "stay zone": PutStayZone(thing); break;
            case "ride": PutRide(thing); break;
            case "fish": FishSpawner.Put(points, thing); break;
        }
    }

    void Stand(MapThing thing, string picture, float width = 0)
    {
        if (thing["snow"] is not null) picture = "snowy/" + picture;
        if (thing["scale"] is not null) width = thing.Float("scale") * (Content.Sprite(picture)?.Size.X ?? 0);
        scenery.Add(picture, thing.IsRound ? thing.At : thing.Foot(), width, mirrored: thing["turn"] is not null, isFlat: thing["flat"] is not null,
            isHouse: thing.Kind is "house" or "shop" || thing.Kind == "building" && thing["look"]?.EndsWith(" mouth", StringComparison.Ordinal) != true);
    }

    /// <summary>Puts up a prop, with its solid part on its ground line; a gate's has a gap in the middle.</summary>
    void PutProp(MapThing thing)
    {
        Stand(thing, thing["picture"]!);
        if (thing["solid"] is null) return;
        var (size, gap) = (thing.Point("solid") * Cell, thing.Float("gap") * Cell);
        Rect Between(float left, float right) => new(thing.At + new Vector2(left, 0), thing.At + new Vector2(right, size.Y));
        if (gap == 0) Block(Between(-size.X / 2, size.X / 2));
        else
        {
            Block(Between(-size.X / 2, -gap / 2));
            Block(Between(gap / 2, size.X / 2));
        }
    }

    void PutWhirlpool(MapThing thing)
    {
        var o = new GameObject("Whirlpool", scenery.Object) { Size = thing.Size, Local = thing.At };
        o.Add<Image>().Sprite = Content.Sprite("prop/whirlpool");
        o.Add<Whirlpool>();
    }

    void Round(MapThing thing, float radius) => new GameObject(thing.Kind, solids) { Local = thing.At }.Add<Circle>().Radius = radius;

    void Block(Rect area) => new GameObject("", solids) { Size = area.Size, Local = area.Centre }.Add<Box>();

    void PutSign(MapThing thing, int id)
    {
        Stand(thing, thing["note"] is { } shape ? $"map-sign-{shape}" : "map-sign");
        var foot = new Rect(thing.At - new Vector2(20, 32), thing.At + new Vector2(20, 0));
        Block(foot);
        PointMaker.MakeSmall<EventArea>(points, EventType.AREA, id, foot.Centre);
    }

    void PutDoorbell(MapThing thing, int id)
    {
        Stand(thing, "doorbell");
        Round(thing, 12);
        PointMaker.Make<EventAreaPinpon>(points, EventType.AREA, id, thing.At, thing.Area().Grow(Cell / 2));
    }

    /// <summary>Puts up a building, with its door in front of it.</summary>
    void PutBuilding(MapThing thing)
    {
        Block(thing.Area());
        var at = thing.Point("door");
        int warp = thing.Int("warp");
        if (thing["look"] == Castle) { }                // the story takes it away for a while: a point of its own shows it
        else if (warp == PlayerHouse.FrontDoor) new GameObject("House", scenery.Object) { Local = thing.Foot() }.Add<HouseExterior>();
        else Stand(thing, thing["picture"]!);
        PutWarp(warp, at, new(at - new Vector2(44, 40), at + new Vector2(44, 64)));
    }

    /// <summary>Puts up a door; whoever comes out stands one and a half cells before it.</summary>
    void PutWarp(int id, Vector2 at, Rect trigger)
    {
        var warp = PointMaker.Make<WarpEvent>(points, EventType.WARP, id, at, trigger);
        warp.m_targetWarpEventID = id + 1;
        warp.m_warpPos = new("Arrival", warp.Object) { World = at - new Vector2(0, 1.5f * Cell) };
    }

    /// <summary>Puts up a hedge cell by cell, so that figures are sorted between its pieces. Each piece grows into its northern neighbour.</summary>
    void PutHedge(MapThing thing, params ReadOnlySpan<Rect> areas)
    {
        HashSet<(int X, int Y)> cells = [];
        foreach (var area in areas)
        {
            Block(area);
            for (float y = area.Min.Y + Cell / 2; y < area.Max.Y; y += Cell)
                for (float x = area.Min.X + Cell / 2; x < area.Max.X; x += Cell) cells.Add(OutsideArea.CellOf(new(x, y)));
        }
        foreach (var (x, y) in cells)
        {
            string picture = $"prop/{thing["look"] ?? "garden"}-hedge{(cells.Contains((x, y + 1)) ? "-run" : "")}";
            scenery.Add(thing["look"] == "snow" ? "snowy/" + picture : picture, new((x + 0.5f) * Cell, y * Cell), mirrored: (x + y) % 2 == 0);
        }
    }

    /// <summary>A walled garden: open in the south, from its third cell to its fifth.</summary>
    void PutHedgeRing(MapThing thing)
    {
        var (min, max) = (thing.Area().Min, thing.Area().Max);
        Rect north = new(new(min.X, max.Y - Cell), max), west = new(min, new(min.X + Cell, max.Y - Cell));
        Rect east = new(new(max.X - Cell, min.Y), new(max.X, max.Y - Cell));
        Rect left = new(new(min.X + Cell, min.Y), new(min.X + 2 * Cell, min.Y + Cell));
        Rect right = new(new(min.X + 5 * Cell, min.Y), new(max.X - Cell, min.Y + Cell));
        if (right.Size.X > 0) PutHedge(thing, north, west, east, left, right);
        else PutHedge(thing, north, west, east, left);
    }

    /// <summary>Puts up a point that is used from the front, such as a counter.</summary>
    void Counter<T>(EventType type, MapThing thing, string picture, float width = 0) where T : TouchEvent, new()
    {
        Stand(thing, picture, width);
        Block(thing.Area());
        PointMaker.Make<T>(points, type, thing.Int("id"), thing.Foot(), Front(thing));
    }

    /// <summary>The area one cell before a thing, and a little to its sides.</summary>
    static Rect Front(MapThing thing)
    {
        var area = thing.Area();
        return new(area.Min - new Vector2(20, Cell), new(area.Max.X + 20, area.Min.Y + 24));
    }

    static string ShopPicture(string note) =>
        note.StartsWith("ファンシー", StringComparison.Ordinal) ? "fancy-shop"
        : note.StartsWith("ヤド", StringComparison.Ordinal) ? "furniture-shop"
        : note.StartsWith("自動", StringComparison.Ordinal) ? "vending-machine"
        : note.StartsWith("チケット", StringComparison.Ordinal) ? "ticket-counter"
        : "mart";

    static string TradePicture(string note) =>
        note.StartsWith("鉱山", StringComparison.Ordinal) ? "exchange-mine"
            : note.StartsWith("ボート", StringComparison.Ordinal) ? "exchange-boats" : "exchange-cooking";

    void PutBox(MapThing thing, int id)
    {
        var box = PointMaker.Make<MapBoxEvent>(points, EventType.MAP_BOX, id, thing.Foot(), thing.Area().Grow(36));
        PointMaker.AddPicture(box, "map-box", Vector2.Zero);
        BlockWith(box, thing);
    }

    /// <summary>Blocks the way for as long as the point is there.</summary>
    static void BlockWith(TouchEvent point, MapThing thing) =>
        new GameObject("Solid", point.Object) { Size = thing.Size, World = thing.At + point.Object.Parent!.World }.Add<Box>();

    /// <param name="lure">A layout: what moves about it while it is ripe.</param>
    void PutRipening<T>(EventType type, MapThing thing, string ripe, string bare, string lure) where T : RipeningEvent, new()
    {
        Block(thing.Area());
        var point = PointMaker.Make<T>(points, type, thing.Int("id"), thing.Foot(), Front(thing));
        point.m_ripe = PointMaker.AddPicture(point, ripe, Vector2.Zero);
        Content.Make(lure, point.m_ripe);
        point.m_bare = PointMaker.AddPicture(point, bare, Vector2.Zero);
    }

    void PutField(MapThing thing, int id)
    {
        var field = PointMaker.Make<HarvestEvent>(points, EventType.HARVEST, id, thing.At, thing.Area().Grow(-16));
        string crop = thing["note"]!.Replace(' ', '-');
        bool isTree = crop.EndsWith("tree", StringComparison.Ordinal);
        (field.m_ripe, field.m_bare) = (Plants(field, isTree, $"harvest-{crop}"), Plants(field, isTree, isTree ? $"unripe-{crop}" : "harvest-young"));
    }

    /// <summary>Puts up a field's plants in rows, as many as its harvest says; a tree stands alone.</summary>
    static GameObject Plants(HarvestEvent field, bool isTree, string picture)
    {
        var plants = new GameObject(picture, field.Object) { Anchor = field.Object.Pivot };
        var (columns, rows) = isTree ? (1, 1)
            : GameMasterData.Instance.harvestData.GetHarvestData(field.id)?.harvestItem[0] is { } item ? (item.rangeX, item.rangeY) : (4, 3);
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < columns; column++)
            {
                var o = new GameObject("", plants) { Local = new((column - (columns - 1) / 2f) * 48, ((rows - 1) / 2f - row) * 44 - 14 - MapLayer.SOLES) };
                o.Add<Image>().Sprite = Content.Sprite(picture);
                o.Add<Sort>().Layer = MapLayer.PLAYER;
                o.Add<SeeThrough>();
            }
        return plants;
    }

    /// <summary>The way that is bought free in the opening.</summary>
    const int FoldedBridge = 1;

    /// <summary>Puts up a barrier, and a sign with its price.</summary>
    void PutUnlock(MapThing thing, int id)
    {
        var unlock = PointMaker.Make<AreaUnlock>(points, EventType.UNLOCK, id, thing.At, thing.Area().Grow(30));
        var heap = new GameObject("Obstacle", unlock.Object) { Anchor = unlock.Object.Pivot };
        unlock.m_Obstacle = heap.Add<Group>();
        heap.Add<Sort>().Layer = MapLayer.PLAYER;
        if (id == FoldedBridge) PutFoldedBridge(unlock, -thing.Size.Y / 2 - MapLayer.SOLES);
        else PutHeap(heap, thing);
        BlockWith(unlock, thing);

        var sign = unlock.m_info = new GameObject("Sign", unlock.Object) { Anchor = unlock.Object.Pivot, Anchored = new(0, 30) };
        sign.Add<Sort>().Layer = MapLayer.FRONT;
        unlock.m_pop = new GameObject("Pop", sign) { Size = new(120, 44) };
        unlock.m_pop.Add<Image>().Sprite = Content.Sprite("hud-panel");
        unlock.m_priceText = new GameObject("Price", sign) { Size = new(200, 30), Anchored = new(10, 2) }.Add<Label>();
        (unlock.m_priceText.FontSize, unlock.m_priceText.Align, unlock.m_priceText.Color) = (22, Align.Centre, Color.Parse("#0F204A"));
        unlock.m_coin = new GameObject("Coin", sign) { Size = new(30, 30) };
        unlock.m_coin.Add<Image>().Sprite = Content.Sprite("thing-coin");
    }

    /// <summary>Puts up a further piece of a barrier: it has no sign of its own, and goes with the rest.</summary>
    void PutPart(MapThing thing, int id)
    {
        var unlock = points.All<AreaUnlock>().Single(way => way.id == id);
        var heap = new GameObject("Part", unlock.Object) { World = thing.At + points.World };
        heap.Add<Group>();
        heap.Add<Sort>().Layer = MapLayer.PLAYER;
        PutHeap(heap, thing);
        BlockWith(unlock, thing);
    }

    static void PutHeap(GameObject heap, MapThing thing)
    {
        string picture = ObstaclePicture(thing["note"]!);
        for (float x = -thing.Size.X / 2 + Cell / 2; x < thing.Size.X / 2; x += Cell)
            new GameObject("", heap) { Local = new(x, -thing.Size.Y / 2 - MapLayer.SOLES) }.Add<Image>().Sprite = Content.Sprite(picture);
    }

    /// <summary>Puts up the folded bridge as a pile, and water where it will lie.</summary>
    static void PutFoldedBridge(AreaUnlock unlock, float foot)
    {
        new GameObject("Bridge", unlock.m_Obstacle.Object) { Local = new(0, foot) }.Add<Image>().Sprite = Content.Sprite("folded-bridge");
        var gap = new GameObject("Gap", unlock.Object) { Anchor = unlock.Object.Pivot, Anchored = new(0, foot) };
        gap.Add<Image>().Sprite = Content.Sprite("bridge-gap");
        gap.Add<Sort>().Layer = MapLayer.FISH;
        gap.Add<Group>();
    }

    static string ObstaclePicture(string note) => note.Split(' ', ',')[0] switch
    {
        "fallen" => "obstacle-rocks",
        "driftwood" => "obstacle-driftwood",
        "nets" => "obstacle-barrels",
        "snowdrift" => "snowy/prop/shrub-dark",
        "seaweed" => "prop/kelp",
        "litter" => "obstacle-litter",
        "fence" => "obstacle-fence",
        _ => "prop/brambles",
    };

    /// <summary>Puts up a ship. Its ground line lies behind its deck, so that those on board are seen.</summary>
    void PutObstacle(MapThing thing, int id)
    {
        const float Deck = 190;
        var obstacle = PointMaker.Make<TouchEvent>(points, EventType.OBSTACLE, id, thing.At, thing.Area().Grow(30));
        obstacle.m_eventType = EventType.OBSTACLE;
        PointMaker.AddPicture(obstacle, thing["picture"]!, new(0, Deck));
        BlockWith(obstacle, thing);
    }

    void PutRide(MapThing thing)
    {
        if (thing["solid"] is not null) Block(thing.Area());
        var o = new GameObject(thing["look"]!, scenery.Object) { Local = thing.Point("at") };
        Ride ride = thing["look"] switch
        {
            "tea cups" => o.Add<TeaCupAnim>(),
            "swinging ship" => o.Add<VikingAnim>(),
            "ferris wheel" => o.Add<FerrisWheelAnim>(),
            _ => o.Add<JetCoasterAnim>(),
        };
        ride.Build();
    }

    /// <summary>Puts up a zone that counts the time spent in it; its look names the counter: "counter 65".</summary>
    void PutStayZone(MapThing thing)
    {
        var zone = new GameObject("Stay", points) { Size = thing.Size, Local = thing.At };
        zone.Add<AchieveCollider>().type = (AchieveType)int.Parse(thing["look"]!.Split(' ')[1], CultureInfo.InvariantCulture);
        zone.Add<Box>().Trigger = true;
    }

    /// <summary>Puts up the colliders of cliffs and of beds with plants, one box for each run of cells.</summary>
    void PutGround()
    {
        PutRuns(Maps.Island.Shapes("cliff"), Cell);
        foreach (var bed in Maps.Island.Shapes("paving").Where(bed => bed["solid"] is not null)) PutRuns([bed], Cell / 2);
    }

    void PutRuns(IReadOnlyList<MapShape> shapes, float cell)
    {
        var cells = new CellGrid(shapes, cell);
        foreach (var (x, y) in cells.All())
        {
            if (cells.Has(x - 1, y)) continue;
            int end = x;
            while (cells.Has(end, y)) end++;
            Block(new(new Vector2(x, y) * cell, new Vector2(end, y + 1) * cell));
        }
    }
}
