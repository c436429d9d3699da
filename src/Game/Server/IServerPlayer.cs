namespace Game.Server;

/// <summary>What the server client asks of the player's own state.</summary>
public interface IServerPlayer
{
    /// <summary>Far enough in the story to be recommended to others.</summary>
    bool IsRecommendable { get; }

    /// <summary>What others see; null when it cannot be told now.</summary>
    UserProfile? CreateProfile();

    void RaiseTotalDia(int total);

    /// <summary>He gets what he paid for when the answer was lost.</summary>
    void Deliver(OpenPurchase purchase);
}
