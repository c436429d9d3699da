using System.Numerics;
using Engine;
using Game.World;

namespace Game.Tests.Event;

/// <summary>The words of the stage on which scenes rely.</summary>
public sealed class StageTests : IslandStage
{
    const int Look = 10100, Umi = NpcManager.UMI_ID;

    /// <summary>The speaker's place beside what the camera looks at. The window begins 222 below the canvas's middle.</summary>
    [Theory]
    [InlineData(0, -450, true)]
    [InlineData(-200, -150, true)]
    [InlineData(520, 0, true)]
    [InlineData(0, 100, false)]
    [InlineData(0, -2000, false)]
    public void The_view_shifts_for_a_speaker_who_is_near_and_hidden(float x, float y, bool shifts)
    {
        Finish(10001, 10002, 10015);
        EnterIsland();
        Seconds(6);
        Assert.Equal(Look, world.m_eventManager.nowEventParam?.id);

        world.SetEventNpc(Umi, OutsideArea.OUTSIDE_AREA_ID, world.m_eventCameraTarget.World + new Vector2(x, y), Direction.UP);
        world.FrameSpeaker(world.GetNPC(Umi));
        Seconds(2);
        Assert.Equal(shifts, Camera.Main.Shift != default);
        var seen = Camera.Main.ToCanvas(world.GetNPC(Umi)!.GetPos());
        if (shifts) Assert.True(MathF.Abs(seen.X) < 270 && seen.Y > (seen.X < -110 ? 0 : -150), $"she is at {seen}");
    }
}
