using Engine;

namespace Game.World;

/// <summary>The whirlpool, which lies on the water and turns.</summary>
public sealed class Whirlpool : Component
{
    const float TurnTime = 7;

    protected override void Awake() => Object.Add<Sort>().Layer = MapLayer.FISH;

    protected override void LateStep() => Object.Angle = (float)(Clock.Now / TurnTime % 1) * 360;
}
