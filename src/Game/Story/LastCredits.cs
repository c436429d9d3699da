using Engine;
using Game.Event;

namespace Game.Story;

/// <summary>A chapter that shows the final credits: their two halves, with a conversation between them.</summary>
public abstract class LastCredits : Stage
{
    /// <summary>The first half comes out of white. The conversation goes on at its closing tap.</summary>
    protected IEnumerator<Wait> Ending()
    {
        FadeColor(BACK, Color.White);
        BgmStop(1.2f);
        yield return FadeOut(BACK, 2);
        yield return 2f;
        FadeIn(BACK, 1.5f);
        yield return Run(direction.StartEnding4Th(Resume));
    }

    protected IEnumerator<Wait> EndingContinue() => direction.ContinueEnding4Th(() => Run(EndEnding()));

    /// <summary>Ends the credits in white, where the conversation goes on.</summary>
    IEnumerator<Wait> EndEnding()
    {
        BgmStop(1);
        yield return FadeOut(BACK, 2);
        direction.SetEndingActive4Th(false);
        Resume();
    }
}
