namespace Engine.Tests;

public sealed class HostTests : Stage
{
    [Fact]
    public void Quitting_comes_inside_one_last_step()
    {
        var told = new List<string>();
        App.Quitting += Quit;
        int steps = 0;
        Host.RunHeadless(new() { Speed = 0, BeforeStep = () => { if (++steps == 5) App.Quit(); } }, () =>
        {
            told.Add("start");
            new GameObject().Add<Plain>().After(5 / 60f, () => told.Add("tween"));
        });
        App.Quitting -= Quit;
        Assert.Equal(5, steps);
        Assert.Equal(["start", "quitting", "tween"], told);

        void Quit() => told.Add("quitting");
    }

    [Fact]
    public void Time_away_counts_for_the_clock_on_the_wall_alone()
    {
        var told = new List<bool>();
        App.Minimised += told.Add;
        double now = Clock.Now, real = Clock.Real;
        Host.Away(960);
        App.Minimised -= told.Add;
        Assert.Equal([true, false], told);
        Assert.Equal(1 / 60.0, Clock.Now - now, 6);
        Assert.Equal(960 + 1 / 60.0, Clock.Real - real, 6);
    }
}
