using System.Globalization;
using Engine;
using Game.MasterData;
using Game.Save;
using Game.Shell;
using Game.World;

namespace Play;

/// <summary>Plays a single event of the story, wherever the story stands, and looks at what it leaves behind.</summary>
static class StoryTrial
{
    /// <summary>Real time of a scene with all its windows.</summary>
    const float SceneLasts = 300;

    /// <summary>The last sounds of a scene may ring so long.</summary>
    const float Echo = 10;

    /// <summary>
    /// story ID [answer N] [keep] [shots]: all that comes before the event is over, and it begins. It must end, every line and mark
    /// must come, and nothing of it may stay on the stage. With shots there is a picture of every line. What is asked for
    /// he brings along and hands over, unless he is to keep it.
    /// </summary>
    public static Doing Play(Line line)
    {
        int id = int.Parse(line[0], CultureInfo.InvariantCulture), answer = line.Count > 2 && line[1] == "answer" ? int.Parse(line[2], CultureInfo.InvariantCulture) : 1;
        bool takesPictures = line.Words.Contains("shots");
        var talk = GameMasterData.Instance.textData.GetTextData(id)?.states ?? [];
        SetStory(id);
        HandOver.Bring(talk);
        HandOver.Keeps = line.Words.Contains("keep");
        while (SceneController.Instance.IsSceneChanging) yield return null;
        SceneController.Instance.toScene("MainScene");
        while (SceneController.Instance.IsSceneChanging) yield return null;

        var seen = new HashSet<int>();
        int stands = 0;                                 // steps for which something can be touched: just before that is done there is a picture
        bool hasBegun = false, sounds = SoundManager.Instance.IsPlayingSE();
        double latest = Clock.Now + SceneLasts;
        while (!hasBegun || IsRunning(id))
        {
            if (Clock.Now > latest) throw new PlayFailed(hasBegun ? "the event does not end" : "the event does not begin");
            foreach (var step in Steps.Of(Act()).Append(null))
            {
                hasBegun |= IsRunning(id);
                if (IsRunning(id)) Watch(World.messageControl.Line);
                yield return step;
            }
        }

        var heard = HandOver.Keeps ? talk : [.. talk.TakeWhile(said => !HandOver.Asks(said))];         // the rest is for those who keep it
        HandOver.Keeps = false;
        foreach (int missed in MustCome(heard, answer).Where(i => !seen.Contains(i)))
            throw new PlayFailed($"line {missed} never came: {talk[missed].text}{talk[missed].eventState}");
        yield return LookAround(sounds);

        void Watch(int now)
        {
            seen.Add(now);
            if (!takesPictures) return;
            bool isWindow = Answers.TopWindow() is not null;
            stands = isWindow || Sight.Find(Reading.GoOnSign) is not null || Sight.Find("m_choice1") is not null ? stands + 1 : 0;
            if (stands == (isWindow ? 22 : 10)) Pictures.TakePicture($"story-{id}-{now:00}{(isWindow ? "-window" : "")}");
        }

        Doing Act()
        {
            if (Answers.TopWindow() is { } window) return Answers.AnswerWindow(window);
            if (Sight.Find(Reading.Conversation) is not null) return Reading.ReadOn(answer);
            if (!hasBegun && World is { IsEvent: false, IsOperation: true })
            {
                StandAt(id);
                World.m_eventManager.SetReadyEventID(id);
                World.EventStart(0);
            }
            return Pass(0);
        }
    }

    static bool IsRunning(int id) => GameObject.First<GameManager>()?.m_eventManager.nowEventParam?.id == id;

    /// <summary>Before the one who talks or the thing that is looked at; in the room that is entered.</summary>
    static void StandAt(int id)
    {
        if (World.m_eventManager.GetEvent(id) is not { triggerType: EventData.TriggerType.CHECK_NPC or EventData.TriggerType.CHECK_OBJ or EventData.TriggerType.TOUCH } param) return;
        var (area, at) = Walking.PlaceOf(param);
        if (CaveManager.IsMining(area)) World.ChangeMiningArea(area - CaveManager.MINING_AREA_ID);
        else if (area != World.nowAreaID) World.ChangeArea(area);
        if (param.triggerType is not EventData.TriggerType.TOUCH) World.SetDefaultEventPosition(at, Direction.UP, 100, 68);
        else if (!World.IsOutSide) World.SetDefaultEventPosition(at, Direction.UP, 0, 68);
    }

    /// <summary>Everything on the way to an event is over, with the quests that belong to it; everything else is still to come.</summary>
    static void SetStory(int id)
    {
        var (events, quests, user) = (GameMasterData.Instance.eventData, GameMasterData.Instance.questData, UserData.Instance);
        if (events.GetEventData(id) is null) throw new PlayFailed($"there is no event {id}");
        var before = new HashSet<int>();
        Collect(id);
        foreach (int other in events.GetEventIDList())
            user.eventData.ResetEventState(other, before.Contains(other) ? UserEventData.EventState.COMPLETE : UserEventData.EventState.NOT_OCCURRING);
        foreach (int quest in quests.GetQuestIDList())
        {
            bool isTaken = quests.GetQuestData(quest)!.eventIDList.Any(before.Contains);
            user.questData.SetQuestState(quest, isTaken ? UserQuestData.QuestState.START : UserQuestData.QuestState.NOT_OCCURRING, isDebug: true);
        }
        user.questData.CheckAllQuestState(isDebug: true);

        void Collect(int eventID)
        {
            foreach (int premise in events.GetEventData(eventID)?.premiseEventIDs ?? [])
                if (before.Add(premise)) Collect(premise);
        }
    }

    /// <summary>Lines that a player hears who always gives this answer. What scripts choose between may stay out.</summary>
    static IEnumerable<int> MustCome(IReadOnlyList<TextState> talk, int answer)
    {
        var (question, branch) = (0, 0);                // which answer's or branch's lines stand here; 0: outside
        for (int i = 0; i < talk.Count; i++)
        {
            switch (talk[i].eventState)
            {
                case "choices": question = 1; break;
                case "choicesEnd": question = question == 1 ? 2 : 0; break;
                case "branch" or "multiBranch": branch = 1; break;
                case "branchEnd": branch = branch == 1 ? 2 : 0; break;
                case "multiBranchEndAll": branch = 0; break;
                case "skipAll": yield break;
                case var command when branch == 0 && (question == 0 || question == answer) && (talk[i].text != "" || command == "scriptEvent"):
                    yield return i;
                    break;
            }
        }
    }

    /// <summary>The stage is as it was before the scene.</summary>
    /// <param name="sounds">An effect sounded already when it began, and may go on.</param>
    static Doing LookAround(bool sounds)
    {
        double quiet = Clock.Now + Echo;
        while (GameObject.First<GameManager>() is { } world && !world.IsOperation && !world.IsEvent) yield return null;
        if (GameObject.First<GameManager>() is not { } stage) yield break;              // the event has led elsewhere

        // A scene that follows at once may begin behind the dark of this one.
        if (!stage.IsEvent && stage.GetFadeAlpha(GameManager.FADE_FRONT) > 0) throw new PlayFailed("it stays dark");
        if (stage.GetFadeAlpha(GameManager.FADE_BACK) > 0) throw new PlayFailed("the stage stays covered");
        if (stage.messageControl.isAuto) throw new PlayFailed("conversations still go on by themselves");
        foreach (Character who in (Character[])[stage.player, stage.pig])
        {
            string name = who.Object.Name;
            if (!who.Active) throw new PlayFailed($"{name} stays hidden");
            if (who.m_sitFlg) throw new PlayFailed($"{name} still sits");
            if (Answers.Below(who.Object, "Body") is { Angle: not 0 }) throw new PlayFailed($"{name} stays turned");
        }
        while (!sounds && SoundManager.Instance.IsPlayingSE())
        {
            if (Clock.Now > quiet) throw new PlayFailed("an effect does not end");
            yield return null;
        }
    }
}
