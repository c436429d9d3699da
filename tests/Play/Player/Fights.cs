using Engine;
using Game.Battle;

namespace Play;

/// <summary>Fights with fish and stones, which are a matter of good timing.</summary>
static class Fights
{
    public const string TapButton = "Fight/Tap";

    public static BattleManager Battle => World.m_battleManager;

    /// <summary>
    /// "hit NICE", "GREAT", "CRITICAL" or "BAD": waits until a tap can be made and would be judged so, and taps. A gauge
    /// without such a place fails.
    /// </summary>
    public static Doing Hit(Line line)
    {
        var (screen, rank) = (GameObject.First<BattleUI>()!, Enum.Parse<HitRank>(line[0]));
        for (double latest = Clock.Now + Patience; Sight.Find(TapButton)?.Get<Button>() is not { Interactable: true } || screen.GetHitRank() != rank; )
        {
            if (Clock.Now > latest) throw new PlayFailed($"no tap would be {rank}");
            yield return null;
        }
        var at = Sight.Reach(TapButton);
        Input.PointerMoved(at);
        Input.PointerPressed(at);
        yield return null;
        Input.PointerReleased(at);
        yield return null;
    }

    public static Doing Fight()
    {
        var (screen, began) = (GameObject.First<BattleUI>()!, Clock.Now);
        for (double latest = Clock.Now + 3 * Patience; World.IsBattle; )
        {
            if (Clock.Now > latest) throw new PlayFailed("the fight does not end");
            if (Answers.TopWindow() is { } window) yield return Answers.AnswerWindow(window);
            else if (Sight.Find(TapButton)?.Get<Button>() is { Interactable: true } && screen.GetHitRank() is HitRank.CRITICAL)
            {
                var at = Sight.Reach(TapButton);
                yield return Hand.Touch(_ => at, 0.05f);
            }
            else if (!Battle.Current.IsFight && Clock.Now > began + 15 && Sight.Find("ReelIn") is { } back)
            {
                var at = Sight.Reach(back.Path);
                yield return Hand.Touch(_ => at, 0.05f);
            }
            yield return null;
        }
    }

    /// <summary>"dig": critical hits, until the fight is over.</summary>
    public static Doing Dig(Line line)
    {
        while (Battle.Current.IsFight)
        {
            yield return Hit(line with { Words = ["hit", nameof(HitRank.CRITICAL)] });
            yield return Pass(1.4f);
        }
    }
}
