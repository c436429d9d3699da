using System.Numerics;
using Engine;
using Game.Event;

namespace Game.Tests.Event;

public sealed class LineMoverTests : IDisposable
{
    public LineMoverTests()
    {
        Loop.Reset();
        App.IsPlay = true;
    }

    public void Dispose()
    {
        Loop.Reset();
        GC.SuppressFinalize(this);
    }

    /// <summary>150 units a second on the first stretches: 2.5 a step.</summary>
    [Fact]
    public void It_passes_short_stretches_at_once_and_begins_again_behind_the_last_point()
    {
        var mover = Along(new(0, 0), new(1, 0), new(2, 0), new(12, 0));
        Steps(6);                           // the first step brings it up to speed
        float furthest = 0;
        for (int i = 0; i < 30; i++)
        {
            float before = mover.Object.World.X;
            Steps(1);
            furthest = Math.Max(furthest, before);
            Assert.InRange(mover.Object.World.X, 0, 12);
        }
        Assert.InRange(furthest, 8, 12);
    }

    [Fact]
    public void A_line_turns_and_grows_with_its_parent()
    {
        var line = new GameObject("Line") { World = new(100, 100), Angle = 90, Scale = new(2) };
        var mover = new GameObject("Car", line).Add<LineMover>();
        mover.m_line = [new(10, 0), new(10, 0)];
        Steps(3);
        Assert.Equal(100, mover.Object.World.X, 0.01f);
        Assert.Equal(120, mover.Object.World.Y, 0.01f);
    }

    static LineMover Along(params Vector2[] points)
    {
        var mover = new GameObject("Car").Add<LineMover>();
        mover.m_line = points;
        return mover;
    }

    static void Steps(int count)
    {
        for (int i = 0; i < count; i++) Loop.Step();
    }
}
