using Engine;
using GameServer;

namespace Play;

/// <summary>A server that friends share, beside the one inside the game. It has data of its own, and one address for the whole play.</summary>
sealed class CommonServer : IDisposable
{
    sealed record Membership(bool IsJoined, int Port);

    /// <summary>The one on which the game plays; null when it plays on its own.</summary>
    public static LocalServer? Current { get; private set; }

    /// <summary>Starts it, if this life of the game plays there.</summary>
    public CommonServer(DateTime? start)
    {
        if (Legacy.Recall<Membership>() is not { IsJoined: true } place) return;
        Current = LocalServer.Start(new ServerOptions
        {
            DataFolder = Path.Combine(Options.Game.DataFolder, "common"),
            Clock = new IslandClock(start, () => Clock.Real),
            Listen = $"127.0.0.1:{place.Port}",
        }).Result;
        Legacy.Note(place with { Port = Current.BaseAddress.Port });
    }

    /// <summary>join common: closes the game, and starts it on that server; "join own" leads back to the built-in one.</summary>
    public static Doing Join(Line line)
    {
        yield return null;
        Choose(line[0]);
        throw new RestartAsked(killed: false);
    }

    /// <summary>The next life of the game plays there: "common" or "own".</summary>
    public static void Choose(string server) =>
        Legacy.Note((Legacy.Recall<Membership>() ?? new(false, 0)) with { IsJoined = server == "common" });

    public void Dispose() => Current?.Stop().Wait();
}
