using Game.Ui;

namespace Game.MainScreen;

/// <summary>What a button of a window does: which window, its number, its sound, its action.</summary>
public sealed record PopButton(Type Pop, int Number, string Sound, Action<MainScene, PopBase> Act)
{
    public static PopButton On<T>(int number, string sound, Action<MainScene, T> act) where T : PopBase =>
        new(typeof(T), number, sound, (main, pop) => act(main, (T)pop));

    public static PopButton Closes<T>(int number = 1, string sound = GAME_DEF.SE_19_CANSEL) where T : PopBase =>
        On<T>(number, sound, (_, pop) => pop.Close());

    /// <summary>Opens another window over this one.</summary>
    public static PopButton Opens<T, TNext>(int number, string sound = GAME_DEF.SE_18_OK) where T : PopBase where TNext : PopBase, new() =>
        On<T>(number, sound, (main, _) => main.Open<TNext>());
}

/// <summary>The buttons of all windows. Where several were pressed in one step, the one that stands first here acts first.</summary>
sealed class PopButtons
{
    readonly Dictionary<(Type, int), (int Turn, PopButton Button)> lines = [];

    public PopButtons(params IEnumerable<PopButton>[] features)
    {
        foreach (var button in features.SelectMany(feature => feature)) lines.Add((button.Pop, button.Number), (lines.Count, button));
    }

    public void Act(MainScene main)
    {
        var pressed = main.pops.TakePressed();
        if (pressed.Count == 0) return;
        var answers = from press in pressed
                      where lines.ContainsKey((press.Pop.GetType(), press.Button))
                      let line = lines[(press.Pop.GetType(), press.Button)]
                      orderby line.Turn
                      select (press.Pop, line.Button);
        foreach (var (pop, button) in answers.ToList())
        {
            if (!pop.Active) continue;          // one before it has closed it
            if (button.Sound != "") SoundManager.Instance.playSE(button.Sound);
            button.Act(main, pop);
        }
    }
}
