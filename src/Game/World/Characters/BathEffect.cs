using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>Steam that goes with the player in a bath; elsewhere it lies off the map.</summary>
public sealed class BathEffect : Component
{
    const float Height = 65;

    public void SetPos(Vector2 playerPos) => Object.World = playerPos + new Vector2(0, Height);
}
