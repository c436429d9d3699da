using static Game.Save.UserEventData;

namespace Game.Event;

// Dates that have come too early, because the clock was wrong for a while.
public sealed partial class EventManager
{
    /// <summary>
    /// Takes back an event that has counted a date, with all that it has opened or deleted; what was played stays played. States
    /// must be checked afterwards. False: it had not come.
    /// </summary>
    public bool TakeBack(int dateID)
    {
        if (!States.IsOver(dateID)) return false;
        var open = Events.Records.Values.Where(e => e.premiseEventIDs.Contains(dateID) && States.IsUnderWay(e.id)).ToList();
        var deleted = DeletedBy(dateID);
        foreach (int id in (int[])[dateID, .. open.Select(e => e.id), .. deleted]) States.ResetEventState(id, EventState.NOT_OCCURRING);
        foreach (var e in open)
        {
            var script = m_eventScriptList.GetValueOrDefault(e.tag);
            script?.RemoveEventID(e.id);
            RemoveEvent(e);
            script?.CheckDestroy();
        }
        return true;
    }

    /// <summary>What an event has deleted, and what that has deleted in turn, except for what others that are over delete too.</summary>
    static HashSet<int> DeletedBy(int eventID)
    {
        HashSet<int> found = [eventID];
        for (var next = new Queue<int>(found); next.TryDequeue(out int id);)
            foreach (int deleted in Events.GetEventData(id)?.deletEventIDs ?? [])
                if (States.GetEventState(deleted) is EventState.DELET && found.Add(deleted)) next.Enqueue(deleted);

        var over = Events.Records.Values.Where(e => e.deletEventIDs.Count > 0 && States.IsOver(e.id)).ToList();
        while (found.RemoveWhere(id => id != eventID && over.Exists(e => !found.Contains(e.id) && e.deletEventIDs.Contains(id))) > 0) { }
        found.Remove(eventID);
        return found;
    }
}
