namespace Game.Server;

/// <summary>Where the game's servers are. The program sets the addresses before the game starts.</summary>
public static class ServerAddresses
{
    static readonly Uri nowhere = new("http://127.0.0.1:9/");

    /// <summary>The server for accounts, diamonds, backups and friends.</summary>
    public static Uri Game { get; set => field = Checked(value); } = nowhere;

    /// <summary>The maker's server for counters and pages.</summary>
    public static Uri Service { get; set => field = Checked(value); } = nowhere;

    public static Uri Push { get; set => field = Checked(value); } = nowhere;

    /// <summary>One server for everything, as the built-in one is.</summary>
    public static void SetAll(Uri address) => Game = Service = Push = address;

    /// <summary>Whether accounts may go over it: only on this machine without encryption.</summary>
    public static bool IsSafe(Uri address) =>
        address.Scheme == Uri.UriSchemeHttps || address.Scheme == Uri.UriSchemeHttp && address.IsLoopback;

    static Uri Checked(Uri address) => IsSafe(address) ? address : throw new ArgumentException($"{address} must begin with https://");
}
