namespace Play;

/// <summary>Reads conversations as a player does: touches the screen whenever the sign for it shows, and answers what is asked.</summary>
sealed partial class Player
{
    const string Conversation = "MessageControl", GoOn = "m_next";

    /// <summary>talk [1|2 …]: to the end of the conversation, with these answers in turn; behind the last always the first one.</summary>
    static IEnumerator<bool> Talk(Line line)
    {
        int answered = 0;
        for (int quiet = 0; quiet < Patience * 60; quiet++)
        {
            if (Stage.Find(Conversation) is null)
            {
                if (quiet > 60) yield break;        // only a pause lasts less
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
            else if (Stage.Find(GoOn) is not null)
            {
                for (int i = 0; i < 12; i++) yield return true;
                foreach (bool step in Steps(Touch(_ => default, 0.05f))) yield return step;
                quiet = 0;
            }
            yield return true;
        }
        throw new PlayFailed($"the conversation stands still for {Patience} s");
    }

    static IEnumerable<bool> Steps(IEnumerator<bool> act)
    {
        using (act) while (act.MoveNext()) yield return act.Current;
    }
}
