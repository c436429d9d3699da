using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>
/// Turns a thing of the story glassy while it stands before the player, as <see cref="Scenery"/> does with its own. Scenes have put
/// their things where they want them, so nothing changes while one plays.
/// </summary>
public sealed class SeeThrough : Component
{
    /// <summary>No picture reaches farther from its place.</summary>
    const float Farthest = 700;

    Image? picture;
    Sort? sort;

    protected override void Start() => (picture, sort) = (Object.Get<Image>(), Object.Get<Sort>());

    protected override void Step()
    {
        if (picture is null || sort is null || Scenery.Watched.Alive() is not { } player) return;
        bool isNear = Vector2.DistanceSquared(player.World, Object.World) < Farthest * Farthest;
        bool isScene = Scenery.Arena is null && Camera.Main.Hides.Contains(GameManager.SignLayer);
        float wanted = !isNear || isScene || sort.Layer != MapLayer.PLAYER ? 1 : Scenery.Clearness(picture, Object.World.Y + sort.Foot);
        // The alpha of the picture itself belongs to the scripts.
        if (picture.Color.A != wanted) picture.Color = picture.Color with { A = Scenery.Toward(wanted, picture.Color.A) };
    }
}
