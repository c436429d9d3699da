global using static Play.Run;
global using static Play.Steps;
// A routine of the scripted player. It yields null to let one step of the game pass, or another routine to do all of that.
global using Doing = System.Collections.IEnumerable;

namespace Play;

/// <summary>Runs the routines of a play, and has those that all others are made of.</summary>
static class Steps
{
    /// <summary>One element for each step of the game that a routine takes, with all the routines that it yields.</summary>
    public static IEnumerable<object?> Of(Doing routine)
    {
        var running = new Stack<System.Collections.IEnumerator>([routine.GetEnumerator()]);
        try
        {
            while (running.TryPeek(out var innermost))
            {
                if (!innermost.MoveNext()) running.Pop();
                else if (innermost.Current is Doing inner) running.Push(inner.GetEnumerator());
                else yield return null;
            }
        }
        finally
        {
            foreach (var left in running) (left as IDisposable)?.Dispose();
        }
    }

    /// <summary>Lets game time pass, one step at least.</summary>
    public static Doing Pass(float seconds)
    {
        for (int i = Math.Max(1, (int)MathF.Round(seconds * 60)); i > 0; i--) yield return null;
    }

    public static Doing Then(params Doing[] routines) => routines;
}
