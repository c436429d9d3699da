using System.Numerics;
using Engine;
using Game.MasterData;

namespace ContentTool;

/// <summary>Whoever waits outdoors, and whatever lies there, can be reached on foot and by boat from the player's door.</summary>
sealed class PlacesReached : IContentRule
{
    const int Outdoors = -1;

    /// <summary>An islander is spoken to, and a find picked up, from this many cells away.</summary>
    const int Reach = 2;

    static readonly Vector2 Door = new(0, -100);

    public string About => "islanders, counters and finds outdoors can be reached from home";

    public IEnumerable<Problem> Check()
    {
        if (TablesLoad.Data is not { } data) yield break;
        var island = new Island();
        HashSet<(int, int)> reached = island.Walk(Door);
        foreach ((MasterDataBase table, int id, Vector2 at) in Places(data))
            if (!island.Around(at, Reach).Any(reached.Contains))
                yield return new(table.FileName, $"id {id}", $"lies at ({at.X:0}, {at.Y:0}), where nobody can go");
    }

    /// <summary>(0, 0) stands for no place of its own.</summary>
    static IEnumerable<(MasterDataBase Table, int Id, Vector2 At)> Places(GameMasterData data) =>
    [
        .. from e in data.eventData.Records.Values
           where e is { type: EventData.EventType.NPC, areaID: Outdoors } && e.pos != Vector2.Zero
           select ((MasterDataBase)data.eventData, e.id, e.pos),
        .. from item in data.lostItemData.Records.Values select ((MasterDataBase)data.lostItemData, item.id, item.pos),
        .. from shop in data.tradeShopData.Records.Values select ((MasterDataBase)data.tradeShopData, shop.id, shop.pos),
    ];

    /// <summary>The island as cells: land and water meet on beaches and ladders only.</summary>
    sealed class Island
    {
        const float Cell = 64;
        static readonly Vector2 Origin = new(144, 200);
        const int West = -144, East = 136, South = -192, North = 200;

        enum Ground { Sea, Land, Beach }

        readonly MapDrawing map = MapDrawing.Load("island", Cell, Origin)!;
        readonly HashSet<(int, int)> solid = [], land = [], beach = [];

        public Island()
        {
            foreach (string layer in (string[])["sand", "ladder"]) beach.UnionWith(Cells(layer));
            foreach (string layer in (string[])["land", "other", "bridge"]) land.UnionWith(Cells(layer));
            solid.UnionWith(Cells("cliff"));
            foreach (MapThing thing in map.Things("things")) solid.UnionWith(Body(thing));
        }

        public HashSet<(int X, int Y)> Walk(Vector2 from)
        {
            HashSet<(int X, int Y)> seen = [At(from)];
            var next = new Queue<(int X, int Y)>(seen);
            while (next.TryDequeue(out var c))
                foreach (var to in ((int X, int Y)[])[(c.X - 1, c.Y), (c.X + 1, c.Y), (c.X, c.Y - 1), (c.X, c.Y + 1)])
                    if (to.X is >= West and < East && to.Y is >= South and < North && !solid.Contains(to) && Passes(c, to) && seen.Add(to)) next.Enqueue(to);
            return seen;
        }

        public IEnumerable<(int, int)> Around(Vector2 at, int cells) =>
            from x in Enumerable.Range(-cells, 2 * cells + 1) from y in Enumerable.Range(-cells, 2 * cells + 1) select (At(at).X + x, At(at).Y + y);

        bool Passes((int, int) a, (int, int) b) => Kind(a) == Kind(b) || Kind(a) == Ground.Beach || Kind(b) == Ground.Beach;

        Ground Kind((int, int) cell) => land.Contains(cell) ? Ground.Land : beach.Contains(cell) ? Ground.Beach : Ground.Sea;

        IEnumerable<(int, int)> Cells(string layer)
        {
            var tiles = new GameObject(layer).Add<Tilemap>();
            tiles.Fill(map, layer);
            return tiles.Cells().Select(At);
        }

        /// <summary>The cells that a thing blocks. Walled gardens have an entrance of three cells in the south.</summary>
        static IEnumerable<(int, int)> Body(MapThing thing)
        {
            if (thing.IsRound) return thing.Kind is "tree" or "lamp" or "sea rock" ? [At(thing.At)] : [];
            if (thing["solid"] is not { } body) return [];
            Vector2 low = (thing.At - thing.Size / 2) / Cell, high = (thing.At + thing.Size / 2) / Cell;
            (int x0, int y0, int x1, int y1) = ((int)MathF.Round(low.X), (int)MathF.Round(low.Y), (int)MathF.Round(high.X) - 1, (int)MathF.Round(high.Y) - 1);
            return from x in Enumerable.Range(x0, x1 - x0 + 1)
                   from y in Enumerable.Range(y0, y1 - y0 + 1)
                   where body != "border" || (x == x0 || x == x1 || y == y0 || y == y1) && !(y == y0 && x - x0 is >= 2 and <= 4)
                   select (x, y);
        }

        static (int X, int Y) At(Vector2 world) => ((int)MathF.Floor(world.X / Cell), (int)MathF.Floor(world.Y / Cell));
    }
}
