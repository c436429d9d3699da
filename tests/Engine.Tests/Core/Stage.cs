[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Engine.Tests;

/// <summary>An empty game that moves only when a test says so.</summary>
public abstract class Stage : IDisposable
{
    protected Stage()
    {
        Loop.Reset();
        App.IsPlay = true;
        Steps(3);
    }

    public void Dispose()
    {
        Loop.Reset();
        GC.SuppressFinalize(this);
    }

    protected static void Steps(int count)
    {
        for (int i = 0; i < count; i++) Loop.Step();
    }

    /// <summary>One step in which a call is made in the phase in which components step.</summary>
    protected static void StepWith(Action call)
    {
        App.Post(call);
        Loop.Step();
    }

    protected static Plain Actor(string name = "") => new GameObject(name).Add<Plain>();
}

public sealed class Plain : Component;
