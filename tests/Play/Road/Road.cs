using Engine;
using Game.MasterData;
using Game.Save;
using Game.Shell;
using Game.Story;
using static Game.MasterData.EventData;
using static Game.Save.UserEventData;

namespace Play;

/// <summary>What he had in mind cannot be done just now. He looks around and begins anew; if the story stands still, this tells why.</summary>
sealed class Hindered(string why) : PlayFailed(why);

/// <summary>What the player is out for.</summary>
/// <param name="Name">How a failure names it.</param>
/// <param name="NextStep">The event that brings him nearer just now.</param>
/// <param name="Errand">What he does for it while no event does.</param>
sealed record Aim(string Name, Func<bool> IsMet, Func<EventParam?>? NextStep = null, Func<Doing>? Errand = null)
{
    public bool IsOnMainRoad { get; init; }
}

/// <summary>
/// Plays the story as somebody would who always does what the list of quests says. He remembers next to nothing: whatever he
/// does follows from the screen and the save, so he goes on after any scene, window or restart.
/// </summary>
static class Road
{
    /// <summary>Seconds of game time in which something must have come of what he does, and in which an event must be over.</summary>
    const float Standstill = 900, Endless = 6 * 3600;

    /// <summary>Seconds that he waits after something has failed, so that a search in vain is not made in every step.</summary>
    const float Breath = 3;

    /// <summary>How often the player has set out since he last got further.</summary>
    public static int TriesInVain { get; private set; }

    /// <summary>Set for a player who cannot keep his hands still while a scene plays.</summary>
    static Whims? whims;

    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>road EVENT [ordinary] [restless] [kill [SECONDS]] [restart] [report]: plays until that event is over.</summary>
    public static Doing Play(Line line)
    {
        yield return Pursue(EndOf((int)line.Float(0)), line);
        if (Diary.IsWanted) Diary.Report();
    }

    public static Aim EndOf(int goal) => new($"event {goal}", () => User.eventData.IsOver(goal), () => NextStep(goal))
    {
        IsOnMainRoad = (Master.eventData.GetEventData(goal) ?? throw new PlayFailed($"there is no event {goal}")).category is EventCategory.MAIN,
    };

    /// <summary>Plays until an aim is met, in the manner that the words of the line ask for.</summary>
    public static Doing Pursue(Aim aim, Line line)
    {
        Fights.IsOrdinary = line.Words.Contains("ordinary");
        while (SceneController.Instance.currentScene is null) yield return null;

        var (step, since) = ((EventParam?)null, Clock.Now);
        var (gains, gained) = (Gains(null), Clock.Now);
        whims = line.Words.Contains("restless") ? new(Chance.Int(0, int.MaxValue - 1), new()) : null;
        Diary.IsWanted = line.Words.Contains("report");
        var killer = new Killer(line, aim.IsOnMainRoad);
        string trouble = "";
        bool isHindered = false;
        TriesInVain = 0;
        while (!aim.IsMet())
        {
            if (Walking.IsFree && aim.NextStep?.Invoke() is var next && next != step)
            {
                (step, since, trouble) = (next, Clock.Now, "");
                if (step is not null) Log.Debug($"road: {step.id} {step.name}, after {Legacy.Played / 60:0} minutes");
            }
            if (Gains(step) is var now && now != gains || IsInCredits) (gains, gained, TriesInVain) = (now, Clock.Now, 0);
            if (Clock.Now > gained + Standstill || Clock.Now > since + Endless)
                throw new PlayFailed($"{(step is null ? aim.Name : $"event {step.id}")} does not go on{trouble}");

            using var act = Steps.Of(Then(Pass(isHindered && Walking.IsFree ? Breath : 0), Act(aim, step))).GetEnumerator();
            isHindered = false;
            while (MovesOn(act))
            {
                Diary.Tick();
                killer.BeforeStep();
                yield return null;
            }
            killer.BetweenActs();
        }

        bool MovesOn(IEnumerator<object?> act)
        {
            try { return act.MoveNext(); }
            catch (Hindered hindered)
            {
                if (trouble != (trouble = $": {hindered.Message}")) Log.Debug($"road{trouble}");
                isHindered = true;
                return false;
            }
        }
    }

    static bool IsInScene => SceneController.Instance is { IsSceneChanging: false, currentScene: Game.MainScreen.MainScene } && World.IsEvent;

    static bool IsInCredits => Reading.Credits is not null;

    /// <summary>Changes whenever something comes of what he does; also with each of the first tries at an event that can be failed.</summary>
    static int Gains(EventParam? step)
    {
        const int tries = 40;
        var main = User.mainData;
        int failed = step is null ? 0 : Math.Min(tries, User.eventData.GetCount(step.id));
        var has = (main.GetExp(), main.GetMiningExp(), main.GetMoney(), main.GetDia(), main.GetPower(), User.itemData.GetItemList().Sum(item => item.m_count));
        return HashCode.Combine(step?.id, failed, has, Diary.FightsLost);
    }

    static Doing Act(Aim aim, EventParam? step)
    {
        if (aim.IsMet()) yield break;
        while (whims is not null && IsInScene && !whims.OneIn(3)) yield return whims.Watch.Over(Fiddler.Fidget(whims));
        if (SceneController.Instance.IsSceneChanging || Sight.Find("Connecting") is not null) yield return Pass(0.1f);
        else if (Answers.TopWindow() is { } window) yield return Answers.AnswerWindow(window);
        else if (Scenes.Current == MainEngine.TitleSceneName) yield return Answers.BeginGame();
        else if (Reading.IsGoingOn) yield return Reading.ReadOn(Answer());
        else if (Fights.IsOn) yield return Fights.Fight();
        else if (!Walking.IsFree || step is null && aim.Errand is null || step != aim.NextStep?.Invoke()) yield return Pass(0.1f);
        else
        {
            TriesInVain++;
            Diary.Begin(Chapter);
            if (step is not null && (aim.IsOnMainRoad || !IsGate(step))) Signposts.Check(step, MainQuest());
            yield return Errands.MeetDemand() ?? (Fights.IsOrdinary ? Errands.Leisure() : null) ?? (step is null ? aim.Errand!() : StorySteps.Do(step));
        }
    }

    /// <summary>The first answer; where that has not brought him on, he guesses.</summary>
    static int Answer() => World.m_eventManager.nowEventParam is { loopFlg: true } quiz && User.eventData.GetCount(quiz.id) > 0 ? Chance.Int(1, 2) : 1;

    /// <summary>The main quest of the list; before there is one, that which the head of the screen shows.</summary>
    static QuestParam? MainQuest() => User.questData.GetQuestPopIDList().Select(Master.questData.GetQuestData).OfType<QuestParam>()
        .Where(quest => quest is { eventCategory: EventCategory.MAIN, episodeNo: >= 0 } && User.questData.GetInProgressEventID(quest.id) != -1)
        .MinBy(quest => quest.episodeNo) ?? Master.questData.GetQuestData(User.questData.GetQuestHeaderID());

    static int? Chapter => MainQuest()?.episodeNo;

    /// <summary>The meeting with a gatekeeper. It counts as a main event, though the main quest need not lead to it.</summary>
    public static bool IsGate(EventParam step) => BLOCK_EVENT.SpeciesAskedIn(step.id) > 0;

    /// <summary>What leads to a goal beside the main road he does when it is open; all else as the main quest says.</summary>
    static EventParam? NextStep(int goal)
    {
        var own = OpenBefore(goal);
        if (own is not null && IsGate(own) && Master.eventData.GetEventData(goal)!.category is not EventCategory.MAIN) return own;
        if (own is { category: not EventCategory.MAIN } || MainQuest() is not { } quest) return own;
        return OpenBefore(User.questData.GetInProgressEventID(quest.id));
    }

    /// <summary>The event itself if it is open, else the first open one of those that it waits for.</summary>
    static EventParam? OpenBefore(int eventID)
    {
        for (var param = Master.eventData.GetEventData(eventID); param is not null;)
        {
            if (User.eventData.IsUnderWay(param.id)) return param;
            param = Master.eventData.GetEventData(param.premiseEventIDs.FirstOrDefault(id => User.eventData.GetEventState(id) is not EventState.COMPLETE, -1));
        }
        return null;
    }
}
