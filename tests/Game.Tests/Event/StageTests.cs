using System.Numerics;
using Engine;
using Game.Ui;
using Game.World;

namespace Game.Tests.Event;

/// <summary>The words of the stage on which scenes rely.</summary>
public sealed class StageTests : IslandStage
{
    const int Look = 10100, Umi = NpcManager.UMI_ID;

    /// <summary>The chick walks past the player in the last line of its everyday talk.</summary>
    [Fact]
    public void An_islander_who_still_walks_when_a_talk_is_tapped_away_is_back_at_his_place()
    {
        const int chickWalks = 40131, upstairs = 14102;
        Finish(Opening);
        Finish(upstairs);
        EnterIsland();
        Seconds(1);
        while (main.popLayer.Children.LastOrDefault(o => o.Active)?.Get<PopBase>() is { } news) Press(news, PopBase.BtnClose);
        var chick = world.GetNPC(NpcManager.PIYO_ID)!;
        var home = chick.GetPos();
        world.player.SetPos(home - new Vector2(0, 60));
        world.m_eventManager.SetReadyEventID(chickWalks);
        world.EventStart(0);
        for (int taps = 0; taps < 200 && (taps < 10 || world.m_eventManager.nowEventParam is { id: chickWalks }); taps++)
        {
            Input.PointerPressed(default);
            Steps(2);
            Input.PointerReleased(default);
            Steps(2);
        }
        Assert.True(User.eventData.GetCount(chickWalks) > 0);
        Seconds(2);
        Assert.Equal(home, chick.GetPos());
    }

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
