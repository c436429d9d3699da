using System.Numerics;
using Engine;
using Game.Event;
using Game.MasterData;
using Game.Shell;
using Game.World;
using static Game.MasterData.EventData;

namespace Play;

/// <summary>Plays one scene from a save in which it comes next, and collects what is wrong with it.</summary>
sealed class SceneTrial(Take take, SceneSheets? sheets, bool takesShots)
{
    /// <summary>Seconds of game time: for one line with all that plays meanwhile, credits too, and for a whole scene.</summary>
    const float LineLasts = 420, SceneLasts = 1200;

    /// <summary>A day between two seasons, so that none lends its weather to a scene.</summary>
    public static readonly DateTime PlainDay = new(2027, 5, 12, 10, 0, 0);

    /// <summary>All lines; once the scene has begun, those that are heard in it.</summary>
    IReadOnlyList<TextState> talk = Written(take.Event)?.states ?? [];
    readonly Progress progress = new(take.Event);

    /// <summary>By the line of the question: the answer that it got first.</summary>
    readonly Dictionary<int, int> answered = [];
    GameManager world = null!;

    /// <summary>Where he was put for a spot that begins at a touch: in its middle, while a person meets it somewhere at its edge.</summary>
    Vector2? standIn;

    public List<string> Faults { get; } = [];

    static TextGroup? Written(int id) => GameMasterData.Instance.textData.GetTextData(id);

    int? Running => world.IsAlive ? world.m_eventManager.nowEventParam?.id : null;

    public Doing Play()
    {
        LogWatch.Collector = Faults.Add;
        try
        {
            using var steps = Steps.Of(PlayThrough()).GetEnumerator();
            while (GoesOn(steps)) yield return null;
        }
        finally
        {
            LogWatch.Collector = null;
            HandOver.Keeps = false;
        }
    }

    bool GoesOn(IEnumerator<object?> steps)
    {
        try { return steps.MoveNext(); }
        catch (PlayFailed failed)
        {
            Faults.Add(failed.Message);
            return false;
        }
    }

    Doing PlayThrough()
    {
        yield return Prepare();
        var belongings = new Belongings(progress.Next);
        yield return Begin();
        talk = Absences.Heard(take.Event, Written(take.Event))?.states ?? [];
        bool isStaged = world.IsStaged, sounds = SoundManager.Instance.IsPlayingSE();
        if (!isStaged && !take.IsUnstaged) Faults.Add($"there is no script {progress.Next.tag}_EVENT");

        var view = new SceneView(world, talk, standIn);
        var audience = new Audience(view);
        sheets?.Begin(take);
        int waited = 0;
        foreach (var step in Steps.Of(Read(take.Event)))
        {
            if (Running == take.Event)
            {
                audience.Watch();
                sheets?.Watch(view, audience);
                waited = view.Waits ? waited + 1 : 0;
                if (takesShots && waited == SceneView.Settled) Pictures.TakePicture($"story-{take.Event}-{view.Line:00}{(view.HasWindow ? "-window" : "")}");
            }
            yield return step;
        }

        var heard = take.Keeps ? talk : [.. talk.TakeWhile(said => !HandOver.Asks(said))];         // the rest is for those who keep it
        Faults.AddRange(MustCome(heard).Where(i => !audience.Lines.Contains(i)).Take(1)
            .Select(i => $"line {i} never came: {talk[i].text}{talk[i].eventState}"));
        if (isStaged && !take.IsUnstaged) Faults.AddRange(audience.Faults().Concat(belongings.NotReceived(audience.Lines.Select(i => talk[i]), take.Keeps)));
        yield return ReadWhatFollows();
        if (world.IsAlive && !world.mainScene.isLeaving) yield return StageAfterwards.Look(world, sounds, Faults);
        Faults.AddRange(belongings.StillLent());
        if (take.IsCompared && world.IsAlive && StageRecord.IsAtRest(world)) yield return CompareAfresh();
    }

    /// <summary>Builds the map anew from the save that the scene has left. Everybody must stand where he stood.</summary>
    Doing CompareAfresh()
    {
        var left = StageRecord.Read(world);
        yield return StorySave.LeaveScene();
        while (GameObject.First<GameManager>() is not { Active: true, mainScene.isLeaving: false })
            yield return SceneController.Instance.IsSceneChanging ? null : throw new PlayFailed("the world is not built");
        Faults.AddRange(StageRecord.Differences(left, StageRecord.Read(World)));
    }

    Doing Prepare()
    {
        // A season's script looks at the date while the world is built, and the first main scene only asks for it.
        if (progress.Season is not null && !ServerClock.IsKnown)
        {
            yield return StorySave.LeaveScene();
            for (double latest = Clock.Now + Patience; !ServerClock.IsKnown && Clock.Now < latest;) yield return null;
        }
        yield return StorySave.LeaveScene();
        StorySave.CountSeasons();
        SetDate(progress.Season switch
        {
            null => PlainDay,
            var season when progress.Complete.Contains(season.finishID) => season.finishDate.AddHours(1),
            var season when progress.Complete.Contains(season.endID) => season.endDate.AddHours(1),
            var season => season.startDate.AddHours(10),
        });
        StorySave.Make(progress);
        if (progress.Next is { triggerType: TriggerType.GET } waits) StorySave.Hold(waits.targetID, waits.count);
        HandOver.Bring(talk);
        HandOver.Keeps = take.Keeps;
        foreach (var change in take.Changes) yield return CommandTable.Do(change);
    }

    /// <summary>Sets the date for the server and the game at once.</summary>
    public static void SetDate(DateTime date)
    {
        Run.Server?.Clock.Set(date);
        if (ServerClock.IsKnown) ServerClock.Set(date);
        GameMasterData.Instance.seasonalEventData.CheckCurrentEventState();
    }

    /// <summary>In the very step in which the world is built, before anything else can start.</summary>
    Doing Begin()
    {
        while (GameObject.First<GameManager>() is not { Active: true, mainScene.isLeaving: false })
            yield return SceneController.Instance.IsSceneChanging ? null : throw new PlayFailed("the world is not built");
        world = World;
        for (double latest = Clock.Now + Patience; Running != take.Event;)
        {
            if (Clock.Now > latest) throw new PlayFailed("the event does not begin");
            if (Running is { } other) yield return Read(other);
            else if (world.m_eventManager.GetEvent(take.Event) is not null)
            {
                StandAtItsPlace();
                world.m_eventManager.SetReadyEventID(take.Event);
                world.EventStart(0);
                yield return null;
            }
            if (Running is null) yield return null;
        }
    }

    /// <summary>Before the one who talks or the thing that is looked at. An event without a place goes on where the one before it was.</summary>
    void StandAtItsPlace()
    {
        foreach (var e in progress.Backwards())
        {
            if (PlaceOf(e) is not var (area, at)) continue;
            if (area != world.nowAreaID && CaveManager.IsMining(area)) world.ChangeMiningArea(area - CaveManager.MINING_AREA_ID);
            else if (area != world.nowAreaID) world.ChangeArea(area);
            float distance = e.type is EventType.NPC || e.triggerType is TriggerType.CHECK_OBJ ? 100 : 0;
            Direction[] ways = [Direction.UP, Direction.RIGHT, Direction.LEFT, Direction.DOWN];
            var looking = ways.FirstOrDefault(way => IsDry(at - GameUtils.GetDirection(way) * distance), Direction.UP);
            world.SetDefaultEventPosition(at, looking, distance, GAME_DEF.PIG_DISTANCE);
            if (e.triggerType is TriggerType.TOUCH && !GameMasterData.Instance.eventData.IsCinemaMode(take.Event)) standIn = world.player.GetPos();
            world.m_virtualCamera.Snap();
            return;
        }
    }

    bool IsDry(Vector2 at) => world.GetAreaTileTag(at.X, at.Y) is TileTag.BASE or TileTag.SAND;

    (int Area, Vector2 At)? PlaceOf(EventParam e)
    {
        if (e.type is EventType.NPC && e != progress.Next && GameMasterData.Instance.npcData.GetNpcData(e.targetID) is { } own)
        {
            var (area, at) = Npc.PlaceOf(own, e);
            return (area, area == OutsideArea.OUTSIDE_AREA_ID ? at : at + AreaManager.INSIDE_POS);
        }
        bool waits = e.type is EventType.NPC ? world.GetNPC(e.targetID) is not null : world.m_eventManager.GetTouchEvent(e.type, e.targetID) is not null;
        return waits ? Journeys.PlaceOf(e) : null;
    }

    /// <summary>Reads, answers and fights until the event is over.</summary>
    Doing Read(int id)
    {
        var (line, since, began) = (-1, Clock.Now, Clock.Now);
        while (Running == id)
        {
            if (world.messageControl.Line != line) (line, since) = (world.messageControl.Line, Clock.Now);
            if (Clock.Now > since + LineLasts || Clock.Now > began + SceneLasts)
                throw new PlayFailed($"{(id == take.Event ? "the event" : $"event {id} beside it")} does not end: it stands at line {line}");
            if (SceneController.Instance.IsSceneChanging) yield return null;
            else if (Answers.TopWindow() is { } window) yield return Answers.AnswerWindow(window);
            else if (world.directionManager.Credits is { TakesTap: true }) yield return Hand.Touch(_ => default, 0.5f);
            else if (world.messageControl.Active) yield return Reading.ReadOn(id == take.Event && Sight.Find("m_choice1") is not null ? Answer(line) : 1);
            else if (world.IsBattle) yield return Fights.Fight();
            yield return null;
        }
    }

    /// <summary>A question that comes again gets the other answer: some are asked until one agrees.</summary>
    int Answer(int line)
    {
        if (answered.TryGetValue(line, out int first)) return 3 - first;
        return answered[line] = take.Answers is [] ? 1 : take.Answers[Math.Min(answered.Count, take.Answers.Length - 1)];
    }

    /// <summary>Scenes that follow by themselves may take the stage over as it is, so it is looked at behind the last of them.</summary>
    Doing ReadWhatFollows()
    {
        for (double latest = Clock.Now + Patience; world.IsAlive && !world.IsOperation && !world.IsBattle && !world.mainScene.isLeaving;)
        {
            if (world.m_eventManager.nowEventParam is { } next)
            {
                if (!Progress.StartsByItself(next) || next.loopFlg) yield break;
                yield return Read(next.id);
                latest = Clock.Now + Patience;
            }
            else if (Answers.TopWindow() is not null && world.GetFadeAlpha(GameManager.FADE_FRONT) == 0) yield break;
            else yield return Clock.Now < latest ? null : throw new PlayFailed("the player cannot move afterwards");
        }
    }

    /// <summary>Lines that a player hears who gives these answers. What scripts choose between may stay out.</summary>
    IEnumerable<int> MustCome(IReadOnlyList<TextState> heard)
    {
        var (question, answer, branch) = (0, 0, 0);     // which answer's or branch's lines stand here; 0: outside
        for (int i = 0; i < heard.Count; i++)
        {
            switch (heard[i].eventState)
            {
                case "choices": (question, answer) = (1, answered.GetValueOrDefault(i)); break;
                case "choicesEnd": question = question == 1 ? 2 : 0; break;
                case "branch" or "multiBranch": branch = 1; break;
                case "branchEnd": branch = branch == 1 ? 2 : 0; break;
                case "multiBranchEndAll": branch = 0; break;
                case "skipAll": yield break;
                case var command when branch == 0 && (question == 0 || question == answer) && (heard[i].text != "" || command == "scriptEvent"):
                    yield return i;
                    break;
            }
        }
    }
}
