/*
 * Plays the main story until a given event is complete. Play loops: it asks NextEvent which event
 * is due, lets Act choose one action for what the screen shows now, then looks again. Nothing is
 * planned ahead, so a window or conversation that cuts a walk short is dealt with on the next
 * pass. GoOn turns the event's trigger into walking, fishing or a key press.
 */
using System.Globalization;
using Engine;
using Game.MasterData;
using Game.Save;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>Plays the story as somebody would who always does what the list of quests says.</summary>
static class Road
{
    /// <summary>Seconds of game time in which the story must have come on.</summary>
    const float Standstill = 300;

    /// <summary>road EVENT: plays until that event of the story is over.</summary>
    public static Doing Play(Line line)
    {
        // NextEvent gives -1 or an event's number, so -2 makes the first pass count as a change
        // and set the deadline.
        int goal = int.Parse(line[0], CultureInfo.InvariantCulture), last = -2;
        double latest = 0;
        while (Game.Shell.SceneController.Instance.currentScene is null) yield return null;
        while (!IsOver(goal))
        {
            // Outside the main scene this is -1, so leaving or entering it also restarts the 300
            // seconds.
            int next = Scenes.Current == "MainScene" ? NextEvent() : -1;
            if (next != last) (last, latest) = (next, Clock.Now + Standstill);
            // Tested only between actions: a long walk or fight is not cut off in the middle.
            if (Clock.Now > latest) throw new PlayFailed($"event {next} does not go on");
            yield return Act(next);
            yield return null;
        }

        static Doing Act(int next)
        {
            // The order matters: loading blocks everything, and a window must be answered before a
            // conversation or a walk can go on.
            if (Sight.Find("LoadingForFadeManager") is not null || Sight.Find("Connecting") is not null) return Pass(0.1f);
            if (Answers.TopWindow() is { } window) return Answers.AnswerWindow(window);
            if (Scenes.Current == "TitleScene") return Answers.BeginGame();
            if (Sight.Find(Reading.Conversation) is not null) return Reading.ReadOn();
            if (Scenes.Current != "MainScene" || !World.IsOperation || GameMasterData.Instance.eventData.GetEventData(next) is not { } param) return Pass(0.1f);
            return GoOn(param);
        }
    }

    static bool IsOver(int eventID) => UserData.Instance.eventData.GetEventState(eventID) >= UserEventData.EventState.COMPLETE;

    /// <summary>As the head of the screen says, else the first of the list; -1: nothing.</summary>
    static int NextEvent()
    {
        var quests = UserData.Instance.questData;
        int quest = quests.GetQuestHeaderID();
        if (quest == -1)
        {
            // Without a quest in the header, the lowest-numbered main quest that has an event in
            // progress is taken.
            quest = quests.GetQuestPopIDList().Where(id => GameMasterData.Instance.questData.GetQuestData(id) is { eventCategory: EventCategory.MAIN } && quests.GetInProgressEventID(id) != -1)
                .DefaultIfEmpty(-1).Min();
        }
        return quests.GetInProgressEventID(quest);
    }

    static Doing GoOn(EventParam param)
    {
        // Other triggers, or a SCRIPT without an active UNLOCK event, do nothing here; Play then
        // waits frame by frame until something changes or time runs out.
        switch (param.triggerType)
        {
            case TriggerType.CHECK_NPC or TriggerType.CHECK_OBJ or TriggerType.TOUCH:
                yield return Walking.Visit(Walking.PlaceOf(param), presses: param.triggerType is not TriggerType.TOUCH);
                break;
            case TriggerType.BATTLE:
                yield return Angling.Fish(param.targetID);
                break;
            case TriggerType.SCRIPT when World.m_eventManager.GetTouchEvent(EventType.UNLOCK, 1) is { Active: true } closed:
                var sign = closed.Object.Get<Collider>()!.Bounds;
                yield return Walking.GoTo(new(sign.Centre.X, sign.Min.Y));
                yield return Hand.Press("Up", 0.5f);
                break;
        }
    }
}
