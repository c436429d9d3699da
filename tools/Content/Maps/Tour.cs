using System.Globalization;
using System.Numerics;
using Engine;
using Game.MasterData;
using Game.World;

namespace ContentTool;

/// <summary>Takes pictures of sub-areas and rooms as a player sees them where the story plays, with the people of that scene.</summary>
sealed class Tour : ICommand
{
    const int Columns = 4, Rows = 2, UsualSpots = 2;
    const float Margin = 150, Farthest = 1700, LargePiece = 150;
    const string PlayerFigure = "5001a", Boat = "4001_a";

    /// <summary>Where the foam lies under a boat, as in the player's layout.</summary>
    static readonly Vector2 Foam = new(0, -50);

    /// <param name="Half">Half of the height that the camera shows.</param>
    /// <param name="Scene">Whose people stand there, as the table of points names it.</param>
    sealed record Stop(string Name, int Area, Vector2 At, float Half, string? Scene = null);

    readonly List<(string Name, Picture Picture)> taken = [];
    string folder = "";
    int sheets;

    public string Name => "tour";

    public string About => "[ID or X,Y ...] [--spots N] [--whole] [--zoom TIMES] [--out DIR] [--single]: pictures of sub-areas, rooms or places outdoors";

    static GameMasterData Data => GameMasterData.Instance;

    public int Run(string[] args)
    {
        string? Option(string name) => Array.IndexOf(args, name) is >= 0 and var i ? args[i + 1] : null;
        folder = Option("--out") ?? Path.Combine("artifacts", "tour");
        Directory.CreateDirectory(folder);
        bool single = args.Contains("--single"), whole = args.Contains("--whole");
        int spots = Option("--spots") is { } count ? (int)Number(count) : UsualSpots;
        float half = VirtualCamera.OneToOne / Number(Option("--zoom") ?? "1");
        List<string> wanted =
            [.. args.Where((word, i) => !word.StartsWith("--", StringComparison.Ordinal) && (i == 0 || args[i - 1] is not ("--out" or "--spots" or "--zoom")))];
        if (wanted.Count == 0) wanted = [.. SubAreas.Keys.Order().Concat(Maps.RoomIDs).Select(id => $"{id}")];

        Queue<Stop> stops = [];
        AreaManager? areas = null;
        VirtualCamera? eye = null;
        GameObject? people = null;
        Stop? stop = null;
        int settle = 0;
        NewWorld.Run(world =>
        {
            areas = world;
            eye = new GameObject("Eye").Add<VirtualCamera>();
            Camera.Main.Cuts = true;
            stops = new(wanted.SelectMany(StopsOf));
        }, Next);
        Flush(single);
        return 0;

        IEnumerable<Stop> StopsOf(string word) =>
            word.Split(',') is [var x, var y] ? [new(word, OutsideArea.OUTSIDE_AREA_ID, new(Number(x), Number(y)), half)]
            : whole ? [Whole((int)Number(word))]
            : StorySpots((int)Number(word), half).Take(spots);

        void Next()
        {
            if (settle-- > 0) return;
            if (stop is { Name: var name })
            {
                Capture.Take(picture => Keep(name, picture, single));
                (stop, settle) = (null, 1);
                return;
            }
            if (!stops.TryDequeue(out stop))
            {
                App.Quit();
                return;
            }
            foreach (var room in areas!.Object.All<InsideArea>()) room.Active = room.m_id == stop.Area;
            Console.WriteLine($"{stop.Name} at {stop.At.X:0},{stop.At.Y:0}");
            people?.Destroy();
            people = PutPeople(stop, isAfloat: areas.GetArea(stop.Area) is OutsideArea island && island.GetAreaTag(stop.At.X, stop.At.Y) is TileTag.SEA);
            eye!.Object.World = whole ? stop.At : CameraTarget.Inside(areas.GetArea(stop.Area)?.Frame, stop.At);
            eye.Size = stop.Half;
            eye.Snap();
            settle = 3;
        }
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    static Dictionary<int, Rect> SubAreas { get; } =
        Maps.Island.Shapes("areas").GroupBy(shape => int.Parse(shape.Name)).ToDictionary(area => area.Key, area => Around(area));

    static CellGrid SubAreaCells { get; } = new(Maps.Island.Shapes("areas"), OutsideArea.TILE_SIZE);

    static int AreaOf(int place) => SubAreas.ContainsKey(place) ? OutsideArea.OUTSIDE_AREA_ID : place;

    static Stop Whole(int place)
    {
        var seen = SubAreas.TryGetValue(place, out var outline) ? outline : RoomView(place);
        float half = Math.Max(seen.Size.Y / 2, seen.Size.X / 2 * CameraTarget.View.Y / CameraTarget.View.X) + Margin;
        return new($"{place}", AreaOf(place), seen.Centre - new Vector2(0, MapLayer.SOLES), Math.Clamp(half, CameraTarget.View.Y, Farthest));
    }

    /// <summary>
    /// The view with most points of the story, then the one with most of the rest, and so on.
    /// A room without any shows where one comes in, a sub-area its middle.
    /// </summary>
    static IEnumerable<Stop> StorySpots(int place, float half)
    {
        int area = AreaOf(place), number = 0;
        bool IsHere(Vector2 at) => area == place || OutsideArea.CellOf(at) is var cell && SubAreaCells.Name(cell.X, cell.Y) == $"{place}";
        var points = StoryPoints.In(area).Concat(Residents(area)).Where(point => point.Surface != "any" && IsHere(point.At)).ToList();
        if (points.Count == 0) yield return new($"{place}", area, Middle(place), half);
        while (points.Count > 0)
        {
            var best = points.MaxBy(point => points.Count(other => Sees(point, other)) * (point.Who == "player" ? 2 : 1))!;
            yield return new(++number == 1 ? $"{place}" : $"{place}-{number}", area,
                best.Who == "player" ? best.At : best.At - new Vector2(0, 110), half, best.Event);
            points.RemoveAll(other => Sees(best, other));
        }

        static bool Sees(StoryPoints.Point from, StoryPoints.Point other) =>
            new Rect(from.At - CameraTarget.View, from.At + CameraTarget.View).Contains(other.At);
    }

    /// <summary>Islanders where they stand between the scenes.</summary>
    static IEnumerable<StoryPoints.Point> Residents(int area) =>
        from id in Data.npcData.GetNpcIDList()
        let npc = Data.npcData.GetNpcData(id)!
        where npc.pos != Vector2.Zero && (npc.areaID == 0 ? OutsideArea.OUTSIDE_AREA_ID : npc.areaID) == area
        select new StoryPoints.Point(area, area == OutsideArea.OUTSIDE_AREA_ID ? npc.pos : npc.pos + AreaManager.INSIDE_POS, $"npc {id}", "", "land", "");

    /// <summary>Of a room: where one comes in. Of a sub-area: the piece of its land that lies nearest to all the rest.</summary>
    static Vector2 Middle(int place)
    {
        if (!SubAreas.ContainsKey(place)) return Arrival(place) ?? RoomView(place).Centre;
        var land = new CellGrid([.. Maps.Island.Shapes("land"), .. Maps.Island.Shapes("sand")], OutsideArea.TILE_SIZE).All()
            .Where(cell => SubAreaCells.Name(cell.X, cell.Y) == $"{place}")
                .Select(cell => new Vector2(cell.X + 0.5f, cell.Y + 0.5f) * OutsideArea.TILE_SIZE).ToList();
        return land.MinBy(at => land.Sum(other => Vector2.Distance(at, other)));
    }

    static Vector2? Arrival(int room)
    {
        var points = Maps.Room(room).Things("points").ToList();
        if (points.Find(point => point.Kind == "arrival") is { } landing) return AreaManager.INSIDE_POS + landing.At;
        var doors = points.Where(point => point.Kind == "warp");
        return (doors.FirstOrDefault(door => door["id"] == $"{room}2") ?? doors.FirstOrDefault())?["at"]?.Split(',') is [var x, var y]
            ? AreaManager.INSIDE_POS + new Vector2(Number(x), Number(y)) : null;
    }

    static GameObject PutPeople(Stop stop, bool isAfloat)
    {
        var people = new GameObject("People");
        Put(Content.Sprite(PlayerFigure), stop.At);
        if (isAfloat)
        {
            Put(Content.Sprite("boat-foam"), stop.At + Foam, before: Foam.Y - 2);
            Put(Content.Sprite(Boat), stop.At, before: -1);
            Put(Content.Sprite(Boat + "_near"), stop.At, before: 1);
        }
        foreach (var point in StoryPoints.In(stop.Area).Concat(Residents(stop.Area))
            .Where(point => point.Event == (stop.Scene ?? "")).DistinctBy(point => point.Who))
            if (point.Who.Split(' ') is ["npc", var id]) Put(Data.npcData.GetNpcSkinSpriteList((int)Number(id)).FirstOrDefault(), point.At);
        foreach (var piece in LargePieces(stop.Area))
        {
            float up = piece.Float("up") * InsideArea.TILE_SIZE;
            Put(Content.Sprite($"thing/{piece["picture"]} | {Maps.Room(stop.Area)["look"]}"),
                AreaManager.INSIDE_POS + piece.At + new Vector2(0, up - piece.Size.Y / 2 - MapLayer.SOLES), up - MapLayer.SOLES, piece.Size.X);
        }
        return people;

        void Put(Sprite? figure, Vector2 at, float before = 0, float width = 0)
        {
            if (figure is null) return;
            var o = new GameObject("", people) { Size = figure.Size, Pivot = figure.Pivot, Local = at };
            if (width > 0) o.Size *= width / figure.Size.X;
            o.Add<Image>().Sprite = figure;
            var sort = o.Add<Sort>();
            (sort.Layer, sort.Foot) = (MapLayer.PLAYER, -MapLayer.SOLES - before);
        }
    }

    /// <summary>The large pieces of a room that only the story puts up, each as it first shows.</summary>
    static IEnumerable<MapThing> LargePieces(int area) =>
        area == OutsideArea.OUTSIDE_AREA_ID ? []
        : Maps.Room(area).Things("points").Where(thing => thing.Kind is "event area" or "part" && thing["picture"] is not null && thing.Size.X > LargePiece)
            .DistinctBy(thing => thing.At);

    static Rect RoomView(int id)
    {
        var cells = Around([.. Maps.Room(id).Shapes("floor"), .. Maps.Room(id).Shapes("water"), .. Maps.Room(id).Shapes("sand")]);
        return new(cells.Min + AreaManager.INSIDE_POS, cells.Max + AreaManager.INSIDE_POS + new Vector2(0, 200));
    }

    static Rect Around(IEnumerable<MapShape> shapes)
    {
        var points = shapes.SelectMany(shape => shape.Outlines).SelectMany(outline => outline).ToList();
        return new(new(points.Min(p => p.X), points.Min(p => p.Y)), new(points.Max(p => p.X), points.Max(p => p.Y)));
    }

    void Keep(string name, Picture picture, bool single)
    {
        taken.Add((name, picture));
        if (single || taken.Count == Columns * Rows) Flush(single);
    }

    void Flush(bool single)
    {
        if (taken.Count == 0) return;
        string file = Path.Combine(folder, single ? $"{taken[0].Name}.png" : $"tour-{++sheets:00}.png");
        var sheet = taken[0].Picture;
        if (!single)
        {
            sheet = new Picture(Columns * 480, Rows * 840);
            for (int i = 0; i < taken.Count; i++) sheet.Put(taken[i].Picture.Fit(476, 836), i % Columns * 480, i / Columns * 840);
        }
        File.WriteAllBytes(file, sheet.ToPng());
        Console.WriteLine($"{file}: {string.Join(" ", taken.Select(t => t.Name))}");
        taken.Clear();
    }
}
