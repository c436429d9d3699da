using Game.MasterData;

namespace ContentTool;

/// <summary>
/// Follows the quest list from a new save to the end of the story, by the rules of events alone: premises make them ready, the end of
/// one deletes others. Then again with everything else that is possible thrown in at random. Whoever has begun to talk day by day must
/// always have something to say, for without an open talk he vanishes from the map.
/// </summary>
sealed class StoryWalk : IContentRule
{
    const int Beginning = 10000, Ending = 17704, FirstSeason = 100000, Wanderers = 5;

    public string About => "the quest list leads through the story to its end, and nobody vanishes on the way, whatever is done beside it";

    public IEnumerable<Problem> Check() =>
        TablesLoad.Data is { } data
            ? Enumerable.Range(0, Wanderers + 1).SelectMany(seed => new Walk(data, seed == 0 ? null : new Random(seed)).Problems).Distinct()
            : [];

    sealed class Walk
    {
        enum State { NotYet, Ready, Complete, Deleted }

        readonly EventData events;
        readonly Random? whims;
        readonly List<EventParam> inOrder;
        readonly List<QuestParam> chapters;
        readonly Dictionary<int, EventParam[]> talks;
        readonly Absence[] absences;
        readonly HashSet<int> needed = [], met = [], vanished = [];
        readonly Dictionary<int, State> states;
        int last;

        public List<Problem> Problems { get; } = [];

        public Walk(GameMasterData data, Random? whims)
        {
            events = data.eventData;
            this.whims = whims;
            inOrder = [.. events.GetEventIDList().Select(id => events.GetEventData(id)!)];
            chapters = [.. data.questData.Records.Values.Where(q => q is { eventCategory: EventData.EventCategory.MAIN, type: QuestData.QuestType.EVENT })];
            talks = inOrder.Where(e => e is { type: EventData.EventType.NPC, category: not EventData.EventCategory.SUB, id: < FirstSeason })
                .GroupBy(e => e.targetID).Where(own => own.Any(IsEveryday)).ToDictionary(own => own.Key, own => own.ToArray());
            absences = [.. data.absenceData.Records.Values];
            states = inOrder.ToDictionary(e => e.id, _ => State.NotYet);
            Need(Ending);
            Complete(events.GetEventData(Beginning)!);
            while (states[Ending] != State.Complete && Problems.Count == 0) Step();
            StartAll();
        }

        void Need(int id)
        {
            if (events.GetEventData(id) is { } e && needed.Add(id)) foreach (int premise in e.premiseEventIDs) Need(premise);
        }

        void Step()
        {
            StartAll();
            if (whims is not null) Wander(whims);
            if (states[Ending] == State.Complete || Next() is not { } told) return;
            // What the list names may lie behind something that starts on the way.
            EventParam? possible = states[told.id] == State.Ready ? told : inOrder.Find(e => IsOnTheWay(e) && states[e.id] == State.Ready);
            if (possible is null) Fault(told, $"is the next step of the story, but waits for {string.Join(", ", Missing(told))}");
            else Complete(possible);
        }

        /// <summary>What starts by itself starts. Then the player can look around.</summary>
        void StartAll()
        {
            while (inOrder.Find(StartsByItself) is { } e) Complete(e);
            foreach (var (person, own) in talks)
            {
                EventParam[] open = [.. own.Where(e => states[e.id] == State.Ready)];
                if (open.Any(IsEveryday)) met.Add(person);
                else if (open.Length == 0 && met.Contains(person) && !IsAway(person) && vanished.Add(person))
                    Fault(own.First(IsEveryday), $"is the talk of somebody who vanishes once {last} is over, and absences.tsv does not say that he is away");
            }
        }

        static bool IsEveryday(EventParam e) => e is { category: EventData.EventCategory.ALWAYS, loopFlg: true };

        bool IsAway(int person) =>
            absences.Any(away => away.Person == person && states[away.From] >= State.Complete && (away.Until == -1 || states[away.Until] < State.Complete));

        /// <summary>The first open step of the chapter that the quest list shows.</summary>
        EventParam? Next()
        {
            QuestParam[] open =
                [.. chapters.Where(q => q.eventIDList.Any(id => states[id] != State.NotYet) && q.eventIDList.Any(id => states[id] != State.Complete))];
            if (open.Length > 0) return events.GetEventData(open[0].eventIDList.First(id => states[id] != State.Complete));
            var ready = inOrder.Where(e => needed.Contains(e.id) && states[e.id] == State.Ready).Select(e => e.id);
            Problems.Add(new(events.FileName, "", $"the quest list is empty before the end; ready: {string.Join(", ", ready)}"));
            return null;
        }

        void Wander(Random chance)
        {
            EventParam[] aside = [.. inOrder.Where(e => states[e.id] == State.Ready && !e.loopFlg && !needed.Contains(e.id))];
            if (aside.Length > 0 && chance.Next(2) == 0) Complete(aside[chance.Next(aside.Length)]);
        }

        bool StartsByItself(EventParam e) => states[e.id] == State.Ready && e.triggerType == EventData.TriggerType.NONE && !e.loopFlg;

        bool IsOnTheWay(EventParam e) => needed.Contains(e.id) && e.triggerType == EventData.TriggerType.TOUCH;

        void Complete(EventParam done)
        {
            states[done.id] = State.Complete;
            last = done.id;
            foreach (EventParam e in inOrder)
            {
                if (states[e.id] == State.NotYet && e.premiseEventIDs.Count > 0 && e.premiseEventIDs.All(IsComplete)) states[e.id] = State.Ready;
                else if (states[e.id] >= State.Complete) foreach (int id in e.deletEventIDs) Delete(id, e);
            }
        }

        void Delete(int id, EventParam by)
        {
            if (states[id] >= State.Complete) return;
            states[id] = State.Deleted;
            if (needed.Contains(id)) Fault(by, $"deletes {id}, which the story still needs");
            foreach (int further in events.GetEventData(id)!.deletEventIDs) Delete(further, by);
        }

        bool IsComplete(int id) => id == -1 || states[id] == State.Complete;

        IEnumerable<int> Missing(EventParam e) => e.premiseEventIDs.Where(id => !IsComplete(id));

        void Fault(EventParam at, string what) => Problems.Add(events.At(at.id, $"{at.name} {what}"));
    }
}
