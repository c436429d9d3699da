using Engine;
using Game.Story.Credits;
using Game.World;

namespace Game.Event;

// The four credits. Each routine ends when its credits wait for the closing tap; the tap calls back, once, and the script
// then hides the panel. A panel is made when it is shown: a small build fetches its pictures late.
public sealed partial class DirectionManager
{
    /// <summary>Holds the credits, under the covers and the conversation.</summary>
    [Wired] GameObject m_credits;

    Ending? ending_1;
    EndingChap2? ending_2;
    EndingChap3? ending_3;
    EndingChap4? ending_4;

    /// <summary>The credits that show now.</summary>
    public CreditsPanel? Credits => m_credits.All<CreditsPanel>().FirstOrDefault(panel => panel.Active);

    /// <summary>The first credits come out of white, and leave the front cover that colour.</summary>
    public IEnumerator<Wait> StartEnding(Action callback)
    {
        m_gameManager.SetFadeColor(GameManager.FADE_FRONT, Color.White);
        yield return m_gameManager.FadeOut(GameManager.FADE_FRONT, 0.5f);
        ending_1 = MakeCredits(ending_1);
        ending_1.Init();
        yield return Content.Painted;
        yield return m_gameManager.FadeIn(GameManager.FADE_FRONT, 0.5f);
        yield return Run(ending_1.StartEnding(callback));
    }

    public IEnumerator<Wait> StartEnding2nd(Action act) => Roll(ending_2 = MakeCredits(ending_2), act);
    public IEnumerator<Wait> StartEnding3rd(Action act) => Roll(ending_3 = MakeCredits(ending_3), act);

    /// <summary>The first half of the final credits. They change their scenes behind the back cover, in the colour that it has.</summary>
    public IEnumerator<Wait> StartEnding4Th(Action act)
    {
        ending_4 = MakeCredits(ending_4);
        ending_4.Init(m_gameManager);
        return ending_4.StartEnding(act);
    }

    public IEnumerator<Wait> ContinueEnding4Th(Action act) => ending_4!.ContinueEnding(act);

    public void SetEndingActive(bool isActive) => SetCreditsActive(ending_1, isActive);
    public void SetEndingActive2nd(bool isActive) => SetCreditsActive(ending_2, isActive);
    public void SetEndingActive3rd(bool isActive) => SetCreditsActive(ending_3, isActive);
    public void SetEndingActive4Th(bool isActive) => SetCreditsActive(ending_4, isActive);

    static IEnumerator<Wait> Roll(CreditsRoll credits, Action act)
    {
        credits.Init();
        return credits.StartEnding(act);
    }

    static void SetCreditsActive(CreditsPanel? credits, bool isActive) => credits.Alive()?.SetActive(isActive);

    T MakeCredits<T>(T? shownBefore) where T : CreditsPanel
    {
        shownBefore.Alive()?.Object.Destroy();
        return Content.Make(typeof(T).Name, m_credits)!.Get<T>()!;
    }
}
