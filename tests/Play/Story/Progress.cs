using Game.Event;
using Game.MasterData;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>Which events are over for a player who has gone straight to one of them, by the tables alone.</summary>
sealed class Progress
{
    /// <summary>The events that count the species of the picture book.</summary>
    static readonly int[] speciesCounts = [19101, 17298, 17299, 17798];

    static GameMasterData Master => GameMasterData.Instance;

    public EventParam Next { get; }
    public HashSet<int> Complete { get; } = [];
    public HashSet<int> Deleted { get; } = [];

    /// <summary>The last chapter that has begun.</summary>
    public int Chapter { get; }

    public Progress(int next)
    {
        Next = Event(next);
        foreach (int premise in Next.premiseEventIDs) Finish(premise);
        foreach (var absence in Master.absenceData.Records.Values.Where(KeepsWaiting)) FinishBeside(absence.Until);
        Chapter = Chapters.Where(quest => quest.eventIDList.Any(step => step == next || Complete.Contains(step)))
            .Select(quest => quest.episodeNo).Append(0).Max();
        foreach (int step in Chapters.Where(quest => quest.episodeNo < Chapter).SelectMany(quest => quest.eventIDList)) FinishBeside(step);
    }

    static IEnumerable<QuestParam> Chapters =>
        Master.questData.Records.Values.Where(quest => quest is { eventCategory: EventCategory.MAIN, episodeNo: >= 0 });

    /// <summary>The first step of a chapter's quest; without a quest, the first event of its script.</summary>
    public static int FirstOf(int chapter) =>
        Chapters.FirstOrDefault(quest => quest.episodeNo == chapter)?.eventIDList[0]
        ?? Master.eventData.Records.Values.FirstOrDefault(e => e.tag == $"MAIN_{chapter}")?.id ?? throw new PlayFailed($"there is no chapter {chapter}");

    public static bool StartsByItself(EventParam e) => e.triggerType is TriggerType.NONE or TriggerType.INSTANT;

    /// <summary>The season that has to begin before the event can come.</summary>
    public SeasonalEventParam? Season => Master.seasonalEventData.Records.Values.LastOrDefault(season => season.startID / 1000 == Next.id / 1000);

    /// <summary>What a player cannot help on the way is over too: counts that are reached, past seasons, and scenes that start by themselves.</summary>
    public void CatchUp(int species, DateTime now)
    {
        var passed = Master.seasonalEventData.Records.Values.Where(season => season.finishDate < now).SelectMany(s => (int[])[s.startID, s.endID, s.finishID]);
        foreach (int id in speciesCounts.Where(id => Event(id).count <= species).Concat(passed))
            if (IsOpen(Event(id))) FinishBeside(id);
        for (int before = -1; before != Complete.Count;)
        {
            before = Complete.Count;
            foreach (var e in Master.eventData.Records.Values.Where(e => StartsByItself(e) && !e.loopFlg && IsOpen(e))) FinishBeside(e.id);
        }
    }

    /// <summary>The event, then those that lead to it, the nearest first.</summary>
    public IEnumerable<EventParam> Backwards() => Master.eventData.Backwards(Next);

    static EventParam Event(int id) => Master.eventData.GetEventData(id) ?? throw new PlayFailed($"there is no event {id}");

    bool IsOver(int id) => Complete.Contains(id) || Deleted.Contains(id);

    bool IsOpen(EventParam e) => !IsOver(e.id) && e.premiseEventIDs.Count > 0 && e.premiseEventIDs.All(id => id == -1 || Complete.Contains(id));

    /// <summary>Whether somebody is away with whom the next event rests until he is back.</summary>
    bool KeepsWaiting(Absence absence) =>
        absence.Until != -1 && Complete.Contains(absence.From) && !IsOver(absence.Until)
        && Next.category is EventCategory.ALWAYS or EventCategory.SUB && Absences.RestsWithout(absence.Person, Next);

    /// <summary>Finishes an event beside the road, unless that would end the next event too.</summary>
    void FinishBeside(int id)
    {
        if (IsOver(id)) return;
        int[] complete = [.. Complete], deleted = [.. Deleted];
        Finish(id);
        if (!IsOver(Next.id)) return;
        Complete.IntersectWith(complete);
        Deleted.Clear();
        Deleted.UnionWith(deleted);
    }

    void Finish(int id)
    {
        if (id == -1 || !Complete.Add(id)) return;
        Deleted.Remove(id);
        foreach (int premise in Event(id).premiseEventIDs) Finish(premise);
        foreach (int overtaken in Event(id).deletEventIDs) Delete(overtaken);
    }

    void Delete(int id)
    {
        if (Complete.Contains(id) || !Deleted.Add(id)) return;
        foreach (int further in Event(id).deletEventIDs) Delete(further);
    }
}
