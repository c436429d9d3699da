using Engine;

namespace Game.Server;

/// <summary>Holds offers back until the player's consents are settled. The game tracks nobody, so there is none to ask for.</summary>
public sealed class MyOptIn : Singleton<MyOptIn>
{
    public event Action? OnOptInCompleted;

    /// <summary>The advertising id: always all zeros.</summary>
    public string IDFA => Guid.Empty.ToString();

    public bool IsCompletedOptIn { get; private set; }

    public void Initialize()
    {
        IsCompletedOptIn = true;
        OnOptInCompleted?.Invoke();
    }

    /// <summary>Runs the check of consents.</summary>
    public void Call()
    {
        if (!IsCompletedOptIn) Initialize();
    }
}

/// <summary>The player's consent to offers.</summary>
public static class MyUMP
{
    public static bool CanRequestAds() => true;
}
