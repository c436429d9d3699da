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

    /// <summary>The stopwatch stands still during a sleep on some systems, and on others does not.</summary>
    [Theory]
    [InlineData(0.02, 28800, false, 0, true)]
    [InlineData(28800, 28800, false, 0, true)]
    [InlineData(0.02, 28800, true, 0.02, false)]
    [InlineData(0.02, 5, false, 0.02, false)]
    [InlineData(0.02, -3600, false, 0.02, false)]
    public void A_long_sleep_of_the_computer_is_time_away(double passed, double wall, bool isMinimised, double played, bool isTold)
    {
        var told = new List<bool>();
        App.Minimised += told.Add;
        double now = Clock.Now, real = Clock.Real;
        Assert.Equal(played, Host.WithoutSleep(passed, wall, isMinimised));
        App.Minimised -= told.Add;
        Assert.Equal(isTold ? [true, false] : [], told);
        Assert.Equal(Math.Max(passed, wall), played + Clock.Real - real - (Clock.Now - now), 6);
    }
}
