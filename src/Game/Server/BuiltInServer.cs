namespace Game.Server;

/// <summary>What the program knows about the server inside it. Where that fails, the player's network is not to blame.</summary>
public static class BuiltInServer
{
    /// <summary>Whether the built-in server cannot write its data at present.</summary>
    public static Func<bool> CannotWrite { get; set; } = () => false;

    /// <summary>Whether its data were damaged and it has begun anew, without accounts.</summary>
    public static Func<bool> WasRenewed { get; set; } = () => false;
}
