namespace Engine.Tests;

public class MotionTests : Stage
{
    readonly List<string> log = [];
    string Log => string.Join(' ', log);

    /// <summary>A conversation reaches its pause before the staging, 0.01 s later, resumes it. The other way round it would hang.</summary>
    [Theory]
    [InlineData("step")]
    [InlineData("tween")]
    public void A_call_after_0_s_comes_before_a_routine_that_waits_briefly(string phase)
    {
        var c = Actor();
        if (phase == "step") StepWith(Marker);
        else
        {
            c.After(0, Marker);
            Steps(1);
        }
        Assert.Equal("marker", Log);
        Steps(1);
        Assert.Equal("marker pause resume", Log);

        void Marker()
        {
            log.Add("marker");
            c.Run(Zoom());
            c.After(0, () => log.Add("pause"));
        }
        IEnumerator<Wait> Zoom()
        {
            yield return 0.01f;
            log.Add("resume");
        }
    }

    [Fact]
    public void Waiting_as_long_as_a_tween_lasts_finds_it_ended()
    {
        var c = Actor();
        bool ended = false;
        c.Run(Follow());
        Steps(14);
        Assert.Empty(log);
        Steps(1);
        Assert.Equal("10 True", Log);

        IEnumerator<Wait> Follow()
        {
            c.MoveXTo(10, 0.25f).OnEnd(() => ended = true);
            yield return 0.25f;
            log.Add($"{c.Object.X} {ended}");
        }
    }

    [Fact]
    public void A_tween_of_0_s_shows_its_end_in_its_own_step_and_calls_in_the_next()
    {
        var o = Actor().Object;
        StepWith(() =>
        {
            o.MoveXTo(5, 0).OnEnd(() => log.Add("end"));
            o.X = 1;
        });
        Assert.Equal((5f, ""), (o.X, Log));
        o.X = 3;
        Steps(1);
        Assert.Equal((3f, "end"), (o.X, Log));
    }

    [Fact]
    public void Loops_start_from_the_values_of_the_first_turn()
    {
        var o = Actor().Object;
        o.Y = 7;
        var bob = new Sequence(o).Pause(0.5f).Append(o.MoveYBy(20, 1)).Pause(1.5f).Append(o.MoveYBy(-20, 1)).Loop();
        Steps(60 * 4 * 50);
        Assert.Equal(7, o.Y);
        Steps(90);
        Assert.Equal(27, o.Y);
        bob.Complete();
        Assert.Equal(7, o.Y);
    }

    [Fact]
    public void A_swing_goes_there_and_back_and_calls_only_on_the_way_there()
    {
        var o = Actor().Object;
        new Sequence(o).Call(() => log.Add("go")).Append(o.MoveXTo(-12, 1).Ease(Ease.Linear)).Swing();
        foreach (float x in (float[])[-12, 0, -12, 0])
        {
            Steps(30);
            Assert.Equal(-6, o.X, 0.001f);
            Steps(30);
            Assert.Equal(x, o.X, 0.001f);
        }
        Assert.Equal("go go", Log);
    }

    [Fact]
    public void A_turn_shorter_than_a_step_plays_once_a_step()
    {
        int ticks = 0;
        new Sequence(Actor()).Call(() => ticks++).Pause(0.005f).Loop();
        Steps(1);
        ticks = 0;
        Steps(10);
        Assert.Equal(10, ticks);
    }

    [Theory]
    [InlineData("kill", "finally", 75)]
    [InlineData("complete", "finally", 100)]
    [InlineData("complete with calls", "call end finally", 100)]
    [InlineData("destroy", "", 75)]
    public void Ways_to_end_early(string way, string calls, float y)
    {
        var o = Actor().Object;
        var t = new Sequence(o).Append(o.MoveYTo(100, 1)).Call(() => log.Add("call")).OnEnd(() => log.Add("end")).Finally(() => log.Add("finally"));
        Steps(30);
        if (way == "kill") t.Kill();
        else if (way == "destroy") o.Destroy();
        else t.Complete(calls: way.EndsWith("calls"));
        Steps(70);
        Assert.Equal((calls, y, true), (Log, o.Y, t.IsOver));
    }

    [Fact]
    public void Insert_and_append_count_from_the_end_of_all_parts()
    {
        var (a, b) = (Actor().Object, Actor().Object);
        a.Scale = b.Scale = default;
        var s = new Sequence(a).Insert(0.1f, a.ScaleTo(1.1f, 0.3f)).Append(a.ScaleTo(1, 0.05f)).Insert(0.2f, b.ScaleTo(1.1f, 0.3f)).Append(b.ScaleTo(1, 0.05f));
        Steps(27);
        Assert.Equal(1, a.Scale.X, 0.001f);
        Steps(6);
        Assert.Equal((1f, true), (b.Scale.X, s.IsOver));
    }

    [Fact]
    public void A_sequence_serves_as_a_queue_and_its_parts_end_with_their_calls()
    {
        var o = Actor().Object;
        var queue = new Sequence(o);
        queue.Append(o.MoveXTo(10, 0.5f).OnEnd(() => log.Add("there"))).Finally(() => log.Add("free"));
        Steps(20);
        queue.Pause(0.5f).Call(() => log.Add("turned"));
        Steps(39);
        Assert.Equal("there", Log);
        Steps(1);
        Assert.Equal("there turned free", Log);
    }

    [Fact]
    public void Held_completed_unrun_and_restarted()
    {
        var o = Actor().Object;
        var held = o.MoveYTo(10, 1).Hold();
        Steps(120);
        Assert.Equal(0, o.Y);
        held.Play();
        Steps(60);
        Assert.Equal(10, o.Y);

        var never = o.MoveYTo(5, 1).Hold();
        never.Complete();
        Assert.Equal(5, o.Y);

        var again = new Sequence(o).Append(o.MoveYBy(8, 1));
        Steps(30);
        again.Restart();
        Assert.Equal(5, o.Y);
        Steps(60);
        Assert.Equal(13, o.Y);
    }

    [Fact]
    public void Turning_takes_the_shorter_way_unless_told()
    {
        var o = Actor().Object;
        o.Angle = 350;
        o.TurnTo(10, 1);
        Steps(60);
        Assert.Equal(370, o.Angle);
        o.Angle = 0;
        o.TurnTo(-1080, 1, far: true).Ease(Ease.Linear);
        Steps(30);
        Assert.Equal(-540, o.Angle, 0.1f);
    }

    [Fact]
    public void Hop_and_shake_end_where_they_began()
    {
        var o = Actor().Object;
        o.Anchored = new(3, 4);
        o.Hop(20, 0.4f);
        Steps(12);
        Assert.Equal(24, o.Y, 0.1f);
        Steps(12);
        o.Shake(0.5f, 3, 15);
        Steps(7);
        Assert.NotEqual(new(3, 4), o.Anchored);
        Steps(23);
        Assert.Equal(new(3, 4), o.Anchored);
    }

    [Fact]
    public void A_setter_that_fails_stops_nobody_who_waits_for_the_end()
    {
        var c = Actor();
        c.Number(0, 1, 0.1f, _ => throw new InvalidOperationException("on purpose")).OnEnd(() => log.Add("end"));
        c.MoveXTo(10, 0.1f);
        Steps(6);
        Assert.Equal((10f, "end"), (c.Object.X, Log));
    }

    [Fact]
    public void Tweens_run_on_while_hidden_and_scenes_end_only_their_own()
    {
        var (o, cover) = (Actor().Object, Actor().Object);
        cover.Keep();
        o.Active = false;
        o.MoveXTo(10, 1).OnEnd(() => log.Add("end"));
        cover.MoveXTo(10, 1);
        Steps(30);
        Scenes.EndTweens();
        Steps(30);
        Assert.Equal((7.5f, 10f, ""), (o.X, cover.X, Log));
    }
}
