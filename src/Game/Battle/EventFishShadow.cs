using System.Numerics;
using Engine;
using Game.World;

namespace Game.Battle;

/// <summary>A fish that the story moves; it does nothing by itself, and nobody catches it.</summary>
public sealed class EventFishShadow : FishShadow
{
    [Wired] Sort m_spriteSG;

    /// <param name="inside">In a room, whose floor would cover it.</param>
    public void SetFish(int fishID, Vector2 startPos, bool inside)
    {
        Init(fishID, startPos);
        SetInfo(false);
        m_spriteSG.Layer = inside ? MapLayer.PLAYER : MapLayer.FISH;
    }
}
