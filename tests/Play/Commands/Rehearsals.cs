using Engine;
using Game.MainScreen;
using Game.Popups.Aquarium;
using Game.Popups.GachaShop.Shops;
using Game.Ui;
using Play.TestScenes;

namespace Play;

/// <summary>Commands for the scenes that only plays use.</summary>
static class Rehearsals
{
    /// <summary>make LAYOUT: builds it in the running scene.</summary>
    public static Doing Make(Line line)
    {
        if (Content.Make(line[0], Game.Shell.SceneController.Instance.currentScene!.Object) is null) throw new PlayFailed($"there is no layout {line[0]}");
        yield break;
    }

    /// <summary>open WINDOW: one of those that nothing in the game opens, over the main screen.</summary>
    public static Doing Open(Line line)
    {
        var main = GameObject.First<MainScene>() ?? throw new PlayFailed("there is no main screen");
        var type = typeof(PopBase).Assembly.GetTypes().FirstOrDefault(type => type.Name == line[0]) ?? throw new PlayFailed($"there is no window {line[0]}");
        object window = type.IsSubclassOf(typeof(PopBase))
            ? typeof(Pops).GetMethod(nameof(Pops.Get))!.MakeGenericMethod(type).Invoke(main.pops, null)!
            : Content.Make(line[0], main.popLayer)!;
        switch (window)
        {
            case IkesuScreen page: page.Open(main.pops.Get<AquaPop>()); break;
            case MiningTradePop: main.Open<MiningTradePop>().SetInitData((int)line.Float(1)); break;
            case PopBase pop: pop.Open(); break;
            case GameObject made when made.Get<TutrialUI>() is { } overlays:
                overlays.Init();
                overlays.SetUIActive((int)line.Float(1), true);
                break;
        }
        yield return Pass(0.5f);
    }

    /// <summary>rehearse FILE: plays the rehearsal to its end; what was seen must be what the file says.</summary>
    public static Doing Rehearse(Line line)
    {
        var rehearsal = Content.Make(nameof(TalkRehearsal), Game.Shell.SceneController.Instance.currentScene!.Object)!.Get<TalkRehearsal>()!;
        double end = Clock.Now + 10 * Patience;
        while (!rehearsal.IsOver && Clock.Now < end)
            yield return Reading.Talk(line with { Words = [line.Command, .. line.Words.Skip(2)] });

        string kept = Path.Combine(Path.GetDirectoryName(Options.Script)!, line[0]);
        string seen = Path.Combine(Directory.CreateDirectory(Options.Out).FullName, line[0]);
        File.WriteAllText(seen, rehearsal.Transcript);
        if (!File.Exists(kept) || File.ReadAllText(kept) != rehearsal.Transcript) throw new PlayFailed($"not what {line[0]} says; seen was {seen}");
    }
}
