using Game.Ui;

namespace Game.MainScreen;

/// <summary>What a button of a window does: which window, its number, its sound, its action.</summary>
sealed record PopButton(Type Pop, int Number, string Sound, Action<MainScene, PopBase> Act)
{
    const string Ok = GAME_DEF.SE_18_OK, Cancel = GAME_DEF.SE_19_CANSEL;

    public static PopButton On<T>(int number, Action<MainScene, T> act, string sound = Ok) where T : PopBase =>
        new(typeof(T), number, sound, (main, pop) => act(main, (T)pop));

    public static PopButton Closes<T>(int number = PopBase.BtnClose, string sound = Cancel) where T : PopBase => On<T>(number, (_, pop) => pop.Close(), sound);

    /// <summary>A button that opens another window over its own.</summary>
    public static PopButton Opens<T, TNext>(int number) where T : PopBase where TNext : PopBase, new() => On<T>(number, (main, _) => main.Open<TNext>());

    /// <summary>A button that closes its window, so that the conversation or the point that opened it goes on.</summary>
    public static PopButton Leaves<T>(int number = PopBase.BtnClose, string sound = Cancel) where T : PopBase => On<T>(number, (main, pop) =>
    {
        pop.Close();
        main.GoOnBehindWindow();
    }, sound);

    /// <summary>A button that shows the legal notice for spending diamonds.</summary>
    public static PopButton ShowsLegalNotice<T>(int number) where T : PopBase =>
        On<T>(number, (main, _) => main.Open<KiyakuDetailPop>().SetTab(KiyakuDetailPop.TabTokusho));

    public static PopButton[] Turns<T>() where T : PagedPop =>
        [On<T>(PagedPop.BtnLeft, (_, list) => list.AddPage(-1)), On<T>(PagedPop.BtnRight, (_, list) => list.AddPage(1))];

    /// <summary>The buttons for a catalogue's tabs, filters and pages.</summary>
    public static PopButton[] Browses<T>() where T : CatalogPop =>
    [
        .. from tab in Enumerable.Range(0, CatalogPop.Tabs) select On<T>(CatalogPop.BtnFirstTab + tab, (_, list) => list.SetTab(tab)),
        .. from filter in Enum.GetValues<ItemFilter>() select On<T>(CatalogPop.BtnFirstFilter + (int)filter, (_, list) => list.SetSort(filter)),
        .. Turns<T>(),
    ];
}

/// <summary>The buttons of all windows. Where several were pressed in one step, the one that stands first here acts first.</summary>
sealed class PopButtons
{
    readonly OrderedDictionary<(Type Pop, int Number), PopButton> lines = [];

    public PopButtons(params ReadOnlySpan<PopButton[]> features)
    {
        foreach (var feature in features)
            foreach (var button in feature) lines.Add((button.Pop, button.Number), button);
    }

    /// <summary>The buttons of a window that do something.</summary>
    public int[] NumbersOf<T>() where T : PopBase => [.. from key in lines.Keys where key.Pop == typeof(T) select key.Number];

    public void Act(MainScene main)
    {
        var pressed = main.pops.TakePressed();
        if (pressed.Count == 0) return;
        foreach (var (pop, number) in pressed.OrderBy(press => lines.IndexOf((press.Pop.GetType(), press.Button))))
        {
            if (!pop.Active || !lines.TryGetValue((pop.GetType(), number), out var button)) continue;       // one before it may have closed it
            if (button.Sound != "") SoundManager.Instance.playSE(button.Sound);
            button.Act(main, pop);
        }
    }
}
