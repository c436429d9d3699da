namespace Play;

/// <summary>Plays the numbered parts of a command, each from a save of its own and through all lives of the game, and tells of all that fail.</summary>
static class Tour
{
    /// <summary>The part whose save has been made, and what has failed in the line so far.</summary>
    sealed record Reached(int Line, int Part, string[] Failures);

    /// <param name="line">Its first word is a number, or a range FIRST-LAST.</param>
    /// <param name="begin">Makes the save for a part.</param>
    /// <param name="play">Goes on from wherever that save stands.</param>
    public static Doing Play(Line line, IEnumerable<int> parts, Func<int, Doing> begin, Func<int, Doing> play)
    {
        var (first, last) = line.Range(0);
        var reached = Legacy.Recall<Reached>() is { } noted && noted.Line == line.Number ? noted : new(line.Number, -1, []);
        foreach (int part in parts.Where(part => part >= Math.Max(first, reached.Part) && part <= last).Order().ToList())
        {
            if (part != reached.Part) yield return begin(part);
            Legacy.Note(reached = reached with { Part = part });
            using var steps = Steps.Of(play(part)).GetEnumerator();
            int failures = reached.Failures.Length;
            while (GoesOn(steps)) yield return null;
            if (reached.Failures.Length > failures) yield return Pictures.Shot($"{line.Command}-{part}-failed");
        }
        if (reached.Part < 0) throw new PlayFailed("there is nothing to play");
        if (reached.Failures.Length > 0) throw new PlayFailed(string.Join("\n  ", reached.Failures.Prepend("")));

        bool GoesOn(IEnumerator<object?> steps)
        {
            try { return steps.MoveNext(); }
            catch (PlayFailed failed)
            {
                reached = reached with { Failures = [.. reached.Failures, $"{line.Command} {reached.Part}: {failed.Message}"] };
                Engine.Log.Debug($"road: {reached.Failures[^1]}");
                return false;
            }
        }
    }
}
