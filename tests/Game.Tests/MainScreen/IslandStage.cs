using Engine;
using Game.MainScreen;
using Game.Save;
using Game.Tests.Server;
using Game.Ui;
using Game.World;

namespace Game.Tests;

/// <summary>The real main scene, past the title. A test sets the save up as it needs it, and then enters.</summary>
public abstract class IslandStage : ServerStage
{
    /// <summary>The events after which the player has his house and his phone, and nothing of the story waits.</summary>
    protected static readonly int[] Opening = [10001, 10002, 10015, 10100, 10101];

    /// <summary>Long enough for one window to go and the next to come.</summary>
    const float WindowSeconds = 0.6f;

    protected MainScene main { get; private set; } = null!;
    protected GameManager world => main.gameManager;

    protected static UserData User => UserData.Instance;
    protected static GameMasterData Master => GameMasterData.Instance;

    /// <summary>Marks events of the story as over.</summary>
    protected static void Finish(params IEnumerable<int> events)
    {
        foreach (int id in events) User.eventData.ResetEventState(id, UserEventData.EventState.COMPLETE);
    }

    protected void EnterIsland()
    {
        SceneController.Instance.toScene(nameof(MainScene));
        for (int i = 0; i < 1000 && SceneController.Instance.IsSceneChanging; i++) Loop.Step();
        main = GameObject.First<MainScene>()!;
    }

    /// <summary>Presses a button of a window, which has to be open.</summary>
    protected void Press<T>(int button, int row = 0, float seconds = WindowSeconds) where T : PopBase => Press(main.pops.Shown<T>(), button, row, seconds);

    protected static void Press(PopBase? window, int button, int row = 0, float seconds = WindowSeconds)
    {
        Assert.NotNull(window);
        (window.onButtonFlag, window.onButtonNo) = (button, row);
        Steps(Math.Max(1, (int)(seconds * 60)));
    }
}
