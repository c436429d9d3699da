using Engine;

namespace Game.World;

/// <summary>Which class a room has: its drawing says so under "data-class".</summary>
static class RoomClasses
{
    static readonly Dictionary<string, Func<GameObject, InsideArea>> classes = new()
    {
        [nameof(InsideArea)] = o => o.Add<InsideArea>(),
        [nameof(InsideFishArea)] = o => o.Add<InsideFishArea>(),
        [nameof(InsideArea1117)] = o => o.Add<InsideArea1117>(),
        [nameof(InsideArea1424)] = o => o.Add<InsideArea1424>(),
        [nameof(InsideArea1702)] = o => o.Add<InsideArea1702>(),
        [nameof(InsideArea1704)] = o => o.Add<InsideArea1704>(),
        [nameof(InsideAreaOffice)] = o => o.Add<InsideAreaOffice>(),
        [nameof(MysteryIslandArea)] = o => o.Add<MysteryIslandArea>(),
        [nameof(PlayerHouse)] = o => o.Add<PlayerHouse>(),
        [nameof(FriendHouse)] = o => o.Add<FriendHouse>(),
        [nameof(FriendIsland)] = o => o.Add<FriendIsland>(),
        [nameof(CaveArea)] = o => o.Add<CaveArea>(),
    };

    public static InsideArea Make(int id, GameObject o)
    {
        string name = Maps.Room(id)["class"] ?? "";
        if (!classes.TryGetValue(name, out var make))
            throw new InvalidDataException($"rooms/{id}.svg: data-class \"{name}\" is none of {string.Join(", ", classes.Keys)}");
        var room = make(o);
        room.m_id = id;
        return room;
    }
}
