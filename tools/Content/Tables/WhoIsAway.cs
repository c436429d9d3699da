using Game.Event;
using Game.MasterData;

namespace ContentTool;

/// <summary>Talks still make sense as talks while somebody who speaks in them is away.</summary>
sealed class WhoIsAway : IContentRule
{
    public string About => "absences begin and end, and leave the talks of others with something to say";

    public IEnumerable<Problem> Check()
    {
        if (TablesLoad.Data is not { } data) return [];
        var absences = data.absenceData.Records;
        HashSet<int> deleted = [.. data.eventData.Records.Values.SelectMany(e => e.deletEventIDs)];
        return
        [
            .. from absence in absences
               from id in (int[])[absence.Value.From, absence.Value.Until]
               where deleted.Contains(id)
               select new Problem("absences.tsv", $"id {absence.Key}", $"event {id} may be deleted, and nobody would notice when"),
            .. from talk in data.textData.Records.Values
               from line in talk.states
               from person in Absences.PeopleNamedBy(line)
               where !absences.Values.Any(absence => absence.Person == person)
               select new Problem("scenes", $"{talk.id}", $"{person} is never away: {line.action}"),
            .. from e in data.eventData.Records.Values
               where e.type is not EventData.EventType.MESSAGE
               let talk = data.textData.GetTextData(e.id)
               where talk is not null
               from person in talk.states.Select(line => line.charaID).Distinct()
               where e.targetID != person || e.type is not EventData.EventType.NPC
               where absences.Values.Any(absence => absence.Person == person && MayMiss(e, absence)) && !Absences.RestsWithout(person, e)
               from fault in FaultsWithout(person, e, talk)
               select new Problem("scenes", $"{e.id} {e.name}", $"while {person} is away, {fault}"),
        ];
    }

    /// <summary>Whether an event may be open while somebody is away, and does not know of it.</summary>
    static bool MayMiss(EventParam e, Absence absence)
    {
        if (Absences.IsTimeless(e)) return true;
        var events = GameMasterData.Instance.eventData;
        return !Absences.Knows(e, absence) && events.Backwards(e).All(before => before.id != absence.Until)
            && events.Backwards(events.GetEventData(absence.From)!).All(over => over.id != e.id && !over.deletEventIDs.Contains(e.id));
    }

    static IEnumerable<string> FaultsWithout(int person, EventParam e, TextGroup talk)
    {
        var without = Absences.Heard(e, talk, person.Equals, person.Equals);
        if (without.states.All(line => line.text == "")) yield return "nobody says anything";
        if (talk.states.Zip(talk.states.Skip(1)).Any(pair => pair.First.charaID == person && pair.Second.eventState == "choices"))
            yield return "nobody asks, but there are answers";
        if (talk.states.Any(line => line.charaID == person && line.eventState.Contains("scriptEvent"))) yield return "a stage mark is missing";
        if (!Walks(without, person).SequenceEqual(Walks(Absences.Heard(e, talk, _ => false, _ => false), person)))
            yield return "others do not walk where his lines lead them";
    }

    /// <summary>The walks of all others in a talk, such as "addMove_0_150_1_-1": the player goes back.</summary>
    static IEnumerable<string> Walks(TextGroup talk, int person) =>
        from line in talk.states
        from action in line.action.Split(',')
        where action.Contains("ove_") && action.Split('_') is [_, _, _, _, var who] && who != $"{person}"
        select action;
}
