using Engine;

namespace Game.World;

/// <summary>
/// Turns a thing of the story glassy while it stands before the player, as <see cref="Scenery"/> does with its own. Scenes have put
/// their things where they want them, so nothing changes while one plays.
/// </summary>
public sealed class SeeThrough : Component
{
    Image? picture;
    Sort? sort;

    protected override void Start() => (picture, sort) = (Object.Get<Image>(), Object.Get<Sort>());

    protected override void Step()
    {
        if (picture is null || sort is null) return;
        bool isScene = Scenery.Arena is null && Camera.Main.Hides.Contains(GameManager.SignLayer);
        float wanted = isScene || sort.Layer != MapLayer.PLAYER || !MapView.Seen.Overlaps(picture.Filled) ? 1
            : Scenery.Clearness(picture, Object.World.Y + sort.Foot);
        // The alpha of the picture itself belongs to the scripts.
        if (picture.Color.A != wanted) picture.Color = picture.Color with { A = Scenery.Toward(wanted, picture.Color.A) };
    }
}
