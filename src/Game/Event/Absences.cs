using System.Numerics;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;

namespace Game.Event;

/// <summary>
/// Who is away, by content/story/absences.tsv. Meanwhile all that he does day by day rests: his own talk, with it his mark and his
/// present; and in the talks of others his lines are left out. Chapters and seasons go on, for they know that he is away.
/// </summary>
public static class Absences
{
    /// <summary>Behind a line that is heard only while somebody is there, or only while he is away, such as "without_1".</summary>
    const string With = "with_", Without = "without_";

    /// <summary>Tags: side quests; places that the story has not opened; gatekeepers, who are no chapter's scenes, whatever their category.</summary>
    const string SideQuest = "SUB_1", Closed = "CLOSED", Gate = "BLOCK";

    /// <summary>An islander's double, who acts in the seasons, has a number so much higher.</summary>
    const int Doubles = 3000;

    /// <summary>What lies further apart than this is not met on one short walk. Streets run from west to east.</summary>
    static readonly Vector2 walk = new(3 * 640, 1120);

    public static bool IsAway(int person) =>
        GameMasterData.Instance.absenceData.Records.Values.Any(absence => absence.Person == person && IsNow(absence));

    static bool IsNow(Absence absence)
    {
        var states = UserData.Instance.eventData;
        return states.IsOver(absence.From) && (absence.Until == -1 || !states.IsOver(absence.Until));
    }

    /// <summary>Whether an open event waits unseen until somebody is back.</summary>
    public static bool Rests(EventParam e) =>
        e.category is EventCategory.ALWAYS or EventCategory.SUB && Rests(e, IsAway)
        || e is { category: EventCategory.ALWAYS, type: EventType.NPC } && IsMetTwice(e);

    /// <summary>Whether one would soon meet an islander and his own double, who waits for a season.</summary>
    static bool IsMetTwice(EventParam talk)
    {
        var (people, states) = (GameMasterData.Instance.npcData, UserData.Instance.eventData);
        if (people.GetNpcData(talk.targetID) is not { } own || people.GetNpcData(Doubles + own.id) is not { } twin) return false;
        if (twin.fileName != own.fileName) return false;
        var (area, at) = Npc.PlaceOf(own, talk);
        return GameMasterData.Instance.eventData.Records.Values
            .Where(e => e.targetID == twin.id && e.type is EventType.NPC && states.IsUnderWay(e.id)).Select(e => Npc.PlaceOf(twin, e))
            .Any(place => place.Area == area && Vector2.Abs(place.At - at) is var apart && apart.X < walk.X && apart.Y < walk.Y);
    }

    public static bool RestsWithout(int person, EventParam e) => Rests(e, person.Equals);

    static bool Rests(EventParam e, Predicate<int> isAway) =>
        e.type is EventType.NPC && isAway(e.targetID)
        || e.tag == SideQuest && isAway(NpcData.PIG_ID)                 // it takes part in all of them
        || IsFind(e) && GameMasterData.Instance.textData.GetTextData(e.id)?.states.Any(line => isAway(line.charaID)) is true;

    /// <summary>Something that is found once. It waits for all who have something to say about it.</summary>
    static bool IsFind(EventParam e) =>
        e is { category: EventCategory.SUB, type: EventType.AREA, loopFlg: false, triggerType: TriggerType.TOUCH or TriggerType.CHECK_OBJ };

    /// <summary>Whether an event belongs to no moment of the story, so that somebody who speaks in it may be away.</summary>
    public static bool IsTimeless(EventParam e) => e.category is EventCategory.ALWAYS or EventCategory.SUB || e.tag is Closed or Gate;

    /// <summary>A conversation as it is heard now.</summary>
    public static TextGroup? Heard(int eventID, TextGroup? talk) =>
        talk is not null && GameMasterData.Instance.eventData.GetEventData(eventID) is { } e && IsTimeless(e) ? Heard(e, talk, IsAway) : talk;

    public static TextGroup Heard(EventParam e, TextGroup talk, Predicate<int> isAway)
    {
        List<TextState> heard = [.. talk.states.Where(line => IsHeard(line, isAway))];
        // The pig says why a place is closed. Without it the event's name does: "This place is not open yet".
        if (e.tag == Closed && heard.All(line => line.text == "")) heard.Add(new($"{e.name}。", 0, "", "", "", "messageOnly"));
        return talk with { states = heard };
    }

    static bool IsHeard(TextState line, Predicate<int> isAway) =>
        !isAway(line.charaID) && Named(line, Without).All(isAway.Invoke) && !Named(line, With).Any(isAway.Invoke);

    /// <summary>On whose presence a line depends, beside its speaker's.</summary>
    public static IEnumerable<int> PeopleNamedBy(TextState line) => [.. Named(line, With), .. Named(line, Without)];

    static IEnumerable<int> Named(TextState line, string word) =>
        line.action.Split(',').Where(action => action.StartsWith(word)).Select(action => int.Parse(action.AsSpan(word.Length)));
}
