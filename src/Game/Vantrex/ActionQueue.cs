namespace Vantrex;

/// <summary>Actions that any thread may add and one thread at a time runs. What is added during a pass waits for the next.</summary>
public sealed class ActionQueue
{
    readonly Lock gate = new();
    Queue<Action> front = [], back = [];

    public static Action<Exception> DefaultExceptionCallback { get; } = e => Logger.Get<ActionQueue>().Error(e);

    public bool IsProcessing { get; private set; }

    public int Count
    {
        get
        {
            lock (gate) return front.Count;
        }
    }

    public void Enqueue(Action action)
    {
        lock (gate) front.Enqueue(action);
    }

    /// <summary>Runs all that wait now. One that throws does not keep the others from running.</summary>
    public void ProcessAll(Action<Exception>? exceptionCallback = null) => Pass(() => (front, back) = (back, front), exceptionCallback);

    /// <summary>Runs the oldest action.</summary>
    public void Process(Action<Exception>? exceptionCallback = null) => Pass(() =>
    {
        if (front.TryDequeue(out var oldest)) back.Enqueue(oldest);
    }, exceptionCallback);

    /// <summary>Runs one after the other until none is left or the time is up.</summary>
    public void ProcessWhile(uint milliSeconds, Action<Exception>? exceptionCallback = null)
    {
        for (long deadline = Environment.TickCount64 + milliSeconds; Count > 0 && Environment.TickCount64 < deadline;) Process(exceptionCallback);
    }

    /// <param name="choose">Moves what is to run into the back buffer, under the lock.</param>
    void Pass(Action choose, Action<Exception>? exceptionCallback)
    {
        var report = exceptionCallback ?? DefaultExceptionCallback;
        lock (gate)
        {
            if (IsProcessing)
            {
                report(new InvalidOperationException("Queue already executing"));
                return;
            }
            IsProcessing = true;
            choose();
        }
        while (back.TryDequeue(out var action))
        {
            try { action(); }
            catch (Exception e) { report(e); }
        }
        lock (gate) IsProcessing = false;
    }
}
