namespace Engine;

/// <summary>What a routine waits for. It is asked once a step, first in the step after the one in which the waiting began.</summary>
public abstract class Wait
{
    static readonly List<Task> open = [];

    public abstract bool IsOver { get; }

    /// <summary>For plays: seconds of game time that every task seems to take.</summary>
    internal static float Lag { get; set; }

    /// <summary>Waits for the next step.</summary>
    public static readonly Wait Step = new NextStep();

    /// <summary>Waits for a condition, which is asked once a step.</summary>
    public static Wait Until(Func<bool> condition) => new Condition(condition);

    /// <summary>Over when the task is, however it ended. In a play the steps stand still until then.</summary>
    public static Wait For(Task task)
    {
        if (App.IsPlay) open.Add(task);
        double earliest = Clock.Now + Lag;
        return new Condition(() => task.IsCompleted && Clock.Now >= earliest);
    }

    public static implicit operator Wait(float seconds) => new Seconds(seconds);

    /// <summary>In a play: game time does not pass while a task is under way, so speed changes nothing.</summary>
    internal static void FinishTasks()
    {
        if (open.Count == 0) return;
        try
        {
            if (!Task.WaitAll([.. open], TimeSpan.FromSeconds(30))) Log.Warn("a task takes longer than 30 s; the play goes on without it");
        }
        catch (AggregateException) { }      // who waits for the task sees its error there
        open.Clear();
    }

    sealed class NextStep : Wait
    {
        public override bool IsOver => true;
    }

    sealed class Seconds(float length) : Wait
    {
        readonly double end = Clock.Now + length - Clock.Grain;
        public override bool IsOver => Clock.Now >= end;
    }

    sealed class Condition(Func<bool> test) : Wait
    {
        public override bool IsOver => test();
    }
}
