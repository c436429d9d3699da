namespace GameServer;

/// <summary>Games refuse to show what comes from a newer one, so nobody may claim a version that the server does not know.</summary>
static class Versions
{
    static readonly Version own = Version.Parse(typeof(Versions).Assembly.GetName().Version!.ToString(3));

    /// <summary>The claimed version if it can be true, else the server's own. An empty one stays: it is an early game's.</summary>
    public static string AtMostOwn(string claimed) =>
        claimed == "" ? "" : (Version.TryParse(claimed, out var version) && version <= own ? version : own).ToString();
}
