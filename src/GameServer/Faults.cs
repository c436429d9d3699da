using System.Collections.Concurrent;

namespace GameServer;

/// <summary>What a test does to the answers of one script.</summary>
public sealed record Fault
{
    /// <summary>Answered as the "result", instead of doing the work; on the service pages it is the whole body.</summary>
    public string? Code { get; init; }

    /// <summary>An HTTP status in place of an answer.</summary>
    public int? Status { get; init; }

    public TimeSpan Delay { get; init; }

    /// <summary>The work is done, but the answer never arrives.</summary>
    public bool Drop { get; init; }

    /// <summary>How many requests the fault hits.</summary>
    public int Times { get; init; } = int.MaxValue;
}

/// <summary>The faults that are set, by the name of the script.</summary>
public sealed class Faults
{
    static readonly Fault none = new();

    readonly ConcurrentDictionary<string, Fault> set = new();

    /// <summary>The fault of a script; setting null clears it.</summary>
    public Fault? this[string script]
    {
        set
        {
            if (value is null) set.TryRemove(script, out _);
            else set[script] = value;
        }
    }

    internal Fault Next(string script)
    {
        while (set.TryGetValue(script, out var fault) && fault.Times > 0)
            if (set.TryUpdate(script, fault with { Times = fault.Times - 1 }, fault)) return fault;
        return none;
    }
}
