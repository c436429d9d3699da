using System.Diagnostics;

namespace Engine;

/// <summary>An exception ends one call and is logged with its owner; the game goes on.</summary>
static class Guard
{
    [DebuggerStepThrough]
    public static void Run(IPlaced? owner, Action call)
    {
        try { call(); }
        catch (Exception e) { Log.Error(owner, e); }
    }
}
