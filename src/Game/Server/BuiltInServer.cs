namespace Game.Server;

/// <summary>What the program knows about the server inside it. Where that fails, the player's network is not to blame.</summary>
public static class BuiltInServer
{
    /// <summary>Whether the game plays on it now, and not on a common one.</summary>
    public static bool IsUsed { get; set; }

    /// <summary>Whether an account with this secret is its own; null when its data cannot be read.</summary>
    public static Func<string, bool?> Knows { get; set; } = _ => null;

    /// <summary>The backups that it keeps, one for each account; none when its data are damaged. Throws when the disk does not let it look.</summary>
    public static Func<IReadOnlyList<byte[]>> Backups { get; set; } = () => [];

    /// <summary>Whether the built-in server cannot write its data at present.</summary>
    public static Func<bool> CannotWrite { get; set; } = () => false;

    /// <summary>Whether its data were damaged and it has begun anew, without accounts.</summary>
    public static Func<bool> WasRenewed { get; set; } = () => false;
}
