namespace Game.Server;

/// <summary>What the server client asks of the player's own state.</summary>
public interface IServerPlayer
{
    /// <summary>Whether the player is far enough in the story to be recommended to others.</summary>
    bool IsRecommendable { get; }

    /// <summary>The profile that others see; null when it cannot be made now.</summary>
    UserProfile? CreateProfile();

    void RaiseTotalDia(int total);

    /// <summary>Hands out a purchase that was paid but whose answer was lost.</summary>
    void Deliver(OpenPurchase purchase);
}
