using Game.Event.Message;

namespace ContentTool;

/// <summary>What a quest asks for stands in the table of events, and again in the scene that takes it.</summary>
sealed class Wishes : IContentRule
{
    public string About => "a scene takes what its quest asks for";

    public IEnumerable<Problem> Check()
    {
        if (TablesLoad.Data is not { } data) return [];
        return
            from row in TableLines.Rows("story/events")
            where row["asks"] != ""
            let asked = row["asks"].Count(letter => letter == ' ') > 1 ? row["asks"] : row["asks"] + " 1"
            let id = row.Number("id")
            let lines = data.textData.GetTextData(id)?.states ?? []
            let taken = lines.Select(line => InWords(MessageControl.GetEvent(line.eventState))).OfType<string>()
            where !taken.Contains(asked)
            select data.eventData.At(id, $"asks for \"{asked}\", but its scene takes \"{string.Join(", ", taken)}\"");
    }

    static string? InWords(MessageControl.EventState command) => command.m_eventType switch
    {
        MessageControl.EventType.ITEM_PASS => $"item {command.m_id} {command.m_count}",
        MessageControl.EventType.FISH_PASS => $"fish {command.m_id} {command.m_count}",
        _ => null,
    };
}
