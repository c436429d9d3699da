namespace Game.MasterData;

/// <param name="eventIDList">The steps; <paramref name="textList"/> says what each asks for.</param>
/// <param name="episodeNo">Number of the story stage, -1 for none.</param>
/// <param name="seasonID">Seasonal event of a limited quest, -1 for none.</param>
public sealed record QuestParam(
    string title,
    int id,
    EventData.EventCategory eventCategory,
    QuestData.QuestType type,
    QuestData.PopType popType,
    int itemID,
    int itemCount,
    IReadOnlyList<int> eventIDList,
    IReadOnlyList<string> textList,
    int episodeNo,
    int seasonID)
{
    /// <summary>What a step asks for; empty for an event that is none.</summary>
    public string TextOf(int eventID) => eventIDList.Zip(textList).FirstOrDefault(step => step.First == eventID).Second ?? "";
}

public sealed class QuestData()
    : Table<QuestParam>("questData", "クエストIDが重複しています！！: id = {0}", Begins.AtNonZeroId, Continues.WhileIdIsEmptyOrSame)
{
    /// <summary>EVENT counts completed steps, COUNT the counter of the first step's event.</summary>
    public enum QuestType { EVENT, COUNT }

    public enum PopType { NONE, POP, TUTORIAL }

    protected override QuestParam Read(int id, IReadOnlyList<Row> rows)
    {
        var first = rows[0];
        List<Row> steps = [.. rows.Where(row => !row.IsEmpty(9))];
        return new(
            id: id,
            eventCategory: (EventData.EventCategory)first.Strict(2),
            title: first.Lines(3),
            type: (QuestType)first.Strict(4),
            popType: (PopType)first.Strict(5, empty: (int)PopType.POP),
            itemID: first.Int(6),
            itemCount: first.Int(8),
            eventIDList: [.. steps.Select(row => row.Int(9))],
            textList: [.. steps.Select(row => row.Lines(11))],
            episodeNo: first.Int(12, empty: -1),
            seasonID: first.Int(13, empty: -1));
    }

    public QuestParam? GetQuestData(int id) => Find(id);

    public List<int> GetQuestIDList() => [.. records.Keys];

    /// <summary>The quests that have this event as a step.</summary>
    public List<int> GetEventQuestIDList(int eventID) => IdsWhere(quest => quest.eventIDList.Contains(eventID));

    public List<int> GetCategoryQuestIDList(EventData.EventCategory category) =>
        IdsWhere(quest => quest.eventCategory == category && quest.popType != PopType.NONE);

    public List<int> GetSeasonalQuest(int seasonID) =>
        IdsWhere(quest => quest.eventCategory == EventData.EventCategory.LIMITED && quest.popType != PopType.NONE && quest.seasonID == seasonID);
}
