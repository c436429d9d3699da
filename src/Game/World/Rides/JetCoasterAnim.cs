using System.Numerics;
using Engine;
using Game.Event;

namespace Game.World;

/// <summary>The roller coaster. Its car goes round and round.</summary>
public sealed class JetCoasterAnim : Ride
{
    const float Foot = 262, Wheels = 12;

    static readonly Vector2[] rails =
    [
        new(-70, -150), new(-150, -146), new(-230, -120), new(-300, -70), new(-332, -8), new(-286, 68), new(-196, 142), new(-92, 18),
        new(0, 4), new(116, 104), new(270, 214), new(214, 262), new(120, 250), new(36, 196), new(-38, 156), new(-108, 172),
        new(-172, 208), new(-236, 214), new(-290, 190), new(-330, 146), new(-350, 96), new(-352, 48), new(-286, 98), new(-196, 40),
        new(-70, 64), new(150, 34), new(326, -44), new(268, -118), new(160, -150), new(96, -150), new(12, -150),
    ];

    GameObject defObj = null!;

    internal override void Build()
    {
        Stand(Object, Foot);
        Add(Object, "coaster-track");
        defObj = Add(Object, "coaster-car", rails[0], 1).Object;
        var way = defObj.Add<LineMover>();
        (way.m_line, way.IsClosed) = ([.. rails.Select(point => point + new Vector2(0, Wheels))], true);
    }

    internal override void Open() => SetVisual(false);

    public void SetVisual(bool isEvent) => defObj.Active = !isEvent;
}
