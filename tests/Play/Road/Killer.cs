using Engine;
using Game.MasterData;
using Game.Save;
using Game.World;

namespace Play;

/// <summary>Ends the game without warning while he is on the road: after every event, or at random.</summary>
sealed class Killer
{
    /// <summary>How far he was at the last death, and how many lives in a row have ended there.</summary>
    sealed record Deaths(int Events, long Experience, int InARow);

    const int MostInARow = 30;

    readonly int over;
    readonly bool killsAfterEvents, restartsAtStops, countsMainOnly;
    readonly double death = double.MaxValue;
    readonly Deaths? last = Legacy.Recall<Deaths>();

    /// <summary>Reads "kill", "kill SECONDS" or "restart". Lives that bring nothing grow longer, or no long scene would ever end.</summary>
    /// <param name="isOnMainRoad">There only main events count.</param>
    public Killer(Line line, bool isOnMainRoad)
    {
        countsMainOnly = isOnMainRoad;
        over = EventsOver();
        int word = line.Words.ToList().IndexOf("kill");
        if (word > 0 && line.IsNumber(word)) death = Clock.Now + Chance.Float(0, 2 * line.Float(word)) * (1 + (last?.InARow ?? 0) / 2);
        else killsAfterEvents = word > 0;
        restartsAtStops = line.Words.Contains("restart");
    }

    public void BeforeStep()
    {
        if (Clock.Now > death) Kill();
    }

    public void BetweenActs()
    {
        bool isStop = GameObject.First<GameManager>() is { } world && StageRecord.IsAtRest(world);
        if ((killsAfterEvents || restartsAtStops && isStop) && EventsOver() != over) Kill();
    }

    int EventsOver() => GameMasterData.Instance.eventData.Records.Values
        .Count(e => (!countsMainOnly || e.category is EventData.EventCategory.MAIN) && UserData.Instance.eventData.IsOver(e.id));

    void Kill()
    {
        var now = new Deaths(EventsOver(), UserData.Instance.mainData.GetExp(), 0);
        var deaths = last is not null && last with { InARow = 0 } == now ? now with { InARow = last.InARow + 1 } : now;
        if (deaths.InARow > MostInARow) throw new PlayFailed($"{MostInARow} lives in a row have brought nothing");
        Legacy.Note(deaths);
        throw new RestartAsked(killed: true, isLineOver: false);
    }
}
