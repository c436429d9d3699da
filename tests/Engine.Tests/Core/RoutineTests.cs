namespace Engine.Tests;

public class RoutineTests : Stage
{
    readonly List<string> log = [];
    string Log => string.Join(' ', log);

    [Fact]
    public void The_first_part_plays_at_once_and_who_waits_goes_on_in_a_later_step()
    {
        var c = Actor();
        c.Run(Outer());
        Assert.Equal("out in", Log);
        Steps(1);
        Assert.Equal("out in on", Log);
        c.Active = false;
        Steps(70);
        Assert.Equal("out in on", Log);

        IEnumerator<Wait> Inner()
        {
            log.Add("in");
            yield break;
        }
        IEnumerator<Wait> Outer()
        {
            log.Add("out");
            yield return c.Run(Inner());
            log.Add("on");
            yield return 1;
            log.Add("never");
        }
    }

    [Fact]
    public void Nobody_waits_for_ever_for_one_that_fails_or_is_stopped()
    {
        var c = Actor();
        var stopped = c.Run(Endless());
        c.Run(After(c.Run(Failing()), "failed"));
        c.Run(After(stopped, "stopped"));
        Steps(5);
        Assert.Equal("failed", Log);
        stopped.Stop();
        Steps(1);
        Assert.Equal("failed stopped", Log);

        static IEnumerator<Wait> Failing()
        {
            yield return Wait.Step;
            throw new InvalidOperationException("on purpose");
        }
        static IEnumerator<Wait> Endless()
        {
            while (true) yield return Wait.Step;
        }
        IEnumerator<Wait> After(Wait wait, string word)
        {
            yield return wait;
            log.Add(word);
        }
    }

    [Fact]
    public void Stopped_from_within_it_runs_to_its_next_wait()
    {
        var c = Actor();
        Routine inner = null!;
        c.Run(Outer());
        Steps(200);
        Assert.Equal("last outer", Log);

        IEnumerator<Wait> Inner()
        {
            yield return 1;
            inner.Stop();
            log.Add("last");
            yield return 1;
            log.Add("never");
        }
        IEnumerator<Wait> Outer()
        {
            inner = c.Run(Inner());
            yield return inner;
            log.Add("outer");
        }
    }

    [Fact]
    public void On_a_hidden_object_only_the_first_part_plays()
    {
        var c = Actor();
        c.Active = false;
        Assert.True(c.Run(Two()).IsOver);
        Steps(3);
        Assert.Equal("one", Log);

        IEnumerator<Wait> Two()
        {
            log.Add("one");
            yield return Wait.Step;
            log.Add("two");
        }
    }
}
