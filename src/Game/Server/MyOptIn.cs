using Engine;

namespace Game.Server;

/// <summary>What has to be settled before offers are shown. On the desktop all of it is, from the start.</summary>
public sealed class MyOptIn : Singleton<MyOptIn>
{
    public event Action? OnOptInCompleted;

    /// <summary>No advertiser knows this player.</summary>
    public string IDFA => Guid.Empty.ToString();

    public bool IsCompletedOptIn { get; private set; }

    public void Initialize()
    {
        IsCompletedOptIn = true;
        OnOptInCompleted?.Invoke();
    }

    /// <summary>Asks for what is still open.</summary>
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
