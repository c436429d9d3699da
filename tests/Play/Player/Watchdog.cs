/*
 * Wraps a play's action and checks the game's state after each of its steps. Over runs the steps
 * and calls Fault, which first brings the list of open windows up to date, then looks at the log,
 * the window counters and, now and then, the player's goods. The first fault found ends the play
 * with a PlayFailed that carries the latest notes. Changes of windows go into the same notes, so
 * the message shows them in order with what callers noted.
 */
using Engine;
using Game.MainScreen;
using Game.MasterData;
using Game.Save;
using Game.Shell;
using Game.Ui;

namespace Play;

/// <summary>Looks after every step at what must hold whatever a player does, and remembers what he did last.</summary>
sealed class Watchdog
{
    const int Remembered = 30;

    /// <summary>A window may hide for so long while it still counts as open: those of fields and capsule machines do.</summary>
    const float Hidden = 8;

    readonly Queue<string> done = [];
    readonly SortedSet<string> seen = [];
    List<PopBase> open = [];
    double changed = Clock.Now;

    /// <summary>The open windows, the one in front last.</summary>
    public static List<PopBase> Windows => SceneController.Instance.currentScene is { IsAlive: true } scene
        ? [.. new[] { scene.popLayer, scene.adLayer }.Distinct().SelectMany(layer => layer?.Children ?? []).Where(o => o.Active).Select(o => o.Get<PopBase>())
            .OfType<PopBase>()]
        : [];

    /// <summary>
    /// True once the set and order of windows have stayed the same for more than half a second.
    /// </summary>
    public bool WindowsRest => Clock.Now - changed > 0.5;

    public string Summary => $"{seen.Count} windows: {string.Join(' ', seen)}";

    public void Note(string what)
    {
        // The oldest note drops out once there are more than 30.
        done.Enqueue($"{Clock.Now,9:0.00} {what}");
        if (done.Count > Remembered) done.Dequeue();
    }

    public PlayFailed Failure(string why) => new($"{why}, after\n{string.Join('\n', done)}");

    public Doing Over(Doing act)
    {
        foreach (var step in Steps.Of(act))
        {
            // The check comes after the yield, so it sees the game as the step has left it.
            yield return step;
            if (Fault() is { } fault) throw Failure(fault);
        }
    }

    string? Fault()
    {
        // Compares windows and their order, so one coming to the front counts as a change too.
        // This must run before the count is checked, which relies on open and changed.
        if (Windows is var now && !now.SequenceEqual(open))
        {
            (open, changed) = (now, Clock.Now);
            seen.UnionWith(open.Select(window => window.Object.Name));
            Note($"[{string.Join(' ', open.Select(window => window.Object.Name))}]");
        }
        if (LogWatch.Fault is { } logged) return logged;
        if (SceneController.Instance.currentScene is MainScene main && !IsCountedRightly(main))
            return $"{open.Count} windows show, {main.popUpFlag} are counted, {main.uiBlockFlag} of them block";
        // Goes through every item record, hence only on each 30th step.
        return Clock.Steps % 30 == 0 ? Debt() : null;
    }

    /// <summary>
    /// More windows may be counted than show, but not fewer: 2 showing with 1 counted is a fault.
    /// With none showing and 1 counted, it holds until 8 seconds after the last change of windows.
    /// </summary>
    bool IsCountedRightly(MainScene main) =>
        main.popUpFlag >= open.Count && main.uiBlockFlag >= 0 && main.uiBlockFlag <= main.popUpFlag
            && (main.popUpFlag == 0 || open.Count > 0 || Clock.Now - changed < Hidden);

    static string? Debt()
    {
        var (main, bag) = (UserData.Instance.mainData, UserData.Instance.itemData);
        if (main.GetMoney() < 0 || main.GetFreeDia() < 0 || main.GetPayDia() < 0 || main.GetHP() < 0)
            return $"he has {main.GetMoney()} coins, {main.GetDia()} diamonds and {main.GetHP()} strength";
        return GameMasterData.Instance.itemData.Records.Keys.Where(id => bag.GetItemCount(id) < 0).Select(id => $"he has {bag.GetItemCount(id)} of item {id}")
            .FirstOrDefault();
    }
}
