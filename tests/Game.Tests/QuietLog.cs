using System.Runtime.CompilerServices;
using Engine;

namespace Game.Tests;

/// <summary>The test runner is slow to take lines, and the game writes tens of thousands. Only errors go there; tests still hear all.</summary>
static class QuietLog
{
    [ModuleInitializer]
    internal static void Begin()
    {
        var runner = Console.Error;
        Console.SetError(TextWriter.Null);
        Log.Written += (level, line) =>
        {
            if (level is LogLevel.Error) runner.WriteLine(line);
        };
    }
}
