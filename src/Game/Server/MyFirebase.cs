using Engine;

namespace Game.Server;

/// <summary>The crash reporter of the phone edition. Here the game's own log takes its place, so it is ready at once.</summary>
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
