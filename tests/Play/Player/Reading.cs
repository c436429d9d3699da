using Game.Story.Credits;

namespace Play;

/// <summary>Reads conversations as a player does: touches the screen whenever the sign for it shows, and answers what is asked.</summary>
static class Reading
{
    public const string Conversation = "m_messageControl", GoOnSign = "m_next";

    /// <summary>
    /// talk [1|2 …] [to "…"]: to the end of the conversation or until that text shows, with these answers in turn; behind the
    /// last always the first one.
    /// </summary>
    public static Doing Talk(Line given)
    {
        int to = given.Words.ToList().IndexOf("to"), answered = 0;
        var (line, goal) = to < 0 ? (given, null) : (given with { Words = [.. given.Words.Take(to)] }, given.Rest(to));
        for (int quiet = 0; quiet < Patience * 60; quiet++)
        {
            if (goal is not null && Sight.Shows(goal)) yield break;
            if (Answers.TopWindow() is { } window) yield return Answers.AnswerWindow(window);
            else if (Credits is not null)
            {
                yield return ReadOn();
                quiet = 0;
            }
            else if (Sight.Find(Conversation) is null)
            {
                if (quiet > 60 && goal is null) yield break;        // only a pause lasts less
            }
            else if (Sight.Find("m_choice1") is not null)
            {
                yield return null;
                string answer = answered < line.Count ? line[answered] : "1";
                answered++;
                for (int i = 0; i < 30; i++) yield return null;
                var at = Sight.Reach($"m_choice{answer}");
                yield return Hand.Touch(_ => at, 0.05f);
                quiet = 0;
            }
            else if (Sight.Find(GoOnSign) is not null)
            {
                for (int i = 0; i < 12; i++) yield return null;
                yield return Hand.Touch(_ => default, 0.05f);
                quiet = 0;
            }
            yield return null;
        }
        throw new PlayFailed($"the conversation stands still for {Patience} s");
    }

    /// <summary>A conversation shows, or credits roll.</summary>
    public static bool IsGoingOn => Sight.Find(Conversation) is not null || Credits is not null;

    public static CreditsPanel? Credits =>
        Game.Shell.SceneController.Instance.currentScene is Game.MainScreen.MainScene { IsAlive: true } main ? main.gameManager.directionManager.Credits : null;

    /// <summary>Goes on by one touch, or gives an answer.</summary>
    public static Doing ReadOn(int answer = 1)
    {
        if (Credits is { TakesTap: true }) yield return Hand.Touch(_ => default, 0.5f);
        bool asks = Sight.Find("m_choice1") is not null;
        if (!asks && Sight.Find(GoOnSign) is null) yield break;
        yield return Pass(asks ? 0.5f : 0.2f);
        var at = asks ? Sight.Reach($"m_choice{answer}") : default;
        yield return Hand.Touch(_ => at, 0.05f);
    }
}
