using Engine;
using Game.Server;

namespace Game.Shell;

/// <summary>Shows the server's windows in the scene that is there.</summary>
sealed class ServerScreen : IServerScreen
{
    public GameObject? adLayer => SceneController.Instance.currentScene?.adLayer;

    public IServerErrorPop? MakeServerErrorPop() => Make<IServerErrorPop>("ServerErrorPop");
    public IAppUpdatePop? MakeAppUpdatePop() => Make<IAppUpdatePop>("AppUpdatePop");
    public void ToTitle() => SceneController.Instance.toScene(MainEngine.TitleSceneName);

    static T? Make<T>(string layout) where T : class =>
        SceneController.Instance.currentScene is { } scene ? Content.Make(layout, scene.popLayer)?.Get<T>() : null;
}
