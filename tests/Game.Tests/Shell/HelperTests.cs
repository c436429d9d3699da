using System.Numerics;
using Engine;

namespace Game.Tests.Shell;

public sealed class HelperTests : IDisposable
{
    public HelperTests() => Loop.Reset();

    public void Dispose() => Loop.Reset();

    [Theory]
    [InlineData(200, 100, SIZE_CHANGE.DOWN, 100, 50)]
    [InlineData(50, 25, SIZE_CHANGE.DOWN, 50, 25)]
    [InlineData(50, 25, SIZE_CHANGE.UP, 200, 100)]
    [InlineData(50, 25, SIZE_CHANGE.BOTH, 100, 50)]
    public void A_picture_fits_its_frame_in_its_own_shape(float width, float height, SIZE_CHANGE type, float fitWidth, float fitHeight)
    {
        var picture = new GameObject { Size = new(width, height) };
        Pro.ChangeRectSize(picture, new GameObject { Size = new(100, 100) }, type);
        Assert.Equal(new Vector2(fitWidth, fitHeight), picture.Size);
    }

    [Fact]
    public void Rides_go_round_their_middle()
    {
        var (cup, gondola) = (new GameObject(), new GameObject());
        cup.DOMoveEllipse(new(10, 0), new(170, 140), startDeg: 0, rotateCount: 1, sec: 4).Ease(Ease.Linear);
        gondola.DoMoveCircle(new(10, 0), 300, startDeg: 0, rotateDeg: 360, sec: 4).Ease(Ease.Linear);
        for (int i = 0; i < 60; i++) Loop.Step();
        Assert.Equal(0, Vector2.Distance(new(180, 0), cup.World), 1f);
        Assert.Equal(0, Vector2.Distance(new(10, 300), gondola.World), 1f);
    }
}
