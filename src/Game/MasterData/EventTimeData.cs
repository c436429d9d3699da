namespace Game.MasterData;

/// <summary>Two events that are counted once when the server's clock passes a time.</summary>
public sealed record EventTimeParam(int ID, int StartEventID, DateTime StartTime, int EndEventID, DateTime EndTime);

public sealed class EventTimeData() : RowTable<EventTimeParam>("eventTimeData", "EventTimeData:IDが重複しています:id = {0}", Begins.AtNonZeroId)
{
    protected override EventTimeParam Read(int id, Row row) => new(id, row.Int(2), row.Date(3), row.Int(4), row.Date(5));

    public EventTimeParam? GetEventTimeParam(int id) => Find(id);

    public List<EventTimeParam> GetAllEventTimeParams() => [.. records.Values];
}
