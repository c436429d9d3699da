using System.Numerics;
using Engine;
using Game.Event;
using EventType = Game.MasterData.EventData.EventType;

namespace Game.World;

/// <summary>Makes touch points from what the drawings say.</summary>
public static class PointMaker
{
    /// <summary>How far around the middle of something small its trigger reaches.</summary>
    public const float Reach = 72;

    /// <param name="at">Its place, to which the player turns; from the parent's place, as is the trigger.</param>
    public static T Make<T>(GameObject parent, EventType type, int id, Vector2 at, Rect trigger) where T : TouchEvent, new()
    {
        var size = trigger.Size;
        var o = new GameObject($"{type} {id}", parent) { Tag = TouchEventManager.TagOf(type), Size = size, Pivot = (at - trigger.Min) / size, Local = at };
        var point = o.Add<T>();
        point.m_id = id;
        o.Add<Box>().Trigger = true;
        return point;
    }

    /// <summary>Something small on the ground, used from beside it, from whichever side one comes.</summary>
    public static T MakeSmall<T>(GameObject parent, EventType type, int id, Vector2 at) where T : TouchEvent, new()
    {
        var point = Make<T>(parent, type, id, at, new(at - new Vector2(Reach), at + new Vector2(Reach)));
        point.m_isCheckLeft = point.m_isCheckRight = true;
        return point;
    }

    /// <summary>A picture that belongs to the point, with its ground line at a place.</summary>
    public static GameObject AddPicture(TouchEvent point, string picture, Vector2 at, float width = 0)
    {
        var o = Stand(point, picture, at);
        if (width > 0 && o.Get<Image>()!.Sprite is { } sprite) (o.Size, o.Pivot) = (sprite.Size * (width / sprite.Size.X), sprite.Pivot);
        o.Add<SeeThrough>();
        return o;
    }

    /// <summary>The picture of somebody who stands at the point, with his soles at a place.</summary>
    public static void AddFigure(TouchEvent point, string picture, Vector2 soles) =>
        Stand(point, picture, soles + new Vector2(0, MapLayer.SOLES)).Get<Sort>()!.Foot = -MapLayer.SOLES;

    static GameObject Stand(TouchEvent point, string picture, Vector2 at)
    {
        var o = new GameObject(picture, point.Object) { Pivot = new(0.5f), Anchor = point.Object.Pivot, Anchored = at - new Vector2(0, MapLayer.SOLES) };
        o.Add<Image>().Sprite = Content.Sprite(picture);
        o.Add<Sort>().Layer = MapLayer.PLAYER;
        return o;
    }

    /// <summary>The rectangle of a thing in a drawing.</summary>
    public static Rect Area(this MapThing thing) => new(thing.At - thing.Size / 2, thing.At + thing.Size / 2);

    /// <summary>The middle of a thing's lower edge, where its ground line is.</summary>
    public static Vector2 Foot(this MapThing thing) => thing.At - new Vector2(0, thing.Size.Y / 2);
}
