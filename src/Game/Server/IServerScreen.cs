using Engine;

namespace Game.Server;

/// <summary>What the server client needs of the scenes. The title sets it when the game starts.</summary>
public interface IServerScreen
{
    /// <summary>Where the spinner of a running request lies, over everything that could be touched; null: nowhere.</summary>
    GameObject? adLayer { get; }

    /// <summary>A window for failures in the scene that shows now, closed; null when there is none.</summary>
    IServerErrorPop? MakeServerErrorPop();

    IAppUpdatePop? MakeAppUpdatePop();

    void ToTitle();
}

/// <summary>The window that says that the server did not answer as it should.</summary>
public interface IServerErrorPop : IPlaced
{
    void SetCallbacks(Action<IServerErrorPop, ServerAccessRequest?> closeCallback, Action<IServerErrorPop, ServerAccessRequest?> retryCallback);

    /// <summary>Chooses message and buttons by the request's result.</summary>
    void SetRequest(ServerAccessRequest? request, string? debugMessage);

    void Open();
    void Close();
}

/// <summary>The window that says that there is a newer version of the game.</summary>
public interface IAppUpdatePop : IPlaced
{
    void SetForceOrOptional(bool isForce);
    void SetUpdateLaterCallback(Action<ApiResult>? callback);
    void Open();
}

/// <summary>Used where nothing is shown: failures end at once.</summary>
sealed class NoServerScreen : IServerScreen
{
    public GameObject? adLayer => null;
    public IServerErrorPop? MakeServerErrorPop() => null;
    public IAppUpdatePop? MakeAppUpdatePop() => null;
    public void ToTitle() => Log.Warn("the server sends the player to the title");
}
