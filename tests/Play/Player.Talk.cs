using Engine;
using Play.TestScenes;

namespace Play;

/// <summary>Reads conversations as a player does: touches the screen whenever the sign for it shows, and answers what is asked.</summary>
sealed partial class Player
{
    const string Conversation = "m_messageControl", GoOnSign = "m_next";

    /// <summary>
    /// talk [1|2 …] [to "…"]: to the end of the conversation or until that text shows, with these answers in turn; behind the
    /// last always the first one.
    /// </summary>
    static IEnumerator<bool> Talk(Line given)
    {
        int to = given.Words.ToList().IndexOf("to"), answered = 0;
        var (line, goal) = to < 0 ? (given, null) : (given with { Words = [.. given.Words.Take(to)] }, given.Rest(to));
        for (int quiet = 0; quiet < Patience * 60; quiet++)
        {
            if (goal is not null && Stage.Shows(goal)) yield break;
            if (TopWindow() is { } window)
            {
                foreach (bool step in Steps(AnswerWindow(window))) yield return step;
            }
            else if (Stage.Find(Conversation) is null)
            {
                if (quiet > 60 && goal is null) yield break;        // only a pause lasts less
            }
            else if (Stage.Find("m_choice1") is not null)
            {
                yield return true;
                string answer = answered < line.Count ? line[answered] : "1";
                answered++;
                for (int i = 0; i < 30; i++) yield return true;
                var at = Stage.Reach($"m_choice{answer}");
                foreach (bool step in Steps(Touch(_ => at, 0.05f))) yield return step;
                quiet = 0;
            }
            else if (Stage.Find(GoOnSign) is not null)
            {
                for (int i = 0; i < 12; i++) yield return true;
                foreach (bool step in Steps(Touch(_ => default, 0.05f))) yield return step;
                quiet = 0;
            }
            yield return true;
        }
        throw new PlayFailed($"the conversation stands still for {Patience} s");
    }

    /// <summary>make LAYOUT: builds it in the running scene.</summary>
    static IEnumerator<bool> Make(Line line)
    {
        if (Content.Make(line[0], Game.Shell.SceneController.Instance.currentScene!.Object) is null) throw new PlayFailed($"there is no layout {line[0]}");
        yield break;
    }

    /// <summary>rehearse FILE: plays the rehearsal to its end; what was seen must be what the file says.</summary>
    IEnumerator<bool> Rehearse(Line line)
    {
        var rehearsal = Content.Make(nameof(TalkRehearsal), Game.Shell.SceneController.Instance.currentScene!.Object)!.Get<TalkRehearsal>()!;
        double end = Clock.Now + 10 * Patience;
        while (!rehearsal.IsOver && Clock.Now < end)
            foreach (bool step in Steps(Talk(line with { Words = [line.Command, .. line.Words.Skip(2)] }))) yield return step;

        string kept = Path.Combine(Path.GetDirectoryName(options.Script)!, line[0]);
        string seen = Path.Combine(Directory.CreateDirectory(options.Out).FullName, line[0]);
        File.WriteAllText(seen, rehearsal.Transcript);
        if (!File.Exists(kept) || File.ReadAllText(kept) != rehearsal.Transcript) throw new PlayFailed($"not what {line[0]} says; seen was {seen}");
    }

    static IEnumerable<bool> Steps(IEnumerator<bool> act)
    {
        using (act) while (act.MoveNext()) yield return act.Current;
    }
}
