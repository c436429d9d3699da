using System.Diagnostics;
using Engine;

namespace Bench;

/// <summary>200 objects that all do something in each step, without any window.</summary>
static class StepSpeed
{
    const int Objects = 200, Count = 60_000;

    public static void Run()
    {
        var watch = new Stopwatch();
        int left = Count;
        Host.RunHeadless(Part.Options with { Speed = 0, BeforeStep = () => { if (--left == 0) App.Quit(); } }, () =>
        {
            for (int i = 0; i < Objects; i++) new GameObject($"{i}").Add<Walker>();
            watch.Start();
        });
        Part.Print("speed", Count * Clock.Delta / watch.Elapsed.TotalSeconds);
    }

    sealed class Walker : Component
    {
        protected override void Start() => Object.MoveBy(new(100, 0), 1).Swing();
        protected override void Step() => Object.Angle += 1;
    }
}
