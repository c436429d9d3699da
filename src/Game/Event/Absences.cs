using System.Numerics;
using Game.Save;
using Game.World;
using static Game.MasterData.EventData;

namespace Game.Event;

/// <summary>
/// Who is away, by content/story/absences.tsv. Meanwhile all that he does day by day rests: his own talk, with it his mark and his
/// present; and in the talks of others his lines are left out. Chapters go on, for they know that he is away. Seasons wait for the pig.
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

    static EventData Events => GameMasterData.Instance.eventData;

    public static bool IsAway(int person) => NowOf(person).Any();

    static IEnumerable<Absence> NowOf(int person) =>
        GameMasterData.Instance.absenceData.Records.Values.Where(absence => absence.Person == person && IsNow(absence));

    static bool IsNow(Absence absence)
    {
        var states = UserData.Instance.eventData;
        return states.IsOver(absence.From) && (absence.Until == -1 || !states.IsOver(absence.Until));
    }

    /// <summary>Whether an open event waits unseen until somebody is back.</summary>
    public static bool Rests(EventParam e) => WaitsFor(e) is not null || e is { category: EventCategory.ALWAYS, type: EventType.NPC } && IsMetTwice(e);

    /// <summary>Who must be back before an event goes on; null: it rests for nobody.</summary>
    public static int? WaitsFor(EventParam e) => NeededBy(e).Where(person => Misses(e, person)).Cast<int?>().FirstOrDefault();

    public static bool RestsWithout(int person, EventParam e) => NeededBy(e).Contains(person);

    /// <summary>Those without whom an event rests.</summary>
    static IEnumerable<int> NeededBy(EventParam e)
    {
        if (e.tag == SideQuest || IsOfSeason(e) && Said(e).Count > 0) yield return NpcData.PIG_ID;          // it takes part in all of them
        if (e is { type: EventType.NPC, category: EventCategory.ALWAYS or EventCategory.SUB }) yield return e.targetID;
        if (!IsFind(e) && !IsScene(e)) yield break;
        foreach (var line in Said(e)) yield return line.charaID;
    }

    static IReadOnlyList<TextState> Said(EventParam e) => GameMasterData.Instance.textData.GetTextData(e.id)?.states ?? [];

    /// <summary>Something that is found once. It waits for all who have something to say about it.</summary>
    static bool IsFind(EventParam e) =>
        e is { category: EventCategory.SUB, type: EventType.AREA, loopFlg: false, triggerType: TriggerType.TOUCH or TriggerType.CHECK_OBJ };

    /// <summary>A chapter's scene with an islander. One that was open before somebody left, and still is, lies beside the road and waits like a find.</summary>
    static bool IsScene(EventParam e) => e is { category: EventCategory.MAIN, type: EventType.NPC, loopFlg: false, cinemaMode: CinemaMode.START_END };

    static bool IsOfSeason(EventParam e) => e.tag.StartsWith("SEASON_");

    /// <summary>Whether one would soon meet an islander and his own double, who waits for a season.</summary>
    static bool IsMetTwice(EventParam talk)
    {
        var (people, states) = (GameMasterData.Instance.npcData, UserData.Instance.eventData);
        if (people.GetNpcData(talk.targetID) is not { } own || people.GetNpcData(Doubles + own.id) is not { } twin) return false;
        if (twin.fileName != own.fileName) return false;
        var (area, at) = Npc.PlaceOf(own, talk);
        return Events.Records.Values
            .Where(e => e.targetID == twin.id && e.type is EventType.NPC && states.IsUnderWay(e.id) && WaitsFor(e) is null)
            .Select(e => Npc.PlaceOf(twin, e))
            .Any(place => place.Area == area && Vector2.Abs(place.At - at) is var apart && apart.X < walk.X && apart.Y < walk.Y);
    }

    /// <summary>Whether an event belongs to no moment of the story, so that somebody who speaks in it may be away.</summary>
    public static bool IsTimeless(EventParam e) => e.category is EventCategory.ALWAYS or EventCategory.SUB || e.tag is Closed or Gate;

    /// <summary>Whether an event is written for an absence: it comes only after somebody has left. In the seasons all but the pig have doubles.</summary>
    public static bool Knows(EventParam e, Absence absence) =>
        IsOfSeason(e) ? absence.Person != NpcData.PIG_ID : !IsTimeless(e) && Events.Backwards(e).Any(before => before.id == absence.From);

    static bool Misses(EventParam e, int person) => NowOf(person).Any(absence => !Knows(e, absence));

    /// <summary>A conversation as it is heard now.</summary>
    public static TextGroup? Heard(int eventID, TextGroup? talk)
    {
        if (talk is null || Events.GetEventData(eventID) is not { } e) return talk;
        HashSet<int> missed = [.. talk.states.Select(line => line.charaID).Distinct().Where(person => Misses(e, person))];
        return Heard(e, talk, IsAway, missed.Contains);
    }

    /// <param name="isMissed">Whose lines are left out.</param>
    public static TextGroup Heard(EventParam e, TextGroup talk, Predicate<int> isAway, Predicate<int> isMissed)
    {
        List<TextState> heard = [.. talk.states.Where(line => !isMissed(line.charaID) && IsHeard(line, isAway))];
        // The pig says why a place is closed. Without it the event's name does: "This place is not open yet".
        if (e.tag == Closed && heard.All(line => line.text == "")) heard.Add(new($"{e.name}。", 0, "", "", "", "messageOnly"));
        return talk with { states = heard };
    }

    static bool IsHeard(TextState line, Predicate<int> isAway) => Named(line, Without).All(isAway.Invoke) && !Named(line, With).Any(isAway.Invoke);

    /// <summary>On whose presence a line depends, beside its speaker's.</summary>
    public static IEnumerable<int> PeopleNamedBy(TextState line) => [.. Named(line, With), .. Named(line, Without)];

    static IEnumerable<int> Named(TextState line, string word) =>
        line.action.Split(',').Where(action => action.StartsWith(word)).Select(action => int.Parse(action.AsSpan(word.Length)));
}
