using System.Numerics;
using Engine;

namespace Game.Popups.ItemsMap;

/// <summary>The mark of a place to which one can jump. It bobs, and a short touch chooses it; a drag means the map.</summary>
public sealed class MapPin : Component
{
    const float TapSeconds = 0.25f, TapWay = 10;

    /// <summary>What bobs and takes the touch.</summary>
    [Wired] Image picture;

    public void Init(JumpTarget target, Action tapped)
    {
        Active = true;
        Object.Anchored = target.MarkAt / MapPop.MAP_SCALE;
        picture.Sprite = Content.Sprite(target.Picture);
        picture.SetNativeSize();
        picture.Object.Name = target.Name;
        picture.Object.Pivot = new(0.5f, target.Picture == JumpTargets.StonePicture ? 0.5f : 0);
        var (from, since) = (Vector2.Zero, 0.0);
        MyClickManager.Instance.addEventListenerDownUp(picture.Object, e => (from, since) = (new(e.x, e.y), Clock.Now), e =>
        {
            if (Clock.Now - since < TapSeconds && Vector2.Distance(from, new(e.x, e.y)) < TapWay) tapped();
        });
    }
}
