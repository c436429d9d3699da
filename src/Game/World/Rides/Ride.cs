using System.Numerics;
using Engine;
using Game.Save;

namespace Game.World;

/// <summary>An attraction of the park: pictures on the map that move by themselves.</summary>
public abstract class Ride : Component
{
    /// <summary>Puts up the ride's pictures round its place.</summary>
    internal abstract void Build();

    /// <summary>Starts the ride's everyday motion.</summary>
    internal abstract void Open();

    /// <summary>The picture of the player sitting in the ride.</summary>
    protected static Sprite? Rider(int pose) => UserData.Instance.systemData.GetSitSkinSpriteList()[pose];

    protected static Image Add(GameObject parent, string picture, Vector2 at = default, int order = 0)
    {
        var image = new GameObject(picture, parent) { Local = at }.Add<Image>();
        (image.Sprite, image.Order) = (Content.Sprite(picture), order);
        return image;
    }

    /// <summary>Stands among the figures, with its ground line so far below its place.</summary>
    protected static void Stand(GameObject o, float below)
    {
        var sort = o.Add<Sort>();
        (sort.Layer, sort.Foot) = (MapLayer.PLAYER, -below);
    }
}
