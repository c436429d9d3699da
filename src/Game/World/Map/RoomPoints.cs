using System.Numerics;
using Engine;
using Game.Battle;
using Game.Event;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.World;

/// <summary>The touch points of a room, from its drawing and the table of events.</summary>
static class RoomPoints
{
    /// <summary>The distance from which a point of a room can be used.</summary>
    const float Reach = 40;

    public static void Put(InsideArea room)
    {
        var drawing = Maps.Room(room.m_id);
        var points = new GameObject("Points", room.Object);
        var story = new StoryPoints(points, room.m_id);
        foreach (var thing in drawing.Things("points")) Put(thing);

        void Put(MapThing thing)
        {
            int id = thing.Int("id");
            switch (thing.Kind)
            {
                case "warp": PutWarp(points, room, thing, id); break;
                case "shop": Make<ShopEvent>(EventType.SHOP); break;
                case "trade": Make<TradeEvent>(EventType.TRADE); break;
                case "fish": FishSpawner.Put(points, thing); break;
                case "custom": PointMaker.Make<CaveExit_1>(points, EventType.CUSTOM, id, thing.At, thing.Area()).m_isCheck = false; break;
                case "ferry": Moor(PointMaker.Make<IslandExit>(points, EventType.CUSTOM, id, thing.At, thing.Area()), thing); break;
                case "tank": Make<TankEvent>(EventType.AREA); break;
                case "event area" or "part": AddPicture(story.Of(thing, Reach), thing, drawing); break;
            }

            T Make<T>(EventType type) where T : TouchEvent, new() => PointMaker.Make<T>(points, type, id, thing.At, thing.Area().Grow(Reach));
        }
    }

    static void PutWarp(GameObject points, InsideArea room, MapThing thing, int id)
    {
        // a way without another end leads back to where a visit began
        var warp = thing["to"] is null && room is FriendIsland ? Make<WarpFriendHome>() : Make<WarpEvent>();
        warp.m_warpPos = new GameObject("Arrival", warp.Object) { World = points.World + thing.Point("at") };
        warp.m_area = room;
        warp.m_targetWarpEventID = thing.Int("to");
        warp.m_isCheck = thing["check"] is not null;
        var face = Enum.Parse<Direction>(thing["face"]!);
        (warp.m_isCheckLeft, warp.m_isCheckUp, warp.m_isCheckDown, warp.m_isCheckRight) =
            (face == Direction.LEFT, face == Direction.UP, face == Direction.DOWN, face == Direction.RIGHT);
        if (thing["mark"] is not null) warp.Object.Get<Box>()!.Enabled = false;

        T Make<T>() where T : WarpEvent, new() => PointMaker.Make<T>(points, EventType.WARP, id, thing.At, thing.Area());
    }

    static void Moor(IslandExit ship, MapThing thing)
    {
        ship.m_eventName = "港へもどる";
        PointMaker.AddPicture(ship, thing["picture"]!, thing.Point("at") - thing.At);
    }

    /// <summary>Gives a point a picture that shows as long as the point does.</summary>
    static void AddPicture(EventArea point, MapThing thing, MapDrawing drawing)
    {
        if (thing["figure"] is { } figure) PointMaker.AddFigure(point, figure, thing.At - point.Object.Local);
        if (thing["drawing"] is { } finished) PointMaker.AddPicture(point, finished, thing.At - point.Object.Local);
        if (thing["picture"] is not { } kind) return;
        float up = thing.Float("up") * drawing.Cell;
        var foot = thing.Foot() + new Vector2(0, 6) - point.Object.Local;
        string look = thing["look"] is { } own ? " " + own : "";
        var picture = PointMaker.AddPicture(point, $"thing/{kind}{look} | {drawing["look"]}", foot + new Vector2(0, up), thing.Size.X);
        picture.Get<Sort>()!.Foot = up != 0 ? -up - 1 : 0;
    }
}
