using Game.Event.Message;
using Game.MasterData;
using Game.Popups.SocialQuest;
using Game.Save;
using static Game.Save.UserQuestData;

namespace Play;

/// <summary>Walks the side quests from their first step to their rewards, each as early in the story as it can be begun and finished.</summary>
static class SideQuests
{
    const string Tag = "SUB_1";

    /// <summary>The step whose gifts have been looked for last.</summary>
    sealed record Thanked(int Chapter, int Step);

    static UserData User => UserData.Instance;
    static GameMasterData Master => GameMasterData.Instance;

    /// <summary>quests FIRST-LAST [kill]: all that open with these chapters.</summary>
    public static Doing Play(Line line)
    {
        while (Game.Shell.SceneController.Instance.currentScene is null) yield return null;
        var steps = Master.eventData.Records.Values.Where(e => e is { tag: Tag, loopFlg: false }).OrderBy(e => e.id)
            .ToLookup(e => StorySave.FirstChapterFor(e.id));
        yield return Tour.Play(line, steps.Select(chapter => chapter.Key), chapter => StorySave.BeginChapter(chapter, SceneTrial.PlainDay),
            chapter => Walk(chapter, steps[chapter], line));
    }

    /// <summary>Takes the diamonds of a quest that is done from the list of quests.</summary>
    public static Aim RewardOf(QuestParam quest) =>
        new($"the reward of quest {quest.id}", () => User.questData.GetQuestState(quest.id) is QuestState.COMPLETE, Errand: () => TakeReward(quest));

    static Doing Walk(int chapter, IEnumerable<EventParam> steps, Line line)
    {
        foreach (var step in steps.Where(step => Legacy.Recall<Thanked>() is not { } last || last.Chapter != chapter || last.Step < step.id))
        {
            yield return Road.Pursue(Road.EndOf(step.id), line);
            if (User.eventData.GetEventState(step.id) is not UserEventData.EventState.COMPLETE) throw new PlayFailed($"event {step.id} has been deleted");
            ExpectGifts(step);
            foreach (var quest in Master.questData.Records.Values.Where(quest => quest.eventIDList is [.., var last] && last == step.id))
            {
                yield return Road.Pursue(RewardOf(quest), line);
                Engine.Log.Debug($"road: quest {quest.id} is paid, from chapter {chapter}");
            }
            Legacy.Note(new Thanked(chapter, step.id));
        }
    }

    static void ExpectGifts(EventParam step)
    {
        foreach (var gift in StorySteps.Commands(step).Where(command => command.m_eventType is MessageControl.EventType.ITEM_GET))
            if (User.itemData.GetItemCount(gift.m_id) < gift.m_count) throw new PlayFailed($"event {step.id} has not left item {gift.m_id} in the bag");
    }

    /// <summary>Rewards that wait stand at the head of the list, so he takes the first until this one is among them.</summary>
    static Doing TakeReward(QuestParam quest)
    {
        int before = User.mainData.GetDia();
        yield return Hand.TapOnScreen("quest");
        yield return Answers.Await<QuestPop>();
        bool isSeasonal = quest.eventCategory is EventData.EventCategory.LIMITED;
        if (Sight.Below(Answers.TopWindow()!.Object, "Seasonal") is not null) yield return Answers.Press<QuestPop>(isSeasonal ? "Seasonal" : "Regular");
        yield return Answers.Press<QuestPop>("Receive");
        yield return Pass(1);
        if (User.questData.GetQuestState(quest.id) is QuestState.COMPLETE && User.mainData.GetDia() < before + UserData.RewardOf(quest)!.Value.FreeDia())
            throw new PlayFailed($"quest {quest.id} has paid {User.mainData.GetDia() - before} diamonds");
    }
}
