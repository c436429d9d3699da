using System.Numerics;
using Engine;

namespace Game.World;

/// <summary>The roller coaster, whose car waits at the station.</summary>
public sealed class JetCoasterAnim : Ride
{
    const float FOOT = 262;
    static readonly Vector2 station = new(-70, -138);

    GameObject defObj = null!;

    internal override void Build()
    {
        Stand(Object, FOOT);
        Add(Object, "coaster-track");
        defObj = Add(Object, "coaster-car", station, 1).Object;
    }

    internal override void Open() => SetVisual(false);

    public void SetVisual(bool isEvent) => defObj.Active = !isEvent;
}
