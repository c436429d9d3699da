using Engine;

namespace Game.Server;

/// <summary>Tells when crashes can be reported. They go to the game's own log, so that is at once.</summary>
public sealed class MyFirebase : Singleton<MyFirebase>
{
    public event Action? OnInitializeComplete;

    public bool IsInitialized { get; private set; }

    public void Initialize()
    {
        IsInitialized = true;
        OnInitializeComplete?.Invoke();
    }
}
