using Engine;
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
